/*
 * Raises and colours the islands in the sea round a stadium. Build makes one instance, which holds
 * the summit and the noise seed of the style, and passes its two functions to the countryside.
 * Paint asks Height again for slopes, so both need the same summit and seed.
 */
namespace Ostrelle.Baker;

/// <summary>The sea round a stadium, with a few islands.</summary>
internal sealed class Islands
{
    // The sea's shader knows water by its alpha.
    private static readonly Color water = Color.Parse("#2A86B8").WithAlpha(0);
    private static readonly Color sand = Color.Parse("#EAD9A6");
    private static readonly Color trees = Color.Parse("#6FA24E");
    private static readonly Color grove = Color.Parse("#2F6B47");
    private static readonly Color cliff = Color.Parse("#B59A78");

    private readonly float summit;
    private readonly Vector3 seed;

    private Islands(StadiumStyle style) => (summit, seed) = (style.TownHeight * 2.6f, new Vector3(style.TownSeed * 3.1f));

    public static IReadOnlyList<Builder> Build(StadiumStyle style)
    {
        var islands = new Islands(style);
        return new Countryside(style, 544, 16, islands.Height).Build(islands.Paint);
    }

    private float Height(Vector3 place)
    {
        place.Y = 0;
        var height = 0f;
        // Ridges form where the noise crosses 0. The shares add up to 1.08 at most, so land, which
        // needs more than 0.68, rises to about a quarter of the summit.
        for (var (layer, scale, part) = (0, 0.0075f, 0.62f); layer < 4; layer++, scale *= 2.1f, part *= 0.45f)
            height += (1 - 2 * MathF.Abs(Noise.At(place * scale + seed * (layer + 1)))) * part;
        // The bay, where the ferry goes, stays clear.
        var away = place.Length();
        return MathF.Max((height * 0.62f - 0.42f - Shape.Fade(260, 190, away)) * Shape.Fade(83, 470, away), 0) * summit;
    }

    /// <summary>Beaches, cliffs, and woods in two greens.</summary>
    private Color Paint(Vector3 place)
    {
        if (place.Y <= 0) return water;
        const float step = 4;
        // Slopes along x and z add up: rises of 2 and 1 over a step of 4 give 0.75, between woods
        // at 0.5 and bare cliff at 0.9.
        var steep = (MathF.Abs(Height(place + Vector3.UnitX * step) - place.Y) + MathF.Abs(Height(place + Vector3.UnitZ * step) - place.Y)) / step;
        var land = Color.Lerp(Color.Lerp(trees, grove, Shape.Fade(-0.2f, 0.2f, Noise.Rough(place * 0.05f))), cliff, Shape.Fade(0.5f, 0.9f, steep + 0.3f * Noise.At(place * 0.11f)));
        return Color.Lerp(sand, land, Shape.Fade(0.002f, 0.035f, place.Y / summit));
    }
}
