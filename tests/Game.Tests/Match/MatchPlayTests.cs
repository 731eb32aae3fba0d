namespace Ostrelle.Game.Tests;

/// <summary>
/// Levels from the first shot to the result. Each script runs twice: the first time all has to be loaded, the second time it
/// is there at once, and the match used to miss what was told while it was set up.
/// </summary>
public sealed class MatchPlayTests : MatchFlowTest
{
    [Fact]
    public void A_level_that_is_won_early_ends_with_a_bonus_shot()
    {
        Make(Kicks(5, goals: 2));
        Shots._ClimaxEffects = Bundle.Open(Path.Combine(ShippedData.Files, "match.gpak"), out _).Get<SceneObject>("ClimaxEffects");
        for (var i = 0; i < 2; i++)
        {
            Enter();
            Shoot(3, 0, 3);
            Assert.Equal(1, Shots.GetStreakBonus());
            UntilSaid("climax");
            Shoot(3);
            Assert.True(Scenes.FindFirst<ScoreParticles3D>());
            Until(static () => !Scenes.FindFirst<ScoreParticles3D>(), "the multiplier stayed");
            UntilSaid(States.PostMatch);
            Assert.Equal([States.SinglePlayer, "shot", "shot", "shot", "climax", "end", States.PostMatch], Said);
            // Two corners, and one that counts ten times for the two kicks left.
            Assert.Equal(360u, UserData.pInstance.pCareerProgress[1].highScore);
        }
    }

    /// <summary>The announcer spoke of it by chance, as after any goal.</summary>
    [Fact]
    public void The_third_goal_in_a_row_is_always_worth_a_word()
    {
        Make(Kicks(5, goals: 5));
        Enter();
        foreach (var isStreak in (bool[])[false, false, true, false])
        {
            Shoot(3);
            Assert.Equal(isStreak, Shots.ReachedBonusCombo);
        }
    }

    [Fact]
    public void A_pattern_is_traced_before_the_shot_that_asks_for_it()
    {
        var root = WidgetRoot.Create().Object;
        root.Add<GuiManager>(manager => manager._Root = root);
        var shots = Make(Kicks(5, goals: 5))._QuestData._RoundData[0]._Scenarios;
        (shots[0].gesture, shots[0].gestureDifficulty) = (GesturePattern.JSpline, 1);
        Enter();
        Until(static () => GesturePanel.isBlockingInput, "the pattern never came");
        Until(static () => !GesturePanel.isBlockingInput, "the pattern never went");
        Assert.Equal(0, Shots.gestureResult?.percentComplete);
        Shoot(3);
        Until(() => Shots.AcceptingSwipes, "the next shot never came");
        Assert.False(GesturePanel.isBlockingInput);
        Assert.Null(Shots.gestureResult);
    }

    [Fact]
    public void A_lost_level_leads_back_without_a_result()
    {
        Make(Kicks(4, goals: 2));
        for (var i = 0; i < 2; i++)
        {
            Enter();
            Shoot(0, 3, 0, 0);
            MatchLogic.mScoreBonus = 500;
            UntilSaid(SinglePlayerLogic.WayBack);
            Assert.Equal(0, MatchLogic.mScoreBonus);
            Assert.Equal([States.SinglePlayer, "shot", "shot", "shot", "shot", "out of kicks", "end", SinglePlayerLogic.WayBack], Said);
            Assert.Empty(UserData.pInstance.pCareerProgress);
        }
    }

    [Fact]
    public void Rounds_follow_one_another_and_are_lost_alone()
    {
        Make(Kicks(3, goals: 1), Kicks(2, goals: 1));
        for (var i = 0; i < 2; i++)
        {
            Enter();
            Shoot(0, 3);
            Until(() => StageManager.pCurrentRound == 1, "the second round never came");
            Shoot(0, 0);
            UntilSaid(SinglePlayerLogic.WayBack);
            Assert.Equal(["shot", "shot", "round lost", "end", SinglePlayerLogic.WayBack], Said.TakeLast(5));
        }
    }

    /// <summary>Against the clock the shots come again when all have been played. The second round of one used never to open.</summary>
    [Fact]
    public void Time_ends_a_round()
    {
        Make(Seconds(60, goals: 1), Seconds(20, goals: 9));
        for (var i = 0; i < 2; i++)
        {
            Enter();
            Shoot(0, 0, 0, 0, 3);
            Until(() => StageManager.pCurrentRound == 1, "the second round never came");
            Shoot(3);
            UntilSaid(SinglePlayerLogic.WayBack);
            Assert.Contains("round lost", Said);
        }
    }

    /// <summary>The clock runs on after a shot. With kicks to count there is time to cheer.</summary>
    [Theory]
    [InlineData(true, 1, 3)]
    [InlineData(false, 4, 7)]
    public void Against_the_clock_the_next_shot_comes_at_once(bool isRace, float from, float to)
    {
        Make(isRace ? Seconds(60, goals: 9) : Kicks(5, goals: 3));
        Enter();
        Shoot(3);
        var end = Clock.Time;
        Until(() => Shots.AcceptingSwipes, "the second shot never came");
        Assert.InRange(Clock.Time - end, from, to);
    }

