namespace Ostrelle.Engine;

/// <summary>A rectangle by its lower left corner and its size; y points up.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public float Right => X + Width;

    public float Top => Y + Height;

    public bool Contains(Vector2 p) => p.X >= X && p.X < X + Width && p.Y >= Y && p.Y < Y + Height;

    public bool Meets(Rect other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    /// <summary>The smallest rectangle round both.</summary>
    public Rect Including(Rect other) => FromEdges(
        Math.Min(X, other.X), Math.Min(Y, other.Y), Math.Max(Right, other.Right), Math.Max(Top, other.Top));

    /// <summary>What both cover; without a size if they don't meet.</summary>
    public Rect Cut(Rect other) => FromEdges(
        Math.Max(X, other.X), Math.Max(Y, other.Y), Math.Min(Right, other.Right), Math.Min(Top, other.Top));

    /// <summary>With its edges moved to the nearest whole numbers.</summary>
    public Rect OnWholePixels()
    {
        var (left, bottom) = (MathF.Round(X), MathF.Round(Y));
        return new Rect(left, bottom, MathF.Round(Right) - left, MathF.Round(Top) - bottom);
    }

    private static Rect FromEdges(float left, float bottom, float right, float top) =>
        new(left, bottom, Math.Max(0, right - left), Math.Max(0, top - bottom));
}

/// <summary>A box along the world's axes.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Size)
{
    public Vector3 Min => Center - Size / 2;

    public Vector3 Max => Center + Size / 2;

    public static Bounds FromMinMax(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public Bounds Including(Bounds other) => FromMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The box round this one after a change of space.</summary>
    public Bounds Moved(in Matrix4x4 m)
    {
        var size = new Vector3(
            MathF.Abs(m.M11) * Size.X + MathF.Abs(m.M21) * Size.Y + MathF.Abs(m.M31) * Size.Z,
            MathF.Abs(m.M12) * Size.X + MathF.Abs(m.M22) * Size.Y + MathF.Abs(m.M32) * Size.Z,
            MathF.Abs(m.M13) * Size.X + MathF.Abs(m.M23) * Size.Y + MathF.Abs(m.M33) * Size.Z);
        return new Bounds(Vector3.Transform(Center, m), size);
    }

    public bool Contains(Vector3 p) =>
        p.X >= Min.X && p.Y >= Min.Y && p.Z >= Min.Z && p.X <= Max.X && p.Y <= Max.Y && p.Z <= Max.Z;
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}

/// <summary>A plane by its unit normal; the distance of a point is positive on the normal's side.</summary>
public readonly record struct FlatPlane(Vector3 Normal, float Offset)
{
    public FlatPlane(Vector3 normal, Vector3 point) : this(Maths.Direction(normal), -Vector3.Dot(Maths.Direction(normal), point)) { }

    public static FlatPlane Through(Vector3 a, Vector3 b, Vector3 c) => new(Vector3.Cross(b - a, c - a), a);

    public float DistanceTo(Vector3 point) => Vector3.Dot(Normal, point) + Offset;

    /// <summary>
    /// Where a line meets the plane, as a signed distance along its direction: 0 is a hit and below 0 lies behind.
    /// False only when the two are parallel.
    /// </summary>
    public bool Cross(Ray line, out float distance)
    {
        var approach = Vector3.Dot(Normal, line.Direction);
        distance = 0;
        if (MathF.Abs(approach) < 1e-6f) return false;
        distance = -DistanceTo(line.Origin) / approach;
        return true;
    }
}
