namespace Ostrelle.Baker;

/// <summary>A present with a lid and a bow. Each side is flat and grows darker towards its foot.</summary>
internal static class GiftShape
{
    private const float Lid = 0.134f, Top = 0.188f;

    public static Mesh Make(Color paper, Color ribbon)
    {
        var gift = new Builder();
        Part(gift, 0, Lid, 0.1f, paper, ribbon, 1, 0.74f);
        // The lid shades what is below it.
        Part(gift, Lid - 0.036f, Lid, 0.1003f, paper, ribbon, 0.5f, 0.9f);
        Part(gift, Lid, Top, 0.115f, Color.Lerp(paper, Color.White, 0.22f), ribbon, 1, 0.84f);
        foreach (var side in (int[])[-1, 1]) Loop(gift, side, ribbon);
        gift.Ball(new(0, Top + 0.015f, 0.004f), new(0.023f, 0.019f, 0.027f), 8, 5, ribbon);
        var mesh = gift.ToMesh("");
        // From afar the bow gets simpler; flat sides need all of their corners.
        mesh.Coarser = MeshReducer.Reduce(mesh, static p => p.Y < Top + 0.004f ? 60 : 1, 0.43f);
        return mesh;
    }

    /// <summary>A square part of the box, with the ribbons that run across it. It is as light as the shares say at its top and at its foot.</summary>
    private static void Part(Builder gift, float foot, float top, float half, Color color, Color ribbon, float above, float below)
    {
        const float width = 0.021f, thickness = 0.0015f, edge = 0.006f;
        var (middle, height) = (new Vector3(0, (foot + top) / 2, 0), (top - foot) / 2);
        gift.Block(middle, new(half, height, half), edge, Shaded(color, above), Shaded(color, below));
        foreach (var (x, z) in (((float, float)[])[(width, half + thickness), (half + thickness, width)]))
            gift.Block(middle, new(x, height + thickness, z), edge, Shaded(ribbon, above), Shaded(ribbon, below));
    }

    private static Color Shaded(Color color, float light) => Color.Lerp(Color.Black, color, light);

    /// <summary>One half of the bow: a flat ribbon that runs from the knot outwards and back to it. It leans ahead, so that its breadth is seen.</summary>
    private static void Loop(Builder gift, int side, Color ribbon)
    {
        const int steps = 28, sides = 6;
        const float length = 0.112f, height = 0.052f;
        var along = Vector3.Normalize(new(side, 0.55f, 0));
        var across = Vector3.Normalize(new(-0.55f * side, 1, 1.3f));
        var wide = Vector3.Cross(along, across);
        var first = gift.Count;
        for (var i = 0; i < steps; i++)
        {
            var (here, next) = (Way(i), Way(i + 0.01f));
            var outwards = Vector3.Normalize(along * (here.Y - next.Y) + across * (next.X - here.X));
            var middle = new Vector3(0, Top + 0.013f, 0) + along * here.X + across * here.Y;
            var breadth = 0.012f + 0.013f * here.X / length;
            for (var k = 0; k < sides; k++)
            {
                var (up, aside) = MathF.SinCos(MathF.Tau * k / sides);
                var place = middle + outwards * (up * 0.0045f) + wide * (aside * breadth);
                // Inside it lies in its own shade.
                gift.Add(place, Vector3.Normalize(outwards * up + wide * (aside * 0.3f)), default, up < -0.1f ? Shaded(ribbon, 0.66f) : ribbon);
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

        static Vector2 Way(float step)
        {
            var turn = MathF.Tau * (step + 0.5f) / steps;
            return new(length * (1 - MathF.Cos(turn)) / 2, height * MathF.Sin(turn) * MathF.Sin(turn / 2));
        }
    }
}
