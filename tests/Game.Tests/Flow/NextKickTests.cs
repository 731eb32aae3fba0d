namespace Ostrelle.Game.Tests;

/// <summary>From the end of a shot to the next one: what is said, and how fast it goes on.</summary>
public sealed class NextKickTests : PlayedLevelTest
{
    private const int FirstVolley = 15;

    private int begun;

    private static Hud Hud => Find<Hud>();

    private static ShotFeedbackPanel Words => Hud.shotFeedBackPanel;

    private static FlickHint Hand => GuiManager.Instance.tutorialPanel._TutorialAnim;

    [Fact]
    public void A_miss_says_what_to_change_and_marks_where_the_ball_passed()
    {
        Enter(KickLevel);
        Miss(1);
        Assert.Equal((true, Localization.Get("miss_right")), (Words._Reason.Active, Words._ReasonLabel.Text));
        Assert.Equal(9, Goal.EndPlace.X, 1f);
        Assert.True(Words._Mark.Active);
        Kick(null);
        Assert.Equal((false, false, false), (Words._Reason.Active, Words._Mark.Active, Words.missLabel.Object.Active));
    }

    [Fact]
    public void The_same_hint_never_comes_twice_running()
    {
        Enter(KickLevel);
        var told = new List<(bool, bool)>();
        foreach (var side in (int[])[9, 9, 9, -9])
        {
            Kick(side);
            told.Add((Words._Reason.Active, Words._Mark.Active));
        }
        Assert.Equal([(true, true), (false, true), (true, true), (true, true)], told);
    }

    /// <summary>"Closer to the post", said the game to whoever had aimed at what hung there.</summary>
    [Fact]
    public void A_saved_ball_gets_only_its_mark_while_items_are_to_be_hit()
    {
        Enter(LevelOfItems);
        for (var kick = 0; kick < 5 && Goal.End != ShotEnd.Saved; kick++) Kick(0, height: 1);
        Assert.Equal((ShotEnd.Saved, false, true), (Goal.End, Words._Reason.Active, Words._Mark.Active));
    }

    /// <summary>It hung on somebody's legs, at the place where another picture had the ball.</summary>
    [Fact]
    public void The_mark_of_a_miss_goes_when_the_camera_turns_to_somebody()
    {
        Enter(LevelWithWall);
        Kick(-2, height: 0.8f);
        Assert.Equal((ShotEnd.Blocked, true), (Goal.End, Words._Mark.Active));
        StepSeconds(1.5f);
        Assert.False(Words._Mark.Active);
    }

    /// <summary>The press is not the beginning of a flick: what is drawn with it was aimed at another picture.</summary>
    [Fact]
    public void A_press_on_the_pitch_leads_to_the_next_shot_and_kicks_nothing()
    {
        Enter(KickLevel);
        var input = ScriptedInput.Install();
        var start = BallOnScreen();
        var end = start + new Vector2(0, 0.5f * Screen.Height);
        Miss(1);
        ScenarioLogic.OnScenarioStart.Add((_, _) => begun++);
        StepSeconds(0.4f);
        input.Tap(start);
        StepSeconds(0.6f);
        Assert.Equal(0, begun);
        input.Press(start).Move(end, 12).Release();
        Step(3);
        Assert.Equal((1, false), (begun, Words._Reason.Active));
        PlayUntil(static () => Shots.AcceptingSwipes, 5);
        StepSeconds(1);
        Assert.False(Shots.IsTaken);
        start = BallOnScreen();
        input.Press(start).Move(start + new Vector2(0, 0.5f * Screen.Height), 12).Release();
        PlayUntil(static () => Shots.Kicked, 3);
    }

    /// <summary>Whoever has lost wants to try again, and had to wait four seconds for the offer.</summary>
    [Fact]
    public void A_press_on_the_pitch_leads_on_after_the_last_kick_too()
    {
        Enter(KickLevel);
        Miss(5);
        var input = ScriptedInput.Install();
        for (var i = 0; i < 2; i++)
        {
            StepSeconds(0.9f);
            input.Tap(BallOnScreen());
        }
        PlayUntil(static () => Offer.isShown, 0.5f);
    }

