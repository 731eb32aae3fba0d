using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// Where the panels of a shirt lie in its texture, as seen from outside: the front in the upper left, the back in the
/// upper right, below them the collar as a strip, then the right and the left sleeve. One metre of cloth is
/// <see cref="Scale"/> of the texture everywhere, so nothing painted on it is distorted.
/// </summary>
internal static class ShirtLayout
{
    public const float Scale = 0.86f;
    public const float FrontMiddle = 0.25f;
    public const float BackMiddle = 0.75f;
    public const float Top = 0.98f;
    public const float TopHeight = 1.54f;
    public const float SleeveEnd = 0.035f;
    public const float CollarMiddle = 0.365f;

    /// <summary>The place in the texture of a height above the ground, on front and back.</summary>
    public static float Height(float y) => Top - (TopHeight - y) * Scale;

    /// <summary><paramref name="p"/> has the side seam at z = 0.</summary>
    public static Vector2 Trunk(Vector3 p, bool front)
    {
        // Round the ribs the cloth is measured along its curve, on the shoulders straight across. Only at the sides does the
        // depth count: elsewhere letters would waver with the folds.
        var aside = MathF.Min(MathF.Abs(p.X) / 0.165f, 1);
        var angle = Maths.Lerp(MathF.Asin(aside), MathF.Atan2(aside, MathF.Max(MathF.Abs(p.Z), 1e-5f) / 0.118f), Fade(0.65f, 0.95f, aside));
        var round = MathF.CopySign(angle, p.X) * 0.148f;
        var across = Maths.Lerp(round, p.X * 1.05f, Fade(1.30f, 1.42f, p.Y));
        var height = p.Y - 0.35f * MathF.Abs(p.Z) * Fade(1.36f, 1.46f, p.Y);
        return new Vector2(front ? FrontMiddle - across * Scale : BackMiddle + across * Scale, Height(height));
    }

    public static Vector2 Sleeve(Vector3 arm, Vector3 middle, float fromEnd, bool right)
    {
        var across = Unwrapping.Turn(new Vector2(arm.Z, arm.X), new Vector2(middle.Z, middle.X)) * 0.068f * Scale;
        return new Vector2(right ? FrontMiddle - across : BackMiddle + across, SleeveEnd + fromEnd * Scale);
    }

    public static Vector2 Collar(Vector3 p, float height, Vector3 middle) =>
        new(0.5f - Unwrapping.Turn(new Vector2(p.X, p.Z), new Vector2(middle.X, middle.Z)) * 0.145f, CollarMiddle + Math.Clamp(height, -0.03f, 0.03f) * Scale);
}
