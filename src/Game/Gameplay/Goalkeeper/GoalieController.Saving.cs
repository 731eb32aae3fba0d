namespace Ostrelle.Game;

/// <summary>When the ball comes near: he dives, reaches for it or lets it go past; and what becomes of a ball that touches him.</summary>
public sealed partial class GoalieController
{
    private const float SaveSpeed = 10;
    private const float HandsTime = 1;

    /// <summary>Metres that a shot flies in a second: he counts the time that is left as the way of a usual one.</summary>
    private const float UsualSpeed = 30;

    /// <summary>His hands are up sooner than a dive has come to its end, so they wait until the ball is this much nearer.</summary>
    private const float HandsShare = 0.4f;

    /// <summary>High balls no farther to his side than this he jumps for; for others he dives.</summary>
    private const float JumpWidth = 0.7f;

    /// <summary>Only a ball that misses the goal by more than this he leaves alone.</summary>
    private const float NearMiss = 0.45f;

    /// <summary>From shot to shot he dives a little farther or less far.</summary>
    private const float Form = 0.04f;

    /// <summary>A ball whose middle passes so far beside that of his hand only brushes his fingers.</summary>
    private const float BrushDistance = 0.21f;
    private const float BrushSlowing = 0.75f;
    private const float BrushPush = 2.5f;

    /// <summary>He dives for balls that come in lower than this, and for higher ones when they come in beside him.</summary>
    public float _MinRangeToDiveAfterBall = 1;

    /// <summary>From this height on, in parts of his reach above his middle, he jumps for the ball.</summary>
    public float _MinRangeToJumpHigh = 1.5f;

    private void CheckProximity()
    {
        if (_goalieState != GoalieState.Idle || lookAtTarget.Position.Z >= _predictedSpot.Z) return;
        var way = _predictedSpot - centerMass.Position;
        var goesPast = _useDive && GoesPast();
        if (!IsTimeFor(goesPast || !_useDive || IsInReach(way) ? HandsShare : 1)) return;
        if (goesPast) LetPass();
        else if (!NeedsDive(way)) CloseCourtersReact();
        else if (_useDive) DiveAfterBall();
    }

    private bool IsTimeFor(float share)
    {
        var distance = Vector3.Distance(centerMass.Position, lookAtTarget.Position);
        var usualDistance = distance * UsualSpeed / lookAtTarget.Get<Body>().Velocity.Length();
        return distance <= _goalieCheckRadius && usualDistance < _jumpCheckThreshHold * share;
    }

    private bool IsInReach(Vector3 way) => way.Length() <= _jumpDeadDistance && way.Y < _MinRangeToJumpHigh * _jumpDeadDistance;

    private bool NeedsDive(Vector3 way) =>
        way.Length() > _jumpDeadDistance && (_predictedSpot.Y < _MinRangeToDiveAfterBall || (_useDive && MathF.Abs(way.X) > JumpWidth));

    /// <summary>What counts is the goal line: a ball from the side comes half a metre nearer on the way from him to there.</summary>
    private bool GoesPast() =>
        _kickHandler.GetPredictedWorldTarget(new FlatPlane(-Vector3.UnitZ, Vector3.Zero), out var spot)
        && (spot.Y > PracticeGoal.Height + NearMiss || MathF.Abs(spot.X) > PracticeGoal.Half + NearMiss);

    private void LetPass()
    {
        Begin(GoalieState.Swipping, _predictedSpot);
        animator.Trigger("LetPass");
    }

    private void DiveAfterBall()
    {
        ZVDebug.Log("Diving after ball");
        // Two games that show the same shot move him on their own, and must see the same dive.
        var form = MatchMode.Current.IsWatched ? 1 : Chance.Range(1 - Form, 1 + Form);
        Begin(GoalieState.Diving, Vector3.Lerp(centerMass.Position, KeepInGoal(_predictedSpot), Between(minReach, maxReach) * form));
        animator.Trigger(centerMass.Position.X < _predictedSpot.X ? "DiveLeft" : "DiveRight");
        ReachForBall();
    }

    private void CloseCourtersReact()
    {
        if (!_useHands) return;
        ZVDebug.Log("CloseCourtersReact");
        Begin(GoalieState.Swipping, _predictedSpot);
        if (animator.GetFloat("BallPosY") < _MinRangeToJumpHigh) animator.Trigger("ReactToBall");
        else if (MathF.Abs(_predictedSpot.X - centerMass.Position.X) < 1) animator.Trigger("JumpHigh");
        ReachForBall();
    }

    /// <summary>Tells the movement that follows where it ends, in parts of his reach from his middle.</summary>
    private void Begin(GoalieState state, Vector3 end)
    {
        _goalieState = state;
        mDoSideStep = false;
        var place = centerMass.ToLocal(end);
        var spot = place / _jumpDeadDistance;
        ZVDebug.Log($"{place}");
        ZVDebug.Log($"BallPosX{spot.X}");
        ZVDebug.Log($"BallPosY{spot.Y}");
        animator.Set("BallPosX", spot.X);
        animator.Set("BallPosY", spot.Y);
    }

    private void ReachForBall()
    {
        handController.blocking = true;
        CancelDelayed(nameof(TurnOffIK));
        Delay(nameof(TurnOffIK), HandsTime);
    }

    private void TurnOffIK() => handController.blocking = false;

    /// <summary>The ball has touched him. Fire and ice go through him.</summary>
    private void HandleOnBodyTouched(Collider ball, Collider bodyPart)
    {
        if (PowerupManager.PowerupIsActive(PowerupType.FreezeBall) || PowerupManager.PowerupIsActive(PowerupType.FireBall)) return;
        ZVDebug.Log("Goalie Block");
        if (!ball.Body) return;
        if (!ball.Body.IsKinematic) ball.Body.Velocity = Deflect(ball.Body, bodyPart);
        if (bodyPart.Tag == "GoalKeeper_Head") AchievementManager.Achieve(AchievementType.GoalieHeadShot);
    }

    /// <summary>He bats the ball back. What only brushes his fingers flies on, slower and farther out, and may still go in.</summary>
    private Vector3 Deflect(Body ball, Collider bodyPart)
    {
        if (_goalieState == GoalieState.Diving && bodyPart is SphereCollider { Tag: "GoalKeeper_Hand" } hand)
        {
            var flight = Maths.Direction(ball.Velocity);
            var offset = ball.Transform.Position - hand.Transform.ToWorld(hand.Center);
            var outward = offset - flight * Vector3.Dot(offset, flight);
            if (outward.Length() > BrushDistance) return ball.Velocity * BrushSlowing + Maths.Direction(outward) * BrushPush;
        }
        return Transform.Forward * -SaveSpeed;
    }
}
