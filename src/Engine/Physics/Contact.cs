namespace Ostrelle.Engine;

/// <summary>The beginning of a touch between two solid colliders, as one of the two sees it.</summary>
public sealed class Contact(Collider own, Collider other, ContactPoint[] points)
{
    public Collider Own { get; } = own;

    public Collider Other { get; } = other;

    public SceneObject OtherObject => Other.Object;

    /// <summary>None when the other collider stands in the scene by itself.</summary>
    public Body? OtherBody => Other.Body;

    public ContactPoint[] Points { get; } = points;
}

/// <summary>A point of a touch; the normal points away from the other collider.</summary>
public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal, Collider Own, Collider Other);
