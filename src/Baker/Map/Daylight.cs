using static Ostrelle.Baker.LitColor;

namespace Ostrelle.Baker;

/// <summary>The light that falls on a city: the sun with its shadows, the air between the houses, and the lanterns at night.</summary>
internal sealed class Daylight(Landscape land, Rays rays, IReadOnlyList<(Vector3 Place, float Range)> lamps)
{
    /// <summary>So far off a wall still darkens what stands before it.</summary>
    private const float Nearby = 9;
    private const int AirRays = 20;
    private const int SunRays = 5;
    private const float SunWidth = 0.035f;

    private static readonly Color lampColor = Color.Parse("#FFC071");

    private static readonly Vector3[] sky = [.. Enumerable.Range(0, AirRays).Select(static i =>
    {
        var (turn, rise) = (i * 2.39996f, MathF.Sqrt((i + 0.5f) / AirRays));
        var across = MathF.Sqrt(1 - rise * rise);
        return new Vector3(MathF.Cos(turn) * across, rise, MathF.Sin(turn) * across);
    })];

    /// <summary>How a surface of a colour looks there.</summary>
    public Color On(Vector3 place, Vector3 normal, Color color) => ToScreen(ToLight(color) * At(place, normal), color.A);

    /// <summary>The amounts of red, green and blue light.</summary>
    public Vector3 At(Vector3 place, Vector3 normal)
    {
        var from = place + normal * 0.05f;
        var (sin, cos) = MathF.SinCos(land.Mix(place.X, static s => s.SunSide) * Maths.DegreesToRadians);
        var (rise, across) = MathF.SinCos(land.Mix(place.X, static s => s.SunHeight) * Maths.DegreesToRadians);
        var sun = new Vector3(sin * across, rise, -cos * across);
        var light = ToLight(land.Mix(place.X, static s => s.Sun)) * (land.Mix(place.X, static s => s.SunPower) * Direct(from, normal, sun));
        light += ToLight(land.Mix(place.X, static s => s.Air)) * (land.Mix(place.X, static s => s.AirPower) * Open(from, normal));
        var power = land.Mix(place.X, static s => s.Lamps);
        if (power <= 0) return light;
        foreach (var (lamp, range) in lamps)
        {
            var way = lamp - place;
            var far = way.Length() / range;
            if (far < 1) light += ToLight(lampColor) * (power * 1.6f * (1 - far) * (1 - far) * (0.35f + 0.65f * MathF.Max(Vector3.Dot(normal, way / (far * range + 0.01f)), 0)));
        }
        return light;
    }

    private float Direct(Vector3 from, Vector3 normal, Vector3 sun)
    {
        var towards = Vector3.Dot(normal, sun);
        if (towards <= 0) return 0;
        var seen = 0;
        for (var i = 0; i < SunRays; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            if (!rays.IsBlocked(from, Vector3.Normalize(sun + new Vector3(cos, 0, sin) * (SunWidth * i / SunRays)), 120)) seen++;
        }
        return towards * seen / SunRays;
    }

    /// <summary>How much of the sky a place sees. What hides it gives back a little of its own light.</summary>
    private float Open(Vector3 from, Vector3 normal) => 0.25f + 0.75f * rays.FreePart(sky, from, normal, Nearby) * (0.75f + 0.25f * normal.Y);
}