    /// <summary>With a second left there is no time for a bonus shot, and another one used to be set up for it.</summary>
    [Fact]
    public void A_round_that_is_won_in_the_last_second_is_over()
    {
        Make(Seconds(60, goals: 1));
        Enter();
        var left = 0f;
        QuestTimer.OnTimerUpdate.Add((seconds, _, _, _) => left = seconds);
        Shoot(3);
        QuestManager.Instance.OnTimerCollected(1 - (int)left, true);
        UntilSaid("end");
        Assert.Equal([States.SinglePlayer, "shot", "end"], Said);
    }

    /// <summary>A ball in the air used to lose its bend when the time ran out, and the player a round that it won.</summary>
    [Fact]
    public void A_shot_that_is_taken_in_time_counts()
    {
        Make(Seconds(0.3f, goals: 1));
        for (var i = 0; i < 2; i++)
        {
            Enter();
            Shoot(3);
            UntilSaid(States.PostMatch);
            Assert.Equal([States.SinglePlayer, "shot", "end", States.PostMatch], Said);
        }
    }

    /// <summary>The round used to end with seconds left on its clock.</summary>
    [Fact]
    public void Time_that_the_last_ball_hits_is_played()
    {
        Make(Seconds(0.3f, goals: 1));
        Enter();
        QuestTimer.OnTimerFinished.AddForNext(static () => QuestManager.Instance.ItemCollected(null, CollectibleType.TIMER_5, Vector3.Zero, null));
        Shoot(0, 3);
        UntilSaid("climax");
        Assert.DoesNotContain("out of kicks", Said);
    }

    /// <summary>The career's HUD used to come up with the films of later matches, after a level of several rounds.</summary>
    [Fact]
    public void A_won_level_waits_for_no_more_films()
    {
        Make(Kicks(1, goals: 1), Kicks(1, goals: 1));
        Enter();
        Shoot(3);
        Until(() => StageManager.pCurrentRound == 1, "the second round never came");
        Shoot(3);
        UntilSaid(States.PostMatch);
        Assert.False(CutsceneManager.OnMovieFinished.HasSubscribers);
    }

    /// <summary>Play used to hang after more time had been bought, for a count-down that a career match never shows.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_is_bought_is_played(bool kicks)
    {
        Make(kicks ? Kicks(3, goals: 2) : Seconds(10, goals: 2));
        var offer = Scenes.FindFirst<SinglePlayerLogic>()._OutOfKicksPanel = new SceneObject("Offer").Add<OutOfKicksPanel>();
        for (var i = 0; i < 2; i++)
        {
            Enter();
            Shoot(kicks ? [0, 0, 0] : [0]);
            UntilSaid("out of kicks");
            offer.SetKicks(kicks, kicks ? 2 : 60);
            Match.UndoMulligan();
            OutOfKicksPanel.OnStartKicks.Raise();
            Shoot(3, 3);
            if (!kicks)
            {
                UntilSaid("climax");
                Shoot(0);
            }
            UntilSaid(States.PostMatch);
        }
    }

    /// <summary>The retake of a last shot used to play one that didn't exist.</summary>
    [Fact]
    public void A_shot_is_taken_again_unless_it_ended_the_match()
    {
        Make(Kicks(3, goals: 2));
        Enter();
        Shoot(0);
        Assert.True(Logic.CanMulligan());
        Logic.ActivateRetake(true);
        Assert.Equal((0, 0), (Match.currentScenario, Match.misses));
        Shoot(0, 3, 0);
        Assert.False(Logic.CanMulligan());
        StepSeconds(0.5f);
        Assert.False(Logic.CanMulligan());
        UntilSaid("end");
    }

    /// <summary>The player may leave while the stadium is on its way; its answer used to begin a match in the menu.</summary>
    [Fact]
    public void A_match_that_is_left_while_it_loads_never_begins()
    {
        Make(Kicks(3, goals: 2));
        Enter();
        Machine.ChangeState(SinglePlayerLogic.WayBack);
        StepSeconds(5);
        Assert.DoesNotContain("shot", Said);
        Enter();
        UntilSaid("shot");
    }

    [Fact]
    public void What_cannot_be_played_leads_back()
    {
        Make(Kicks(3, goals: 2)).stageModel = "nowhere.gpak/Nowhere";
        Enter();
        UntilSaid(SinglePlayerLogic.WayBack);
        Make(Kicks(3, goals: 2))._QuestData._RoundData[0]._Scenarios.Clear();
        Enter();
        UntilSaid(SinglePlayerLogic.WayBack);
        Assert.DoesNotContain("shot", Said);
    }
}
