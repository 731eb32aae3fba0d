using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>What all cups are played for; it looks towards negative z.</summary>
internal static class CupShape
{
    private static readonly Vector3 max = new(0.19f, 0.2f, 0.13f);

    private static readonly Color lacquer = Color.Parse("#1B2A5C");

    /// <summary>The outside of the foot, the stem and the bowl up to the lip, and back down inside: radius and height.</summary>
    private static readonly Vector2[] body = Round(
        new(-0.03f, -0.135f), new(0.063f, -0.135f), new(0.0635f, -0.12f), new(0.061f, -0.111f), new(0.044f, -0.101f), new(0.021f, -0.086f), new(0.0135f, -0.067f), new(0.0145f, -0.057f),
        new(0.027f, -0.051f), new(0.029f, -0.044f), new(0.02f, -0.037f), new(0.022f, -0.032f), new(0.05f, -0.018f), new(0.076f, 0.008f), new(0.089f, 0.045f), new(0.095f, 0.09f),
        new(0.102f, 0.135f), new(0.111f, 0.155f), new(0.12f, 0.163f), new(0.119f, 0.173f), new(0.109f, 0.173f), new(0.102f, 0.158f), new(0.094f, 0.135f), new(0.087f, 0.09f), new(0.077f, 0.05f), new(0.045f, 0.018f), new(-0.03f, 0.012f));

    /// <summary>From below the lip out, up and back to the foot of the bowl.</summary>
    private static readonly Vector2[] handle = Round(new(0.094f, 0.112f), new(0.118f, 0.13f), new(0.15f, 0.136f), new(0.17f, 0.116f), new(0.166f, 0.082f), new(0.142f, 0.048f), new(0.112f, 0.022f), new(0.078f, 0.012f));

    /// <summary>The texture's first coordinate tells the shader what a place is made of: 0 polished gold, 1 lacquer, 2 pale gold.</summary>
    /// <param name="detail">Less of it for what is only seen from afar.</param>
    public static Mesh Make(float detail = 1) => Moulding.Make(-max, max,
        new(Body, 0.003f, (int)(24000 * detail), Color.White),
        new(static p => Handle(Mirrored(p)), 0.003f, (int)(5000 * detail), Color.White),
        new(Star, 0.0025f, (int)(4000 * detail), Color.White, Kind: 2),
        new(static p => Join(Drum(p, -0.134f, 0.011f, 0.073f), Drum(p, -0.163f, 0.023f, 0.084f), 0.008f), 0.003f, (int)(5000 * detail), lacquer, Kind: 1),
        new(static p => Meet(Box(p with { Z = 0 }, new(0, -0.163f, 0), new(0.04f, 0.013f, 1), 0.005f), MathF.Max(Drum(p, -0.163f, 0.023f, 0.087f), p.Z), 0.002f), 0.0025f, (int)(1500 * detail), Color.White, Kind: 2));

    /// <summary>The foot of the bowl is fluted.</summary>
    private static float Body(Vector3 p)
    {
        var flutes = 0.002f * Fade(-0.034f, -0.01f, p.Y) * Fade(0.038f, 0.02f, p.Y);
        return Skin(p) + flutes * (1 - MathF.Cos(16 * MathF.Atan2(p.X, p.Z)));
    }

    /// <summary>Lies on the bowl, highest in its middle.</summary>
    private static float Star(Vector3 p)
    {
        var edge = PrizeShapes.Star(p with { Y = p.Y - 0.089f }, 0.053f);
        return MathF.Max(MathF.Max(edge, p.Z), (2 * Skin(p) + edge - 0.005f) / 2.24f);
    }

    private static float Skin(Vector3 p) => PrizeShapes.Outline(new(Away(p), p.Y, 0), body);

    private static float Handle(Vector3 p)
    {
        var nearest = float.MaxValue;
        for (var i = 1; i < handle.Length; i++) nearest = MathF.Min(nearest, Limb(p, new(handle[i - 1], 0), new(handle[i], 0), 0.0082f, 0.0082f));
        return nearest;
    }

    private static float Drum(Vector3 p, float middle, float half, float radius) => Meet(Away(p) - radius, MathF.Abs(p.Y - middle) - half, 0.006f);

    private static float Away(Vector3 p) => new Vector2(p.X, p.Z).Length();

    /// <summary>A soft line through all points.</summary>
    private static Vector2[] Round(params Vector2[] points)
    {
        const int steps = 5;
        var line = new List<Vector2>();
        for (var i = 0; i < points.Length - 1; i++)
            for (var step = 0; step < steps; step++)
            {
                var (before, from, to, after) = (points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, points.Length - 1)]);
                var t = (float)step / steps;
                line.Add(from + t * 0.5f * (to - before + t * (2 * before - 5 * from + 4 * to - after + t * (3 * (from - to) + after - before))));
            }
        return [.. line, points[^1]];
    }
}
