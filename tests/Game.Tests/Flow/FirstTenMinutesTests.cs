/*
 * Takes a new player through several launches of the game and checks that lessons appear when due,
 * lead on when pressed and give their gifts once. What the game has saved carries over from launch
 * to launch, and the tests rely on that: Begin starts the game, ComeBack also goes through the
 * guest login to the menu, and ComeBackKnowing first writes the progress of an experienced player.
 * Follow, Tap and Shoot then act for the player, with Reach waiting for the right moment. The long
 * test runs with or without a local service, and the service field decides how time passes.
 */
using Ostrelle.Backend;

namespace Ostrelle.Game.Tests;

/// <summary>A new player's way from the welcome over the free bag to the first level, in two launches or in many.</summary>
public sealed class FirstTenMinutesTests : FlowTest
{
    /// <summary>
    /// Counted in goals, not in kicks; after the fifth the lesson about the bot comes.
    /// </summary>
    private const int ShotsToLearn = 5;
    private const string FirstLevel = "TutorialHighlightSagaFirstLevel";

    /// <summary>In their order.</summary>
    private static readonly string[] menuLessons = [MenuLessons.FreeBag, MenuLessons.LockerRoom, MenuLessons.Friends, MenuLessons.MiniGame, MenuLessons.Career];

    /// <summary>
    /// The first stands before the shots, the second after the last goal that is asked for.
    /// </summary>
    private static readonly string[] greetings = ["TutorialWelcomeGuest", "TutorialvsBot"];

    /// <summary>
    /// Begin reads both at each launch, so they must be set before it. The service stays empty when
    /// the game is played offline.
    /// </summary>
    private string service = "", language;
    /// <summary>
    /// Whether the player quits at one step after another and starts again.
    /// </summary>
    private bool closes;

    /// <summary>
    /// Looked up at each use, and possibly missing between scenes, so waiting code tests it before
    /// reading from it.
    /// </summary>
    private static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    /// <summary>
    /// A snapshot that compares by value: two equal ones mean that neither money nor the number of
    /// items has changed in between.
    /// </summary>
    private static (int Gold, int Cash, int Items) Goods => (UserData.pInstance.HardCurrency, UserData.pInstance.SoftCurrency, UserData.pInstance.PlayerOwnedItems.Count);

    /// <summary>
    /// Four of the eight combinations, chosen so that any two of the three settings meet in all
    /// their pairings.
    /// </summary>
    [Theory]
    [InlineData("English", false, false)]
    [InlineData("English", true, true)]
    [InlineData("Deutsch", true, false)]
    [InlineData("Deutsch", false, true)]
    public async Task No_step_hangs_and_none_repeats_its_gift(string language, bool isOnline, bool closes)
    {
        (this.language, this.closes) = (language, closes);
        // The service takes its secret from the game's own settings, so that both sides agree, and
        // keeps its database in the test's folder. It is stopped when the test ends; offline there
        // is nothing to stop.
        await using var running = isOnline
            ? await GameService.StartAsync(new ServiceOptions { Secret = ProductSettings.pInstance._SecretKey, Database = Path.Combine(Folder, "service.db"), Country = "IN" })
            : null;
        service = running?.Address ?? "";

        // Who closes the game plays six launches, with 0, 1, 2 and so on up to 5 goals, and is
        // welcomed anew in each. Otherwise a single launch with 5 goals does.
        for (var shots = closes ? 0 : ShotsToLearn; shots <= ShotsToLearn; shots++)
        {
            Begin();
            Learn(shots);
        }
        LeaveFirstMatch();

        ComeBack();
        Reach(static () => TutorialManager.GetActiveTutorialName() == MenuLessons.FreeBag);
        // Closed while the lesson stands there and nothing has been pressed: it has to come again,
        // or Follow waits in vain.
        if (closes) ComeBack();
        var before = Goods;
        Follow(MenuLessons.FreeBag);
        Reach(static () => UIBagController.pIsBagShowing);
        var after = Goods;
        Assert.NotEqual(before, after);

        ComeBack();
        // Something that must not happen needs time in which it could.
        StepSeconds(3);
        Assert.Equal((after, false), (Goods, BagManager.CanShowBonus()));
        Assert.NotEqual(MenuLessons.FreeBag, TutorialManager.GetActiveTutorialName());
        EnterCareer();
        // The lesson was seen but not followed, so it is due again after the new launch.
        if (closes)
        {
            ComeBack();
            EnterCareer();
        }
        Follow(FirstLevel);
        Reach(static () => Scenes.FindFirst<PreLevelPanel>() is { } level && level && level.isInteractive);
        Scenes.FindFirst<PreLevelPanel>()._PlayBtn.Object.Send("OnClick");
        // Hits and misses are both fine here, as the level just has to end. The four seconds let
        // the state change before it is asked for; otherwise Shoot could wait for a kick that a
        // finished level no longer offers.
        while (GraskFSM.pInstance.current.name != States.PostMatch)
        {
            Shoot();
            StepSeconds(4);
        }
        Reach(static () => Scenes.FindFirst<PostMatchPanel>() is { } result && result && result.isInteractive);
        Scenes.FindFirst<PostMatchPanel>()._OnBalls[2]._Object.GetInChildren<Button>().Object.Send("OnClick");
        Follow("TutorialMatchBallClickScore");
        // Taken again, because the level and its reward may have changed the goods since the bag.
        after = Goods;

        ComeBack();
        Assert.Equal((after, 1), (Goods, UserData.pInstance.pCareerProgress.Count));
        // Catches errors that the game logged and survived.
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Theory]
    [InlineData(MenuLessons.LockerRoom, States.LockerRoom)]
    [InlineData(MenuLessons.Friends, States.ChallengeFriends)]
    [InlineData(MenuLessons.Career, States.CareerMap)]
    public void Who_has_won_his_first_match_is_led_through_the_menu(string lesson, string state)
    {
        // Marks what comes earlier in the list as learnt, so that this lesson is the next. For
        // Friends, at index 2, these are the free bag and the locker room.
        ComeBackKnowing(menuLessons[..Array.IndexOf(menuLessons, lesson)]);
        Follow(lesson);
        Reach(() => GraskFSM.pInstance.current.name == state);
    }

