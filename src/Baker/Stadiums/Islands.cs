namespace Ostrelle.Baker;

/// <summary>The sea round a stadium, with a few islands.</summary>
internal sealed class Islands
{
    // The sea's shader knows water by its alpha.
    private static readonly Color water = Color.Parse("#2A86B8").WithAlpha(0);
    private static readonly Color sand = Color.Parse("#EAD9A6");
    private static readonly Color trees = Color.Parse("#4F8F4A");

    private readonly float summit;
    private readonly Vector3 seed;

    private Islands(StadiumStyle style) => (summit, seed) = (style.TownHeight * 1.7f, new Vector3(style.TownSeed * 3.1f));

    public static IReadOnlyList<Builder> Build(StadiumStyle style)
    {
        var islands = new Islands(style);
        return new Countryside(style, 544, 30, islands.Height).Build(islands.Paint);
    }

    private float Height(Vector3 place)
    {
        var height = 0f;
        for (var (layer, scale, part) = (0, 0.0075f, 0.62f); layer < 4; layer++, scale *= 2.1f, part *= 0.45f)
            height += (1 - 2 * MathF.Abs(Noise.At(place * scale + seed * (layer + 1)))) * part;
        return MathF.Max((height * 0.62f - 0.42f) * Shape.Fade(83, 470, place.Length()), 0) * summit;
    }

    private Color Paint(Vector3 place) => place.Y <= 0 ? water : Color.Lerp(sand, trees, Shape.Fade(0.002f, 0.035f, place.Y / summit));
}
