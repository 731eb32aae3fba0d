namespace Ostrelle.Game;

/// <summary>The screens, pages and people that the settings lead to.</summary>
public sealed partial class SettingsPanel
{
    private const string CreditsTemplate = "Panel - Credits";
    private const string PrivacyTemplate = "Panel - Privacy";

    public void ShowLanguageSelectionPanel() => GuiManager.Open<LanguageSelectPanel>(
        LanguageSelectPanel.TemplatePath, languages => languages.OnLanguageChanged = ShowLanguage, Object, "Language Panel");

    public void HandleOnCredits() => GuiManager.Open<CreditsPanel>(CreditsTemplate, parent: Object, name: "Credits");

    public void OnContactUsClick() => SupportManager.ShowHelp();

    public void OnShareBuddyCode() => NativeShare.ShareBuddyCode();

    public void OnClickFBLikeUs() => OpenPage("FBAppPage");

    public void OnClickTwitterFollowUs() => OpenPage("TwitterPage");

    /// <summary>Where nobody has put a page for it, the game says itself what it keeps.</summary>
    public void OnClickPrivacyPolicy()
    {
        if (GameDataConfig.GetString("PrivacyPolicy", "").Length > 0) OpenPage("PrivacyPolicy");
        else GuiManager.Open<GuiPanel>(PrivacyTemplate, parent: Object, name: "Privacy");
    }

    public void HandleOnFacebookPressed() => FacebookManager.LoginFrom(this, OnLogin);

    private static void OpenPage(string setting) => Application.OpenPage(GameDataConfig.GetString(setting, ""));

    private void OnLogin(bool succeeded)
    {
        // Without an answer his account is on its way.
        RefreshSwitches();
        if (succeeded && Mannequin.HasInstance()) Mannequin.Instance.LoadOutfitDataFromDatabase();
    }
}
