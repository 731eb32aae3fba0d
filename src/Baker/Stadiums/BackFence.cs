namespace Ostrelle.Baker;

/// <summary>Boards behind the goal of an open stadium: they catch balls, and white posts stand out before them. A hedge can stand in their place.</summary>
internal static class BackFence
{
    public const float Half = 8.2f;

    /// <summary>So high that the crossbar has dark planks behind it from every kick, well below the pale cap.</summary>
    private const float Height = 3.7f;

    /// <summary>From the low wall to its face.</summary>
    public const float Away = 1.3f;

    private const float Plank = 0.31f;

    public static float HeightOf(StadiumStyle style) => style.Surroundings == Surroundings.Sea ? Beach.HedgeHeight : Height;

    public static void Add(Builder view, float wall, Color wood, Color cap)
    {
        var chance = new Random(9);
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        const float planks = Height - 0.2f;
        for (var place = -Half; place < Half; place += Plank)
            view.Box(new Vector3(place + Plank / 2, planks / 2, wall + 1.4f), x * (Plank - 0.01f), y * planks, z * 0.08f, (wood * (0.42f + 0.1f * chance.NextSingle())).WithAlpha(1));
        // From afar the light between the planks would glitter.
        view.Box(new Vector3(0, planks / 2, wall + 1.47f), x * 2 * Half, y * planks, z * 0.04f, (wood * 0.35f).WithAlpha(1));
        view.Box(new Vector3(0, planks + 0.07f, wall + 1.4f), x * (2 * Half + 0.2f), y * 0.14f, z * 0.3f, cap, hasFloor: true);
    }
}
