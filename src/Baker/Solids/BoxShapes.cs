using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>Boxes whose lid leans back on its hinge; their front looks towards negative z.</summary>
internal static class BoxShapes
{
    private const float Wide = 0.155f;
    private const float Deep = 0.105f;
    private const float Foot = -0.16f;
    private const float Wall = 0.014f;

    /// <summary>Where the chest's lid would lie on it, and how high that is.</summary>
    private const float Rim = 0.01f, Arch = 0.088f;

    /// <summary>The same of the case.</summary>
    private const float Brim = -0.07f;

    private static readonly Color silver = Color.Parse("#DCE6F7");

    private static readonly Vector3 max = new(0.18f, 0.25f, 0.26f);

    /// <summary>
    /// A treasure chest. The texture's first coordinate tells the shader what a place is made of: 0 the wood of the trunk,
    /// 1 that of the lid, 2 and 3 the metal on them.
    /// </summary>
    public static Mesh Chest() => Moulding.Make(-max, max,
        new(static p => Trunk(p, Rim), 0.004f, 9000, Color.White),
        new(static p => Vault(Shut(p, Rim), 0), 0.004f, 9000, Color.White, Kind: 1),
        new(static p => MathF.Min(Fittings(p, Trunk(p, Rim, 0.006f), Rim - p.Y), Box(p, new(0, -0.03f, -0.113f), new(0.028f, 0.036f, 0.012f), 0.007f)), 0.0035f, 9000, Color.White, Kind: 2),
        new(static p => Lid(Shut(p, Rim)), 0.0035f, 9000, Color.White, Kind: 3));

    /// <summary>A flat case for money.</summary>
    public static Mesh Case() => Moulding.Make(-max, max,
        new(static p => MathF.Min(Trunk(p, Brim), Tray(p, 0)), 0.004f, 14000, Color.Parse("#2F62E0")),
        new(static p => MathF.Max(Trunk(p, Brim, 0.005f), Brim - 0.016f - p.Y), 0.004f, 5000, silver),
        new(static p => Meet(Tray(p, 0.005f), Shut(p, Brim).Y - Brim - 0.012f, 0.003f), 0.0035f, 7000, silver),
        new(static p => MathF.Max(MathF.Abs(Box(p with { Z = 0 }, new(0, -0.12f, 0), new(0.04f, 0.02f, 1), 0.014f)) - 0.007f, MathF.Abs(p.Z + 0.112f) - 0.012f), 0.003f, 2400, silver));

    /// <summary>Where a place of the lid would be if the box were shut.</summary>
    private static Vector3 Shut(Vector3 p, float rim)
    {
        var (sin, cos) = MathF.SinCos(1.8f);
        var (up, back) = (p.Y - rim, p.Z - Deep);
        return new Vector3(p.X, rim + up * cos + back * sin, Deep - up * sin + back * cos);
    }

    /// <summary>A box without its lid.</summary>
    /// <param name="more">How far bands round it stand out. Inside they lie below the wood.</param>
    private static float Trunk(Vector3 p, float rim, float more = 0) => Hollow(p, (rim + Foot) / 2, (rim - Foot) / 2, rim, 0.012f, more);

    private static float Hollow(Vector3 p, float middle, float half, float open, float rounding, float more) => Cut(
        Box(p, new(0, middle, 0), new Vector3(Wide, half, Deep) + new Vector3(more), rounding),
        Box(p, new(0, open, 0), new Vector3(Wide, half * 2, Deep) - new Vector3(Wall - more / 2), rounding), 0.004f);

    /// <summary>The lid of the case.</summary>
    private static float Tray(Vector3 p, float more) => Hollow(Shut(p, Brim), Brim + 0.02f, 0.02f, Brim, 0.012f, more);

    private static float Vault(Vector3 p, float more) =>
        Meet(Cut(Arched(p, more), Arched(p, more / 2 - Wall), 0.004f), Rim - p.Y - more, 0.007f);

    /// <summary>Half a barrel.</summary>
    private static float Arched(Vector3 p, float more) =>
        Meet(Oval(new(p.Z, 0, p.Y - Rim), Deep + more, Arch + more), MathF.Abs(p.X) - Wide - more, 0.008f);

    private static float Lid(Vector3 p) => Fittings(p, Vault(p, 0.006f), p.Y - Rim);

    /// <summary>A band along the rim, and two across.</summary>
    private static float Fittings(Vector3 p, float skin, float below) =>
        Meet(skin, MathF.Min(below - 0.024f, MathF.Abs(MathF.Abs(p.X) - 0.095f) - 0.016f), 0.003f);
}
