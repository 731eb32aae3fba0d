namespace Ostrelle.Game;

/// <summary>The screen that players come back to between matches.</summary>
public sealed class UiMainMenu : GuiSingleton<UiMainMenu>
{
    private const string Template = "mainmenu.gpak/Panel-MainMenu";

    /// <summary>The player has chosen something to play since the menu was made.</summary>
    public bool ModeChangedInSession { get; private set; }

    public static void ShowMainMenu() =>
        GuiManager.Open<UiMainMenu>(Template, name: "MainMenu", onFailed: static () => DamagedData.Report(ResourceManager.GetBundleName(Template)));

    public static void HideMainMenu(bool animate)
    {
        if (HasInstance()) Instance.Hide(animate);
    }

    public void Play()
    {
        ModeChangedInSession = true;
        SinglePlayerLogic.PlayNextLevel();
    }

    public void OnSettings() => SettingsPanel.ShowSettingsPanel();

    public void OnBack() => GuiManager.Instance.Popup.ShowPanel(
        "quit_confirmation", "yes", Application.Quit, "cancel", onCancelClicked: null, showCancel: true, inTitle: "exit_tournament_title");

    protected override void OnShown()
    {
        base.OnShown();
        GuiManager.HideTransitionPanel();
        if (ConnectivityMonitor.pIsInternetAvailable) WeeklyLeague.Join();
        ProductVersionController.Init(UserNotifyManager.CheckForPopUps, showUiOnReady: true);
    }
}
