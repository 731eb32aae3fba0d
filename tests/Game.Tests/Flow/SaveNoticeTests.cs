namespace Ostrelle.Game.Tests;

/// <summary>What can't be saved is lost with the end of the game: the player has to know.</summary>
public sealed class SaveNoticeTests : FlowTest
{
    private static PopupPanel Popup => GuiManager.HasInstance() ? GuiManager.Instance.popupPanel : null;

    private static bool IsTold => Popup && Popup.isShown && Popup._Title.Text == "Can't save";

    [Fact]
    public void Who_cannot_keep_anything_hears_it_before_he_plays_and_only_once()
    {
        Launch("", () => FillDisk(true));
        WaitForTrouble();
        PlayUntil(static () => IsTold, 10);
        Assert.Contains(Folder, Popup.lblInfo.Text);
        StepSeconds(40);
        Assert.True(IsTold && Scenes.Current == "Startup");

        ScriptedInput.Install().Hit(Key.Escape);
        PlayUntil(() => IsAtMenu, 10);
        Preferences.Save();
        StepSeconds(3);
        Assert.False(IsTold);
    }

    [Fact]
    public void A_disk_that_fills_up_in_a_match_is_told_after_it()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        SinglePlayerLogic.PlayLevel(0);
        PlayUntil(static () => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        FillDisk(true);
        Win(5);
        WaitForTrouble();
        StepSeconds(1);
        Assert.False(IsTold);

        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(static () => IsTold, 10);

        // Room on the disk saves all that was won.
        FillDisk(false);
        Win(5);
        Preferences.Flush();
        Assert.Null(Preferences.Trouble);
        var gold = UserData.pInstance.HardCurrency;
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        Assert.Equal(gold, UserData.pInstance.HardCurrency);
    }

    /// <summary>A worker writes at the frame's end, and the game's clock doesn't wait for it.</summary>
    private static void WaitForTrouble()
    {
        Step();
        Assert.True(SpinWait.SpinUntil(static () => Preferences.Trouble is not null, TimeSpan.FromMinutes(1)));
    }

    private static void Win(int gold)
    {
        UserData.pInstance.AddHardCurrency(gold);
        UserData.Save();
    }

    /// <summary>What is in the way of the new file fails as a full disk does.</summary>
    private void FillDisk(bool isFull)
    {
        // A save that is on its way has the new file open.
        if (isFull) Preferences.Flush();
        var obstacle = Path.Combine(Folder, "preferences.json.new");
        if (isFull) Directory.CreateDirectory(obstacle);
        else Directory.Delete(obstacle);
    }
}
