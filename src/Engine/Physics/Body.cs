namespace Ostrelle.Engine;

public enum ForceKind
{
    Force, Acceleration, Impulse, VelocityChange,
}

/// <summary>Lets an object move by the laws of physics, or, when kinematic, push others while code moves it.</summary>
public sealed class Body : Component
{
    [Authored] private bool kinematic;
    private Vector3 velocity;

    public float Mass { get; set; } = 1;

    public bool UsesGravity { get; set; } = true;

    /// <summary>How much of a collision's speed comes back, 0 to 1.</summary>
    public float Restitution { get; set; }

    public float Friction { get; set; } = 0.5f;

    /// <summary>Swept along each step, so that it meets thin colliders and triggers on its way.</summary>
    public bool IsFast { get; set; }

    public bool IsKinematic
    {
        get => kinematic;
        set => kinematic = value;
    }

    /// <summary>A kinematic body's velocity reads zero.</summary>
    [Runtime] public Vector3 Velocity
    {
        get => kinematic ? Vector3.Zero : velocity;
        set => velocity = value;
    }

    [Runtime] public Vector3 AngularVelocity { get; set; }

    public bool IsAsleep { get; private set; }

    public void Sleep() => IsAsleep = true;

    public void WakeUp() => IsAsleep = false;

    public void Push(Vector3 force, ForceKind kind = ForceKind.Force) => throw new NotImplementedException();

    /// <summary>Moves a kinematic body so that it pushes what it meets.</summary>
    public void MoveTo(Vector3 position) => throw new NotImplementedException();
}
