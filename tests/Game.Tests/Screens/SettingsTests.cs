/*
 * Drives the settings screen as a player would: open it, tap its switches and buttons, close it,
 * and compare the screen with the profile, the preferences, the sound groups and the host. The
 * helpers Open and Close wait for the animations, so a closed panel is really gone and the next
 * one has to read its state afresh. Many tests open the screen twice for that reason. Others make
 * sure that nothing outlives the screen: no blocked input, no subscribers to the login, no load
 * that seems to go on. Taps go through the pointer wherever it matters that the control can be
 * reached.
 */
namespace Ostrelle.Game.Tests;

public sealed class SettingsTests : ShippedScreenTest
{
    private static UserData User => UserData.pInstance;

    /// <summary>
    /// xUnit runs this before each test. The popup is set here because confirmations, failed logins
    /// and addresses that can't be opened are all shown in it.
    /// </summary>
    public SettingsTests()
    {
        new SceneObject("Audio").Add<AudioController>();
        LocalNotifications.Init();
        Scenes.FindFirst<GuiManager>().popupPanel = Shared<PopupPanel>("Popup");
    }

    [Theory]
    [InlineData("_SoundCheckbox", "SoundMuted")]
    [InlineData("_MusicCheckbox", "MusicMuted")]
    [InlineData("_VOCheckBox", "VOMuted")]
    public void A_switch_silences_its_sounds_and_tells_the_next_screen(string name, string preference)
    {
        var panel = Open();
        var box = Box(panel, name);
        Assert.True(box.Value);
        Click(box.Object);
        Assert.Equal((false, true), (box.Value, Preferences.Has(preference)));
        var groups = new[] { SoundSystem.Effects, SoundSystem.Music, SoundSystem.Speech };
        // A muted group is at -80 decibels or below. Exactly one may be, so a switch that also
        // silenced another group would fail.
        Assert.Equal(1, groups.Count(group => group.Decibels <= -80));
        Close(panel);
        // The second panel is a new one, so it can know the choice only from what was saved.
        Assert.False(Box(Open(), name).Value);
    }

    [Fact]
    public void A_switch_pressed_while_the_screen_comes_in_goes_back()
    {
        var panel = Open(wait: 0);
        // The message is sent straight to the box, as the screen is still moving. The box flips at
        // first, but returns to its old state once the screen is in, and the sound is never muted.
        panel._SoundCheckbox.Object.Send("OnClick");
        Assert.False(panel._SoundCheckbox.Value);
        StepSeconds(1);
        Assert.Equal((true, false), (panel._SoundCheckbox.Value, AudioController.SoundMuted));
    }

    /// <summary>Switches that were set one by one used to write the others' old state into the profile.</summary>
    [Fact]
    public void A_profile_that_came_meanwhile_keeps_its_choices()
    {
        var panel = Open();
        (User.NotifyFriendOnline, User.NotifyChallengeReceived, User.NotifyGiftSent) = (false, true, false);
        // Showing the panel again has to read the profile into the switches, not write the
        // switches into the profile.
        panel.Show(true);
        Assert.Equal((false, true, false), (User.NotifyFriendOnline, User.NotifyChallengeReceived, User.NotifyGiftSent));
        Assert.Equal((false, true, false), (panel._FriendOnlineCheckbox.Value, panel._ChallengeCheckbox.Value, panel._SentGiftCheckbox.Value));

        panel.ToggleNotificationPopup();
        // The tap goes by the position of the box, so the notification popup needs time to come to
        // rest.
        Step(40);
        Click(panel._SentGiftCheckbox.Object);
        // Only the tapped value has changed; the two others still are what the profile brought.
        Assert.Equal((false, true, true), (User.NotifyFriendOnline, User.NotifyChallengeReceived, User.NotifyGiftSent));
    }

