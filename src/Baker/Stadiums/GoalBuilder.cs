namespace Ostrelle.Baker;

/// <summary>The goal that the rules of the shots assume: 7.32 m wide and 2.60 m high inside.</summary>
internal static class GoalBuilder
{
    public const float Half = 3.66f;
    public const float Height = 2.6f;

    /// <summary>The radius of posts and bar, which grow outwards. The ball bounces off as much: "PracticeGoal" has the same.</summary>
    public const float Post = 0.085f;

    public static Builder Frame()
    {
        var frame = new Builder();
        foreach (var side in new[] { -1, 1 })
            frame.Tube(new(side * (Half + Post), 0, 0), new(side * (Half + Post), Height + Post, 0), Post, 16, Color.White);
        frame.Tube(new(-Half - Post, Height + Post, 0), new(Half + Post, Height + Post, 0), Post, 16, Color.White);
        return frame;
    }

    /// <summary>
    /// The net as cloth: a roof, a back that leans to the ground, two sides, all woven alike so that their edges meet.
    /// The uv counts meshes of 12 cm; alpha says how freely a knot hangs, from 0 where it is tied.
    /// </summary>
    public static Builder Net()
    {
        var net = new Builder();
        var (bar, edge, ground) = (new Vector3(0, Height + Post, 0), new Vector3(0, Height - 0.1f, 0.95f), new Vector3(0, 0, 1.5f));
        var half = Vector3.UnitX * Half;
        const int wide = 44, deep = 6, high = 16;
        Weave(wide, deep, (x, y) => Sag(Vector3.Lerp(bar, edge, y) + half * (2 * x - 1), x), 0);
        Weave(wide, high, (x, y) => Sag(Vector3.Lerp(edge, ground, y) + half * (2 * x - 1), x), Vector3.Distance(bar, edge));
        foreach (var side in new[] { -half, half })
            Weave(deep, high, (x, y) => side + Vector3.Lerp(Vector3.Lerp(bar, edge, x), ground * x, y), 0);
        return net;

        // Between the corners the upper edge hangs through.
        Vector3 Sag(Vector3 p, float x) => p - Vector3.UnitY * (0.16f * x * (1 - x) * 4 * MathF.Min(p.Z / edge.Z, p.Y / edge.Y));

        void Weave(int columns, int rows, Func<float, float, Vector3> at, float above)
        {
            for (var y = 0; y <= rows; y++)
                for (var x = 0; x <= columns; x++)
                {
                    var p = at((float)x / columns, (float)y / rows);
                    var isCorner = MathF.Abs(MathF.Abs(p.X) - Half) < 0.01f && MathF.Abs(p.Z - edge.Z) < 0.01f && p.Y > 2;
                    var hangs = isCorner ? 0 : Math.Clamp(MathF.Min(p.Z, p.Y) * 3, 0, 1);
                    var uv = columns == wide ? new Vector2(p.X, -above - y * Vector3.Distance(at(0, 0), at(0, 1)) / rows) : new Vector2(p.Z, p.Y);
                    var knot = net.Add(p, columns == wide ? Vector3.UnitZ : Vector3.UnitX, uv / 0.12f, Color.White.WithAlpha(hangs));
                    if (x == columns || y == rows) continue;
                    net.Triangle(knot, knot + 1, knot + columns + 2);
                    net.Triangle(knot, knot + columns + 2, knot + columns + 1);
                }
        }
    }
}