    [Fact]
    public void A_tap_beside_what_is_to_be_pressed_leaves_the_lesson()
    {
        ComeBackKnowing(MenuLessons.FreeBag, MenuLessons.LockerRoom);
        Reach(static () => TutorialManager.GetActiveTutorialName() == MenuLessons.Friends);
        StepSeconds(3); // he reads first
        // One pixel from the corner of the screen, away from the target.
        Tap(Vector3.One);
        Assert.False(TutorialManager.IsTutorialActive);
        // The tap must not have opened the friends' screen either.
        Assert.Equal(States.MainMenu, GraskFSM.pInstance.current.name);
    }

    [Fact]
    public void The_first_miss_can_be_taken_back_for_free()
    {
        ComeBackKnowing(MenuLessons.FreeBag, MenuLessons.LockerRoom);
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(1);
        Reach(static () => Shots && Shots.AcceptingSwipes);
        // Far wide: the corners that Shoot aims at lie at 3.2 to either side.
        Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(9, 2, 0) });
        Reach(static () => TutorialManager.GetActiveTutorialName() == "TutorialRetake");
        StepSeconds(8); // he reads first
        var before = Goods;
        Tap(TutorialManager.GetTutorial("TutorialRetake").target);
        // The miss is struck out and the ball lies ready again.
        Reach(static () => StageManager.matchStateData is { misses: 0 } && Shots.AcceptingSwipes);
        // Nothing was paid, and it is still the first kick of the level.
        Assert.Equal((before, 0), (Goods, StageManager.matchStateData.currentScenario));
        Assert.False(TutorialManager.IsTutorialActive);
    }

    /// <summary>It used to speak of kicks that nobody looked at.</summary>
    [Fact]
    public void A_lesson_points_at_what_it_speaks_of_and_lets_him_play()
    {
        ComeBackKnowing(MenuLessons.FreeBag, MenuLessons.LockerRoom);
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(0);
        Reach(static () => TutorialManager.GetActiveTutorialName() == "TutorialShowTime");
        Step(2);
        var panel = GuiManager.Instance.tutorialPanel;
        // Brought into the panel's own space, as the frame's local position is given in it.
        var kicks = panel.Transform.ToLocal(Scenes.FindFirst<Hud>().lifeCountPanel.scoreLabel.Transform.Parent.Position);
        Assert.Equal((true, false), (panel._ArrowAnim.Object.Active, panel.inputBlocker.Active));
        Assert.InRange(Vector2.Distance(new(kicks.X, kicks.Y), new(panel._SquareFrame.LocalPosition.X, panel._SquareFrame.LocalPosition.Y)), 0, 20);
        Assert.True(Shots.AcceptingSwipes);
        // Nobody taps; the arrow has to go by itself.
        StepSeconds(4);
        Assert.False(panel._ArrowAnim.Object.Active);
    }

    /// <summary>They lay ready, and no level told them.</summary>
    [Theory]
    [InlineData(8, "TutorialGoalie")]
    [InlineData(21, "TutorialSpeedFlick")]
    public void A_level_tells_what_is_new_in_it_while_the_player_may_shoot(int level, string lesson)
    {
        ComeBackKnowing(MenuLessons.FreeBag, MenuLessons.LockerRoom);
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(level);
        Reach(() => TutorialManager.GetActiveTutorialName() == lesson);
        // The lesson is on while swipes are accepted, so it must not hold the player up.
        Assert.Equal((true, false), (Shots.AcceptingSwipes, TutorialManager.IsBlockingInput));
    }

    [Fact]
    public void Who_presses_the_magnet_as_told_is_praised_and_has_it_in_play_for_free()
    {
        ComeBackKnowing(MenuLessons.FreeBag, MenuLessons.LockerRoom);
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(11);
        Reach(static () => TutorialManager.GetActiveTutorialName() == "TutorialMagnetBall");
        StepSeconds(8); // he reads first
        var (before, word) = (Goods, GuiManager.Instance.tutorialPanel.feedbackLabel);
        Tap(TutorialManager.GetTutorial("TutorialMagnetBall").target);
        // A few frames are enough for the praise to appear, and it has to be read before it fades.
        Step(5);
        Assert.Equal((before, true, "NICE!"), (Goods, PowerupManager.PowerupIsActive(PowerupType.MagnetBall), word.Text));
        Assert.True(word.Object.Active);
        StepSeconds(2);
        Assert.False(word.Object.Active);
    }

    /// <summary>It stood on over the list of players, or began there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_lesson_about_golden_balls_keeps_off_other_screens(bool isHasty)
    {
        ComeBackKnowing(MenuLessons.FreeBag, MenuLessons.LockerRoom);
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(0);
        while (GraskFSM.pInstance.current.name != States.PostMatch)
        {
            Shoot();
            StepSeconds(4);
        }
        // The hasty player leaves as soon as he can, before the lesson begins; the other waits
        // until it stands there.
        Reach(() => Scenes.FindFirst<PostMatchPanel>() is { } result && result && result.isInteractive && (isHasty || IsTold()));
        UiAddFriends.ShowUi();
        // Five seconds give a late lesson the chance to begin on the wrong screen; one second is
        // for a lesson already shown to go.
        StepSeconds(isHasty ? 5 : 1);
        Assert.False(IsTold());
        Scenes.FindFirst<UiAddFriends>().OnBack();
        // Held back is not lost: on his return the lesson comes after all.
        if (isHasty) Reach(IsTold);

        static bool IsTold() => TutorialManager.GetActiveTutorialName() == "TutorialMatchBallCompletion";
    }

    [Fact]
    public void Praise_makes_way_for_the_screen_that_the_press_has_led_to()
    {
        ComeBackKnowing(MenuLessons.FreeBag, MenuLessons.LockerRoom, MenuLessons.Friends, MenuLessons.MiniGame);
        Reach(static () => TutorialManager.GetActiveTutorialName() == MenuLessons.Career);
        var word = GuiManager.Instance.tutorialPanel.feedbackLabel;
        StepSeconds(2); // he reads first
        // Stands in for the screen that is being loaded after a press. With it the praise has to
        // be gone within half a second.
        UiLoadingCursor.Show(true);
        TutorialManager.FinishTutorial();
        Step(2);
        Assert.True(word.Object.Active);
        StepSeconds(0.4f);
        Assert.False(word.Object.Active);
    }

    /// <summary>Somebody who has won his first match, and learnt so much in the menu.</summary>
    private void ComeBackKnowing(params string[] lessons)
    {
        // ComeBack compares the language after its launch, so it needs a value.
        language = "English";
        // Launched without the first lessons, which leads straight to the menu, where the saved
        // data can be written.
        Launch("", () => Clock.Device = Wall);
        PlayUntil(static () => IsAtMenu, 10);
        UserData.pInstance.SessionCount = 3;
        UserData.AddData(BasicsTutorialFlowManager._RestartBasicsTutorialKey, 1);
        foreach (var lesson in lessons) Data.Persistent.MarkTutorialComplete(lesson);
        Preferences.Set("PMSAFB", 1);
        // The second launch lets the game start from what was just written.
        ComeBack();
    }

    private void Begin() => Launch(service, () =>
    {
        Preferences.Set("Language", language);
        // Beside a real service the clock is left alone, since the two have to agree on the time.
        if (service.Length == 0) Clock.Device = Wall;
    }, teaches: true);

    /// <summary>
    /// Works once the first steps are done; before that a launch leads to the welcome and not to
    /// the login.
    /// </summary>
    private void ComeBack()
    {
        Begin();
        Reach(static () => Scenes.FindFirst<HomeLogic>() is { } home && home && home._LoginUI.isInteractive);
        Assert.Equal(language, Localization.Language);
        Scenes.FindFirst<HomeLogic>().OnClickGuestPlay();
        Reach(() => IsAtMenu);
    }

    /// <summary>Does what the first lessons ask for, up to a number of goals.</summary>
    private void Learn(int goals)
    {
        Follow(greetings[0]);
        // A miss does not count: the inner loop kicks until the ball is in. With 0 goals nothing
        // is shot.
        for (var goal = 1; goal <= goals; goal++)
            while (!Shoot()) { }
        if (goals == ShotsToLearn) Follow(greetings[1]);
    }

    /// <summary>The lessons lead straight into it. With a real service it goes on in real time, and ends here.</summary>
    private void LeaveFirstMatch()
    {
        if (service.Length > 0)
        {
            // Ends with the match merely announced, and the next launch breaks it off.
            PlayInRealTimeUntil(IsAnnounced);
            return;
        }
        Reach(IsAnnounced);
        // Here too the game is closed before the match has begun; otherwise the player waits for
        // the start and quits through the pause.
        if (closes) return;
        Reach(static () => ZVMatch.mLocalMatch?.GetStatus() == ZVMatch.Status.Started);
        PauseGroup.Instance.OnQuitMatch();
        Reach(() => IsAtMenu);

        static bool IsAnnounced() => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isShown;
    }

    private void EnterCareer()
    {
        UiMainMenu.Instance.OnModeSelect(States.CareerMap);
        Reach(static () => TutorialManager.GetActiveTutorialName() == FirstLevel);
    }

    /// <summary>Presses what the lesson points at, or taps it away, twice as hasty players do.</summary>
    private void Follow(string lesson)
    {
        Reach(() => TutorialManager.GetActiveTutorialName() == lesson);
        StepSeconds(0.5f);
        // Read before the first press, which ends the lesson. A lesson without a target is skipped
        // through the panel instead.
        var target = TutorialManager.GetTutorial(lesson).target;
        for (var i = 0; i < 2; i++)
            if (target) Tap(target);
            else GuiManager.Instance.tutorialPanel.HandleOnSkipTutorial();
        Assert.NotEqual(lesson, TutorialManager.GetActiveTutorialName());
    }

    /// <summary>
    /// The centre is relative to the collider, so it goes through world space to a place on the
    /// screen.
    /// </summary>
    private static void Tap(BoxCollider target) => Tap(WidgetCamera.Current.Camera.WorldToScreen(target.Transform.ToWorld(target.Center)));

    private static void Tap(Vector3 place)
    {
        ScriptedInput.Install().Tap(new Vector2(place.X, place.Y));
        // Gives the game some frames in which to notice the tap.
        Step(3);
    }

    /// <returns>Whether it went in.</returns>
    private bool Shoot()
    {
        Reach(static () => Shots && Shots.AcceptingSwipes);
        // One of four corners by chance, so that a wall or keeper in the way of one does not stop
        // repeated attempts.
        var corner = new Vector3(Chance.Range(0, 2) == 0 ? 3.2f : -3.2f, Chance.Range(0, 2) == 0 ? 2 : 0.6f, 0);
        Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = corner });
        // The result belongs to this kick only once it is over.
        Reach(static () => Shots.IsOver);
        return Goal.goal;
    }

    /// <summary>A real service needs the time that it needs.</summary>
    private void Reach(Func<bool> place)
    {
        // With a service the way to the main scene passes in real time. The condition itself is
        // then awaited in stepped time, for up to 40 seconds.
        if (service.Length > 0 && Scenes.Current != "Main") PlayInRealTimeUntil(static () => Scenes.Current == "Main");
        PlayUntil(place, 40);
    }
}