    [Fact]
    public void Both_ways_of_the_reminder_switch_cancel_what_is_planned()
    {
        var panel = Open();
        // Without a scheduler there are no reminders to switch, so the box is hidden.
        Assert.False(panel._LocalNotificationsCheckbox.Object.Active);
        Close(panel);
        LocalNotifications.Scheduler = new Device();
        panel = Open();
        // Reminders are on at first, so the first tap turns them off and the second on again.
        foreach (var expected in new[] { false, true })
        {
            Preferences.Set("LOCAL_NOTIFICATIONS_DATA", """{"mItems":[{"_ID":7}]}""");
            // Reads the planned reminder 7 back from the preferences. It is planted anew in each
            // round because the switch clears it both ways.
            LocalNotifications.Init();
            Click(panel._LocalNotificationsCheckbox.Object);
            Assert.Equal(expected, User.LocalNotificationsEnabled);
            Assert.DoesNotContain("7", Preferences.GetText("LOCAL_NOTIFICATIONS_DATA"));
        }
    }

    /// <summary>A screen that went with its scene used to leave the ball dead for the rest of the run.</summary>
    [Fact]
    public void Flicks_count_again_however_the_screen_goes()
    {
        var panel = Open();
        Assert.True(SettingsPanel.isBlockingInput);
        Close(panel);
        Assert.False(SettingsPanel.isBlockingInput);
        panel = Open();
        // Destroyed without closing, as when its scene goes. The block on the input, the count of
        // exclusive panels and the subscription to the login must be undone here as well.
        panel.Object.DestroyNow();
        Assert.False(SettingsPanel.isBlockingInput);
        Assert.Equal(0, GuiPanel._ExclusiveCount);
        Assert.False(FacebookManager.OnLogin.HasSubscribers);
    }

    [Fact]
    public void The_language_changes_every_text_at_once()
    {
        var panel = Open();
        // The label is taken before the change and read after it, so it must update in place
        // without the screen being opened again.
        var label = panel._LanguageButton.GetInChildren<Label>();
        Assert.Equal("Language", label.Text);
        panel.ShowLanguageSelectionPanel();
        var languages = WaitFor<LanguageSelectPanel>();
        StepSeconds(0.5f);
        Click(languages.GetAllInChildren<LanguageButton>().Single(b => b.label.Text == "Deutsch").Object);
        Assert.Equal(("Sprache", "Deutsch"), (label.Text, panel._SelectedLanguageText._Label.Text));
        // The back key closes only the list of languages, and the settings stay.
        PressBack();
        StepSeconds(0.5f);
        Assert.False(languages);
        Assert.True(panel.isShown);
    }

    /// <summary>Nothing else may come that saves it.</summary>
    [Fact]
    public void A_language_is_on_the_disk_at_once()
    {
        var panel = Open();
        panel.ShowLanguageSelectionPanel();
        var languages = WaitFor<LanguageSelectPanel>();
        // The file is set only now, so whatever it holds was written after the language was
        // chosen.
        var file = Preferences.File = Path.GetFullPath("preferences.json");
        languages.SelectLanguage("Deutsch");
        Step();
        // The write may end later than the frame, so the file is polled for up to five seconds.
        // Asking whether it exists comes first, as reading a missing file throws.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(file) && File.ReadAllText(file).Contains("\"Language\": \"Deutsch\"", StringComparison.Ordinal), 5000));
    }

    /// <summary>The back key closed the screen along with a box that stood over it.</summary>
    [Theory]
    [InlineData("Notifications")]
    [InlineData("Credits")]
    [InlineData("Language")]
    [InlineData("Question")]
    public void The_back_key_closes_one_thing_at_a_time(string box)
    {
        var panel = Open();
        switch (box)
        {
            case "Notifications": panel.ToggleNotificationPopup(); break;
            case "Credits": panel.HandleOnCredits(); break;
            case "Language": panel.ShowLanguageSelectionPanel(); break;
            default: GuiManager.Instance.Popup.ShowPanel("quit_confirmation", showCancel: true); break;
        }
        StepSeconds(0.6f);
        // Each of the boxes counts as an active panel over the settings. The first press must take
        // away that one alone, the second the settings.
        Assert.Equal(2, GuiPanel.activePanels.Count);
        PressBack();
        StepSeconds(0.6f);
        Assert.Equal([panel], GuiPanel.activePanels);
        PressBack();
        StepSeconds(0.6f);
        Assert.Empty(GuiPanel.activePanels);
    }

