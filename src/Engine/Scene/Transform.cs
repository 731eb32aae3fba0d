namespace Ostrelle.Engine;

/// <summary>
/// The pose of an object, local to its parent. World values are worked out when asked for and kept until
/// something above changes. Scales multiply along the axes; there is no shear.
/// </summary>
public class Transform : Component
{
    [Authored] private Vector3 localPosition;
    [Authored] private Quaternion localRotation = Quaternion.Identity;
    [Authored] private Vector3 localScale = Vector3.One;

    private Vector3 position;
    private Quaternion rotation;
    private Vector3 scale;
    private bool stale = true;

    /// <summary>Rises whenever the world pose may have changed since it was last read.</summary>
    public int Version { get; private set; }

    [Markup("pos")]
    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            MarkStale();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            MarkStale();
        }
    }

    [Markup("scale")]
    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkStale();
        }
    }

    /// <summary>Degrees from 0 to 360; turns about z, then x, then y.</summary>
    [Markup("euler")]
    public Vector3 LocalEuler
    {
        get => Maths.ToEuler(localRotation);
        set => LocalRotation = Maths.FromEuler(value);
    }

    public Vector3 Euler
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.FromEuler(value);
    }

    public Vector3 Position
    {
        get
        {
            Update();
            return position;
        }
        set => LocalPosition = Parent is { } p ? p.ToLocal(value) - Origin : value;
    }

    public Quaternion Rotation
    {
        get
        {
            Update();
            return rotation;
        }
        set => LocalRotation = Parent is { } p ? Quaternion.Normalize(Quaternion.Conjugate(p.Rotation) * value) : value;
    }

    public Vector3 Scale
    {
        get
        {
            Update();
            return scale;
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Transform? Parent => Object.Parent is { } p ? p.Transform : null;

    public Matrix4x4 WorldMatrix
    {
        get
        {
            Update();
            return Maths.Pose(position, rotation, scale);
        }
    }

    public Vector3 ToWorld(Vector3 local)
    {
        Update();
        return position + Vector3.Transform(local * scale, rotation);
    }

    public Vector3 ToLocal(Vector3 world)
    {
        Update();
        return Maths.DivideSafely(Vector3.Transform(world - position, Quaternion.Conjugate(rotation)), scale);
    }

    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 DirectionToLocal(Vector3 world) => Vector3.Transform(world, Quaternion.Conjugate(Rotation));

    public void SetWorldPose(Vector3 newPosition, Quaternion newRotation)
    {
        Position = newPosition;
        Rotation = newRotation;
    }

    public void SetWorldPose(Vector3 newPosition, Quaternion newRotation, Vector3 newScale)
    {
        localScale = Parent is { } p ? Maths.DivideSafely(newScale, p.Scale) : newScale;
        SetWorldPose(newPosition, newRotation);
    }

    /// <summary>Turns about one of the object's own axes, in degrees.</summary>
    public void Turn(Vector3 localAxis, float degrees) =>
        LocalRotation = Quaternion.Normalize(localRotation * Maths.AngleAxis(degrees, localAxis));

    /// <summary>Carries the object round a point in the world, turning it along.</summary>
    public void Orbit(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Maths.AngleAxis(degrees, axis);
        SetWorldPose(point + Vector3.Transform(Position - point, turn), Quaternion.Normalize(turn * Rotation));
    }

    public void LookAt(Vector3 target) => LookAt(target, Vector3.UnitY);

    public void LookAt(Vector3 target, Vector3 up) => Rotation = Maths.LookRotation(target - Position, up);

    internal void MarkStale()
    {
        if (stale) return;
        stale = true;
        Version++;
        OnStale();
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++) children[i].Transform.MarkStale();
    }

    /// <summary>Called once the object has its place in the tree.</summary>
    internal virtual void OnHierarchyReady() { }

    internal virtual void OnSiblingsChanged() { }

    internal virtual void OnParentChanged() => MarkStale();

    /// <summary>Where the local position counts from, in the parent's units; widgets keep to a side of their parent.</summary>
    private protected virtual Vector3 Origin => Vector3.Zero;

    /// <summary>A factor on the scale that only the eye sees: the local scale stays what code has set.</summary>
    private protected virtual float Zoom => 1;

    private protected virtual void OnStale() { }

    private void Update()
    {
        if (!stale) return;
        if (Parent is { } p)
        {
            p.Update();
            position = p.position + Vector3.Transform((Origin + localPosition) * p.scale, p.rotation);
            rotation = p.rotation * localRotation;
            scale = p.scale * localScale * Zoom;
        }
        else (position, rotation, scale) = (localPosition, localRotation, localScale);
        stale = false;
    }
}
