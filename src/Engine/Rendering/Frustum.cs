/*
 * Takes six planes from a view-projection matrix and tests boxes against them. Sees is false only
 * if a box lies wholly beyond one plane, so a box outside near a corner can still pass.
 */
namespace Ostrelle.Engine;

/// <summary>The part of the world that a view shows, for telling what lies outside.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 m)
    {
        // Vectors are rows here, so each column yields one clip coordinate; inside, x, y and z lie
        // from -w to w.
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        (left, right, bottom, top, near, far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    public bool Sees(in Bounds b)
    {
        var (center, half) = (b.Center, b.Size / 2);
        return Reaches(left, center, half) && Reaches(right, center, half) && Reaches(bottom, center, half)
            && Reaches(top, center, half) && Reaches(near, center, half) && Reaches(far, center, half);
    }

    /// <summary>
    /// Adds the box's reach along the normal to its centre's value. Only the sign counts, so the
    /// planes need no unit length.
    /// </summary>
    private static bool Reaches(Vector4 plane, Vector3 center, Vector3 half)
    {
        var normal = plane.AsVector3();
        return Vector3.Dot(normal, center) + plane.W + Vector3.Dot(Vector3.Abs(normal), half) >= 0;
    }
}
