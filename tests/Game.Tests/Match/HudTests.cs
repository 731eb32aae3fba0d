/*
 * Checks the display shown during a match by what its widgets say. A test of the display calls
 * Play with a round, takes the panel it needs from ShowHud, then kicks or calls the panel's
 * handlers directly, and steps time on where an animation has to end first. Kicks are given as
 * zone numbers, with 0 for a miss. The timer bar and the pause count are tested without a round.
 */
namespace Ostrelle.Game.Tests;

public sealed class HudTests : MatchScreenTest
{
    private static readonly QuestSagaRoundData kicks = new() { _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Goals = 2, _Score = 100 };

    /// <summary>What is left of each target, and "ok" for those reached. Items fill the places that goals, score and stars leave.</summary>
    [Theory]
    [InlineData(2, 0, 0, "1 3 1")]
    [InlineData(0, 40, 3, "20 1 3")]
    [InlineData(1, 0, 2, "ok ok 3")]
    [InlineData(1, 20, 9, "ok ok 7")]
    [InlineData(0, 0, 0, "3 1")]
    public void Each_target_has_a_place(int goals, int score, int stars, string expected)
    {
        // The kick at zone 2 brings 1 goal, 20 points and 2 stars: of 40 points 20 are left, of 3
        // stars 1. There are three places, so when score and stars are both asked for, the studs
        // take the last one and the bottle isn't shown.
        Play(new QuestSagaRoundData
        {
            _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Goals = goals, _Score = score, _CollectStarsCount = stars,
            _CollectData = [new() { _Type = CollectibleType.STUDS, _CollectCount = 3 }, new() { _Type = CollectibleType.DRINK_BOTTLE, _CollectCount = 1 }],
        });
        var table = ShowHud()._TargetObjective._TableObjectives;
        Kick(2);
        // The index counts shown slots only, so it finds the tick of the same slot just as long as
        // the places fill from the front without gaps.
        var shown = table._Objectives.Where(static slot => slot.Object.Active)
            .Select((slot, i) => table._ObjectiveComplete[i].Object.Active ? "ok" : slot._Label.Text);
        Assert.Equal(expected, string.Join(' ', shown));
    }

