namespace Ostrelle.Baker;

/// <summary>
/// What lies round a stadium that stands in no town: mountains, or the sea with a few islands. Like a town it comes in parts, so that those out of
/// sight cost nothing.
/// </summary>
internal sealed class Countryside
{
    private const int Steps = 220;
    private const int Rings = 16;
    private const int Parts = 10;

    /// <summary>From the middle of the pitch to where the land begins.</summary>
    private const float Nearest = 80;

    private readonly float summit;
    private readonly float rise;
    private readonly float foot;
    private readonly Vector3 seed;
    private readonly Vector3 middle;
    private readonly Func<float, float, Color> paint;

    /// <param name="rise">Lifts the land, or sinks it into the sea.</param>
    /// <param name="foot">How gently it begins, as a part of the summit's height.</param>
    /// <param name="paint">The colour for a height, where 1 is a summit, and a steepness from 0 to 1.</param>
    private Countryside(StadiumStyle style, float summit, float rise, float foot, Func<float, float, Color> paint)
    {
        (this.summit, this.rise, this.foot, this.paint) = (summit, rise, foot, paint);
        (seed, middle) = (new Vector3(style.TownSeed * 3.1f), new Vector3(0, -0.4f, -style.PitchLength / 2));
    }

    public static IReadOnlyList<Builder> Mountains(StadiumStyle style)
    {
        var (rock, snow) = (Color.Parse("#4E5D70"), Color.Parse("#F6FAFF"));
        return new Countryside(style, style.TownHeight * 2.6f, 0.12f, 0.2f, (height, steep) => Color.Lerp(rock, snow, Shape.Fade(0.34f, 0.12f, steep - height * 0.12f))).Build();
    }

    public static IReadOnlyList<Builder> Sea(StadiumStyle style)
    {
        // The sea's shader knows water by its alpha.
        var (water, sand, trees) = (Color.Parse("#2A86B8").WithAlpha(0), Color.Parse("#EAD9A6"), Color.Parse("#4F8F4A"));
        var sea = new Countryside(style, style.TownHeight * 1.7f, -0.42f, 0, (height, _) => height <= 0 ? water : Color.Lerp(sand, trees, Shape.Fade(0.002f, 0.035f, height)));
        var parts = sea.Build();
        // It reaches to the shore of the stadium's own island; a part's first corners are the nearest.
        foreach (var part in parts)
        {
            var hub = part.Add(sea.middle, Vector3.UnitY, new Vector2(0, -1), water);
            for (var step = 0; step < Steps / Parts; step++) part.Triangle(hub, step, step + 1);
        }
        return parts;
    }

    private IReadOnlyList<Builder> Build() => [.. Enumerable.Range(0, Parts).Select(part => Build(part * Steps / Parts, (part + 1) * Steps / Parts))];

    private Builder Build(int first, int last)
    {
        var land = new Builder();
        for (var ring = 0; ring <= Rings; ring++)
            for (var step = first; step <= last; step++)
            {
                var place = At(ring, step);
                var normal = Maths.Direction(Vector3.Cross(At(ring + 0.5f, step) - At(ring - 0.5f, step), At(ring, step + 0.5f) - At(ring, step - 0.5f)));
                var corner = land.Add(place + middle, normal, new Vector2(0, -1), paint(place.Y / summit, 1 - normal.Y));
                if (ring == Rings || step == last) continue;
                var outer = corner + last - first + 1;
                land.Triangle(corner, outer, outer + 1);
                land.Triangle(corner, outer + 1, corner + 1);
            }
        return land;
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
