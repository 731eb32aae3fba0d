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
    private Vector3 spin;
    private Vector3? moveTarget;
    private Vector3 formerPosition;
    private Quaternion formerRotation;
    private Vector3 truePosition;
    private Quaternion trueRotation;
    private bool isBetweenSteps;
    private int settledPose = -1;
    private int sleepingPose;

    public float Mass { get; set; } = 1;

    public bool UsesGravity { get; set; } = true;

    /// <summary>How much of a collision's speed comes back, 0 to 1. Of two bodies the livelier counts.</summary>
    public float Restitution { get; set; }

    public float Friction { get; set; } = 0.5f;

    /// <summary>For fast balls: how much soft ground holds back one that rolls, as a share of its weight.</summary>
    public float RollingResistance { get; set; }

    /// <summary>
    /// For balls: flies exactly, bounces off the thinnest post and meets every trigger on its way, in order. A handler
    /// that changes its course ends the rest of the step's way. Needs a sphere on the same object.
    /// </summary>
    public bool IsFast { get; set; }

    /// <summary>A kinematic body stands still for physics and goes where code puts it.</summary>
    public bool IsKinematic
    {
        get => kinematic;
        set
        {
            if (kinematic == value) return;
            kinematic = value;
            if (value) velocity = spin = Vector3.Zero;
            WakeUp();
        }
    }

    /// <summary>A kinematic body's velocity reads zero; one that is set waits until the body is let go.</summary>
    [Runtime]
    public Vector3 Velocity
    {
        get => kinematic ? Vector3.Zero : velocity;
        set
        {
            velocity = value;
            if (value != Vector3.Zero) WakeUp();
        }
    }

    /// <summary>Radians a second about each axis.</summary>
    [Runtime]
    public Vector3 AngularVelocity
    {
        get => kinematic ? Vector3.Zero : spin;
        set
        {
            spin = value;
            if (value != Vector3.Zero) WakeUp();
        }
    }

    /// <summary>For things that stand about: they wait where they were put, even without ground, until something pushes them.</summary>
    public bool StartsAsleep { get; set; }

    public bool IsAsleep { get; private set; }

    /// <summary>How fast the surface comes along when others touch it.</summary>
    internal Vector3 SurfaceVelocity { get; private set; }

    /// <summary>Halts the body until something pushes or moves it, or what it lies on goes.</summary>
    public void Sleep()
    {
        velocity = spin = Vector3.Zero;
        IsAsleep = true;
        sleepingPose = ReadPose();
    }

    public void WakeUp() => IsAsleep = false;

    public void Push(Vector3 force, ForceKind kind = ForceKind.Force)
    {
        if (kinematic) return;
        Velocity += kind switch
        {
            ForceKind.Force => force * (Clock.StepLength / Mass),
            ForceKind.Acceleration => force * Clock.StepLength,
            ForceKind.Impulse => force / Mass,
            _ => force,
        };
    }

    /// <summary>Moves a kinematic body in the next step, so that it pushes what it meets.</summary>
    public void MoveTo(Vector3 position)
    {
        moveTarget = position;
        WakeUp();
    }

    protected override void OnSwitchedOn()
    {
        Physics.Add(this);
        if (StartsAsleep) Sleep();
    }

    protected override void OnSwitchedOff()
    {
        ShowTruePose();
        Physics.Remove(this);
    }

    protected override void OnRemoved() => Physics.Owners++;

    /// <summary>
    /// Puts the object between its last two poses, so that the picture moves smoothly at any frame rate and in slow
    /// motion. What code has moved stands where it is.
    /// </summary>
    internal void ShowBetweenSteps(float fraction)
    {
        if (WasMoved) return;
        (truePosition, trueRotation) = (Transform.Position, Transform.Rotation);
        if (truePosition == formerPosition && trueRotation == formerRotation) return;
        Settle(Vector3.Lerp(formerPosition, truePosition, fraction), Quaternion.Slerp(formerRotation, trueRotation, fraction));
        isBetweenSteps = true;
    }

    internal void ShowTruePose()
    {
        if (isBetweenSteps && !WasMoved) Settle(truePosition, trueRotation);
        isBetweenSteps = false;
    }

    internal void BeginStep(float step)
    {
        (formerPosition, formerRotation) = (Transform.Position, Transform.Rotation);
        if (WasMoved && Transform.Version != sleepingPose) WakeUp();
        SurfaceVelocity = velocity;
        if (!kinematic) return;
        SurfaceVelocity = Vector3.Zero;
        if (moveTarget is not { } target) return;
        SurfaceVelocity = (target - formerPosition) / step;
        moveTarget = null;
        Settle(target, formerRotation);
    }

    /// <summary>Takes the pose that a step has led to.</summary>
    internal void Settle(Vector3 position, Quaternion rotation)
    {
        Transform.SetWorldPose(position, rotation);
        settledPose = ReadPose();
    }

    /// <summary>Takes the velocities that a step has led to, without waking the body.</summary>
    internal void Settle(Vector3 newVelocity, Vector3 newSpin) => (velocity, spin) = (newVelocity, newSpin);

    /// <summary>Whether code has moved the body since it last settled.</summary>
    internal bool WasMoved => Transform.Version != settledPose;

    /// <summary>The transform counts only the first change after each look at it.</summary>
    private int ReadPose()
    {
        _ = Transform.Position;
        return Transform.Version;
    }

    /// <summary>Takes an impulse at a point of its surface; turns like a ball of the given radius.</summary>
    internal void TakeImpulse(Vector3 impulse, Vector3 arm, float radius)
    {
        if (kinematic) return;
        Velocity += impulse / Mass;
        AngularVelocity += Vector3.Cross(arm, impulse) / (0.4f * Mass * radius * radius);
    }
}
