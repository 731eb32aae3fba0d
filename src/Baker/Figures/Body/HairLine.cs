namespace Ostrelle.Baker;

/// <summary>Where hair grows, in places of the head bone.</summary>
internal static class HairLine
{
    /// <summary>The lowest hair from the forehead (0) by the temple and round the ear to the nape (π).</summary>
    private static readonly Curve line = new()
    {
        Keys =
        {
            new CurveKey(0.00f, 0.1765f), new CurveKey(0.42f, 0.1790f), new CurveKey(0.78f, 0.1720f), new CurveKey(1.05f, 0.146f),
            new CurveKey(1.22f, 0.120f), new CurveKey(1.34f, 0.088f), new CurveKey(1.52f, 0.092f), new CurveKey(1.66f, 0.124f),
            new CurveKey(1.95f, 0.124f), new CurveKey(2.20f, 0.085f), new CurveKey(2.60f, 0.050f), new CurveKey(3.15f, 0.044f),
        },
    };

    private static readonly float[] heights = [.. Enumerable.Range(0, 65).Select(i => line.At(i * MathF.PI / 64))];

    /// <summary>The distance upward from the line: above 0 on the scalp.</summary>
    public static float Above(Vector3 p)
    {
        var turn = MathF.Atan2(MathF.Abs(p.X), p.Z) / MathF.PI * 64;
        var i = Math.Clamp((int)turn, 0, 63);
        return p.Y - (heights[i] + (heights[i + 1] - heights[i]) * (turn - i));
    }
}
