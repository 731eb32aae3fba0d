namespace Ostrelle.Game;

/// <summary>When the ball comes near: he dives, reaches for it or lets it go past; and what becomes of a ball that touches him.</summary>
public sealed partial class GoalieController
{
    private const float SaveSpeed = 10;
    private const float HandsTime = 1;

    /// <summary>Metres that a shot flies in a second: he counts the time that is left as the way of a usual one.</summary>
    private const float UsualSpeed = 30;

    /// <summary>A jump and his hands are up sooner than a dive has come to its end, so they wait until the ball is this much nearer.</summary>
    private const float JumpShare = 0.84f;
    private const float HandsShare = 0.44f;

    /// <summary>For high balls no farther to his side than this he jumps, for others he dives.</summary>
    private const float JumpWidth = 1;

    /// <summary>A ball that passes a post by more than this he leaves alone.</summary>
    private const float NearMiss = 0.45f;

    /// <summary>He dives this much of the way to the ball, from shot to shot a little more or less.</summary>
    private const float ShortReach = 0.7f;
    private const float LongReach = 0.866f;
    private const float Form = 0.055f;

    /// <summary>When he knows the stroke, he gets at least so far: a ball right by the post may still beat him.</summary>
    private const float ReadReach = 0.86f;

    /// <summary>A ball that passes so far beside the middle of his hand only his fingers reach.</summary>
    private const float TipDistance = 0.228f;
    private const float TipSlowing = 0.65f;
    private const float TipSpeed = 12;

    private const string HandTag = "GoalKeeper_Hand";

    /// <summary>He goes only for balls that come in lower than this.</summary>
    public float _MinRangeToDiveAfterBall = 1;

    /// <summary>From this height on, in parts of his reach above his middle, he jumps for the ball.</summary>
    public float _MinRangeToJumpHigh = 1.5f;

    private void CheckProximity()
    {
        if (_goalieState != GoalieState.Idle || lookAtTarget.Position.Z >= _predictedSpot.Z) return;
        var way = _predictedSpot - centerMass.Position;
        var isHigh = way.Y >= _MinRangeToJumpHigh * _jumpDeadDistance;
        var needsDive = isHigh ? MathF.Abs(way.X) >= JumpWidth : way.Length() > _jumpDeadDistance;
        var goesPast = _useDive && GoesPast();
        var share = !_useDive || goesPast ? HandsShare : needsDive ? 1 : isHigh ? JumpShare : HandsShare;
        if (!IsTimeFor(share)) return;
        if (goesPast) LetPass();
        else if (!needsDive) CloseCourtersReact();
        else if (_useDive) DiveAfterBall();
    }

    private bool IsTimeFor(float share)
    {
        var ball = lookAtTarget.Position;
        var timeLeft = Vector3.Distance(_predictedSpot, ball) / lookAtTarget.Get<Body>().Velocity.Length();
        var lead = HasRead ? maxJumpCheckThreshHold : _jumpCheckThreshHold;
        return timeLeft * UsualSpeed < lead * share && Vector3.Distance(centerMass.Position, ball) <= _goalieCheckRadius;
    }

    /// <summary>What counts is the goal line: a ball from the side comes half a metre nearer on the way from him to there.</summary>
    private bool GoesPast() =>
        _kickHandler.GetPredictedWorldTarget(new FlatPlane(-Vector3.UnitZ, Vector3.Zero), out var spot)
        && (spot.Y >= _MinRangeToDiveAfterBall || MathF.Abs(spot.X) > PracticeGoal.Half + NearMiss);

    private void LetPass()
    {
        Begin(GoalieState.Swipping, _predictedSpot);
        animator.Trigger("LetPass");
    }

    private void DiveAfterBall()
    {
        Begin(GoalieState.Diving, ChooseEnd());
        animator.Trigger(centerMass.Position.X < _predictedSpot.X ? "DiveLeft" : "DiveRight");
        ReachForBall();
    }

    /// <summary>Where his hands will be.</summary>
    private Vector3 ChooseEnd()
    {
        var (from, to) = (centerMass.Position, KeepInGoal(_predictedSpot));
        if (HasRead) return to with { X = Maths.Lerp(from.X, to.X, Chance.Range(ReadReach, 1)) };
        // Two games that show the same shot move him on their own, and must see the same dive.
        return Vector3.Lerp(from, to, Between(ShortReach, LongReach) + (MatchMode.Current.IsWatched ? 0 : Chance.Range(-Form, Form)));
    }

    private void CloseCourtersReact()
    {
        if (!_useHands) return;
        Begin(GoalieState.Swipping, _predictedSpot);
        animator.Trigger(animator.GetFloat("BallPosY") < _MinRangeToJumpHigh ? "ReactToBall" : "JumpHigh");
        ReachForBall();
    }

    /// <summary>Tells the movement that follows where it ends, in parts of his reach from his middle.</summary>
    private void Begin(GoalieState state, Vector3 end)
    {
        _goalieState = state;
        mDoSideStep = false;
        var place = centerMass.ToLocal(end);
        var spot = place / _jumpDeadDistance;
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
        if (!ball.Body) return;
        if (!ball.Body.IsKinematic) ball.Body.Velocity = Deflect(ball.Body, bodyPart);
        if (bodyPart.Tag == "GoalKeeper_Head") AchievementManager.Achieve(AchievementType.GoalieHeadShot);
    }

    /// <summary>He bats the ball back. A diver who gets only his fingers to it tips it on, slower and farther out: it may still go in.</summary>
    private Vector3 Deflect(Body ball, Collider bodyPart)
    {
        if (_goalieState == GoalieState.Diving && bodyPart.Tag == HandTag)
        {
            var hands = colliders.Where(static part => part.Tag == HandTag).Select(static part => part.Get<SphereCollider>());
            var outward = hands.Select(hand => FromHandToFlight(hand, ball)).MinBy(static way => way.Length());
            if (outward.Length() > TipDistance) return ball.Velocity * TipSlowing + Maths.Direction(outward) * TipSpeed;
        }
        return Transform.Forward * -SaveSpeed;
    }

    /// <summary>The shortest way from the middle of a hand to the line on which the ball flies.</summary>
    private static Vector3 FromHandToFlight(SphereCollider hand, Body ball)
    {
        var way = ball.Transform.Position - hand.Transform.ToWorld(hand.Center);
        var flight = Maths.Direction(ball.Velocity);
        return way - flight * Vector3.Dot(way, flight);
    }
}
