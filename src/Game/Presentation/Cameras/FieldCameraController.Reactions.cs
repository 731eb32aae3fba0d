namespace Ostrelle.Game;

/// <summary>After a shot: away from the ball, to those whom it concerns.</summary>
public sealed partial class FieldCameraController
{
    private const float CutTime = 0.35f;

    /// <summary>In metres a second.</summary>
    private const float CreepSpeed = 0.16f;

    private bool isWatching;

    /// <summary>Cuts over to somebody until the next shot. Nothing happens while no shot has just ended.</summary>
    /// <param name="eye">The camera's place.</param>
    /// <param name="point">What it looks at.</param>
    public void Watch(Vector3 eye, Vector3 point)
    {
        if (mMatchEnded || mState != State.PostKick) return;
        isWatching = true;
        SoftCut.Over(CutTime);
        transform.SetWorldPose(eye, Maths.LookRotation(point - eye));
    }

    private void CreepUp() => transform.Position += transform.Forward * (CreepSpeed * Clock.Delta);

    /// <summary>The way back to the kicker, who stands elsewhere now.</summary>
    private void CutBack()
    {
        isWatching = false;
        if (mState == State.PostKick) SoftCut.Over(CutTime);
    }
}
