/*
 * Plays levels to a lost, abandoned or barely saved end and checks what the offer, the result, the
 * pause menu and the player's purse then say. A test brings a level up with Enter or Begin, shoots
 * with Kick and Miss, and lets PlayUntil run the game until a condition holds or a limit is
 * reached. Buttons are pressed after that, several of them twice, so that a double click can't
 * charge or restart twice. The tests keep no fields of their own; they compare the game's shared
 * state with values they put in locals beforehand.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Levels that run out of kicks or time, with all that ships.</summary>
public sealed class LostLevelTests : PlayedLevelTest
{
    /// <summary>
    /// Read anew at each use, so a copy taken before the kicks can be compared with what is left
    /// after them.
    /// </summary>
    private static int Energy => PlayerIOManager.Energy.EnergyCount;

    /// <summary>The first offer is a gift; the next one costs, and a double click costs it once.</summary>
    [Fact]
    public void More_kicks_can_turn_a_level()
    {
        Enter(KickLevel);
        // Taken after the level is entered, so whatever entering it costs is not part of the
        // differences below.
        var (gold, energy) = (Gold, Energy);
        Miss(5);
        PlayUntil(static () => Offer.isShown, 10);
        Buy();
        Assert.Equal(3, Find<Hud>().lifeCountPanel._KicksLeft);
        Miss(3);
        PlayUntil(static () => Offer.isShown, 10);
        // Buy pressed the button twice for the first offer, and still no gold has gone. The
        // comparison waits until the second offer is up, so a late charge would show as well.
        Assert.Equal(gold, Gold);
        Buy();
        // Two presses take 10 once; a second charge would leave gold - 20.
        Assert.Equal(gold - 10, Gold);
        Kick(2.9f);
        Kick(-2.9f);
        Kick(2.9f);
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.PostMatch, 30);
        Assert.Equal((gold - 10, energy - 2), (Gold, Energy));
        // One entry in the career shows that the level counts as won, although it ran out of kicks
        // twice.
        Assert.Single(UserData.pInstance.pCareerProgress);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Fact]
    public void More_time_lets_a_round_go_on()
    {
        // This level is lost by its clock and not by its kicks, so the offer sells seconds.
        Enter(TimeLevel);
        // Fifteen seconds are only offered to who can win with them.
        for (var i = 2; i < QuestManager.CurrentRound.Goals; i++) StageManager.matchStateData.GoalKickResult(1);
        Kick(9);
        // Takes 57 seconds off the clock, so that the round runs out within the limit below.
        QuestManager.Instance.OnTimerCollected(-57, true);
        PlayUntil(static () => Offer.isShown, 30);
        Buy();
        PlayUntil(static () => Shots.AcceptingSwipes, 10);
        var left = Find<LifeCountPanel>()._TimerText;
        // Two seconds pass without a kick and the label must still read 15: the bought time
        // doesn't run while the player is only aiming.
        StepSeconds(2);
        Assert.Equal("15", left.Text);
        Kick(9);
        // After the next kick the bought seconds do run down, and the round ends in an offer once
        // more.
        PlayUntil(static () => Offer.isShown, 40);
    }

    /// <summary>A match that was over could be paused for ever.</summary>
    [Fact]
    public void Who_has_given_up_cant_pause_any_more()
    {
        Enter(KickLevel);
        PlayUntil(static () => Shots.AcceptingSwipes, 20);
        var input = ScriptedInput.Install().Hit(Key.Escape);
        PlayUntil(static () => Find<PauseMenu>().isInteractive, 2);
        Press(Find<PauseMenu>()._GiveUpBtn);
        // The second Escape is queued before the result is up, so it falls into the time in which
        // the match is being given up.
        input.Wait(12).Hit(Key.Escape);
        PlayUntil(static () => Result.isShown, 3);
        // Zero means that each pause taken has been given back. One left over would keep the game
        // standing.
        Assert.Equal(0, PauseManager.PauseCallCount);
    }

    /// <summary>
    /// One goal and four misses use up the five kicks of a level that asks for two goals, hence
    /// "1/2" in the result. Giving up must leave the career empty, and trying again must start from
    /// the first scenario with no goals.
    /// </summary>
    [Fact]
    public void Who_gives_up_sees_how_near_he_was_and_tries_again()
    {
        Enter(KickLevel);
        Kick(2.9f);
        Miss(4);
        PlayUntil(static () => Offer.isShown, 10);
        StepSeconds(1);
        // The second press reaches an offer that is already being given up, and must not disturb
        // the way to the result.
        Press(Offer._GiveUpBtn);
        Press(Offer._GiveUpBtn);
        PlayUntil(static () => Result.isShown, 5);
        Assert.Equal("1/2", Result._RoundUIData[0]._Objective1._Label.Text);
        Assert.Equal(PositionMode.FailMatch, PlayerModelAligner.Instance.pCurrentPositionMode);
        Assert.Empty(UserData.pInstance.pCareerProgress);
        StepSeconds(1);
        Press(Result.mTryAgainBtn);
        Press(Result.mTryAgainBtn);
        // Both conditions are needed: the state can change before the new match is ready for a
        // swipe.
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.SinglePlayer && Shots.AcceptingSwipes, 30);
        Assert.Equal((0, 0), (StageManager.matchStateData.currentScenario, StageManager.matchStateData.goals));
        // The restarted match must have put its own camera in charge, not left the one of the
        // result.
        Assert.Equal(Scenes.FindFirst<MatchLogic>().mainCamera, Camera.Main);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>The bar said 0020, and the result 0000.</summary>
    [Fact]
    public void A_lost_level_shows_the_points_of_all_its_rounds()
    {
        Enter(LevelOfTwoRounds);
        Kick(2.9f);
        // The goal has to carry the match into its second round, or there would be only one
        // round's score to show.
        PlayUntil(static () => StageManager.pCurrentRound == 1, 20);
        Kick(9);
        Kick(null);
        var menu = Find<Hud>()._PauseMenu;
        menu.Show(true);
        StepSeconds(1);
        Press(menu._GiveUpBtn);
        PlayUntil(static () => Result.isShown, 5);
        var bar = Find<Hud>()._TargetObjective._Score.Text;
        Assert.NotEqual(0, QuestManager.Instance.GetTotalScenarioScore());
        // The current round has no points, while the total of the scenarios is not zero. A result
        // that showed the round's score would therefore differ from the bar.
        Assert.Equal((0, bar), (QuestManager.Instance.GetScore(), Result.mScore._Label.Text));
    }

    /// <summary>Its clock ran on in whatever came next, and ended that for good.</summary>
    [Fact]
    public void Of_a_level_that_was_left_no_other_match_knows_anything()
    {
        Enter(TimeLevel);
        // All four are fetched while the career match is still up, because the loop takes it down
        // before it needs them.
        var (logic, quests, left, shots) = (Scenes.FindFirst<MatchLogic>(), QuestManager.Instance, QuestManager.Instance.pCurrentQuest, StageManager.GetMatch().scenarios);
        Assert.IsType<QuestTimer>(left);
        foreach (var type in Enum.GetValues<MatchData.Type>().Except([MatchData.Type.Career]))
        {
            logic.DeInitialize();
            // Puts the old timer back as the current quest on purpose. Initialize has to clear it
            // for each type of match except Career, or CurrentRound would stay set and the wait
            // would fail.
            quests.pCurrentQuest = left;
            logic.Initialize(new MatchData { type = type, stage = Stage.Street, stageModel = "Street.gpak/Street", scenarios = shots }, "");
            PlayUntil(static () => QuestManager.CurrentRound is null, 5);
        }
    }

    /// <summary>Escape used to give up at once.</summary>
    [Fact]
    public void The_back_key_asks_before_it_gives_an_offer_away()
    {
        Enter(KickLevel);
        Miss(5);
        PlayUntil(static () => Offer.isShown, 10);
        var (input, question) = (ScriptedInput.Install(), GuiManager.Instance.Popup);
        // Escape opens the question and the next one closes it: shown for i = 0 and 2, gone for i
        // = 1 and 3. The offer stays up throughout.
        for (var i = 0; i < 4; i++)
        {
            StepSeconds(1);
            input.Hit(Key.Escape);
            StepSeconds(1);
            Assert.Equal((i % 2 == 0, true), (question.isShown, Offer.isShown));
        }
        // The fifth Escape asks again, and this time the answer is yes, so both panels must make
        // way for the result.
        input.Hit(Key.Escape);
        StepSeconds(1);
        Press(question._OkayButtonUI);
        PlayUntil(static () => Result.isShown, 5);
        Assert.False(Offer.isShown || question.isShown);
    }

    /// <summary>Between the last kick and the offer the player can still pause. The offer used to come over the result of who had given up.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_leaves_after_the_last_kick_gets_no_offer(bool givesUp)
    {
        Enter(KickLevel);
        Miss(5);
        // One second after the last miss the offer is not up yet, which is the gap this test is
        // about.
        StepSeconds(1);
        var menu = Find<Hud>()._PauseMenu;
        menu.Show(true);
        StepSeconds(1);
        Press(givesUp ? menu._GiveUpBtn : menu._RestartBtn);
        if (givesUp) PlayUntil(static () => Result.isShown, 5);
        else PlayUntil(static () => Shots.AcceptingSwipes, 20);
        // Long enough for a pending offer to turn up if leaving had not called it off.
        StepSeconds(10);
        Assert.Equal((false, givesUp), (Offer.isShown, Result.isShown));
        // Leaving through the pause menu must also set time going again.
        Assert.Equal(1, Clock.Scale);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>What the round asks for used to be told over the result of whoever had given up before he read it.</summary>
    [Theory]
    [InlineData(1.6f, true)]
    [InlineData(3.4f, true)]
    [InlineData(1.6f, false)]
    [InlineData(3.4f, false)]
    public void Whoever_leaves_before_the_first_kick_is_told_nothing_more(float seconds, bool givesUp)
    {
        // Begin is used instead of Enter because the test has to step in while the round is still
        // being announced.
        Begin(LevelOfTwoRounds);
        // Shots is tested first, since it may not exist while the level loads.
        PlayUntil(static () => Shots && Shots.IsBriefing, 30);
        StepSeconds(seconds);
        var menu = Find<Hud>()._PauseMenu;
        menu.Show(true);
        StepSeconds(1);
        Press(givesUp ? menu._GiveUpBtn : menu._RestartBtn);
        // Checked right after the press, so the panel may not linger even if it was open at 3.4
        // seconds.
        Assert.False(Find<UiObjectivePanel>().isShown);
        if (!givesUp)
        {
            // The restarted level has to announce its goals again; only the announcement of the
            // match that was left is dropped.
            PlayUntil(static () => Find<UiObjectivePanel>().isShown, 10);
            Kick(9);
            return;
        }
        PlayUntil(static () => Result.isShown, 5);
        StepSeconds(2);
        Assert.False(Find<UiObjectivePanel>().isShown);
    }

    /// <summary>Who clicks to get on used to buy the powerup under his pointer.</summary>
    [Fact]
    public void Nothing_is_sold_during_the_flight_into_the_stadium()
    {
        Begin(KickLevel);
        PlayUntil(static () => Shots && Shots.cam.GetState() == FieldCameraController.State.MatchIntro && !Shots.player.IsApproaching, 30);
        Assert.False(PowerupManager.PurchasingEnabled);
        Kick(null);
        Assert.True(PowerupManager.PurchasingEnabled);
    }

    /// <summary>Cheered for each goal, players lost the level without a word about what it asked for.</summary>
    [Fact]
    public void A_goal_that_passes_what_the_level_asks_for_says_so()
    {
        Enter(LevelOfItems);
        var words = Find<ShotFeedbackPanel>();
        var items = QuestManager.CurrentRound.CollectData[0];
        foreach (var isHit in (bool[])[false, true])
        {
            // A shot can fail to do what the case needs, so there are up to three tries for a goal
            // that collects the item, or one that leaves it alone.
            for (var kick = 0; kick < 3; kick++)
            {
                var before = items.GetCollectCount();
                PlayUntil(static () => Shots.AcceptingSwipes, 30);
                // Read again before each kick, because the item may lie elsewhere in the next
                // scenario.
                var place = StageManager.Instance.GetScenarioData()._CollectibleData[0]._StartingPosition.X;
                // To avoid the item the ball goes to the other side: an item at 1.2 gives -3.3,
                // one at -1.2 gives 3.3.
                Kick(isHit ? place : MathF.CopySign(3.3f, -place));
                // The comparison with isHit comes last: (count > before) == isHit. With isHit
                // false, a goal ends the tries only if the count has not grown.
                if (Goal.goal && items.GetCollectCount() > before == isHit) break;
            }
            Assert.True(Goal.goal);
            // The reason appears for a goal that misses the item and stays away for one that
            // collects it.
            Assert.Equal(!isHit, words._Reason.Active);
        }
    }

    [Fact]
    public void To_begin_again_stands_in_the_middle_of_its_button_until_it_costs_something()
    {
        Enter(KickLevel);
        var menu = Find<Hud>()._PauseMenu;
        menu.Show(true);
        StepSeconds(1);
        Assert.Equal((0, false), (Side(), menu._RestartLivesWidget.Object.Active));
        menu.Hide(true);
        // The first kick has paid, so from then on one more try has its price.
        var isTold = false;
        // Runs during the next kick, so the price is checked at that very moment and not only
        // after the shot. ActiveSelf is used because the menu is hidden, and Active would then be
        // false in either case.
        ScenarioLogic.OnKick.AddForNext(() =>
        {
            menu.UpdateUI();
            isTold = menu._RestartLivesWidget.Object.ActiveSelf;
        });
        Kick(9);
        Assert.True(isTold);
        Kick(null);
        menu.Show(true);
        StepSeconds(1);
        Assert.True(Side() < 0 && menu._RestartLivesWidget.Object.Active);

        // Distance from the button's middle to its label: 0 is centred, and below 0 the label has
        // moved left to make room for the price. Rounding keeps float noise from spoiling the test
        // for 0.
        float Side() => MathF.Round(menu._RestartBtn._Label.Transform.Position.X - menu._RestartBtn.Transform.Position.X, 3);
    }

    /// <summary>Without energy the way on is a refill, and without gold it is time.</summary>
    [Fact]
    public void Who_is_tired_fills_up_and_goes_on()
    {
        Enter(KickLevel);
        Miss(5);
        PlayUntil(static () => Offer.isShown, 10);
        StepSeconds(1);
        Press(Offer._GiveUpBtn);
        PlayUntil(static () => Result.isShown, 5);
        StepSeconds(1);
        // Takes all energy, so that trying again must lead to the refill and not into a match.
        PlayerIOManager.Energy.LostEnergy(Energy);
        Press(Result.mTryAgainBtn);
        PlayUntil(static () => Scenes.FindFirst<LivesRefillPanel>() is { isInteractive: true }, 5);
        var refill = Scenes.FindFirst<LivesRefillPanel>();
        Assert.False(refill._WatchAd.Object.Active);
        UserData.pInstance.SubtractHardCurrency(Gold);
        Press(refill._FullLivesBtn);
        // Without gold the press changes nothing: no energy comes and no debt is made.
        Assert.Equal((0, 0), (Gold, Energy));
        UserData.pInstance.AddHardCurrency(70);
        Press(refill._FullLivesBtn);
        Press(refill._FullLivesBtn);
        // A refill costs 30, so 70 becomes 40. If the second press had paid too, 10 would be left.
        Assert.Equal((40, PlayerIOManager.Energy.MaxEnergy), (Gold, Energy));
        GuiManager.Instance.Popup.HidePanel();
        refill.OnCloseButtonClick();
        StepSeconds(1);
        Press(Result.mTryAgainBtn);
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.SinglePlayer && Shots.AcceptingSwipes, 30);
    }

    /// <summary>The refill lies over the pause menu, and the match still waits when it has gone.</summary>
    [Fact]
    public void Who_is_too_tired_to_begin_again_can_fill_up_in_the_pause()
    {
        Enter(KickLevel);
        Kick(9);
        Kick(null);
        PlayerIOManager.Energy.LostEnergy(Energy);
        var menu = Find<Hud>()._PauseMenu;
        menu.Show(true);
        StepSeconds(1);
        Press(menu._RestartBtn);
        PlayUntil(static () => Scenes.FindFirst<LivesRefillPanel>() is { isInteractive: true }, 5);
        Scenes.FindFirst<LivesRefillPanel>().OnCloseButtonClick();
        StepSeconds(1);
        // Closing the refill leads back to the pause menu, and time must still stand at 0.
        Assert.Equal((true, 0), (menu.isShown, Clock.Scale));
        Press(menu._ContinueBtn);
        StepSeconds(1);
        // Scenario 1 is where the first kick had led, so the match goes on from there and was not
        // restarted behind the refill.
        Assert.Equal((1, 1), (Clock.Scale, StageManager.matchStateData.currentScenario));
    }

    /// <summary>
    /// Buys from the offer that is up, so callers wait for it first. The second press is there so
    /// that each purchase also checks for a double charge.
    /// </summary>
    private static void Buy()
    {
        StepSeconds(1);
        Press(Offer._BuyBtn);
        Press(Offer._BuyBtn);
    }
}
