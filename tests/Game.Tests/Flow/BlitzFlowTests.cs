/*
 * Plays timed matches through the game's screens, from the menu to the result, and judges them by
 * energy, saved scores and what the screen shows. A test first calls EnterFromTheMenu and then
 * starts a match; Kick waits for a ball, shoots and waits until the shot is over, while
 * PlayToTheEnd and Stop lead back to the screen by time or by giving up. Match state lives in
 * static services such as StageManager and UserData, so the order of the steps decides what each
 * check sees.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Against the clock, from the screen before the match to the one after it, with all that ships.</summary>
public sealed class BlitzFlowTests : FlowTest
{
    private const float Patience = 30;

    /// <summary>
    /// Looked up at each use, because scenes come and go; it is null between them, hence the `Shots
    /// &amp;&amp;` in the conditions.
    /// </summary>
    private static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    private static BlitzPreMatchPanel Screen => Scenes.FindFirst<BlitzPreMatchPanel>();

    private static int Energy => PlayerIOManager.Energy.EnergyCount;

    [Fact]
    public void One_game_is_free_the_next_ones_cost_energy_and_the_best_score_stays()
    {
        EnterFromTheMenu();
        // Taken before the first match, it is the base for all later checks: 0 spent after the
        // free game, 2 after the retry, and 2 + 5 = 7 after a game with new shots.
        var energy = Energy;
        Screen.Play();
        PlayToTheEnd(goals: 1);
        var best = UserData.GetInt("BlitzBestScore");
        Assert.True(best > 0);
        Assert.Equal(energy, Energy);

        Screen.PlayAgain();
        PlayToTheEnd(goals: 0);
        Assert.Equal(energy - 2, Energy);
        // A retry without a goal must leave the earlier best score as it was.
        Assert.Equal(best, UserData.GetInt("BlitzBestScore"));

        Screen.Play();
        Kick(new Vector3(0.2f, 1, 0));
        // Play brings new shots and with them a best score of 0, whereas PlayAgain kept it.
        Assert.Equal(0, UserData.GetInt("BlitzBestScore"));
        Assert.Equal(energy - 7, Energy);

        // The result of an earlier game used to be shown for one that was given up.
        Stop();
        // "0/1" is no goal from one shot, so the result belongs to the match just given up and not
        // to the first one with its goal.
        Assert.Equal((true, "0/1"), (Screen._Result.Active, Screen._Goals.Text));
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>Who stopped without a goal had paid, yet he was never offered the cheaper second try.</summary>
    [Fact]
    public void Whoever_has_kicked_may_try_the_same_shots_again()
    {
        EnterFromTheMenu();
        Screen.Play();
        // Stopping before any kick must leave no retry on offer.
        AwaitShot();
        Stop();
        Assert.False(Screen.retryButton.Active);

        Screen.Play();
        Kick(new Vector3(9, 2, 0));
        // The reference is kept to show below that the retry uses the very same data, not just
        // equal shots.
        var shots = StageManager.blitzData;
        Stop();
        Assert.True(Screen.retryButton.Active);

        Screen.PlayAgain();
        AwaitShot();
        Stop();
        // The second try was stopped without a kick, yet the offer stays, because these shots had
        // been kicked at before.
        Assert.True(Screen.retryButton.Active);
        Assert.Same(shots, StageManager.blitzData);
    }

    /// <summary>The last free game was played while the clock ran ahead.</summary>
    [Fact]
    public void The_next_free_game_is_never_further_off_than_one_wait()
    {
        EnterFromTheMenu();
        Screen.Close();
        PlayUntil(() => IsAtMap, Patience);
        // A time far in the future stands for one saved under a wrong clock. Entering the screen
        // must pull it back to 240 minutes from now; the lower limit of 239 allows for time that
        // passes meanwhile.
        UserData.AddData("NextPlayTime", "2999-01-01T00:00:00Z");
        GraskFSM.pInstance.ChangeState(States.BlitzPreMatch);
        Assert.InRange(ServerTime.Parse(UserData.GetString("NextPlayTime")), ServerTime.pCurrentTime.AddMinutes(239), ServerTime.pCurrentTime.AddMinutes(240));
    }

    /// <summary>The last ball used to fly for nothing, and Escape led back into a match that was over.</summary>
    [Fact]
    public void The_last_ball_counts_and_nothing_holds_the_result_back()
    {
        EnterFromTheMenu();
        Screen.Play();
        PlayUntil(static () => Shots && Shots.AcceptingSwipes, Patience);
        // Which shot comes is left to chance: nobody may stand in its way.
        Shots.goalieController.Object.SetActive(false);
        Shots.RemoveDefendersAndTeammates();
        // Subscribed before the kick, this leaves 0.1 seconds at the moment the ball is struck, so
        // the time runs out while it flies.
        ScenarioLogic.OnKick.Add(static () => StageManager.matchStateData.timeRemaining = 0.1f);
        var retake = Scenes.FindFirst<Hud>().mulliganPanel.mulliganButton.Transform;
        // Kept before the kick, since the check for a retake compares the button's place and not
        // whether it is active.
        var place = retake.Position;
        Kick(new Vector3(2, 1, 0));
        Assert.Equal(1, StageManager.matchStateData.goals);
        // There are no retakes against the clock, yet their button used to come.
        Assert.Equal(place, retake.Position);
        var input = ScriptedInput.Install();
        // Up to eight times Escape and Restart are pressed while the match is ending; none of it
        // may keep the result screen from coming.
        for (var i = 0; i < 8 && !Screen; i++)
        {
            input.Hit(Key.Escape);
            StepSeconds(0.1f);
            var menu = Scenes.FindFirst<Hud>()._PauseMenu;
            menu.OnClick(menu._RestartBtn.Object);
        }
        PlayUntil(static () => Screen && Screen.isShown, 5);
        Assert.True(UserData.GetInt("BlitzBestScore") > 0);
        // A pause left behind by all those presses would show as a scale other than 1.
        Assert.Equal(1, Clock.Scale);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Fact]
    public void The_pause_menu_restarts_the_same_shots_or_leads_out()
    {
        EnterFromTheMenu();
        Screen.Play();
        PlayUntil(() => Shots && Shots.AcceptingSwipes, Patience);
        Assert.False(AudioController.IsPlayingCategory("MainMenu"));
        // The scenarios are noted before the first kick, to be compared after the restart.
        var shots = StageManager.GetBlitzMatchData().scenarios;
        Kick(new Vector3(0.2f, 1, 0));
        var menu = Scenes.FindFirst<Hud>()._PauseMenu;
        menu.Show(true);
        StepSeconds(1);
        // The label names the price in energy, the same 2 that is missing after the next kick.
        Assert.Equal("2", menu._RestartLivesWidget._Label.Text);
        menu.OnClick(menu._RestartBtn.Object);
        AwaitShot();
        Assert.Equal(shots, StageManager.GetBlitzMatchData().scenarios);
        Assert.Empty(StageManager.matchStateData.matchScoreRecord.scenarioScores);
        // Read after the restart but before its first kick, so the difference of 2 shows that the
        // kick is what charges for it.
        var energy = UserData.pInstance.energyData.energyCount;
        Kick(new Vector3(0.2f, 1, 0));
        Assert.Equal(energy - 2, UserData.pInstance.energyData.energyCount);

        menu.Show(true);
        StepSeconds(1);
        menu.OnClick(menu._GiveUpBtn.Object);
        PlayUntil(() => Screen, Patience);
        Assert.True(AudioController.IsPlayingCategory("MainMenu"));
        Screen.Close();
        PlayUntil(() => IsAtMap, Patience);
    }

    /// <summary>All that he had scored used to be lost, and nobody had asked him.</summary>
    [Fact]
    public void Who_stops_early_keeps_his_points()
    {
        EnterFromTheMenu();
        Screen.Play();
        // A keeper may hold a shot at the corner, so it is repeated until one goal counts.
        do Kick(new Vector3(3.2f, 2, 0));
        while (StageManager.matchStateData.goals < 1);
        var menu = Scenes.FindFirst<Hud>()._PauseMenu;
        menu.Show(true);
        StepSeconds(1);
        menu.OnClick(menu._GiveUpBtn.Object);
        PlayUntil(static () => Screen && Screen.isShown, Patience);
        Assert.True(Screen._Result.Active);
        // Giving up must save the match's own total, whatever number of shots the goal took.
        Assert.Equal(StageManager.matchStateData.matchScoreRecord.Score, UserData.GetInt("BlitzBestScore"));
    }

    [Fact]
    public void Only_a_better_score_is_a_new_best_one()
    {
        EnterFromTheMenu();
        StageManager.CurrentMatchType = MatchData.Type.Blitz;
        // The scores are handed in from left to right against one record: 40 sets it, an equal 40
        // and a 30 don't beat it, 50 does.
        Assert.Equal([true, false, false, true], new[] { 40, 40, 30, 50 }.Select(Beats));

        // New shots used to make a new record of every first goal.
        PlayerIOManager.BlitzServer.GetBlitzdData(static _ => { });
        Assert.False(Beats(45));
        Assert.Equal(50, OfflineBlitzServer.Record);

        static bool Beats(int score) => PlayerIOManager.BlitzServer.MatchFinish(new MatchScoreRecord { scenarioScores = [new() { score = score }] })[0].isNewBest;
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void A_lost_connection_holds_the_shots_back_until_it_returns_or_the_player_leaves(bool isLoading, bool leaves)
    {
        EnterFromTheMenu();
        // When false, the files stay pending and the connection is lost during loading; otherwise
        // the test first waits for a shot that is ready.
        Transfer.ReadsInPlace = !isLoading;
        Screen.Play();
        if (!isLoading) PlayUntil(static () => Shots && Shots.AcceptingSwipes, Patience);
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        var notice = GuiManager.Instance.Popup;
        PlayUntil(() => notice.isShown, 1);
        Assert.False(Shots && Shots.AcceptingSwipes);
        if (leaves)
        {
            Step();
            notice.btnOkay.Send("OnClick");
            // Loading has to be let through again before the way to the map can finish, and real
            // time has to pass for it.
            Transfer.ReadsInPlace = true;
            PlayInRealTimeUntil(static () => IsAtMap);
        }
        else
        {
            // With the connection back, the notice must go and the same shot be open again within
            // a short time.
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
            PlayUntil(() => Shots.AcceptingSwipes && !notice.isShown, 1);
        }
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>He never saw again how many of his shots had gone in.</summary>
    [Fact]
    public void Who_follows_a_friend_out_of_a_match_finds_the_next_one_whole()
    {
        EnterFromTheMenu();
        // The second round is the real check: the panel must be there again after the first match
        // was left without an end.
        for (var i = 0; i < 2; i++)
        {
            Screen.Play();
            AwaitShot();
            StepSeconds(1);
            Assert.True(Scenes.FindFirst<ShotRecordPanel>());
            Departure.To(States.MainMenu, static () => { });
            PlayUntil(static () => IsAtMenu && UiMainMenu.Instance.isShown, Patience);
            GraskFSM.pInstance.ChangeState(States.BlitzPreMatch);
            PlayUntil(static () => Screen && Screen.isShown, Patience);
        }
    }

    /// <summary>An invitation lay over the ball, and one press on it threw the match away.</summary>
    [Fact]
    public void Friends_wait_until_the_match_is_over()
    {
        EnterFromTheMenu();
        Screen.Play();
        AwaitShot();
        Assert.False(FriendManager.pAreNewsWelcome);
        Stop();
        Assert.True(FriendManager.pAreNewsWelcome);
    }

    [Fact]
    public void A_screen_that_comes_too_late_stays_away()
    {
        Launch("", static () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified);
        PlayUntil(() => IsAtMenu, 10);
        Transfer.ReadsInPlace = false;
        GraskFSM.pInstance.ChangeState(States.BlitzPreMatch);
        // The screen is closed while its files are still pending; they arrive only after the next
        // line, and no panel may come up at the map.
        Scenes.FindFirst<BlitzPreMatchLogic>().HandleOnClose();
        Transfer.ReadsInPlace = true;
        PlayInRealTimeUntil(() => IsAtMap);
        Assert.Null(Screen);
    }

    private void EnterFromTheMenu()
    {
        Launch("", static () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified);
        PlayUntil(() => IsAtMenu, 10);
        GraskFSM.pInstance.ChangeState(States.BlitzPreMatch);
        PlayUntil(() => Screen && Screen.isShown, Patience);
    }

    /// <summary>Kicks at the corners until a keeper has let in so many, or once past the goal.</summary>
    private void PlayToTheEnd(int goals)
    {
        // With goals at 0 the condition fails at once, so there is one kick, 9 to the side and
        // past the goal. With 1 it goes on at the corner until a goal counts.
        do Kick(new Vector3(goals > 0 ? 3.2f : 9, 2, 0));
        while (StageManager.matchStateData.goals < goals);
        // Cutting the clock to 1 ends the match by time, so the result comes the regular way and
        // not by giving up.
        StageManager.matchStateData.timeRemaining = 1;
        PlayUntil(() => Screen && Screen.isShown, Patience);
    }

    private void AwaitShot() => PlayUntil(static () => Shots && Shots.AcceptingSwipes, Patience);

    private void Stop()
    {
        var menu = Scenes.FindFirst<Hud>()._PauseMenu;
        // The menu's handler is called directly, so the menu needn't be shown first.
        menu.OnClick(menu._GiveUpBtn.Object);
        PlayUntil(static () => Screen && Screen.isShown, Patience);
    }

    private void Kick(Vector3 target)
    {
        AwaitShot();
        // Raising the interpreter's event stands in for a swipe and sets the target exactly. It is
        // raised only once swipes are accepted.
        Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = target });
        PlayUntil(() => Shots.IsOver, Patience);
    }
}
