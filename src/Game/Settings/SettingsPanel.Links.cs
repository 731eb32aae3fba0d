namespace Ostrelle.Game;

/// <summary>The screens, pages and people that the settings lead to.</summary>
public sealed partial class SettingsPanel
{
    private const string CreditsTemplate = "Panel - Credits";

    public void ShowLanguageSelectionPanel() => GuiManager.Open<LanguageSelectPanel>(
        LanguageSelectPanel.TemplatePath, languages => languages.OnLanguageChanged = ShowLanguage, Object, "Language Panel");

    public void HandleOnCredits() => GuiManager.Open<CreditsPanel>(CreditsTemplate, parent: Object, name: "Credits");

    public void OnContactUsClick() => SupportManager.ShowHelp();

    public void OnShareBuddyCode() => NativeShare.ShareBuddyCode();

    public void OnClickFBLikeUs() => OpenPage("FBAppPage");

    public void OnClickTwitterFollowUs() => OpenPage("TwitterPage");

    public void OnClickPrivacyPolicy() => OpenPage("PrivacyPolicy");

    public void HandleOnFacebookPressed() => FacebookManager.LoginFrom(this, OnLogin);

    private static void OpenPage(string setting) => Application.OpenPage(GameDataConfig.GetString(setting, ""));

    private void OnLogin(bool succeeded)
    {
        UiLoadingCursor.Show(false, this);
        if (FacebookManager.pIsLoggedIn)
        {
            RefreshSwitches();
            if (Mannequin.HasInstance()) Mannequin.Instance.LoadOutfitDataFromDatabase();
            GuiManager.ShowConnectedToFBMessage();
        }
        else GuiManager.ShowNotConnectedToFBMessage();
    }
}
