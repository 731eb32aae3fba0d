/*
 * Models a car as distance functions, negative inside a shape and positive outside, and has
 * Moulding turn them into one coloured mesh. Import reads the paint from the recipe, moulds the
 * parts, tints the finished vertices with dirt and adds the mesh to the source. In the functions x
 * runs to the nose, y up and z across. Symmetric parts are modelled once and folded over with an
 * absolute value.
 */
using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>A small estate car with luggage on its roof, as a mesh. It stands on the ground and looks along x.</summary>
[Imports(".car", With = "Templates Solids Figures/Modelling")]
public sealed class CarImporter : Importer
{
    /// <summary>
    /// Radius of the tyre and height of its axle at once, so tyres touch the ground at y = 0. Hubs
    /// and wheel arches scale with it, the body does not.
    /// </summary>
    private const float Wheel = 0.33f;

    private static readonly Color glass = Color.Parse("#24323F");
    private static readonly Color rubber = Color.Parse("#1E2024");
    private static readonly Color chrome = Color.Parse("#C9D0D8");
    private static readonly Color dirt = Color.Parse("#A5714C");

    public override void Import(Source source)
    {
        var paint = Recipe.Read<CarStyle>(source).Paint;
        // These corners enclose the parts: the headlights reach x = 1.945 and the luggage y =
        // 1.77. A part that grows past them needs a larger box.
        var car = Moulding.Make(new(-2.05f, -0.01f, -0.92f), new(2.05f, 1.95f, 0.92f),
            new(Body, 0.035f, 2600, paint),
            new(Panes, 0.035f, 700, glass),
            new(static p => MathF.Min(Tyre(p, -1.17f), Tyre(p, 1.2f)), 0.028f, 1100, rubber),
            new(static p => MathF.Min(Hub(p, -1.17f), Hub(p, 1.2f)), 0.03f, 260, chrome),
            new(Bumpers, 0.04f, 420, chrome),
            new(static p => Box(p, new(1.9f, 0.69f, 0), new(0.035f, 0.085f, 0.36f), 0.02f), 0.03f, 80, rubber),
            new(static p => Ellipsoid(Sided(p), new(1.885f, 0.7f, 0.56f), new(0.06f, 0.115f, 0.115f)), 0.025f, 160, Color.Parse("#FFF6D8")),
            new(static p => Box(Sided(p), new(-1.9f, 0.76f, 0.64f), new(0.04f, 0.12f, 0.06f), 0.02f), 0.03f, 80, Color.Parse("#D3202C")),
            new(Rack, 0.03f, 420, Color.Parse("#3A3D44")),
            new(static p => Box(p, new(-0.85f, 1.64f, -0.12f), new(0.42f, 0.13f, 0.3f), 0.04f), 0.04f, 120, Color.Parse("#7B4B2E")),
            new(static p => Box(p, new(0.02f, 1.62f, 0.1f), new(0.32f, 0.11f, 0.36f), 0.04f), 0.04f, 120, Color.Parse("#2F7F78")));
        AddDirt(car);
        source.Add(car);
    }

    /// <summary>
    /// A shape placed at positive z appears on both sides, since z = -0.56 is measured as 0.56.
    /// </summary>
    private static Vector3 Sided(Vector3 p) => p with { Z = MathF.Abs(p.Z) };

    private static float Body(Vector3 p)
    {
        // The bonnet falls towards the nose, and the sides lean in at both ends.
        var slim = 1 + 0.03f * p.X * p.X;
        // At the ends slim is about 1.11, which stretches distances across the car; the factor 0.9
        // takes that back.
        var hull = Box(new Vector3(p.X, p.Y + 0.035f * MathF.Max(p.X, 0), p.Z * slim), new(0, 0.62f, 0), new(1.92f, 0.34f, 0.82f), 0.13f) * 0.9f;
        var body = Join(hull, Cabin(p), 0.06f);
        // The arches are cylinders of radius 0.396, cut only where z is more than 0.5 from the
        // middle, so the floor between the wheels stays whole.
        return Cut(body, MathF.Max(MathF.Min(Around(p, -1.17f), Around(p, 1.2f)) - Wheel * 1.2f, 0.5f - MathF.Abs(p.Z)), 0.03f);
    }

