/*
 * Checks the colour marks for shirt letters, then plays through the locker room from writing a
 * name to buying the rainbow. The second test is one long sequence on shared singletons: each step
 * relies on the money, colour and open panel the one before it left.
 */
namespace Ostrelle.Game.Tests;

public sealed class JerseyTests : FlowTest
{
    /// <summary>
    /// One colour needs a single mark in front, while the rainbow marks every character and starts
    /// again after five. The space uses up a colour too, so B gets the third and E, the sixth
    /// character, the first again.
    /// </summary>
    [Theory]
    [InlineData("10", CustomJerseyColor.GREEN, "[018d18]10")]
    [InlineData("", CustomJerseyColor.RAINBOW, "")]
    [InlineData("A BCDE", CustomJerseyColor.RAINBOW, "[bb2007]A[eed507] [018d18]B[0934ad]C[b307c7]D[bb2007]E")]
    public void Letters_are_coloured(string text, CustomJerseyColor color, string expected) =>
        Assert.Equal(expected, CustomJerseyColorStrings.GetMarkupString(text, color));

    [Fact]
    public void The_player_writes_on_his_shirt_and_pays_once_for_the_rainbow()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        // Without anything written or read there is nothing to save over the old print.
        UserData.pInstance.SetJersyInfo("OLD", "7", CustomJerseyColor.RED);
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        PlayUntil(() => Scenes.FindFirst<LockerRoomPanel>() is { } p && p.itemPanel.mSlotsList.Any(), 5);
        var panel = Scenes.FindFirst<LockerRoomPanel>().customJerseyPanel;
        panel.HandleOnCustomJerseyToggle();
        panel.inputName.Value = "NINA";
        panel.inputNumber.Value = "";
        panel.SetJerseyNameAndNumberInDatabase();
        var saved = new PlayerIODatabase();
        // An empty number is stored as 00.
        Assert.Equal(("NINA", "00"), (saved.GetJersyName(), saved.GetJersyNumber()));
        Step(2);
        Assert.Equal(2, Mannequin.Instance.shirtRenderer.Materials.Length);

        var rainbow = panel.GetAllInChildren<CustomJerseyColorSlot>().Single(slot => slot.isLocked);
        var color = saved.GetJersyColor();
        // The price is 99, as the later fall from 100 to 1 shows, so 98 is one short.
        UserData.pInstance.SoftCurrency = 98;
        rainbow.HandleOnClick();
        // The rainbow is shown on the shirt before it is paid for, so a refused purchase has to
        // bring the old colour back.
        Assert.Equal(CustomJerseyColor.RAINBOW, JerseyManager.Instance.jerseyColor);
        GuiManager.Instance.purchaseConfirmationPanel.Okay();
        Assert.Equal((98, true, color), (UserData.pInstance.SoftCurrency, rainbow.isLocked, (int)JerseyManager.Instance.jerseyColor));
        // The shop comes in place of the room, and gives him back to his shirt.
        PlayUntil(static () => UiShop.HasInstance() && UiShop.Instance.isShown && !GuiManager.pProcessing, 5);
        UiShop.Instance.OnBack();
        StepSeconds(3);
        Assert.True(panel.IsOpen);
        UserData.pInstance.SoftCurrency = 100;
        rainbow.HandleOnClick();
        GuiManager.Instance.purchaseConfirmationPanel.Okay();
        // A second press on the same confirmation must not charge again.
        GuiManager.Instance.purchaseConfirmationPanel.Okay();
        Assert.Equal((1, false, 7), (UserData.pInstance.SoftCurrency, rainbow.isLocked, saved.GetJersyColor()));

        // Whoever closes the game while he writes keeps what stands on his shirt.
        panel.inputName.Value = "LENA";
        panel.OnTyped();
        Application.Quit();
        Assert.Equal("LENA", saved.GetJersyName());
    }
}
