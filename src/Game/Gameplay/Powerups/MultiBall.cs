namespace Ostrelle.Game;

/// <summary>Two more balls fly beside the real one.</summary>
public sealed class MultiBall : PowerupEffect
{
    private const float SpreadAngle = 10;

    public CollisionAnnouncer extraBallA;
    public CollisionAnnouncer extraBallB;

    /// <summary>Sends both balls off at the real one's speed, to either side of it.</summary>
    public void ApplyKick(Vector3 velocity)
    {
        Launch(extraBallA.rigidbody, velocity, SpreadAngle);
        Launch(extraBallB.rigidbody, velocity, -SpreadAngle);
    }

    /// <summary>Bends both balls as the real one.</summary>
    public void ApplyCurl(Vector3 velocityChange)
    {
        extraBallA.rigidbody.Velocity += velocityChange;
        extraBallB.rigidbody.Velocity += velocityChange;
    }

    private static void Launch(Body extraBall, Vector3 velocity, float degrees)
    {
        extraBall.IsKinematic = false;
        extraBall.Velocity = Vector3.Transform(velocity, Maths.AngleAxis(degrees, Vector3.UnitY));
    }
}