    /// <summary>It narrows towards the roof, at the windscreen more than at the tail.</summary>
    private static float Cabin(Vector3 p)
    {
        var up = MathF.Max(p.Y - 0.9f, 0);
        // Dividing by a number below 1 narrows the shape. At y = 1.4 the front has moved from x =
        // 0.8 to 0.29, the tail only from -1.8 to -1.63. The divisor reaches zero at y = 2.18, so
        // the moulding box must end below that.
        var x = p.X > -0.5f ? -0.5f + (p.X + 0.5f) / (1 - 0.78f * up) : -0.5f + (p.X + 0.5f) / (1 - 0.26f * up);
        return Box(new Vector3(x, p.Y, p.Z / (1 - 0.28f * up)), new(-0.5f, 1.13f, 0), new(1.3f, 0.34f, 0.75f), 0.1f) * 0.7f;
    }

    /// <summary>They stand out of the cabin by a hair.</summary>
    private static float Panes(Vector3 p)
    {
        var up = MathF.Max(p.Y - 0.9f, 0);
        var side = MathF.Min(MathF.Min(Pane(0.16f, 0.34f), Pane(-0.68f, 0.33f)), Pane(-1.35f, 0.2f));
        var ends = Box(p, new(-0.5f, 1.17f, 0), new(2, 0.155f, 0.57f - up * 0.2f), 0.05f);
        // The boxes pass right through the car; only what lies in the cabin grown by a hair is
        // kept. So each side box gives two windows, and the long one gives windscreen and rear
        // window.
        return MathF.Max(Cabin(p) - 0.008f, MathF.Min(side, ends));

        float Pane(float x, float half) => Box(p, new(x - up * (x > 0 ? 0.35f : 0.05f), 1.17f, 0), new(half, 0.15f, 2), 0.05f);
    }

    private static float Around(Vector3 p, float x) => new Vector2(p.X - x, p.Y - Wheel).Length();

    private static float Tyre(Vector3 p, float x) =>
        Meet(Around(p, x) - Wheel, MathF.Abs(MathF.Abs(p.Z) - 0.7f) - 0.1f, 0.04f);

    /// <summary>
    /// It reaches z = 0.815 and the tyre 0.8, so the hub shows.
    /// </summary>
    private static float Hub(Vector3 p, float x) =>
        Meet(Around(p, x) - Wheel * 0.55f, MathF.Abs(MathF.Abs(p.Z) - 0.72f) - 0.095f, 0.03f);

    private static float Bumpers(Vector3 p) => Box(p with { X = MathF.Abs(p.X) }, new(1.93f, 0.44f, 0), new(0.06f, 0.065f, 0.76f), 0.04f);

    private static float Rack(Vector3 p)
    {
        var rails = Box(Sided(p), new(-0.5f, 1.53f, 0.5f), new(0.85f, 0.015f, 0.015f), 0.01f);
        // Folds x onto the nearest of five bars, 0.4 apart from -1.3 to 0.3. At x = -0.8 the
        // nearest is -0.9, and lane becomes 0.1. The clamp stops the row at its ends.
        var lane = p.X + 0.5f - MathF.Round(Math.Clamp((p.X + 0.5f) / 0.4f, -2, 2)) * 0.4f;
        return MathF.Min(rails, Box(new Vector3(lane, p.Y, p.Z), new(0, 1.5f, 0), new(0.015f, 0.015f, 0.5f), 0.01f));
    }

    /// <summary>Splashed from below, dusty above, and never washed.</summary>
    private static void AddDirt(Mesh car)
    {
        for (var i = 0; i < car.Vertices.Length; i++)
        {
            var place = car.Vertices[i];
            var splashed = Fade(0.85f, 0.25f, place.Y + 0.22f * Noise.Rough(place * 3.1f));
            var dusty = 0.28f * MathF.Max(car.Normals[i].Y, 0) * (0.6f + 0.4f * Noise.At(place * 2.3f));
            // The stronger of splash and dust counts, not their sum, so the paint still shows
            // through low down.
            car.Colors[i] = Color.Lerp(car.Colors[i], dirt, MathF.Max(splashed * 0.45f, dusty));
        }
    }

    private sealed class CarStyle
    {
        public Color Paint { get; set; } = Color.Parse("#E8B23A");
    }
}
