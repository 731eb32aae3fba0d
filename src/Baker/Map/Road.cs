namespace Ostrelle.Baker;

/// <summary>
/// The road of the levels: it winds up and down through its city and goes on in the next one. Neighbouring levels lie
/// equally far apart, so that the stones between them always fit.
/// </summary>
internal static class Road
{
    public const int Levels = 20;

    /// <summary>The size of a city along the row.</summary>
    public const float Length = 136;

    /// <summary>How far it swings to both sides, and how often in a city.</summary>
    private const float Swing = 26;
    private const int Waves = 2;

    /// <summary>From one level to the next as the crow flies; measured so that a wave holds ten levels.</summary>
    public const float Step = 12.256f;

    /// <summary>From a tile to the gift at its right and the bag at its left, square to the road.</summary>
    private const float Aside = 5.6f;

    /// <summary>The places of the levels: x along the row, from the city's middle, z away from the camera.</summary>
    public static IReadOnlyList<Vector3> Places { get; } = FindPlaces();

    /// <summary>The places of the levels' gifts; bags stand on the other side of their tiles.</summary>
    public static IReadOnlyList<Vector3> Sides { get; } =
        [.. Places.Select(static place => Maths.Direction(Vector3.Cross(Vector3.UnitY, At(place.X + 1) - At(place.X - 1))) * Aside)];

    /// <summary>That of a level, also of the last one of the city before and of the first one of the next.</summary>
    public static Vector3 Place(int level) => Places[(level + Levels) % Levels] + Vector3.UnitX * (level < 0 ? -Length : level < Levels ? 0 : Length);

    public static Vector3 At(float along) => new(along, 0, Swing * MathF.Sin(MathF.Tau * Waves * (along / Length + 0.5f)));

    private static Vector3[] FindPlaces()
    {
        var places = new Vector3[Levels];
        var along = -Length / 2 + 2.4f;
        for (var i = 0; i < Levels; i++)
        {
            places[i] = At(along);
            var (low, high) = (along, along + Step);
            for (var k = 0; k < 30; k++)
            {
                var middle = (low + high) / 2;
                if (Vector3.Distance(places[i], At(middle)) < Step) low = middle;
                else high = middle;
            }
            along = low;
        }
        return places;
    }
}