    /// <summary>Points count down in words.</summary>
    [Fact]
    public void The_picture_of_a_target_jumps_with_each_step_towards_it()
    {
        Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Goals = 3, _Score = 500, _CollectStarsCount = 9 });
        var slots = ShowHud()._TargetObjective._TableObjectives._Objectives;
        Assert.Equal([false, false, false], Jumping());
        Kick(2);
        // Goals and stars came closer, so their pictures jump; the score in the middle got closer
        // too, but its picture stays still.
        Assert.Equal([true, false, true], Jumping());

        bool[] Jumping() => [.. slots.Select(static slot => slot._Sprite.Get<Anim3D>().IsPlaying("Collect"))];
    }

    [Fact]
    public void Kicks_are_counted()
    {
        Play(kicks);
        var counter = ShowHud().lifeCountPanel;
        Kick(1, 0);
        Step();
        Assert.Equal("3", counter.scoreLabel.Text);
        counter.HandleOnRetake();
        MatchLogic.OnClimaxActivated.Raise(true);
        Kick(3);
        Step();
        // One more than the 3 from before, although another kick was taken after the climax began.
        Assert.Equal("4", counter.scoreLabel.Text);
    }

    [Fact]
    public void The_clock_warns_once_and_falls_silent_in_a_pause()
    {
        Play(new QuestSagaRoundData { _Type = Quest_Type.TIMER, _Timer = 60, _Goals = 9 });
        var counter = ShowHud().lifeCountPanel;
        Assert.Equal((true, false), (counter._TimerText.Object.Active, counter.scoreLabel.Object.Active));
        counter.OnTimerUpdate(65.7f, 0, false, true);
        // Fractions are cut off: 65.7 shows as 65 and, in minutes, as 1:05.
        Assert.Equal(("65", "1:05"), (counter._TimerText.Text, counter._Thumb._Label.Text));
        Assert.Equal(Color.White, counter._TimerText.Color);
        counter.OnTimerUpdate(9, 0, false, true);
        Assert.NotEqual(Color.White, counter._TimerText.Color);
        // The bar shows the share of the round's time that is left: 9 / 60 = 0.15.
        Assert.Equal(0.15f, counter._TimerBar.Value, 0.001f);
        // The second argument appears as "+5", and at 14 seconds the warning colour is gone again.
        counter.OnTimerUpdate(14, 5, true, true);
        Assert.Equal((Color.White, "+5"), (counter._TimerText.Color, counter.mTimerLabel.Text));
    }

    [Fact]
    public void A_round_that_begins_anew_from_a_pause_has_a_calm_clock()
    {
        Play(new QuestSagaRoundData { _Type = Quest_Type.TIMER, _Timer = 60, _Goals = 9 });
        var counter = ShowHud().lifeCountPanel;
        counter.OnTimerUpdate(60, 0, false, true);
        counter.OnTimerUpdate(9, 0, false, true);
        PauseManager.Pause();
        // This update comes during the pause, with the warning already on; the one at 60 must
        // still bring back white.
        counter.OnTimerUpdate(9, 0, false, true);
        PauseManager.Unpause();
        counter.OnTimerUpdate(60, 0, false, false);
        Assert.Equal(Color.White, counter._TimerText.Color);
    }

    /// <summary>The ring used to jump.</summary>
    [Fact]
    public void The_ring_of_a_target_fills_up_and_words_say_what_is_left_of_a_score()
    {
        Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Score = 1000 });
        var targets = ShowHud()._TargetObjective;
        Assert.Equal((true, 1000), (targets._TargetScore.Object.Active, targets._TargetScore._targetScore));
        StepSeconds(1);
        Assert.Equal("1,000 to go", targets._TargetScore.targetScoreLabel.Text);
        Kick(3);
        // Compared with the score that the rules hold, so the test doesn't depend on what a kick
        // at zone 3 is worth.
        Assert.Equal($"{1000 - QuestManager.Instance.GetScore()} to go", targets._TargetScore.targetScoreLabel.Text);
        var before = targets._ObjectiveFiller1.FillAmount;
        // Two frames catch the ring between its old and its new fill; a ring that jumped would
        // fail the strict comparison below.
        Step(2);
        var underWay = targets._ObjectiveFiller1.FillAmount;
        StepSeconds(1);
        Assert.True(before < underWay && underWay < targets._ObjectiveFiller1.FillAmount);

        Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Score = 1000, _Goals = 1 });
        // The words belong to a score that is the only target; here a goal is asked for as well.
        Assert.False(ShowHud()._TargetObjective._TargetScore.Object.Active);
    }

    /// <summary>It used to stay on the bar, and came back into the level's result as one too many.</summary>
    [Fact]
    public void A_golden_ball_goes_with_the_goal_that_is_taken_back()
    {
        Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _NumberOfShots = 5, _Goals = 3 });
        // The first ball needs only 20 points, so one goal reaches it, while 4000 and 8000 keep
        // the other two out of reach.
        QuestManager.Instance.GetXMLQuestData().SetXMLQuestData(new ZVQuest { _BallRange = [20, 4000, 8000] });
        var targets = ShowHud()._TargetObjective;
        Assert.Equal(0, BallSize());
        Kick(3);
        StepSeconds(1);
        Assert.Equal(1, BallSize());
        Match.DoMulligan(kicked: false, isOver: false);
        StepSeconds(1);
        Assert.Equal(0, BallSize());

        // Rounded to two digits, so that an animation may end a hair off 0 or 1.
        float BallSize() => MathF.Round(targets._FirstBallCompletedWidget.Transform.LocalScale.X, 2);
    }

    [Fact]
    public void A_bar_shrinks_with_its_timer()
    {
        new SceneObject("Time").Add<TimeController>();
        var bar = new SceneObject("Bar").Add<TimerVis>(static b =>
            (b.back, b.front, b.timer, b.min) = (b.Object.Add<SpriteWidget>(), b.Object.Add<SpriteWidget>(), b.Object.Add<Timer>(), 0.2f));
        Assert.False(bar.front.Enabled);
        bar.StartTimer(4);
        StepSeconds(2);
        Assert.True(bar.front.Enabled);
        // The bar runs from 1 down to min, so after 2 of 4 seconds it stands at 0.2 + 0.8 * 0.5 =
        // 0.6.
        Assert.Equal(0.6f, bar.scale, 0.02f);
        bar.Reset();
        Assert.Equal(1, bar.scale);
    }

    [Fact]
    public void A_full_meter_raises_the_combo_and_goes_on_with_the_rest()
    {
        Play(kicks);
        var hud = ShowHud();
        var badge = hud._Multiplier;
        // The whole part of 2.35 becomes the badge and the rest fills the meter.
        // pCurrentMultiplier still says 1, so the badge can't come from it.
        hud.OnPlayerShotCompleted(new ScoringSystem { pCurrentMultiplier = 1, pMultiplierInProgress = 2.35f }, isGoal: true);
        StepSeconds(2);
        Assert.Equal((true, "2x"), (badge._ParentGO.Active, badge._CurrentMultiplierText._Label.Text));
        Assert.Equal(0.35f, hud._OnFireProgress.Value, 0.01f);
        hud.OnPlayerShotCompleted(new ScoringSystem(), isGoal: false);
        StepSeconds(1);
        Assert.Equal((false, 0), (badge._ParentGO.Active, hud._OnFireProgress.Value));
    }

    /// <summary>One press used to close the menu and open it again.</summary>
    [Fact]
    public void The_back_key_pauses_and_goes_on()
    {
        Play(kicks);
        var menu = ShowHud()._PauseMenu;
        PressBack();
        Assert.Equal((true, 0), (menu.isShown, Clock.Scale));
        StepSeconds(0.5f);
        PressBack();
        StepSeconds(0.5f);
        Assert.Equal((false, 1), (menu.isShown, Clock.Scale));
    }

    [Fact]
    public void Time_goes_on_when_nobody_needs_the_pause_any_longer()
    {
        // A scale other than 1 proves that the value from before the first pause comes back, and
        // not simply full speed.
        Clock.Scale = 0.5f;
        PauseManager.Pause();
        PauseManager.Pause();
        PauseManager.Unpause();
        Assert.Equal(0, Clock.Scale);
        PauseManager.Unpause();
        // This is one Unpause more than there were pauses; the count has to stay at 0 and not fall
        // below it.
        PauseManager.Unpause();
        Assert.Equal((0.5f, 0), (Clock.Scale, PauseManager.PauseCallCount));
    }

    [Fact]
    public void A_retake_is_asked_for_by_the_button_that_came_in()
    {
        Play(kicks);
        var panel = ShowHud().mulliganPanel;
        var asked = new List<(PowerupType, int)>();
        MulliganPanel.OnPowerUpActivated.Add((type, price) => asked.Add((type, price)));
        var hidden = panel.mulliganButton.Transform.Position.X;
        panel.AnimateMulliganIn();
        StepSeconds(1);
        Assert.True(panel.mulliganButton.Transform.Position.X > hidden + 100);
        panel.mulliganButton.Object.Send("OnPress", true);
        Assert.Equal([(PowerupType.Retake, 5)], asked);
    }

    /// <summary>Sent away while it still came in, it came back, showed its price and did nothing.</summary>
    [Fact]
    public void The_retake_button_stays_away_once_it_has_been_sent()
    {
        Play(kicks);
        var panel = ShowHud().mulliganPanel;
        var hidden = panel.mulliganButton.Transform.Position.X;
        panel.AnimateMulliganIn();
        StepSeconds(0.1f);
        // After 0.1 seconds the button is still on its way in, so the move out has to win over one
        // that hasn't ended.
        panel.AnimateMulliganOut();
        StepSeconds(1);
        Assert.Equal(hidden, panel.mulliganButton.Transform.Position.X, 0.01f);
    }

    [Theory]
    [InlineData(1, "GOAL!", false)]
    [InlineData(3, null, true)]
    [InlineData(11, "GOAL!", false)]
    [InlineData(35, "PERFECTION!", false)]
    public void More_goals_in_a_row_get_bigger_words(int goals, string words, bool isCounted)
    {
        Play(kicks);
        var panel = ShowHud().shotFeedBackPanel;
        // These kicks build up the row that HandleOnGoal goes by, as it is told no number. A row
        // of 3 shows the streak object, and its null leaves the words unchecked.
        for (var i = 0; i < goals; i++) Kick(1);
        panel.HandleOnGoal();
        Assert.Equal(isCounted, panel.streakObject.Active);
        if (words is not null) Assert.Equal(words, panel.goalLabel.Text);
        StepSeconds(3);
        Assert.False(panel.successObject.Active);
    }

    /// <summary>Points that had been multiplied were multiplied once more on the screen.</summary>
    [Fact]
    public void The_points_that_fly_up_are_those_that_the_player_gets()
    {
        Play(kicks);
        ShowHud();
        Match.GoalKickResult(3, 2);
        var popup = Scenes.FindFirst<ScoreParticles3D>();
        Assert.Equal(("30", "2x", "60"), (popup._Score[0].Text, popup._Multiplier[0].Text, popup._FinalScore[0].Text));
        Assert.True(End(popup._Score[0]) < Begin(popup._Multiplier[0]) && End(popup._Multiplier[0]) < Begin(popup._FinalScore[0]), "They lie over each other.");
        // The bonus shot, an item that multiplies, and one that adds points.
        Match.GoalKickResult(1, 25);
        Assert.Equal(("10", "25x", "250"), (popup._Score[0].Text, popup._Multiplier[0].Text, popup._FinalScore[0].Text));
        // 30 * 2 + 50 = 110: with a bonus only the sum is shown, as multiplier and points alone
        // would not explain it.
        Match.GoalKickResult(3, 2, bonus: 50);
        Assert.Equal(("110", false), (popup._Score[0].Text, popup._FinalScore[0].Object.Active));
        Match.GoalKickResult(1);
        Assert.Equal(("10", false), (popup._Score[0].Text, popup._FinalScore[0].Object.Active));
    }

    /// <summary>
    /// Text is taken as centred on its position, with half its width on either side. Begin and End
    /// give the edges that show whether two numbers overlap.
    /// </summary>
    private static float Begin(TextMesh text) => text.Transform.LocalPosition.X - text.Width / 2;

    private static float End(TextMesh text) => text.Transform.LocalPosition.X + text.Width / 2;
}
