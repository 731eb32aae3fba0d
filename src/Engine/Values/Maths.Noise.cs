namespace Ostrelle.Engine;

public static partial class Maths
{
    /// <summary>Smooth noise over a plane, from 0 to 1 and mostly near the middle. The same place gives the same value.</summary>
    public static float Noise(float x, float y)
    {
        var (left, bottom) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (dx, dy) = (x - left, y - bottom);
        var (u, v) = (Fade(dx), Fade(dy));
        var below = LerpUnclamped(Slope(left, bottom, dx, dy), Slope(left + 1, bottom, dx - 1, dy), u);
        var above = LerpUnclamped(Slope(left, bottom + 1, dx, dy - 1), Slope(left + 1, bottom + 1, dx - 1, dy - 1), u);
        return Math.Clamp(0.5f + LerpUnclamped(below, above, v) * 0.75f, 0, 1);
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>Each corner of the grid has a slope of its own, in a direction that its place decides.</summary>
    private static float Slope(int column, int row, float dx, float dy)
    {
        var hash = unchecked((uint)column * 0x9E3779B1u ^ (uint)row * 0x85EBCA77u);
        hash = unchecked((hash ^ hash >> 15) * 0x2C1B3C6Du);
        var (sin, cos) = MathF.SinCos((hash >> 8) * (MathF.Tau / (1 << 24)));
        return sin * dx + cos * dy;
    }
}