    [Fact]
    public void A_press_on_a_button_is_the_buttons()
    {
        Enter(KickLevel);
        Miss(1);
        ScenarioLogic.OnScenarioStart.Add((_, _) => begun++);
        StepSeconds(1.5f);
        var pause = WidgetCamera.Current.Camera.WorldToScreen(Hud._PauseBtn.Transform.Position);
        ScriptedInput.Install().Tap(new Vector2(pause.X, pause.Y));
        Step(5);
        Assert.Equal((true, 0), (Hud._PauseMenu.isShown, begun));
    }

    /// <summary>The coin vanished without a word of what it was worth.</summary>
    [Fact]
    public void Gold_that_the_ball_meets_on_its_way_is_named_below_the_praise()
    {
        Enter(KickLevel);
        var before = UserData.pInstance.HardCurrency;
        ScenarioLogic.OnKick.AddForNext(static () => QuestManager.Instance.ItemCollected(null, CollectibleType.CASH_CURRENCY, Vector3.Zero, null));
        Kick(2.9f);
        var won = UserData.pInstance.HardCurrency - before;
        Assert.InRange(won, 1, 10);
        Assert.Equal((true, true, $"+{won} gold"), (Words.successObject.Active, Words._Reason.Active, Words._ReasonLabel.Text));
    }

    /// <summary>The news of the round used to come over the praise, and a hand drew flicks over the cheering players.</summary>
    [Fact]
    public void One_message_comes_at_a_time()
    {
        Enter(KickLevel);
        Kick(2.9f);
        Assert.True(Words.successObject.Active);
        Kick(-2.9f);
        Assert.Equal(2, StageManager.matchStateData.goals);
        var news = Shots._ObjectiveCompletePanel;
        PlayUntil(() => news.Object.Active, 3);
        Assert.Equal((false, false), (Words.successObject.Active, Hand.Object.Active));
        Assert.False(Scenes.FindFirst<ScoreParticles3D>() is { Object.Active: true });
    }

    /// <summary>The next match used to begin without a word about its first shot.</summary>
    [Fact]
    public void After_a_bonus_shot_the_next_match_speaks_of_its_first_shot()
    {
        Enter(KickLevel);
        Kick(2.9f);
        Kick(-2.9f);
        Kick(2.9f);
        Assert.False(Words.successObject.Active);
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.PostMatch, 10);
        SinglePlayerLogic.PlayLevel(LevelOfItems);
        Kick(9);
        Assert.Equal((true, true), (Words.missLabel.Object.Active, Words._Reason.Active));
    }

    /// <summary>The word went after two seconds, and a ball that hung there without it looked like a fault.</summary>
    [Fact]
    public void A_ball_that_hangs_in_the_air_says_that_it_waits_until_it_is_kicked()
    {
        Enter(FirstVolley);
        StepSeconds(5);
        Assert.Equal((true, Localization.Get("ball_hangs")), (Words._Advice.Active, Words._AdviceLabel.Text));
        Kick(2.9f);
        Assert.False(Words._Advice.Active);
    }

    /// <summary>It used to stand across the targets and the score.</summary>
    [Fact]
    public void The_count_of_the_bonus_shot_keeps_below_the_numbers_at_the_top()
    {
        const float lowestNumber = 0.81f, halfCount = 0.04f;
        Enter(KickLevel);
        Kick(2.9f);
        Kick(-2.9f);
        var highest = 0f;
        for (var left = 6f; left > 0; left -= FrameTime)
        {
            Step();
            foreach (var number in Scenes.FindAll<ScoreParticles3D>())
                if (number.Object.Name.StartsWith("ClimaxEffects", StringComparison.Ordinal)) highest = MathF.Max(highest, Camera.Main.WorldToViewport(number.Transform.Position).Y);
        }
        Assert.InRange(highest + halfCount, 0.5f, lowestNumber);
    }

    private static Vector2 BallOnScreen()
    {
        var ball = Camera.Main.WorldToScreen(Shots.player.GhostBallPosition);
        return new Vector2(ball.X, ball.Y);
    }
}
