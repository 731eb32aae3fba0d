namespace Ostrelle.Baker;

/// <summary>The light of lamps that shine down, with their soft shadows, and what the room gives back of it.</summary>
/// <param name="lamps">Where they hang, and how strong each is.</param>
internal sealed class Lamplight(Rays rays, IReadOnlyList<(Vector3 Place, float Power)> lamps, Color color, Color air)
{
    private const float LampSize = 0.16f;
    private const int LampRays = 6;
    private const int AirRays = 24;

    /// <summary>So far off things still darken each other.</summary>
    private const float Nearby = 0.9f;

    private static readonly Vector3[] ways = [.. Enumerable.Range(0, AirRays).Select(static i =>
    {
        var (turn, rise) = (i * 2.39996f, 1 - (i + 0.5f) * 2 / AirRays);
        var across = MathF.Sqrt(1 - rise * rise);
        return new Vector3(MathF.Cos(turn) * across, rise, MathF.Sin(turn) * across);
    })];

    public Color On(Vector3 place, Vector3 normal, Color surface)
    {
        var from = place + normal * 0.012f;
        var open = 0.15f + 0.85f * rays.FreePart(ways, from, normal, Nearby);
        var light = LitColor.ToLight(air) * open;
        foreach (var (lamp, power) in lamps)
        {
            var way = lamp - from;
            var distance = way.Length();
            var towards = 0.12f + 0.88f * MathF.Max(Vector3.Dot(normal, way / distance), 0);
            // Shades keep the light off the ceiling and give it a soft edge on the walls.
            var cone = Math.Clamp(way.Y / distance * 2.2f - 0.15f, 0, 1);
            var strength = power * cone * towards / (0.35f + distance * distance);
            if (strength > 0.004f) light += LitColor.ToLight(color) * (strength * (0.1f * open + 0.9f * Seen(from, lamp)));
        }
        return LitColor.ToScreen(LitColor.ToLight(surface) * light);
    }

    private float Seen(Vector3 from, Vector3 lamp)
    {
        var seen = 0;
        for (var i = 0; i < LampRays; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / LampRays);
            var way = lamp + new Vector3(cos, 0, sin) * LampSize - from;
            if (!rays.IsBlocked(from, Vector3.Normalize(way), way.Length() - 0.05f)) seen++;
        }
        return (float)seen / LampRays;
    }
}
