namespace Ostrelle.Game;

/// <summary>The ball that rolls from a completed level to the next one. It rests while its object is switched off, and isn't heard then.</summary>
public sealed class BallMoveAnimator : BaseBehaviour
{
    /// <summary>Raised once for each move, and then forgotten by all.</summary>
    public readonly Signal OnMoveComplete = new();

    /// <summary>Seconds of the way, and until it begins.</summary>
    public float _Time = 1;
    public float _Delay = 1;

    public ClipMachine _Animator;

    private float mElapsedTime;
    private Vector3 mFrom;
    private Vector3 mTo;

    private float Middle => _Time / 2;

    public bool IsHalfway => mElapsedTime >= Middle;

    public void StartMoving(Transform from, Transform to, Action callback)
    {
        Object.SetActive(true);
        (mElapsedTime, mFrom, mTo) = (-_Delay, from.Position, to.Position);
        Transform.Position = mFrom;
        Transform.LookAt(mTo);
        OnMoveComplete.Add(callback);
        _Animator.Trigger("jump");
    }

    protected override void OnSwitchedOn() => AudioController.PlaySFX(Sounds.BallUnlockingLoop, loop: true);

    protected override void OnSwitchedOff() => AudioController.Stop(Sounds.BallUnlockingLoop);

    protected override void OnFrame()
    {
        var next = mElapsedTime + Clock.Delta;
        // However long a frame takes, the ball is seen there: a bag may lie on its way.
        mElapsedTime = mElapsedTime < Middle ? Math.Min(next, Middle) : next;
        if (mElapsedTime < _Time)
        {
            Transform.Position = Vector3.Lerp(mFrom, mTo, Math.Max(mElapsedTime / _Time, 0));
            return;
        }
        mElapsedTime = 0;
        Object.SetActive(false);
        OnMoveComplete.Raise();
        OnMoveComplete.Clear();
    }
}
