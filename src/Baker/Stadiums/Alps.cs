namespace Ostrelle.Baker;

/// <summary>What one sees behind the goal where no stand hides the mountains: snow, firs, lit chalets, the ropes of a cable car.</summary>
/// <param name="lamps">Gets the windows where somebody is at home.</param>
internal sealed class Alps(Builder view, Builder lamps, float wall, Mountains mountains)
{
    public static readonly Color Snow = Color.Parse("#EEF4FC");

    private static readonly Color shade = Color.Parse("#B4C6E0");
    private static readonly Color needles = Color.Parse("#2F5547");
    private static readonly Color timber = Color.Parse("#7A4B32");
    private static readonly Color iron = Color.Parse("#66748F");

    private static readonly Color[] cloths = [Color.Parse("#5E2A78"), Color.Parse("#B8862E")];

    private static readonly (float X, float Z, float Turn)[] chalets = [(-9.5f, 9, 0.25f), (8.8f, 11, -0.3f), (15.5f, 19, -0.1f), (-17, 20, 0.4f)];

    /// <summary>From the middle to each of the two ropes.</summary>
    public const float CableGap = 1.4f;

    private readonly Random chance = new(9);

    /// <summary>Where the cable car goes, from the valley up.</summary>
    public static (Vector3 From, Vector3 To) Cable(float wall) => (new(-32, 9.5f, wall + 27), new(36, 25, wall + 27));

    public void Build()
    {
        AddSlope();
        BackFence.Add(view, wall, timber, Snow, cloths);
        foreach (var (x, z, turn) in chalets) new Chalet(view, lamps, Ground(x, z), turn).Build();
        for (var i = 0; i < 66; i++)
        {
            var (x, z) = ((chance.NextSingle() - 0.5f) * 70, 4 + chance.NextSingle() * 25);
            // The goal's background stays calm, and nobody plants in a stand, below a roof or before a door.
            if (MathF.Abs(x) < 5.5f && z < 20 || MathF.Abs(x) > StadiumBuilder.Opening - 2 && z < 15
                || Array.Exists(chalets, chalet => MathF.Abs(x - chalet.X) < 5.4f && MathF.Abs(z - chalet.Z) < 5)) continue;
            AddFir(Ground(x, z), 3.4f + chance.NextSingle() * 3.8f);
        }
        foreach (var (x, z, height) in new[] { (-14.7f, 6f, 3.9f), (14.8f, 6f, 4.8f), (14.6f, 10.5f, 4.4f) }) AddFir(Ground(x, z), height);
        foreach (var (foot, height) in mountains.Firs()) AddFarFir(foot, height);
        AddCable();
    }

    /// <summary>Of a far one one sees the two sides towards the pitch.</summary>
    private void AddFarFir(Vector3 foot, float height)
    {
        var color = (needles * (0.55f + 0.4f * chance.NextSingle())).WithAlpha(1);
        var (x, y, z) = (Vector3.UnitX * height * 0.23f, Vector3.UnitY * height, -Vector3.UnitZ * height * 0.2f);
        var left = view.Add(foot - x, Maths.Direction(z - x), default, color);
        view.Add(foot + y, Maths.Direction(y + z), default, Color.Lerp(color, Snow, 0.5f));
        view.Add(foot + x, Maths.Direction(z + x), default, color);
        view.Add(foot + z, Maths.Direction(z), default, color);
        view.Triangle(left, left + 1, left + 3);
        view.Triangle(left + 3, left + 1, left + 2);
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
                view.Quad(a, b, c, d, Color.Lerp(Snow, shade, 0.35f + 0.35f * Noise.At(a * 0.21f)));
            }
    }

    /// <summary>Four skirts of branches, of which one sees the side towards the pitch. Snow lies on them, and the green tips hang out from under it.</summary>
    private void AddFir(Vector3 foot, float height)
    {
        const int tips = 4;
        view.Tube(foot, foot + Vector3.UnitY * height * 0.3f, 0.13f, 4, timber);
        var green = (needles * (0.8f + 0.35f * chance.NextSingle())).WithAlpha(1);
        for (var skirt = 0; skirt < 4; skirt++)
        {
            var (low, wide, high) = (height * (0.13f + 0.19f * skirt), height * (0.27f - 0.052f * skirt), height * (0.4f - 0.04f * skirt));
            var top = view.Add(foot + Vector3.UnitY * (low + high), Vector3.UnitY, default, Snow);
            var turn = -1.1f * MathF.PI + 0.1f * chance.NextSingle();
            for (var i = 0; i <= 2 * tips; i++)
            {
                var (sin, cos) = MathF.SinCos(turn + 1.15f * MathF.PI * i / (2 * tips));
                var (away, isTip) = (new Vector3(cos, 0, sin), i % 2 == 0);
                view.Add(foot + away * (wide * 0.62f) + Vector3.UnitY * (low + high * 0.34f), Maths.Direction(away + Vector3.UnitY), default, isTip ? Snow : shade);
                view.Add(foot + away * (isTip ? wide : wide * 0.74f) + Vector3.UnitY * (isTip ? low : low + high * 0.16f), Maths.Direction(away + Vector3.UnitY * 0.4f), default, green);
                if (i == 0) continue;
                var inner = top + 2 * i + 1;
                view.Triangle(top, inner, inner - 2);
                view.Triangle(inner - 2, inner, inner + 1);
                view.Triangle(inner - 2, inner + 1, inner - 1);
            }
        }
    }

    private void AddCable()
    {
        // The next mast stands so far up that no kick sees its foot without its head.
        const float next = 1.7f;
        var (from, to) = Cable(wall);
        to = Vector3.Lerp(from, to, next);
        foreach (var top in new[] { from, to })
        {
            view.Tube(top with { Y = 0 }, top, 0.22f, 6, iron);
            view.Box(top, Vector3.UnitX * 0.3f, Vector3.UnitY * 0.25f, Vector3.UnitZ * 2.2f * CableGap, iron, hasFloor: true);
        }
        foreach (var side in new[] { -CableGap, CableGap }) view.Tube(from + Vector3.UnitZ * side, to + Vector3.UnitZ * side, 0.045f, 4, iron);
    }
}