    [Fact]
    public void With_one_language_there_is_nothing_to_choose()
    {
        var first = Open();
        var rows = first._Grid.Area.Size.Y;
        Close(first);
        Localization.Read("KEY,English\nlanguage,Language");
        var panel = Open();
        Assert.False(panel._LanguageButton.Active);
        // A row of the grid is 104 units high. With the language button hidden its row closes up
        // and leaves no gap.
        Assert.Equal(rows - 104, panel._Grid.Area.Size.Y);
    }

    [Theory]
    [InlineData("https://ostrelle.example/a", 1)]
    [InlineData("", 0)]
    [InlineData("file:///etc/passwd", 0)]
    [InlineData("sms:123", 0)]
    [InlineData("mailto:a@ostrelle.example", 0)]
    public void Only_pages_are_opened_from_settings(string address, int opened)
    {
        GameDataConfig.SetString("PrivacyPolicy", address);
        Open().OnClickPrivacyPolicy();
        // The address comes from the configuration, and of these only the https one may reach the
        // host. A file, a message or a mail is dropped, and so is an empty setting.
        Assert.Equal(opened, Application.Host.Opened.Count);
    }

    [Fact]
    public void Buttons_show_where_they_lead_somewhere_and_the_frame_grows_with_them()
    {
        var bare = Open();
        var (rows, frame) = (bare._Grid.Area.Size.Y, Frame(bare).Size.Y);
        Close(bare);
        // Each of these settings brings out one button, so grid and frame both grow by 3 * 104 =
        // 312 units.
        foreach (var setting in new[] { "SupportMailID", "FBAppPage", "TwitterPage" }) GameDataConfig.SetString(setting, "set");
        var full = Open();
        Assert.Equal((rows + 3 * 104, frame + 3 * 104), (full._Grid.Area.Size.Y, Frame(full).Size.Y));
        // The lowest edge of the grid must stay above the top of the version number, or the longer
        // list would cover it.
        Assert.True(full._Grid.Area.WorldBounds.Min.Y > ((WidgetTransform)full._VersionNo.Transform).WorldBounds.Max.Y);
    }

    private static WidgetTransform Frame(SettingsPanel panel) => (WidgetTransform)panel._Grid.Area.Parent;

    [Fact]
    public void The_switch_for_the_whole_monitor_follows_the_key()
    {
        var panel = Open();
        Click(panel._FullScreenCheckbox.Object);
        Assert.True(Application.FillsScreen);
        // Set from outside, as a key would do it. The box has to follow a frame later without
        // being tapped.
        Application.FillsScreen = false;
        Step();
        Assert.False(panel._FullScreenCheckbox.Value);
    }

    [Fact]
    public void Help_is_a_mail_however_often_one_asks()
    {
        SupportManager.Init<TizoSupport>();
        var panel = Open();
        panel.OnContactUsClick();
        panel.OnContactUsClick();
        Step(5);
        // Two presses before the first frame still make a single mail.
        Assert.StartsWith("mailto:", Assert.Single(Application.Host.Opened));
    }

    [Theory]
    [InlineData("mailto:help@ostrelle.example?subject=Support", "help@ostrelle.example")]
    [InlineData("https://ostrelle.example/community", "https://ostrelle.example/community")]
    [InlineData("/games/ostrelle/licences", "/games/ostrelle/licences")]
    public void Where_no_program_answers_the_address_is_shown_and_copied(string address, string copied)
    {
        Open();
        // Raised as if the host had found no program for the address. From a mail link only the
        // bare address is kept, without "mailto:" and the subject; the others are copied whole.
        Application.Unopened.Raise(address);
        Step();
        Assert.Contains(copied, GuiManager.Instance.Popup.lblInfo.Text);
        Assert.Equal(copied, Application.Clipboard);
    }

    [Fact]
    public void The_buddy_code_goes_to_the_clipboard()
    {
        Open().OnShareBuddyCode();
        // With no store address configured the text ends with the code and a full stop. Once one
        // is set it follows after a space.
        Assert.EndsWith(UserData.pBudyCode + ".", Application.Clipboard);
        GameDataConfig.SetString("NativeAppStoreURL", "https://ostrelle.example/get");
        NativeShare.ShareBuddyCode();
        Assert.EndsWith(UserData.pBudyCode + ". https://ostrelle.example/get", Application.Clipboard);
    }

