/*
 * Drives the game from launch to login and into the menu, without a service address, and checks
 * what the login leaves behind: gifts, saved counters, the offer of an account and the screens
 * that open from the menu. LaunchTo is the common way in. It hooks the loading of scenes, so that
 * a test can change configuration or preferences in the main scene before the login reads them.
 * The tests then step the game until a condition holds, and compare saved data or visible panels.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The login and what follows it.</summary>
public sealed class HomeTests : FlowTest
{
    /// <summary>
    /// Names of the states entered since the main scene loaded, in order. xUnit makes a new
    /// instance for each test case, so the list starts empty.
    /// </summary>
    private readonly List<string> states = [];

    private static HomeLogic Home => Scenes.FindFirst<HomeLogic>();

    /// <summary>Starts offline; <paramref name="atMain"/> runs when the main scene has woken, before the login.</summary>
    private void LaunchTo(Action atMain, Action prepare = null) => Launch("", () =>
    {
        // Runs before the main scene loads, so saved data written here is in place when the login
        // begins.
        prepare?.Invoke();
        Scenes.Loaded.Add(scene =>
        {
            // The hook hears of other scenes too, and the state machine is touched only once the
            // main one has come.
            if (scene != "Main") return;
            GraskFSM.pInstance.OnStateChange.Add(() => states.Add(GraskFSM.pInstance.current.name));
            atMain();
        });
    });

    [Fact]
    public void A_new_player_gets_a_kit_and_boosters_once()
    {
        LaunchTo(() => GameDataConfig.SetInt("FreeBoostersCount", 2));
        PlayUntil(() => IsAtMenu, 5);
        CheckPresents();
        Assert.NotNull(UserData.GetString("FBConnectTimeStamp"));

        // The second launch offers the same two boosters again. A gift that was repeated on the
        // kept profile would bring each count to 4, and CheckPresents still wants 2.
        LaunchTo(() => GameDataConfig.SetInt("FreeBoostersCount", 2));
        PlayUntil(() => IsAtMenu, 5);
        CheckPresents();

        static void CheckPresents()
        {
            Assert.Equal(133, UserData.GetInt("FirstLaunch"));
            foreach (var type in new[] { PowerupType.FreezeBall, PowerupType.FireBall, PowerupType.MultiBall, PowerupType.ComboBooster })
                Assert.Equal(2, BoosterManager.GetQuantityForItem(type));
            foreach (var slot in new[] { UserData.SHIRT_KEY, UserData.SHORTS_KEY, UserData.SOCKS_KEY, UserData.SHOES_KEY, UserData.HAIR_KEY, UserData.BALL_KEY })
                Assert.NotNull(UserData.pInstance.GetCustomizationName(slot));
        }
    }

    /// <summary>The first launch used to wait for ever for a picture that could not be taken, and a second login began it twice.</summary>
    [Fact]
    public void A_picture_that_never_comes_holds_nobody_up()
    {
        // Without its manager the picture can't be answered, so only a time limit can end the wait
        // for it.
        LaunchTo(() => Scenes.FindFirst<AvPhotoManager>().Object.DestroyNow());
        PlayUntil(() => UserData.pLoggedIn, 5);
        // Reports the login a second time while the first still waits for the picture.
        Home.OnLoginComplete(true);
        // Nothing may change for nine seconds and the menu must come within three more, so the
        // wait has to end in that span.
        StepSeconds(9);
        Assert.Empty(states);
        PlayUntil(() => IsAtMenu, 3);
        // Leaves time for a second start to show itself; it would add another entry to the states.
        StepSeconds(1);
        Assert.Equal([States.MainMenu], states);
    }

    [Fact]
    public void A_player_who_knows_the_game_is_asked_how_to_log_in()
    {
        LaunchTo(() => { }, static () => MakeVeteran());
        PlayUntil(() => Home && Home._LoginUI.Object.Active && !Scenes.FindFirst<UiLoadingScreen>(), 5);
        // A login that came by itself would happen in this second, and the next check would find
        // it.
        StepSeconds(1);
        Assert.False(UserData.pLoggedIn);
        Home.OnClickGuestPlay();
        PlayUntil(() => IsAtMenu, 3);
        Assert.True(TutorialManager.IsTutorialComplete("TutorialvsBot"));
        Assert.Equal(-1, Preferences.GetInt("PMSAFB"));
    }

    /// <summary>The menu tells what an account is good for, once after its lesson and once after a challenge; the first screen used to offer one just before.</summary>
    [Theory]
    [InlineData(false, 0, false)]
    [InlineData(true, 1, false)]
    [InlineData(true, 2, true)]
    public void Nobody_is_offered_an_account_twice_in_a_row(bool knowsFriends, int afterChallenge, bool isOffered)
    {
        LaunchTo(static () => { }, () =>
        {
            MakeVeteran(sessions: 3);
            if (knowsFriends) Data.Persistent.MarkTutorialComplete(MenuLessons.Friends);
            // Runs in the preparation, so the first screen finds the value when it decides. Only
            // the finished lesson together with a value of 2 brings the offer; with 1 it stays
            // hidden.
            Preferences.Set(UserNotifyFacebookConnect.AfterChallengeKey, afterChallenge);
        });
        PlayUntil(static () => Home && Home._LoginUI.isInteractive, 5);
        Assert.Equal(isOffered, Home._Account.Object.Active);
    }

    [Theory]
    [InlineData(24 * 60, 0)]
    [InlineData(24 * 60 - 1, 2)]
    public void The_offer_to_connect_comes_back_after_a_day(int minutesAgo, int shown)
    {
        LaunchTo(() => { });
        PlayUntil(() => IsAtMenu, 5);
        UserData.pInstance.FBConnectShown = 2;
        // A time 1440 minutes back is a full day and sets the count to 0, while 1439 minutes leave
        // it at 2. The login is reported again below because that is what compares the times.
        UserData.AddData("FBConnectTimeStamp", ServerTime.pCurrentTime.AddMinutes(-minutesAgo).ToString());
        Home.OnLoginComplete(true);
        Assert.Equal(shown, UserData.pInstance.FBConnectShown);
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(1, 0)]
    public void Advertisements_are_counted_by_the_day(int daysAgo, int count)
    {
        LaunchTo(() =>
        {
            // Written before the login, which reads it: a time of today keeps the count of 4, one
            // of yesterday starts again at 0.
            Preferences.Set("LastInterstialsTime", ServerTime.pCurrentTime.AddDays(-daysAgo).ToString());
            Preferences.Set("AdsCountInDay", 4);
        });
        PlayUntil(() => IsAtMenu, 5);
        Step(2);
        Assert.Equal(count, ZVAdManager.pAdsWatchedInDay);
    }

    [Fact]
    public void The_menu_leads_to_the_settings_and_the_back_key_back()
    {
        LaunchTo(() => { });
        PlayUntil(() => IsAtMenu, 5);
        var input = ScriptedInput.Install();
        UiTopBar.Instance._Settings.Object.Send("OnClick");
        // The key is pressed only when the panel has come to rest and the manager has no change
        // under way, so the test doesn't depend on how long the opening takes.
        PlayUntil(() => Scenes.FindFirst<SettingsPanel>() is { isInteractive: true, currentState: GuiPanel.State.Idle } && !GuiManager.pProcessing, 3);
        input.Hit(Key.Escape);
        PlayUntil(() => !Scenes.FindFirst<SettingsPanel>(), 2);
        StepSeconds(0.5f);
        // One press may close one thing only. Had it reached the menu as well, a popup would be
        // open by now.
        Assert.Equal((true, false), (UiMainMenu.Instance.isShown, GuiManager.Instance.Popup.isShown));
    }

    /// <summary>The way to the settings lies over more screens than the menu.</summary>
    [Theory]
    [InlineData(States.LockerRoom)]
    [InlineData(States.OneVsOne)]
    [InlineData(States.KOTournament)]
    [InlineData(States.ChallengeFriends)]
    public void Nothing_lies_over_the_settings(string state)
    {
        LaunchTo(() => { });
        PlayUntil(() => IsAtMenu, 5);
        MedalSystemManager._OverrideMedalsCountForMode = true;
        // The locker room is entered through the state machine, the other screens through the
        // menu's choice of mode.
        if (state == States.LockerRoom) GraskFSM.pInstance.ChangeState(state);
        else UiMainMenu.Instance.OnModeSelect(state);
        StepSeconds(3);
        UiTopBar.Instance._Settings.Object.Send("OnClick");
        PlayUntil(() => Scenes.FindFirst<SettingsPanel>() is { isInteractive: true, currentState: GuiPanel.State.Idle } && !GuiManager.pProcessing, 3);
        Assert.DoesNotContain(Scenes.FindFirst<SettingsPanel>().GetAllInChildren<Button>(), static button => button.Object.Active && WidgetCamera.IsCovered(button.Object));
    }

    /// <summary>Whoever asked waits for the answer, and the sign for waiting keeps the back key from all others.</summary>
    [Theory]
    [InlineData(Key.Escape, "", null)]
    [InlineData(Key.Enter, "", "Ada")]
    [InlineData(Key.Enter, "Grace", "Grace")]
    public void The_social_network_is_answered_from_the_keyboard(Key key, string written, string answer)
    {
        LaunchTo(() => { });
        PlayUntil(() => IsAtMenu, 5);
        var answers = new List<string>();
        SocialDialog.Ask("", "", "Ada", answers.Add);
        // Comes after the question, as for a caller who waits for the answer; the keys must reach
        // the dialog all the same.
        UiLoadingCursor.Show(true);
        PlayUntil(() => Scenes.FindFirst<SocialDialog>() is { isInteractive: true }, 3);
        var player = ScriptedInput.Install();
        player.Type(written);
        player.Hit(key);
        StepSeconds(1);
        // Exactly one answer is expected: null for Escape, the suggested name for Enter on an
        // empty field, otherwise what was written.
        Assert.Equal([answer], answers);
    }
}
