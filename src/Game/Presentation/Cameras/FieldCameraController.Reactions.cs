namespace Ostrelle.Game;

/// <summary>After a shot: away from the ball, to those whom it concerns.</summary>
public sealed partial class FieldCameraController
{
    /// <summary>In metres a second.</summary>
    private const float CreepSpeed = 0.16f;

    /// <summary>In metres. Nobody knows how long the player thinks about an offer.</summary>
    private const float LongestCreep = 0.8f;

    private bool isWatching;
    private float crept;

    /// <summary>Cuts over to somebody until the next shot. Nothing happens while no shot has just ended.</summary>
    /// <param name="eye">The camera's place.</param>
    /// <param name="point">What it looks at.</param>
    public void Watch(Vector3 eye, Vector3 point)
    {
        if (mMatchEnded || mState != State.PostKick) return;
        (isWatching, crept) = (true, 0);
        SoftCut.Start();
        transform.SetWorldPose(eye, Maths.LookRotation(point - eye));
    }

    private void CreepUp()
    {
        var step = Math.Min(CreepSpeed * Clock.Delta, LongestCreep - crept);
        crept += step;
        transform.Position += transform.Forward * step;
    }

    /// <summary>The way back to the kicker, who stands elsewhere now.</summary>
    private void CutBack()
    {
        isWatching = false;
        if (mState == State.PostKick) SoftCut.Start();
    }
}
