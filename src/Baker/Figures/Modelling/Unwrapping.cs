namespace Ostrelle.Baker;

/// <summary>Rolls round things out flat.</summary>
internal static class Unwrapping
{
    /// <summary>
    /// The angle of a point, 0 along y, -π to π, on the same side of the seam at the back as the middle of its triangle.
    /// </summary>
    public static float Turn(Vector2 p, Vector2 middle)
    {
        var (angle, reference) = (MathF.Atan2(p.X, p.Y), MathF.Atan2(middle.X, middle.Y));
        if (angle - reference > MathF.PI) angle -= MathF.Tau;
        else if (reference - angle > MathF.PI) angle += MathF.Tau;
        return angle;
    }
}
