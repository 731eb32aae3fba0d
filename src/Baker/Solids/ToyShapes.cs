/*
 * Models small objects mostly as distance functions: for a point, each gives a value that is
 * negative inside the body and positive outside. MathF.Min unites two bodies, MathF.Max keeps only
 * what they share, and Join blends them. Moulding.Make receives two opposite corners of a space
 * and one Moulded for each coloured part. The badge alone is built directly from vertices and
 * triangles, as it is flat.
 */
using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>The small things of the career's map, about as large as a hand; they look towards negative z.</summary>
internal static class ToyShapes
{
    /// <summary>
    /// Shared by the crown and the knobs of the gate, so a change here recolours both.
    /// </summary>
    private static readonly Color gold = Color.Parse("#FFC533");
    private static readonly Color steel = Color.Parse("#C3CCD9");
    private static readonly Color red = Color.Parse("#E5453B");
    private static readonly Color wood = Color.Parse("#A9744A");
    private static readonly Color stone = Color.Parse("#D9D2C4");

    /// <summary>
    /// The shackle is a ring of radius 0.062 round y = 0.165, with a tube 0.017 thick; the Max with
    /// 0.15 - p.Y cuts away what lies below 0.15 and leaves an arch. The keyhole, a ball and a
    /// slot, sits at negative z, the front.
    /// </summary>
    public static Mesh Padlock() => Moulding.Make(new(-0.13f, -0.01f, -0.07f), new(0.13f, 0.28f, 0.07f),
        new(static p => Box(p, new(0, 0.08f, 0), new(0.105f, 0.08f, 0.05f), 0.03f), 0.008f, 260, steel),
        new(static p => MathF.Max(new Vector2(new Vector2(p.X, p.Y - 0.165f).Length() - 0.062f, p.Z).Length() - 0.017f, 0.15f - p.Y), 0.005f, 220, Color.Parse("#8A97AD")),
        new(static p => MathF.Min(Sphere(p, new(0, 0.095f, -0.05f), 0.019f), Box(p, new(0, 0.065f, -0.05f), new(0.008f, 0.03f, 0.008f), 0.004f)), 0.004f, 90, Color.Parse("#34405C")));

    /// <summary>A ring with five points.</summary>
    public static Mesh Crown() => Moulding.Make(new(-0.11f, -0.01f, -0.11f), new(0.11f, 0.13f, 0.11f),
        new(static p => MathF.Max(MathF.Abs(new Vector2(p.X, p.Z).Length() - 0.07f - p.Y * 0.15f) - 0.011f, MathF.Max(-p.Y, p.Y - 0.035f - 0.05f * MathF.Abs(MathF.Cos(2.5f * MathF.Atan2(p.X, p.Z))))), 0.005f, 560, gold),
        new(static p => Enumerable.Range(0, 5).Min(i => Sphere(p, new(0.084f * MathF.Sin(i * MathF.Tau / 5), 0.094f, 0.084f * MathF.Cos(i * MathF.Tau / 5)), 0.015f)), 0.005f, 300, red));

    /// <summary>A needle with a round head, on whose front a badge fits.</summary>
    public static Mesh Pin() => Moulding.Make(new(-0.13f, -0.01f, -0.09f), new(0.13f, 0.33f, 0.09f),
        new Moulded(static p => MathF.Max(Join(Ellipsoid(p, new(0, 0.2f, 0), new(0.115f, 0.115f, 0.06f)), Limb(p, new(0, 0.15f, 0), new(0, 0.01f, 0), 0.05f, 0.006f), 0.05f), -0.048f - p.Z), 0.008f, 460, Color.White));

    /// <summary>A round picture, 1 wide.</summary>
    public static Mesh Badge()
    {
        const int sides = 28;
        // Halving sine and cosine gives a radius of 0.5. The rim starts at the top: point 0 is (0,
        // 0.5), point 7 is (0.5, 0). Adding 0.5 to such a point later gives texture coordinates
        // from 0 to 1.
        Vector2[] rim = [.. Enumerable.Range(0, sides).Select(static i => new Vector2(MathF.Sin(MathF.Tau * i / sides), MathF.Cos(MathF.Tau * i / sides)) / 2)];
        // A fan from rim point 0 needs no vertex in the middle: 28 sides give 26 triangles, from
        // 0, 1, 2 to 0, 26, 27.
        return new Mesh
        {
            Vertices = [.. rim.Select(static p => new Vector3(p, 0))], Normals = [.. rim.Select(static _ => -Vector3.UnitZ)], Uvs = [.. rim.Select(static p => p + new Vector2(0.5f))],
            Triangles = [[.. Enumerable.Range(1, sides - 2).SelectMany(static i => new[] { 0, i, i + 1 })]],
        };
    }

    /// <summary>An arch with a barred door; a number fits on the board above it.</summary>
    public static Mesh Gate() => Moulding.Make(new(-0.42f, -0.02f, -0.1f), new(0.42f, 0.66f, 0.1f),
        new(static p => MathF.Min(Box(Mirrored(p), new(0.31f, 0.2f, 0), new(0.06f, 0.21f, 0.06f), 0.012f), Box(Mirrored(p), new(0.31f, 0.43f, 0), new(0.078f, 0.025f, 0.078f), 0.01f)), 0.012f, 420, stone),
        new(static p => Box(p, new(0, 0.44f, -0.01f), new(0.23f, 0.105f, 0.03f), 0.02f), 0.012f, 220, Color.Parse("#23427F")),
        new(static p => Bars(p), 0.01f, 700, wood),
        new(static p => Sphere(Mirrored(p), new(0.31f, 0.5f, 0), 0.05f), 0.01f, 120, gold));

    private static float Bars(Vector3 p)
    {
        // Moves the point into the lane of its nearest bar, so that one box stands for five, at x
        // = -0.2 to 0.2. An x of 0.13 rounds to bar 1 and becomes 0.03; the clamp keeps 0.37 at
        // bar 2, which leaves 0.17, so no bars follow further out.
        var lane = p.X - MathF.Round(Math.Clamp(p.X / 0.1f, -2, 2)) * 0.1f;
        // The crossbar takes the unmoved point, since it must run through all lanes as one piece.
        return MathF.Min(Box(p with { X = lane }, new(0, 0.16f, 0), new(0.02f, 0.16f, 0.016f), 0.008f), Box(p, new(0, 0.22f, 0), new(0.26f, 0.018f, 0.022f), 0.006f));
    }
}
