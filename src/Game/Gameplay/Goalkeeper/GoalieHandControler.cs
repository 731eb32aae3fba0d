namespace Ostrelle.Game;

/// <summary>Lets the keeper's eyes follow the ball and, while he blocks, draws his hands to it.</summary>
public sealed class GoalieHandControler : Component
{
    public enum Hand
    {
        Left, Right, Ambidextrous,
    }

    [Optional] public Transform ball;
    public bool blocking;

    /// <summary>How fast the hands take to the ball, and leave it.</summary>
    public float handFollowSpeed = 40;

    /// <summary>How far the hands go from where his clip has them to the ball, 0 to 1.</summary>
    public float ikWeight = 0.3f;

    private ClipMachine animator;
    private float _oldLeftWeight;
    private float _oldRightWeight;
    private Vector3 _ballLocation;

    protected override void OnBegin()
    {
        animator = Get<ClipMachine>();
        if (animator) animator.Reaching = Reach;
    }

    private void Reach(ReachTargets targets)
    {
        if (!ball) return;
        targets.LookAt = ball.Position;
        var share = MathF.Min(1, Clock.Delta * handFollowSpeed);
        var goal = blocking ? ikWeight : 0;
        _oldLeftWeight = Maths.Lerp(_oldLeftWeight, goal, share);
        _oldRightWeight = Maths.Lerp(_oldRightWeight, goal, share);
        if (blocking)
        {
            if (ball.Position.Z < Transform.Position.Z) _ballLocation = ball.Position;
            else blocking = false;
        }
        (targets.LeftHand, targets.LeftHandWeight) = (_ballLocation, _oldLeftWeight);
        (targets.RightHand, targets.RightHandWeight) = (_ballLocation, _oldRightWeight);
    }
}
