namespace Ostrelle.Baker;

/// <summary>The sum of squared distances to some planes, for any point.</summary>
internal readonly record struct Quadric(
    double XX, double XY, double XZ, double XW, double YY, double YZ, double YW, double ZZ, double ZW, double WW)
{
    /// <param name="across">At right angles to the plane, of any length; triangles are often tiny.</param>
    public static Quadric Plane(Vector3 across, Vector3 point, float weight)
    {
        var length = across.Length();
        if (length < 1e-12f) return default;
        var normal = across / length;
        double x = normal.X, y = normal.Y, z = normal.Z, w = -Vector3.Dot(normal, point), s = weight;
        return new Quadric(s * x * x, s * x * y, s * x * z, s * x * w, s * y * y, s * y * z, s * y * w, s * z * z, s * z * w, s * w * w);
    }

    public static Quadric operator +(Quadric a, Quadric b) => new(
        a.XX + b.XX, a.XY + b.XY, a.XZ + b.XZ, a.XW + b.XW, a.YY + b.YY, a.YZ + b.YZ, a.YW + b.YW, a.ZZ + b.ZZ, a.ZW + b.ZW, a.WW + b.WW);

    public double At(Vector3 p)
    {
        double x = p.X, y = p.Y, z = p.Z;
        return Math.Max(0, XX * x * x + 2 * XY * x * y + 2 * XZ * x * z + 2 * XW * x
            + YY * y * y + 2 * YZ * y * z + 2 * YW * y + ZZ * z * z + 2 * ZW * z + WW);
    }

    /// <summary>The place of least cost near the middle of an edge; on flat ground the middle itself.</summary>
    public Vector3 Lowest(Vector3 middle, float reach)
    {
        var soft = (XX + YY + ZZ) * 0.002;
        double a = XX + soft, d = YY + soft, f = ZZ + soft;
        double x = soft * middle.X - XW, y = soft * middle.Y - YW, z = soft * middle.Z - ZW;
        var det = a * (d * f - YZ * YZ) - XY * (XY * f - YZ * XZ) + XZ * (XY * YZ - d * XZ);
        if (Math.Abs(det) < 1e-30) return middle;
        var p = new Vector3(
            (float)((x * (d * f - YZ * YZ) - XY * (y * f - YZ * z) + XZ * (y * YZ - d * z)) / det),
            (float)((a * (y * f - z * YZ) - x * (XY * f - YZ * XZ) + XZ * (XY * z - y * XZ)) / det),
            (float)((a * (d * z - YZ * y) - XY * (XY * z - y * XZ) + x * (XY * YZ - d * XZ)) / det));
        return Vector3.DistanceSquared(p, middle) < reach * 2 ? p : middle;
    }
}
