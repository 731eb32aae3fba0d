/*
 * Turns the object a little each frame, by angularVelocity times the seconds since the last one; a
 * zero rotationAxis leaves the rotation as it is.
 */
namespace Ostrelle.Game;

/// <summary>Turns its object without end.</summary>
public sealed class SmoothSpin : BaseBehaviour
{
    public enum Space
    {
        World, Self,
    }

    /// <summary>In degrees a second.</summary>
    public float angularVelocity = 1;
    public Vector3 rotationAxis;
    public Space space;
    public bool ignoreTimeScale;

    private float _lastTime;

    public void Stop() { }

    protected override void OnFrame()
    {
        var elapsed = ignoreTimeScale ? Clock.RealTime - _lastTime : Clock.Delta;
        // Noted before the zero-axis return, so idle frames don't pile up into one large turn.
        _lastTime = Clock.RealTime;
        if (rotationAxis == Vector3.Zero) return;
        var turn = Maths.AngleAxis(angularVelocity * elapsed, rotationAxis);
        // Multiplying from the left turns about the world's axes, from the right about the
        // object's own.
        Transform.Rotation = space == Space.World ? turn * Transform.Rotation : Transform.Rotation * turn;
    }
}
