namespace Ostrelle.Game;

/// <summary>Tells why nothing came of a flick, a tap was none, and what to change after a miss.</summary>
public sealed class FlickAdvice : Component
{
    /// <summary>In screen heights.</summary>
    private const float ShortestFlick = 0.1f;

    /// <summary>Whoever has come no higher by the time of the kick, in metres, sends the ball along the ground.</summary>
    private const float LowBall = 0.8f;

    /// <summary>A stroke that grows by so much after the kick was meant for a higher ball.</summary>
    private const float LateShare = 1.15f;

    /// <summary>Whoever strays so far from the straight way, as a share of it, has drawn a curve.</summary>
    private const float Curve = 0.05f;

    /// <summary>In metres from the post.</summary>
    private const float Hand = 0.5f;

    /// <summary>So near to the goal's middle, in metres, keepers hardly have to move.</summary>
    private const float Middle = 1.2f;

    /// <summary>Higher up the frame is the bar.</summary>
    private const float BarHeight = PracticeGoal.Height - 0.2f;

    /// <summary>Raised with the key of the reason's text.</summary>
    public readonly Signal<string> OnRefused = new();

    private Vector2 pressedAt;

    /// <summary>
    /// What to change after the miss that has just happened: the key of a text. There is none after a save while items are to
    /// be hit, for whoever aims at them can't aim elsewhere.
    /// </summary>
    public string AfterMiss => Goal.End switch
    {
        ShotEnd.Blocked when Get<ScenarioLogic>().Wall.Any(static man => FireBall.HasBurnt(man.Transform)) => "miss_blocked_burnt",
        ShotEnd.Saved when Get<ScenarioLogic>().goalieController is { HasRead: true } => "miss_read",
        ShotEnd.Saved or ShotEnd.Blocked or ShotEnd.Short when WasSlow => "miss_slow",
        ShotEnd.Saved when QuestManager.CurrentRound is { LacksItems: true } => null,
        ShotEnd.Saved => WasInMiddle ? "miss_saved" : "miss_saved_near",
        ShotEnd.Blocked => WasBent ? "miss_blocked_bent" : "miss_blocked",
        ShotEnd.Post => Goal.EndPlace.Y > BarHeight ? "miss_bar" : "miss_post",
        ShotEnd.Over => "miss_over",
        ShotEnd.Short => "miss_short",
        _ when MathF.Abs(Goal.EndPlace.X) < PracticeGoal.Half + Hand => Goal.EndPlace.X < 0 ? "miss_hand_left" : "miss_hand_right",
        _ => Goal.EndPlace.X < 0 ? "miss_left" : "miss_right",
    };

    private bool WasSlow => Get<KickHandler>().TheKickData is { flickData: { HasData: true } stroke, worldTarget.Y: < LowBall, rise: var rise } && stroke.Rise > rise * LateShare;

    /// <summary>Where the ball would have gone in: the keeper comes out to meet it, and it may have come from the side.</summary>
    private bool WasInMiddle
    {
        get
        {
            var (from, to) = (Get<ScenarioLogic>().player.GhostBallPosition, Goal.EndPlace);
            return MathF.Abs(Vector3.Lerp(from, to, from.Z / (from.Z - to.Z)).X) < Middle;
        }
    }

    /// <summary>To draw a curve is no advice for someone who has.</summary>
    private bool WasBent => Get<KickHandler>().TheKickData.flickData is { HasData: true } stroke && stroke.Bow > Curve;

    protected override void OnWake() => Get<FlickInterpreter>().OnFlickRefused.Add(this, _ => Refuse("flick_up"));

    protected override void OnFrame()
    {
        if (Input.WentDown) pressedAt = Input.Pointer;
        var isOver = Input.Touches.Count > 0 && Input.Touches[0].Phase == TouchPhase.Ended;
        if (isOver && !FlickTracker.IsInputBlocked() && pressedAt.Y > Get<FlickTracker>().CalcFlickStartYThreshold() * Screen.Height) Refuse("flick_at_ball");
    }

    private void Refuse(string reason)
    {
        if (Vector2.Distance(pressedAt, Input.Pointer) >= ShortestFlick * Screen.Height) OnRefused.Raise(reason);
    }
}
