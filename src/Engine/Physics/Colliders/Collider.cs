using Jitter2.Collision.Shapes;

namespace Ostrelle.Engine;

/// <summary>A shape that other shapes touch. It belongs to the nearest body on its object or above, if there is one.</summary>
public abstract class Collider : Component, IConvex
{
    private Body? body;
    private int seenOwners = -1;
    private int seenPose = -1;
    private Vector3 seenScale;

    /// <summary>Lets others through and only reports them. May be switched at any time, also while a touch is reported.</summary>
    public bool IsTrigger
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsOn) Physics.EndTouches(this);
        }
    }

    /// <summary>How much of a fast ball's bounce the surface gives back: 1 for wood and turf, 0 for a net.</summary>
    public float Springiness { get; set; } = 1;

    /// <summary>None when the collider stands in the scene by itself.</summary>
    public Body? Body
    {
        get
        {
            if (seenOwners == Physics.Owners) return body;
            seenOwners = Physics.Owners;
            return body = GetInParents<Body>();
        }
    }

    public Bounds Bounds
    {
        get
        {
            Refresh();
            return Bounds.FromMinMax(Min, Max);
        }
    }

    internal Vector3 Min { get; private protected set; }

    internal Vector3 Max { get; private protected set; }

    /// <summary>Where the shapes of <see cref="MakeShapes"/> stand in the world.</summary>
    internal Vector3 ShapePosition { get; private protected set; }

    internal abstract Quaternion ShapeRotation { get; }

    /// <summary>Rises when the shape itself changes, not when it moves.</summary>
    internal int ShapeVersion { get; private set; }

    /// <summary>Those of the user interface only take touches.</summary>
    private bool IsPhysical => Transform is not WidgetTransform;

    protected override void OnSwitchedOn()
    {
        if (IsPhysical) Physics.Add(this);
    }

    protected override void OnSwitchedOff()
    {
        if (IsPhysical) Physics.Remove(this);
    }

    internal override void OnLayerChanged() => ChangeShape();

    /// <summary>Follows the transform; true if it had moved.</summary>
    internal bool Refresh()
    {
        if (Transform.Version == seenPose) return false;
        var scale = Transform.Scale;
        if (scale != seenScale) ShapeVersion++;
        seenScale = scale;
        Place(Transform.Position, Transform.Rotation, scale);
        seenPose = Transform.Version;
        return true;
    }

    private protected void ChangeShape()
    {
        seenPose = -1;
        ShapeVersion++;
    }

    /// <summary>Works out the shape and its box in the world.</summary>
    private protected abstract void Place(Vector3 position, Quaternion rotation, Vector3 scale);

    /// <summary>
    /// How far a point lies from the surface, below zero inside. The normal leads from the surface to the point.
    /// </summary>
    internal abstract float Distance(Vector3 point, out Vector3 normal);

    float IConvex.Distance(Vector3 point, out Vector3 normal) => Distance(point, out normal);

    /// <summary>The point of the shape that lies farthest in a direction.</summary>
    internal abstract Vector3 Farthest(Vector3 direction);

    /// <summary>Whether a convex shape in world coordinates touches this one.</summary>
    internal virtual bool Overlaps<T>(in T shape) where T : Jitter2.Collision.ISupportMappable =>
        Convex.Overlap(new ColliderHull(this), shape);

    /// <summary>
    /// How far a sphere gets along a direction until it touches; 0 if it touches already. The normal leads to the sphere.
    /// </summary>
    internal virtual bool Sweep(in SpherePath path, out float distance, out Vector3 normal) =>
        Convex.Sweep(this, path, out distance, out normal);

    /// <summary>The same shape for the rigid-body library, about its own centre.</summary>
    internal abstract IEnumerable<RigidBodyShape> MakeShapes();
}
