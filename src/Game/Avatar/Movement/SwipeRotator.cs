using System.Collections;

namespace Ostrelle.Game;

/// <summary>Lets the player spin an avatar with a swipe; he turns on for a moment when the finger has left.</summary>
public sealed class SwipeRotator : Component
{
    public enum SwipeState
    {
        None, Tracking, Throwing,
    }

    private const float VelocityMultiplier = 0.5f;
    private const float AtRest = 0.00001f;
    private const float TurnTime = 0.6f;

    /// <summary>What is left of the spin after each frame.</summary>
    public float friction = 0.85f;

    /// <summary>Degrees for each pixel of the way; he only turns about the vertical.</summary>
    public Vector2 dragMultiplier = new(0.45f);

    public bool InitOnAwake;

    /// <summary>So many seconds he stays as a swipe has left him; then he turns back at this speed.</summary>
    public float _ResetDelayForSwipe = 2;
    public float _ResetSwipeSpeed = 2;

    private Routine turning;
    private float mResetDelayForSwipe;
    private float previousTouch;
    private float velocity;

    [Runtime] public SwipeState State { get; private set; }

    public void Init()
    {
        Enabled = true;
        mResetDelayForSwipe = _ResetDelayForSwipe;
        UserInput.OnDragEvent.AddOnce(OnDrag);
        UserInput.OnReleaseEvent.AddOnce(OnRelease);
    }

    public void DeInit()
    {
        UserInput.OnDragEvent.Remove(OnDrag);
        UserInput.OnReleaseEvent.Remove(OnRelease);
        StopRoutine(turning);
        State = SwipeState.None;
        Enabled = false;
    }

    /// <summary>He turns round by himself, until the player takes hold of him.</summary>
    public void TurnTo(Quaternion goal) => Turn(SwipeState.None, TurnSlowly(goal));

    /// <summary>Lets him face the player again once he has been left alone for a while; to be called in each frame.</summary>
    public void TurnBackTo(Quaternion home)
    {
        const float sameTurn = 0.05f;
        var isTurned = MathF.Abs(Quaternion.Dot(Transform.Rotation, home)) < MathF.Cos(sameTurn / 2 * Maths.DegreesToRadians);
        if (UserInput.IsDrag || !isTurned) mResetDelayForSwipe = _ResetDelayForSwipe;
        else if (mResetDelayForSwipe > 0) mResetDelayForSwipe -= Clock.Delta;
        else Transform.Rotation = Quaternion.Slerp(Transform.Rotation, home, MathF.Min(1, _ResetSwipeSpeed * Clock.Delta));
    }

    protected override void OnBegin()
    {
        if (InitOnAwake) Init();
    }

    private void OnDrag(Vector2 delta)
    {
        if (!Object.Active || State == SwipeState.Tracking) return;
        previousTouch = UserInput.GetPosition(0).X - delta.X;
        Turn(SwipeState.Tracking, Track());
    }

    private void OnRelease()
    {
        if (Object.Active && State != SwipeState.Throwing) Turn(SwipeState.Throwing, Throw());
    }

    private void Turn(SwipeState next, IEnumerator way)
    {
        StopRoutine(turning);
        State = next;
        turning = StartRoutine(way);
    }

    /// <summary>Follows the finger in every other frame.</summary>
    private IEnumerator Track()
    {
        while (Enabled)
        {
            var touch = UserInput.GetPosition(0).X;
            if (UserInput.IsDrag && touch != previousTouch)
            {
                TurnBy(-UserInput.DeltaPosition.X);
                velocity = VelocityMultiplier * (previousTouch - touch);
                previousTouch = touch;
                yield return null;
            }
            yield return null;
        }
    }

    private IEnumerator Throw()
    {
        while (Enabled)
        {
            velocity *= friction;
            TurnBy(velocity);
            if (MathF.Abs(velocity) < AtRest) break;
            yield return null;
        }
        State = SwipeState.None;
    }

    private IEnumerator TurnSlowly(Quaternion goal)
    {
        var start = Transform.Rotation;
        for (var share = 0f; share < 1; share += Clock.Delta / TurnTime)
        {
            Transform.Rotation = Quaternion.Slerp(start, goal, share * share * (3 - 2 * share));
            yield return null;
        }
        Transform.Rotation = goal;
    }

    private void TurnBy(float way) =>
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, way * dragMultiplier.X * Maths.DegreesToRadians) * Transform.Rotation;
}
