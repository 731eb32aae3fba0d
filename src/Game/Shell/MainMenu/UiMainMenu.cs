namespace Ostrelle.Game;

/// <summary>The screen that players come back to between matches.</summary>
public sealed class UiMainMenu : GuiSingleton<UiMainMenu>
{
    private const string Template = "mainmenu.gpak/Panel-MainMenu";

    public static void ShowMainMenu()
    {
        if (HasInstance())
        {
            Instance.Show(true);
            return;
        }
        UiLoadingCursor.Show(true);
        ResourceManager.Load(Template, OnLoaded);
    }

    public static void HideMainMenu(bool animate)
    {
        if (HasInstance()) Instance.Hide(animate);
    }

    public void Play() => ResourceManager.LoadLevel("Practice");

    public void OnSettings() => SettingsPanel.ShowSettingsPanel();

    public void OnBack() => GuiManager.Instance.Popup.ShowPanel(
        "quit_confirmation", "yes", Application.Quit, "cancel", onCancelClicked: null, showCancel: true, inTitle: "exit_tournament_title");

    protected override void OnShown()
    {
        base.OnShown();
        GuiManager.HideTransitionPanel();
        ProductVersionController.Init(onReady: null, showUiOnReady: true);
    }

    private static void OnLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        if (inEvent == ResourceEvent.ERROR) ZVDebug.LogError("Failed to load : " + inURL);
        else Utilities.Instantiate<UiMainMenu>((SceneObject)inObject, "MainMenu", GuiManager.Instance._Root).Show(true);
        UiLoadingCursor.Show(false);
    }
}
