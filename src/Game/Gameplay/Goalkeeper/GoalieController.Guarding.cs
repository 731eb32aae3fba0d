using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the kick on: foretells where the ball will cross his line, and steps there.</summary>
public sealed partial class GoalieController
{
    /// <summary>Neither his steps nor his dives take him nearer to a post.</summary>
    private const float PostWidth = 0.6f;

    /// <summary>When he knows the stroke, his hands go nearly to the post.</summary>
    private const float ReadPostWidth = 0.2f;

    /// <summary>Where <see cref="TestKick"/> sends the ball that isn't there.</summary>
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
        if (!testPerdictLocation) return;
        Log.Message("Test Kick");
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
                    ReadStroke();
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

    /// <summary>
    /// False while nobody can tell: when the ball has gone past or been turned back, and before the foot meets it, unless he knows
    /// the stroke.
    /// </summary>
    private bool CalculatePredictSpot()
    {
        if (_debugPredictedSpot is { } spot)
        {
            _predictedSpot = spot;
            return true;
        }
        if (_kickHandler.GetPredictedWorldTarget(new FlatPlane(-Transform.Forward, Transform.Position), out _predictedSpot)) return true;
        if (!HasRead || !lookAtTarget.Get<Body>().IsKinematic) return false;
        _predictedSpot = _kickHandler.GetWorldTarget();
        return true;
    }

    private void StrafeToLocation()
    {
        if (_goalieState != GoalieState.Idle) return;
        if (!_perdictionSkipped)
        {
            _perdictionSkipped = true;
            return;
        }
        if (!HasRead && Vector3.Distance(lookAtTarget.Position, centerMass.Position) > _goalieStrafeRadius) return;
        var x = centerMass.ToLocal(KeepInGoal(_predictedSpot)).X;
        animator.Set("StrafeDirection", MathF.Abs(x) < _strafeDeadDistance ? 0 : x > 0 ? -1 : 1);
    }

    private Vector3 KeepInGoal(Vector3 spot)
    {
        var half = PracticeGoal.Half - (HasRead ? ReadPostWidth : PostWidth);
        return spot with { X = Math.Clamp(spot.X, -half, half) };
    }
}
