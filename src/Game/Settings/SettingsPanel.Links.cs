namespace Ostrelle.Game;

/// <summary>The screens, pages and people that the settings lead to.</summary>
public sealed partial class SettingsPanel
{
    private const string CreditsTemplate = "Panel - Credits";

    public void ShowLanguageSelectionPanel()
    {
        UiLoadingCursor.Show(true);
        ResourceManager.Load(LanguageSelectPanel.TemplatePath, OnLanguagePanelLoaded);
    }

    public void HandleOnCredits() => Utilities.Instantiate<CreditsPanel>(
        ResourceManager.LoadFromResources<SceneObject>(CreditsTemplate), "Credits", Object).Show(true);

    public void OnContactUsClick() => SupportManager.ShowHelp();

    public void OnShareBuddyCode() =>
        NativeShare.ZVSendAppInvite("Share:", string.Format(Localization.Get("buddycode_share_msg"), UserData.pBudyCode));

    public void OnClickFBLikeUs() => OpenPage("FBAppPage");

    public void OnClickTwitterFollowUs() => OpenPage("TwitterPage");

    public void OnClickPrivacyPolicy() => OpenPage("PrivacyPolicy");

    public void HandleOnFacebookPressed()
    {
        if (!ConnectivityMonitor.pIsInternetAvailable)
        {
            GuiManager.ShowNoInternetPopUp(onOkay: null, showOk: true, showBtns: true);
            return;
        }
        UiLoadingCursor.Show(true);
        FacebookManager.OnLogin.AddOnce(OnLogin);
        FacebookManager.Login();
    }

    private static void OpenPage(string setting) => Application.OpenPage(GameDataConfig.GetString(setting, ""));

    private void OnLogin(bool succeeded)
    {
        FacebookManager.OnLogin.Remove(OnLogin);
        UiLoadingCursor.Show(false);
        if (FacebookManager.pIsLoggedIn)
        {
            RefreshSwitches();
            if (Mannequin.HasInstance()) Mannequin.Instance.LoadOutfitDataFromDatabase();
            GuiManager.ShowConnectedToFBMessage();
        }
        else GuiManager.Instance.Popup.ShowPanel(
            "fb_conn_failed", "", onOkayClicked: null, "", onCancelClicked: null, showCancel: false, inTitle: "tournament_title_info");
    }

    private void OnLanguagePanelLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        UiLoadingCursor.Show(false);
        // The player may have closed the settings meanwhile.
        if (inEvent == ResourceEvent.ERROR || !this) return;
        var panel = Utilities.Instantiate<LanguageSelectPanel>((SceneObject)inObject, "Language Panel", Object);
        panel.OnLanguageChanged = ShowLanguage;
        panel.Show(true);
    }
}
