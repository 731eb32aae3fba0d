namespace Ostrelle.Baker;

/// <summary>A range round the stadium: ridges of rock, snow in the hollows, woods at the foot, and one summit ahead that everybody knows.</summary>
internal sealed class Mountains
{
    private static readonly Color rock = Color.Parse("#2C3652");
    private static readonly Color ledge = Color.Parse("#7882A2");
    private static readonly Color snow = Color.Parse("#F6F8FF");
    private static readonly Color shade = Color.Parse("#7E97CF");
    private static readonly Color rose = Color.Parse("#FFC3B4");
    private static readonly Color wood = Color.Parse("#2B4650");

    /// <summary>From where the last light comes: the floodlights' side, or mountains and pitch would not belong together.</summary>
    private static readonly Vector3 sun = Maths.Direction(new Vector3(0.72f, 0.42f, -0.55f));

    /// <summary>Where the known summit stands, seen from the middle of the pitch.</summary>
    private static readonly Vector3 horn = new(-16, 0, 430);

    private readonly float summit;
    private readonly Vector3 seed;
    private readonly Countryside land;

    public Mountains(StadiumStyle style)
    {
        (summit, seed) = (style.TownHeight * 2.6f, new Vector3(style.TownSeed * 3.1f));
        land = new Countryside(style, 430, 24, place => Height(place, 5));
    }

    public IReadOnlyList<Builder> Build() => land.Build(_ => Color.White);

    public Texture Picture(string name) => land.Paint(name, 2048, 512, Paint);

    /// <summary>The woods that one sees from the pitch: where firs stand, and how high they are.</summary>
    public IEnumerable<(Vector3 Foot, float Height)> Firs()
    {
        var chance = new Random(3);
        for (var i = 0; i < 1150; i++)
        {
            var (place, height) = (land.At(0.2f + 0.75f * chance.NextSingle(), 0.34f * (chance.NextSingle() - 0.5f)), 5 + 5 * chance.NextSingle());
            if (IsWood(place)) yield return (place + land.Middle, height);
        }
    }

    /// <summary>On the slopes, up to where it gets too cold, and with clearings.</summary>
    private bool IsWood(Vector3 place) => place.Y > 1.2f && place.Y / summit < 0.26f + 0.14f * Noise.At(place * 0.03f) && Noise.At(place * 0.019f + seed) > -0.15f;

    private float Height(Vector3 place, int layers)
    {
        place.Y = 0;
        var (sum, part, weight) = (0f, 0.6f, 1f);
        for (var (layer, scale) = (1, 0.0068f); layer <= layers; layer++, scale *= 2.05f, part *= 0.5f)
        {
            // Noise folded at its middle makes ridges; only these get finer ones.
            var ridge = 1 - MathF.Min(MathF.Abs(Noise.At(place * scale + seed * layer)) * 1.9f, 1);
            sum += ridge * ridge * part * weight;
            weight = MathF.Min(ridge * 1.5f, 1);
        }
        var away = place.Length();
        return MathF.Max(sum * 0.56f * Shape.Fade(170, 430, away), (Horn(place) - 0.2f + 0.3f * sum) * Shape.Fade(200, 300, away)) * summit;
    }

    /// <summary>A pyramid with sharp edges and hollow sides.</summary>
    private static float Horn(Vector3 place)
    {
        var (x, z) = (place.X - horn.X, place.Z - horn.Z);
        var edge = MathF.Abs(MathF.Sin(2 * MathF.Atan2(x, z) + 0.7f));
        var slope = MathF.Max(1 - MathF.Sqrt(x * x + z * z) / 120 * (0.8f + 0.45f * edge), 0);
        return 0.66f * MathF.Pow(slope, 1.15f);
    }

    private Color Paint(Vector3 place)
    {
        const float step = 1.2f;
        var (left, right, near, far) = (At(-step, 0), At(step, 0), At(0, -step), At(0, step));
        var normal = Maths.Direction(new Vector3(left - right, 2 * step, near - far));
        var high = place.Y / summit;
        var lit = Shape.Fade(0.26f, 0.46f, Vector3.Dot(normal, sun));
        var layers = Noise.Rough(new Vector3(place.X * 0.02f, place.Y * 0.2f, place.Z * 0.02f));
        // Snow lies on the ledges of a wall, too.
        var ledges = Noise.Rough(new Vector3(place.X * 0.045f, place.Y * 0.32f, place.Z * 0.045f));
        var bare = Shape.Fade(0.41f, 0.45f, 1 - normal.Y + 0.42f * MathF.Min(ledges + 0.12f, 0) + 0.12f * layers + 0.1f * Noise.At(place * 0.1f));
        var white = Color.Lerp(shade, Color.Lerp(snow, rose, Shape.Fade(0.3f, 0.6f, high)), lit);
        var stone = Color.Lerp(rock, Color.Lerp(ledge, rose, 0.4f * Shape.Fade(0.3f, 0.6f, high)), lit * (0.55f + 0.45f * Shape.Fade(-0.07f, 0.07f, layers)));
        var color = Color.Lerp(white, stone, bare);
        return IsWood(place) ? Color.Lerp(color, wood, 0.65f + 0.3f * Noise.At(place * 0.4f)) : color;

        float At(float x, float z) => Height(place + new Vector3(x, 0, z), 8);
    }
}
