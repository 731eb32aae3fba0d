namespace Ostrelle.Baker;

/// <summary>A small car of a few flat faces, as a mesh. It stands on the ground and looks along x.</summary>
[Imports(".car")]
public sealed class CarImporter : Importer
{
    private const float WheelRadius = 0.31f;

    private static readonly Color glass = Color.Parse("#22303C");
    private static readonly Color rubber = Color.Parse("#1B1D22");
    private static readonly Color chrome = Color.Parse("#C9D0D8");

    /// <summary>Cuts across the body from tail to nose: place, sill, waist, half the width.</summary>
    private static readonly (float X, float Low, float High, float Half)[] cuts =
    [
        (-1.92f, 0.40f, 0.72f, 0.70f), (-1.80f, 0.30f, 0.95f, 0.79f), (-0.90f, 0.26f, 0.97f, 0.82f),
        (0.60f, 0.26f, 0.93f, 0.82f), (1.45f, 0.27f, 0.80f, 0.79f), (1.90f, 0.34f, 0.66f, 0.71f),
    ];

    public override void Import(Source source)
    {
        var paint = Recipe.Read<CarStyle>(source).Paint;
        var car = new Builder();
        AddBody(car, paint);
        AddCabin(car, paint);
        foreach (var side in new[] { -1, 1 })
        {
            foreach (var x in new[] { -1.17f, 1.2f }) AddWheel(car, new Vector3(x, WheelRadius, side * 0.66f), side);
            car.Box(new(1.85f, 0.60f, side * 0.50f), Vector3.UnitX * 0.1f, Vector3.UnitY * 0.13f, Vector3.UnitZ * 0.3f, Color.Parse("#FFF6D8"));
            car.Box(new(-1.86f, 0.74f, side * 0.56f), Vector3.UnitX * 0.1f, Vector3.UnitY * 0.16f, Vector3.UnitZ * 0.22f, Color.Parse("#D3202C"));
        }
        foreach (var x in new[] { -1.88f, 1.86f })
            car.Box(new(x, 0.42f, 0), Vector3.UnitX * 0.14f, Vector3.UnitY * 0.15f, Vector3.UnitZ * 1.46f, rubber);
        source.Add(car.ToMesh(source.Name));
    }

    private static void AddBody(Builder car, Color paint)
    {
        for (var i = 1; i < cuts.Length; i++)
        {
            var (a, b) = (Outline(cuts[i - 1]), Outline(cuts[i]));
            for (var k = 1; k < a.Length; k++) AddPanel(car, a[k - 1], a[k], b[k], b[k - 1], paint);
        }
        foreach (var end in new[] { Outline(cuts[0]), Outline(cuts[^1]) }) AddPanel(car, end[0], end[2], end[3], end[5], paint);

        // Over one side, the top and the other side.
        static Vector3[] Outline((float X, float Low, float High, float Half) cut)
        {
            var waist = float.Lerp(cut.Low, cut.High, 0.6f);
            return
            [
                new(cut.X, cut.Low, -cut.Half), new(cut.X, waist, -cut.Half - 0.02f), new(cut.X, cut.High, -cut.Half + 0.07f),
                new(cut.X, cut.High, cut.Half - 0.07f), new(cut.X, waist, cut.Half + 0.02f), new(cut.X, cut.Low, cut.Half),
            ];
        }
    }

    private static void AddCabin(Builder car, Color paint)
    {
        var (low, high) = (Rim(-1.66f, 0.78f, 0.9f, 0.73f), Rim(-1.22f, 0.04f, 1.40f, 0.59f));
        for (var i = 0; i < 4; i++) AddPanel(car, low[i], high[i], high[(i + 1) % 4], low[(i + 1) % 4], glass);
        car.Box(new(-0.59f, 1.41f, 0), Vector3.UnitX * 1.34f, Vector3.UnitY * 0.06f, Vector3.UnitZ * 1.24f, paint);
        for (var i = 0; i < 4; i++) car.Tube(low[i], high[i], 0.035f, 5, paint);
        foreach (var side in new[] { -1, 1 }) car.Tube(new(-0.5f, 0.9f, side * 0.735f), new(-0.55f, 1.4f, side * 0.595f), 0.035f, 5, paint);

        static Vector3[] Rim(float back, float front, float height, float half) =>
            [new(back, height, -half), new(front, height, -half), new(front, height, half), new(back, height, half)];
    }

    private static void AddWheel(Builder car, Vector3 middle, int side)
    {
        var outer = middle + Vector3.UnitZ * (side * 0.2f);
        car.Tube(middle, outer, WheelRadius, 14, rubber);
        AddDisc(WheelRadius, 0, rubber);
        AddDisc(WheelRadius * 0.62f, 0.01f, chrome);

        void AddDisc(float radius, float lift, Color color)
        {
            for (var i = 0; i < 14; i += 2) AddPanel(car, outer + Vector3.UnitZ * (side * lift), Rim(i), Rim(i + 1), Rim(i + 2), color);

            Vector3 Rim(int i)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / 14);
                return outer + new Vector3(cos * radius, sin * radius, side * lift);
            }
        }
    }

    /// <summary>A face that looks away from the middle of the car, whichever way its corners run.</summary>
    private static void AddPanel(Builder car, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color)
    {
        var middle = (a + b + c + d) / 4;
        if (Vector3.Dot(Vector3.Cross(c - a, d - b), middle - new Vector3(middle.X * 0.6f, 0.6f, 0)) > 0) car.Quad(a, b, c, d, color);
        else car.Quad(d, c, b, a, color);
    }

    private sealed class CarStyle
    {
        public Color Paint { get; set; } = Color.Parse("#E8B23A");
    }
}
