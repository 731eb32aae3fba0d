namespace Ostrelle.Baker;

/// <summary>A present with a lid and a bow, as its icon shows it. Each side is flat and has one clear colour.</summary>
internal static class GiftShape
{
    private const float Lid = 0.134f, Top = 0.188f;

    private static readonly Color red = Color.Parse("#F2384E");
    private static readonly Color lid = Color.Parse("#FF747E");
    private static readonly Color gold = Color.Parse("#FFDD4A");

    public static Mesh Make()
    {
        var gift = new Builder();
        Part(gift, 0, Lid, 0.1f, 0.008f, red);
        // The lid shades what is right below it.
        Part(gift, Lid - 0.011f, Lid, 0.1005f, 0.0005f, red, 0.6f);
        Part(gift, Lid, Top, 0.115f, 0.008f, lid);
        gift.Block(new(0, Top + 0.014f, 0), new(0.019f, 0.017f, 0.027f), 0.008f, gold);
        foreach (var side in (int[])[-1, 1]) Loop(gift, side);
        var mesh = gift.ToMesh("");
        // From afar the bow gets simpler; flat sides need all of their corners.
        mesh.Coarser = MeshReducer.Reduce(mesh, static p => p.Y < Top + 0.004f ? 60 : 1, 0.43f);
        return mesh;
    }

    /// <summary>A square part of the box, with the ribbons that run across it.</summary>
    private static void Part(Builder gift, float foot, float top, float half, float edge, Color color, float shade = 1)
    {
        const float width = 0.021f, thickness = 0.003f;
        var (middle, height) = (new Vector3(0, (foot + top) / 2, 0), (top - foot) / 2);
        gift.Block(middle, new(half, height, half), edge, color * shade);
        var ribbon = new Vector3(width, height + thickness, half + thickness) * 2;
        foreach (var (x, z) in (((float, float)[])[(ribbon.X, ribbon.Z), (ribbon.Z, ribbon.X)]))
            gift.Box(middle, Vector3.UnitX * x, Vector3.UnitY * ribbon.Y, Vector3.UnitZ * z, gold * shade);
    }

    /// <summary>One half of the bow: a padded ribbon that runs from the knot outwards and back to it.</summary>
    private static void Loop(Builder gift, int side)
    {
        const int steps = 24, sides = 6;
        const float tilt = 0.62f, length = 0.108f, width = 0.047f;
        var (sin, cos) = MathF.SinCos(tilt);
        var first = gift.Count;
        for (var i = 0; i < steps; i++)
        {
            var (here, next) = (Way(i), Way(i + 0.01f));
            var outwards = Vector3.Normalize(new(next.Y - here.Y, here.X - next.X, 0));
            for (var k = 0; k < sides; k++)
            {
                var (up, wide) = MathF.SinCos(MathF.Tau * k / sides);
                var place = here + outwards * (up * 0.0115f) + Vector3.UnitZ * (wide * 0.022f);
                var normal = Vector3.Normalize(outwards * up + Vector3.UnitZ * (wide * 0.6f));
                gift.Add(place * new Vector3(side, 1, 1), normal * new Vector3(side, 1, 1), default, gold);
            }
        }
        for (var i = 0; i < steps; i++)
            for (var k = 0; k < sides; k++)
            {
                var (a, b) = (first + i * sides + k, first + i * sides + (k + 1) % sides);
                var (c, d) = (first + (i + 1) % steps * sides + k, first + (i + 1) % steps * sides + (k + 1) % sides);
                gift.Outwards(a, b, d);
                gift.Outwards(a, d, c);
            }

        Vector3 Way(float step)
        {
            var turn = MathF.Tau * (step + 0.5f) / steps;
            var (along, across) = (length * (1 - MathF.Cos(turn)) / 2, width * MathF.Sin(turn) * MathF.Sin(turn / 2));
            return new(along * cos - across * sin, Top + 0.012f + along * sin + across * cos, 0);
        }
    }
}
