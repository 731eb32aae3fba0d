namespace Ostrelle.Game;

/// <summary>
/// The settings screen: what is heard, what the player is told of, the language, and the ways to the people behind the
/// game. Sounds are stored at once, the rest with the profile when the screen goes.
/// </summary>
public sealed partial class SettingsPanel : GuiPanel
{
    public const string BUNDLEPATH = "mainmenu.gpak/Panel - Settings";

    /// <summary>Its parent hides once the player is logged in.</summary>
    public SceneObject facebookButton;
    [Optional] public SceneObject _Offset;
    public SceneObject _NotificationPanel;
    [Optional] public CheckBox _SoundCheckbox;
    [Optional] public CheckBox _MusicCheckbox;
    [Optional] public CheckBox _VOCheckBox;
    [Optional] public CheckBox _LocalNotificationsCheckbox;
    [Optional] public CheckBox _FullScreenCheckbox;
    public CheckBox _FriendOnlineCheckbox;
    public CheckBox _ChallengeCheckbox;
    public CheckBox _SentGiftCheckbox;
    [Optional] public SceneObject _LanguageButton;

    /// <summary>For developers; players never see these four.</summary>
    [Optional] public SceneObject _ResetBtn;
    [Optional] public SceneObject _UnlockBtn;
    [Optional] public SceneObject _SkipTutorials;
    [Optional] public SceneObject _RestartTutorials;

    [Optional] public ZVWidget _VersionNo;
    [Optional] public Table _Grid;
    [Optional] public ZVWidget _BuddyCode;
    [Optional] public ZVWidget _SelectedLanguageText;

    private static UserData User => UserData.pInstance;

    public static void ShowSettingsPanel() => GuiManager.Open<SettingsPanel>(
        BUNDLEPATH, name: "SettingsPanel", onFailed: static () => ZVDebug.LogError("Settings Panel Failed to Load"));

    public void CloseSettings() => Hide(true);

    protected override void OnBegin()
    {
        base.OnBegin();
        // A switch that was pressed while the screen came in has changed its look only.
        OnDidShow.Add(this, _ => RefreshSwitches());
        if (_LanguageButton && Localization.Languages.Count < 2) _LanguageButton.SetActive(false);
        else ShowLanguage();
        SetText(_BuddyCode, UserData.pBudyCode);
        SetText(_VersionNo, "Version " + ProductSettings.GetProductVersion());
        foreach (var button in new[] { _ResetBtn, _UnlockBtn, _SkipTutorials, _RestartTutorials }) SetActive(button, false);
        if (_LocalNotificationsCheckbox) _LocalNotificationsCheckbox.Object.SetActive(LocalNotifications.CanBeSeen);
        Rearrange();
    }

    /// <summary>A key switches the window, too.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (_FullScreenCheckbox && _FullScreenCheckbox.Value != Application.FillsScreen) Tick(_FullScreenCheckbox, Application.FillsScreen);
    }

    protected override void OnShown()
    {
        base.OnShown();
        CountOpening();
        RefreshSwitches();
        isBlockingInput = true;
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        isBlockingInput = false;
        FacebookManager.OnLogin.Remove(OnLogin);
    }

    /// <summary>A change of scene takes the screen away without hiding it.</summary>
    protected override void OnRemoved()
    {
        if (isShown) isBlockingInput = false;
        base.OnRemoved();
        UserData.Save();
    }

    /// <summary>It is also the way to the developers' console.</summary>
    private static partial void CountOpening();

    private void ShowLanguage() => SetText(_SelectedLanguageText, Localization.Language);

    private void Rearrange()
    {
        if (_Grid) _Grid.Reposition();
    }

    private static void SetText(ZVWidget widget, string text)
    {
        if (widget) widget.SetText(text);
    }

    private static void SetActive(SceneObject o, bool active)
    {
        if (o) o.SetActive(active);
    }
}
