using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>What lies in loot bags besides balls and clothes, about as large as a hand; it looks towards negative z.</summary>
internal static class PrizeShapes
{
    /// <summary>With air below them, or the ground would darken their foot.</summary>
    private static readonly Vector3 max = new(0.2f, 0.27f, 0.08f);

    private static readonly Color gold = Color.Parse("#FFC42E");
    private static readonly Color paper = Color.Parse("#E4FBE6");
    private static readonly Color green = Color.Parse("#35B866");

    /// <summary>A bolt's upper and lower half, which reach into each other.</summary>
    private static readonly Vector2[] above = [new(0.033f, 0.155f), new(-0.106f, -0.022f), new(0.006f, -0.022f), new(0.047f, 0.155f)], below = [new(-0.047f, -0.164f), new(0.106f, 0.034f), new(-0.007f, 0.034f)];
    private static readonly Vector2[] arrow = [new(0, 0.15f), new(-0.13f, 0.02f), new(-0.066f, 0.02f), new(-0.066f, -0.045f), new(0.066f, -0.045f), new(0.066f, 0.02f), new(0.13f, 0.02f)];

    /// <summary>A rim round a raised star; the middle bulges, so that it gleams on one side.</summary>
    public static Mesh Coin() => Make(
        new(static p => Plate(Bow(p, Round(p)), Round(p) - 0.14f, 0.014f), 0.005f, 4000, Color.Parse("#F08C00")),
        new(static p => Plate(Bow(p, Round(p)), MathF.Abs(Round(p) - 0.132f) - 0.014f, 0.026f), 0.005f, 3000, gold),
        new(static p => Plate(Bow(p, Round(p)), Star(p, 0.095f), 0.026f), 0.004f, 2000, Color.Parse("#FFE45C")));

    /// <summary>A thick bundle of notes, a little bent.</summary>
    public static Mesh Cash() => Make(
        new(static p => Box(Bow(p, p.X), Vector3.Zero, new(0.17f, 0.095f, 0.036f), 0.012f), 0.006f, 3000, green),
        new(static p => Plate(Bow(p, p.X), MathF.Abs(Box(p with { Z = 0 }, Vector3.Zero, new(0.146f, 0.071f, 1), 0.012f)) - 0.005f, 0.0385f), 0.003f, 5000, paper),
        new(static p => Plate(Bow(p, p.X), Round(p) - 0.046f, 0.0395f), 0.004f, 1500, paper),
        new(static p => Plate(Bow(p, p.X), Star(p, 0.035f), 0.043f), 0.003f, 1500, green),
        new(static p => Plate(Bow(p, p.X), Round(p with { X = MathF.Abs(p.X) - 0.098f }) - 0.013f, 0.0395f), 0.003f, 900, paper));

    public static Mesh Bolt() => Make(new Moulded(static p => Pad(p, Join(Wedge(p, above), Wedge(p, below), 0.012f)), 0.003f, 6000, Color.Parse("#B8F51A")));

    /// <summary>Points up from two bars; its face is raised out of a golden rim.</summary>
    public static Mesh Arrow() => Make(
        new(static p => Pad(p, Outline(p, arrow)), 0.005f, 2400, gold),
        new(static p => Plate(p, Outline(p, arrow) + 0.017f, 0.047f), 0.004f, 2400, Color.Parse("#FF5A0A")),
        new(static p => Box(p with { Y = MathF.Abs(p.Y + 0.105f) - 0.026f }, Vector3.Zero, new(0.074f, 0.018f, 0.034f), 0.008f), 0.005f, 500, gold));

    /// <summary>Six arms with two twigs each.</summary>
    public static Mesh Flake() => Make(new Moulded(static p =>
    {
        const float part = MathF.Tau / 6;
        var turn = MathF.Abs(MathF.IEEERemainder(MathF.Atan2(p.X, p.Y), part));
        var arm = new Vector3(MathF.Sin(turn) * Round(p), MathF.Cos(turn) * Round(p), p.Z);
        return MathF.Min(Limb(arm, Vector3.Zero, new(0, 0.125f, 0), 0.012f, 0.012f), Limb(arm, new(0, 0.072f, 0), new(0.032f, 0.104f, 0), 0.01f, 0.01f));
    }, 0.005f, 2400, Color.White));

    private static Mesh Make(params Moulded[] pieces) => Moulding.Make(-max, max, pieces);

    private static float Round(Vector3 p) => new Vector2(p.X, p.Y).Length();

    /// <summary>Bends a flat thing away from the player, the more the further out.</summary>
    private static Vector3 Bow(Vector3 p, float way) => p with { Z = p.Z - way * way };

    /// <summary>Gives an outline a thickness and rounded edges.</summary>
    private static float Plate(Vector3 p, float away, float half) => Meet(away, MathF.Abs(p.Z) - half, 0.006f);

    /// <summary>As thick as a pad, with soft edges.</summary>
    private static float Pad(Vector3 p, float away) => Meet(away, MathF.Abs(p.Z) - 0.034f, 0.045f) - 0.006f;

    /// <summary>A flat shape without dents, whose corners and back are round: nowhere light breaks on it.</summary>
    private static float Wedge(Vector3 p, Vector2[] corners)
    {
        var away = float.MinValue;
        for (var i = 0; i < corners.Length; i++)
        {
            var side = Vector2.Normalize(corners[(i + 1) % corners.Length] - corners[i]);
            away = Meet(away, Vector2.Dot(new Vector2(p.X, p.Y) - corners[i], new(side.Y, -side.X)), 0.02f);
        }
        return away;
    }

    /// <summary>The game's mark, with five points.</summary>
    public static float Star(Vector3 p, float size)
    {
        const float part = MathF.Tau / 10;
        var turn = MathF.Abs(MathF.IEEERemainder(MathF.Atan2(p.X, p.Y), part * 2));
        var (from, to) = (new Vector2(0, size), new Vector2(MathF.Sin(part), MathF.Cos(part)) * size * 0.52f);
        var edge = Vector2.Normalize(to - from);
        return Vector2.Dot(new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * Round(p) - from, new Vector2(-edge.Y, edge.X));
    }

    /// <summary>The way to the nearest side of a shape with these corners; negative within.</summary>
    public static float Outline(Vector3 p, Vector2[] corners)
    {
        var (here, nearest, isInside) = (new Vector2(p.X, p.Y), float.MaxValue, false);
        for (var i = 0; i < corners.Length; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
            var (side, way) = (b - a, here - a);
            nearest = MathF.Min(nearest, (way - side * Math.Clamp(Vector2.Dot(way, side) / side.LengthSquared(), 0, 1)).Length());
            if (a.Y > here.Y != b.Y > here.Y && here.X < a.X + side.X * (here.Y - a.Y) / side.Y) isInside = !isInside;
        }
        return isInside ? -nearest : nearest;
    }
}
