namespace Ostrelle.Baker;

/// <summary>What lies round a stadium that stands in no town: mountains, or the sea with a few islands.</summary>
internal sealed class Countryside
{
    private const int Steps = 220;
    private const int Rings = 16;

    /// <summary>From the middle of the pitch to where the land begins.</summary>
    private const float Nearest = 80;

    private readonly float summit;
    private readonly float rise;
    private readonly float foot;
    private readonly Vector3 seed;
    private readonly Vector3 middle;
    private readonly Builder land = new();

    /// <param name="rise">Lifts the land, or sinks it into the sea.</param>
    /// <param name="foot">How gently it begins, as a part of the summit's height.</param>
    /// <param name="paint">The colour for a height, where 1 is a summit, and a steepness from 0 to 1.</param>
    private Countryside(StadiumStyle style, float summit, float rise, float foot, Func<float, float, Color> paint)
    {
        (this.summit, this.rise, this.foot, seed, middle) = (summit, rise, foot, new Vector3(style.TownSeed * 3.1f), new Vector3(0, -0.4f, -style.PitchLength / 2));
        for (var ring = 0; ring <= Rings; ring++)
            for (var step = 0; step <= Steps; step++)
            {
                var place = At(ring, step);
                var normal = Maths.Direction(Vector3.Cross(At(ring + 0.5f, step) - At(ring - 0.5f, step), At(ring, step + 0.5f) - At(ring, step - 0.5f)));
                var corner = land.Add(place + middle, normal, new Vector2(0, -1), paint(place.Y / summit, 1 - normal.Y));
                if (ring == Rings || step == Steps) continue;
                land.Triangle(corner, corner + Steps + 1, corner + Steps + 2);
                land.Triangle(corner, corner + Steps + 2, corner + 1);
            }
    }

    public static Builder Mountains(StadiumStyle style)
    {
        var (rock, snow) = (Color.Parse("#4E5D70"), Color.Parse("#F6FAFF"));
        return new Countryside(style, style.TownHeight * 2.6f, 0.12f, 0.2f, (height, steep) => Color.Lerp(rock, snow, Shape.Fade(0.34f, 0.12f, steep - height * 0.12f))).land;
    }

    public static Builder Sea(StadiumStyle style)
    {
        // The sea's shader knows water by its alpha.
        var (water, sand, trees) = (Color.Parse("#2A86B8").WithAlpha(0), Color.Parse("#EAD9A6"), Color.Parse("#4F8F4A"));
        var sea = new Countryside(style, style.TownHeight * 1.7f, -0.42f, 0, (height, _) => height <= 0 ? water : Color.Lerp(sand, trees, Shape.Fade(0.002f, 0.035f, height)));
        // It reaches to the shore of the stadium's own island.
        var (x, z) = (Vector3.UnitX * Nearest, Vector3.UnitZ * Nearest);
        sea.land.Quad(sea.middle - x - z, sea.middle - x + z, sea.middle + x + z, sea.middle + x - z, water);
        return sea.land;
    }

    private Vector3 At(float ring, float step)
    {
        var turn = MathF.Tau * step / Steps;
        var distance = Nearest + MathF.Pow(MathF.Max(ring, 0), 1.5f) * 8.5f;
        var place = new Vector3(MathF.Sin(turn) * distance, 0, MathF.Cos(turn) * distance);
        // Ridges: the noise folded at its middle.
        var height = 0f;
        for (var (layer, scale, part) = (0, 0.0075f, 0.62f); layer < 4; layer++, scale *= 2.1f, part *= 0.45f)
            height += (1 - 2 * MathF.Abs(Noise.At(place * scale + seed * (layer + 1)))) * part;
        var above = (height * 0.62f + rise) * Shape.Fade(0.5f, Rings * 0.8f, ring);
        return place with { Y = above > 0 ? above * above / (above + foot) * summit : 0 };
    }
}
