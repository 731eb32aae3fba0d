using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the kick on: foretells where the ball will cross his line, and steps there.</summary>
public sealed partial class GoalieController
{
    /// <summary>Neither his steps nor his dives take him nearer to a post.</summary>
    private const float PostWidth = 0.6f;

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
        var x = centerMass.ToLocal(KeepInGoal(_predictedSpot)).X;
        animator.Set("StrafeDirection", MathF.Abs(x) < _strafeDeadDistance ? 0 : x > 0 ? -1 : 1);
    }

    private static Vector3 KeepInGoal(Vector3 spot) =>
        spot with { X = Math.Clamp(spot.X, PostWidth - PracticeGoal.Half, PracticeGoal.Half - PostWidth) };
}
