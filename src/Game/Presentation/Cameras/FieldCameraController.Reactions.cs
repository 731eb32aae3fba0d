namespace Ostrelle.Game;

/// <summary>After a shot: away from the ball, to those whom it concerns.</summary>
public sealed partial class FieldCameraController
{
    /// <summary>How much nearer the camera comes, in metres, and the share of the rest in a second. Nobody knows how long the player thinks about an offer.</summary>
    private const float Approach = 1.6f;
    private const float Haste = 0.9f;

    private bool isWatching;
    private float approached;

    /// <summary>Cuts over to somebody until the next shot. Nothing happens while no shot has just ended.</summary>
    /// <param name="eye">The camera's place.</param>
    /// <param name="point">What it looks at.</param>
    public void Watch(Vector3 eye, Vector3 point)
    {
        if (mMatchEnded || mState != State.PostKick) return;
        (isWatching, approached) = (true, 0);
        SoftCut.Start();
        transform.SetWorldPose(eye, Maths.LookRotation(point - eye));
    }

    private void ComeNearer()
    {
        var step = (Approach - approached) * (1 - MathF.Exp(-Haste * Clock.Delta));
        approached += step;
        transform.Position += transform.Forward * step;
    }

    /// <summary>The way back to the kicker, who stands elsewhere now.</summary>
    private void CutBack()
    {
        isWatching = false;
        if (mState == State.PostKick) SoftCut.Start();
    }
}
