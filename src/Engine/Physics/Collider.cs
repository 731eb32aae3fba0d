namespace Ostrelle.Engine;

/// <summary>A shape that other shapes touch. It belongs to the nearest body on its object or above, if there is one.</summary>
public abstract class Collider : Component
{
    /// <summary>Lets others through and only reports them.</summary>
    public bool IsTrigger { get; set; }

    public Body? Body => GetInParents<Body>();

    public abstract Bounds Bounds { get; }
}

public sealed class SphereCollider : Collider
{
    public Vector3 Center { get; set; }

    public float Radius { get; set; } = 0.5f;

    public float WorldRadius => Radius * MathF.Max(Transform.Scale.X, MathF.Max(Transform.Scale.Y, Transform.Scale.Z));

    public override Bounds Bounds => new(Transform.ToWorld(Center), new Vector3(WorldRadius * 2));
}

public sealed class BoxCollider : Collider
{
    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds Bounds => throw new NotImplementedException();
}

/// <summary>A capsule along one of the object's axes; the height counts the round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Center { get; set; }

    public float Radius { get; set; } = 0.5f;

    public float Height { get; set; } = 2;

    public Vector3 Axis { get; set; } = Vector3.UnitY;

    public override Bounds Bounds => throw new NotImplementedException();
}

public sealed class MeshCollider : Collider
{
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds => throw new NotImplementedException();
}
