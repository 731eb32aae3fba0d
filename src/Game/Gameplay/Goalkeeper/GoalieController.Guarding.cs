using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the kick on: foretells where the ball will cross his line, steps there, and dives or reaches.</summary>
public sealed partial class GoalieController
{
    private const float SaveSpeed = 10;
    private const float HandsTime = 1;

    /// <summary>He dives only for balls that come in lower than this.</summary>
    public float _MinRangeToDiveAfterBall = 1;

    /// <summary>From this height on, in parts of his reach above his middle, he jumps for the ball.</summary>
    public float _MinRangeToJumpHigh = 1.5f;

    /// <summary>Where the test kick goes.</summary>
    [Optional] public Transform testPerdictLocation;

    private Vector3 _predictedSpot;
    private Vector3? _debugPredictedSpot;
    private bool _perdictionSkipped;
    private bool _waited;
    private bool _useHands;
    private bool _useDive;

    /// <summary>The kick has been accepted; the foot is about to meet the ball.</summary>
    public void PlayerKicked()
    {
        StopIdling();
        _ballMoved = true;
    }

    /// <summary>Lets him act as if a ball came to the test location.</summary>
    public void TestKick()
    {
        _debugPredictedSpot = testPerdictLocation.Position;
        _ballMoved = true;
    }

    private IEnumerator Guard()
    {
        yield return null;
        _ballMoved = false;
        var start = Clock.Time;
        while (true)
        {
            if (_frozen) yield return null;
            if (_ballMoved)
            {
                if (!_waited)
                {
                    yield return null;
                    var noticed = Clock.Time;
                    do yield return null;
                    while (Clock.Time - noticed < _goalieReactionDelay);
                    _waited = true;
                }
                GuardGoal();
            }
            else if (Clock.Time - start > boredTime) GetBored();
            yield return null;
        }
    }

    private void GuardGoal()
    {
        var isForeseen = CalculatePredictSpot();
        _useHands |= _difficulty > 0;
        _useDive |= _difficulty > 2;
        if (!isForeseen)
        {
            animator.Set("StrafeDirection", 0);
            return;
        }
        if (_difficulty > 1) StrafeToLocation();
        CheckProximity();
    }

    /// <summary>False while nobody can tell: before the foot meets the ball, and when it has gone past or been turned back.</summary>
    private bool CalculatePredictSpot()
    {
        if (_debugPredictedSpot is { } spot)
        {
            _predictedSpot = spot;
            return true;
        }
        return _kickHandler.GetPredictedWorldTarget(new FlatPlane(-Transform.Forward, Transform.Position), out _predictedSpot);
    }

    private void StrafeToLocation()
    {
        if (_goalieState != GoalieState.Idle) return;
        if (!_perdictionSkipped)
        {
            _perdictionSkipped = true;
            return;
        }
        if (Vector3.Distance(lookAtTarget.Position, centerMass.Position) > _goalieStrafeRadius) return;
        var x = centerMass.ToLocal(_predictedSpot).X;
        animator.Set("StrafeDirection", MathF.Abs(x) < _strafeDeadDistance ? 0 : x > 0 ? -1 : 1);
    }

    private void CheckProximity()
    {
        var (center, ball) = (centerMass.Position, lookAtTarget.Position);
        var distance = Vector3.Distance(center, ball);
        if (_goalieState != GoalieState.Idle || distance >= _jumpCheckThreshHold || distance > _goalieCheckRadius || ball.Z >= _predictedSpot.Z) return;
        var needsDive = Vector3.Distance(center, _predictedSpot) > _jumpDeadDistance && _predictedSpot.Y < _MinRangeToDiveAfterBall;
        if (needsDive && _useDive) DiveAfterBall();
        else if (!needsDive && _useHands) CloseCourtersReact();
    }

    private void DiveAfterBall()
    {
        _goalieState = GoalieState.Diving;
        mDoSideStep = false;
        AimAtSpot();
        animator.Trigger(centerMass.Position.X < _predictedSpot.X ? "DiveLeft" : "DiveRight");
    }

    private void CloseCourtersReact()
    {
        _goalieState = GoalieState.Swipping;
        mDoSideStep = false;
        if (AimAtSpot() < _MinRangeToJumpHigh) animator.Trigger("ReactToBall");
        else if (MathF.Abs(_predictedSpot.X - centerMass.Position.X) < 1) animator.Trigger("JumpHigh");
        handController.blocking = true;
        CancelDelayed(nameof(TurnOffIK));
        Delay(nameof(TurnOffIK), HandsTime);
    }

    /// <summary>Tells the movement where the ball will come; the answer is how high, in parts of his reach above his middle.</summary>
    private float AimAtSpot()
    {
        var place = centerMass.ToLocal(_predictedSpot);
        var spot = place / _jumpDeadDistance;
        animator.Set("BallPosX", spot.X);
        animator.Set("BallPosY", spot.Y);
        return spot.Y;
    }

    private void TurnOffIK() => handController.blocking = false;

    /// <summary>The ball has touched him: he bats it back. Fire and ice go through him.</summary>
    private void HandleOnBodyTouched(Collider ball, Collider bodyPart)
    {
        if (PowerupManager.PowerupIsActive(PowerupType.FreezeBall) || PowerupManager.PowerupIsActive(PowerupType.FireBall)) return;
        if (!ball.Body) return;
        if (!ball.Body.IsKinematic) ball.Body.Velocity = Transform.Forward * -SaveSpeed;
        if (bodyPart.Tag == "GoalKeeper_Head") AchievementManager.Achieve(AchievementType.GoalieHeadShot);
    }
}
