namespace Ostrelle.Baker;

/// <summary>What one sees behind the goal where no stand hides the mountains: snow, firs, lit chalets, the ropes of a cable car.</summary>
/// <param name="lamps">Gets the windows where somebody is at home.</param>
internal sealed class Alps(Builder view, Builder lamps, float wall)
{
    private static readonly Color snow = Color.Parse("#EEF4FC");
    private static readonly Color shade = Color.Parse("#B4C6E0");
    private static readonly Color needles = Color.Parse("#2F5547");
    private static readonly Color timber = Color.Parse("#7A4B32");
    private static readonly Color iron = Color.Parse("#66748F");

    /// <summary>From the middle to each of the two ropes.</summary>
    public const float CableGap = 1.4f;

    private readonly Random chance = new(9);

    /// <summary>Where the cable car goes, from the valley up.</summary>
    public static (Vector3 From, Vector3 To) Cable(float wall) => (new(-32, 9.5f, wall + 27), new(36, 25, wall + 27));

    public void Build()
    {
        AddSlope();
        BackFence.Add(view, wall, timber, snow);
        foreach (var (x, z, turn) in new[] { (-9.5f, 9f, 0.25f), (8.8f, 11f, -0.3f), (15.5f, 19f, -0.1f), (-17f, 20f, 0.4f) }) AddChalet(Ground(x, z), turn);
        for (var i = 0; i < 96; i++)
        {
            var (x, z) = ((chance.NextSingle() - 0.5f) * 110, 4 + chance.NextSingle() * 25);
            // The goal's background stays calm, and nobody plants before a door.
            if (MathF.Abs(x) < 5.5f && z < 20 || MathF.Abs(MathF.Abs(x) - 9.2f) < 4.2f && z < 14) continue;
            AddFir(Ground(x, z), 3.4f + chance.NextSingle() * 3.8f);
        }
        AddCable();
    }

    /// <summary>The meadow rises behind the wall.</summary>
    private Vector3 Ground(float x, float z) =>
        new(x, 3.4f * Shape.Fade(1, 26, z) + 0.5f * Noise.At(new Vector3(x * 0.12f, 0, z * 0.12f)) * Shape.Fade(0, 4, z), wall + z);

    private void AddSlope()
    {
        const float side = 64, step = 4;
        for (var x = -side; x < side; x += step)
            for (var z = 0f; z < 36; z += step)
            {
                var (a, b, c, d) = (Ground(x, z), Ground(x, z + step), Ground(x + step, z + step), Ground(x + step, z));
                view.Quad(a, b, c, d, Color.Lerp(snow, shade, 0.35f + 0.35f * Noise.At(a * 0.21f)));
            }
    }

    private void AddFir(Vector3 foot, float height)
    {
        view.Tube(foot, foot + Vector3.UnitY * height * 0.3f, 0.13f, 5, timber);
        for (var i = 0; i < 3; i++)
        {
            var (low, wide) = (height * (0.16f + 0.25f * i), height * (0.27f - 0.065f * i));
            view.Cone(foot + Vector3.UnitY * low, wide, height * 0.42f, 8, (needles * (0.85f + 0.3f * chance.NextSingle())).WithAlpha(1));
            view.Cone(foot + Vector3.UnitY * (low + height * 0.12f), wide * 0.76f, height * 0.33f, 8, snow, shade);
        }
    }

    private void AddChalet(Vector3 foot, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var (x, y, z) = (new Vector3(cos, 0, -sin), Vector3.UnitY, new Vector3(sin, 0, cos));
        view.Box(foot + y * 0.7f, x * 5.6f, y * 1.9f, z * 5, Color.Parse("#CFC6B8"));
        view.Box(foot + y * 2.7f, x * 5.8f, y * 2.2f, z * 5.2f, timber);
        view.Box(foot + y * 1.72f - z * 2.95f, x * 5.4f, y * 0.12f, z * 0.8f, timber, hasFloor: true);
        view.Box(foot + y * 2.2f - z * 3.3f, x * 5.4f, y * 0.5f, z * 0.07f, (timber * 0.7f).WithAlpha(1));
        var (eave, ridge) = (foot + y * 3.4f, foot + y * 5.6f);
        view.Quad(eave + y * 0.35f - x * 2.9f - z * 2.61f, ridge - z * 2.61f, ridge - z * 2.61f, eave + y * 0.35f + x * 2.9f - z * 2.61f, timber);
        foreach (var side in new[] { -1, 1 })
        {
            var (low, front, back) = (eave + x * (3.7f * side), -z * 3.6f, z * 3.2f);
            var (a, b, c, d) = side < 0 ? (low + back, ridge + back, ridge + front, low + front) : (low + front, ridge + front, ridge + back, low + back);
            view.Quad(a + y * 0.4f, b + y * 0.45f, c + y * 0.45f, d + y * 0.4f, snow);
            // The thick edge of snow towards the pitch.
            var (l, r) = side < 0 ? (low, ridge) : (ridge, low);
            view.Quad(l + front, l + front + y * 0.42f, r + front + y * 0.42f, r + front, shade);
        }
        foreach (var (at, up) in new[] { (-1.7f, 2.75f), (0f, 2.75f), (1.7f, 2.75f), (0f, 4.15f), (-1.6f, 0.95f), (1.6f, 0.95f) })
        {
            var middle = foot + x * at + y * up - z * 2.62f;
            lamps.Quad(middle - x * 0.36f - y * 0.4f, middle - x * 0.36f + y * 0.4f, middle + x * 0.36f + y * 0.4f, middle + x * 0.36f - y * 0.4f, Color.Parse("#FFC070"), new Rect(0.3f, 0.25f, 0.4f, 0.5f));
        }
        view.Box(foot + x * 1.3f + y * 5.4f + z * 1, x * 0.6f, y * 1.5f, z * 0.6f, Color.Parse("#A89C90"));
    }

    private void AddCable()
    {
        var (from, to) = Cable(wall);
        foreach (var part in new[] { 0f, 0.8f, 1 })
        {
            var top = Vector3.Lerp(from, to, part);
            view.Tube(top with { Y = 0 }, top, 0.22f, 6, iron);
            view.Box(top, Vector3.UnitX * 0.3f, Vector3.UnitY * 0.25f, Vector3.UnitZ * 2.2f * CableGap, iron, hasFloor: true);
        }
        foreach (var side in new[] { -CableGap, CableGap }) view.Tube(from + Vector3.UnitZ * side, to + Vector3.UnitZ * side, 0.045f, 4, iron);
    }
}
