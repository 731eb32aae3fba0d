namespace Ostrelle.Game;

/// <summary>Tells the player, once, that what he wins can't be saved: before he plays, or as soon as he is out of the match.</summary>
public sealed class SaveNotice : BaseBehaviour
{
    private static bool hasTold;

    private static bool IsDue => !hasTold && Preferences.Trouble is not null && GuiManager.HasInstance() && GuiManager.Instance.popupPanel;

    /// <summary>For the way into the game: shows the notice if there is need, and waits until it has been read.</summary>
    public static bool IsSettled()
    {
        if (IsDue) Show();
        return !hasTold || !GuiManager.Instance.popupPanel.Object.Active;
    }

    protected override void OnWake() => Object.SurvivesSceneLoads = true;

    protected override void OnFrame()
    {
        if (IsDue && FriendManager.pAreNewsWelcome && GuiPanel._ExclusiveCount == 0 && !GuiManager.pProcessing && !TutorialManager.IsTutorialActive) Show();
    }

    private static void Show()
    {
        hasTold = true;
        GuiManager.Instance.popupPanel.ShowPanel(
            new PopupData { showOk = true, title = Localization.Get("save_failed_title"), message = string.Format(Localization.Get("save_failed"), UserFolder.Home) },
            localize: false);
    }
}