    [Theory]
    [InlineData(ReachabilityStatus.NetVerified, "fb_conn_failed")]
    [InlineData(ReachabilityStatus.Offline, "no_net_desc")]
    public void A_login_that_fails_says_why_and_lets_the_player_go_on(ReachabilityStatus network, string answer)
    {
        // The status is forced before the verifier and the monitor exist, so the result doesn't
        // depend on the real network.
        ReachabilityVerifier.ForcedStatus = network;
        GameDataConfig.Use("HasSocialNetwork:false");
        new SceneObject("Network", null).Add<ReachabilityVerifier>();
        new SceneObject("Monitor", null).Add<ConnectivityMonitor>();
        var panel = Open();
        panel.HandleOnFacebookPressed();
        StepSeconds(0.6f);
        var popup = GuiManager.Instance.Popup;
        Assert.Equal((true, Localization.Get(answer)), (popup.isShown, popup.lblInfo.Text));
        // The first back press closes only the message. The settings stay open, the load counts as
        // over and nobody is left waiting for the login.
        PressBack();
        StepSeconds(0.6f);
        Assert.Equal((false, true), (popup.isShown, panel.isShown));
        Assert.False(GuiManager.pProcessing);
        Assert.False(FacebookManager.OnLogin.HasSubscribers);
    }

    [Fact]
    public void Who_closes_the_login_himself_is_told_nothing()
    {
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        new SceneObject("Network", null).Add<ReachabilityVerifier>();
        new SceneObject("Monitor", null).Add<ConnectivityMonitor>();
        Open().HandleOnFacebookPressed();
        // Closing the dialog counts as cancelled, not failed, so no popup comes up, but the load
        // still has to end.
        WaitFor<SocialDialog>().Cancel();
        StepSeconds(0.6f);
        Assert.Equal((true, false, false), (FacebookManager.pLoginCancelled, GuiManager.Instance.Popup.isShown, GuiManager.pProcessing));
    }

    [Fact]
    public void The_fifth_opening_is_for_developers()
    {
        for (var i = 1; i <= 5; i++)
        {
            // Checked before each opening, the fifth included, so four openings must not be
            // enough.
            Assert.False(UiConsole.pEnableConsole);
            Close(Open());
        }
        Assert.True(UiConsole.pEnableConsole);
    }

    /// <summary>
    /// The default wait outlasts the opening animation, so that controls can be tapped. Pass zero
    /// to catch the screen while it still comes in.
    /// </summary>
    private SettingsPanel Open(float wait = 0.6f)
    {
        SettingsPanel.ShowSettingsPanel();
        var panel = WaitFor<SettingsPanel>();
        if (wait > 0) StepSeconds(wait);
        return panel;
    }

    private static void Close(SettingsPanel panel)
    {
        panel.CloseSettings();
        StepSeconds(0.6f);
        // Closing destroys the panel, so a later Open gets a new one.
        Assert.False(panel);
    }

    /// <summary>
    /// GetField finds only public fields, so a wrong name in the test data ends in a null reference
    /// here.
    /// </summary>
    private static CheckBox Box(SettingsPanel panel, string name) => (CheckBox)typeof(SettingsPanel).GetField(name)!.GetValue(panel);

    private void Click(SceneObject o)
    {
        var place = o.Transform.Position;
        // Positions count from the middle of the screen, the pointer from its corner. The screen
        // is 864 by 1536, so a control at (0, 0) is tapped at (432, 768).
        Pointer.Tap(new(432 + place.X, 768 + place.Y));
        Step(4);
    }

    /// <summary>
    /// Does nothing itself. Having a scheduler at all is what brings out the reminder switch, and
    /// the test reads the cancelling from the preferences.
    /// </summary>
    private sealed class Device : ILocalNotificationScheduler
    {
        public void Schedule(int id, DateTime fireDate, string title, string message) { }

        public void Cancel(int id) { }
    }
}
