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

    /// <param name="cloths">The colours of the flags that hang on it beside the goal, where they draw no eye from ball and keeper.</param>
    public static void Add(Builder view, float wall, Color wood, Color snow, Color[] cloths)
    {
        var chance = new Random(9);
        var (x, y, z) = (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);
        const float planks = Height - 0.2f;
        for (var place = -Half; place < Half; place += Plank)
            view.Box(new Vector3(place + Plank / 2, planks / 2, wall + 1.4f), x * (Plank - 0.01f), y * planks, z * 0.08f, (wood * (0.42f + 0.1f * chance.NextSingle())).WithAlpha(1));
        // Snow hangs over the top, here more and there less.
        for (var place = -Half; place < Half; place += 0.25f + 0.45f * chance.NextSingle())
            view.Ball(new Vector3(place, planks + 0.02f, wall + 1.32f), new Vector3(0.35f + 0.5f * chance.NextSingle(), 0.1f + 0.12f * chance.NextSingle(), 0.16f), 8, 4, snow);
        // From afar the light between the planks would glitter.
        view.Box(new Vector3(0, planks / 2, wall + 1.47f), x * 2 * Half, y * planks, z * 0.04f, (wood * 0.35f).WithAlpha(1));
        view.Box(new Vector3(0, planks + 0.07f, wall + 1.4f), x * (2 * Half + 0.2f), y * 0.14f, z * 0.3f, snow, hasFloor: true);
        for (var i = 0; i < 6; i++)
        {
            var middle = new Vector3((i < 3 ? -1 : 1) * (5.6f + 0.95f * (i % 3)), 0, wall + 1.33f);
            AddCloth(middle, cloths[i % cloths.Length], cloths[(i + 1) % cloths.Length]);
        }

        // It ends in a point, and has a stripe.
        void AddCloth(Vector3 middle, Color color, Color stripe)
        {
            const float half = 0.36f, top = 3.25f, low = 1.75f;
            view.Quad(middle - x * half + y * low, middle - x * half + y * top, middle + x * half + y * top, middle + x * half + y * low, color);
            view.Quad(middle - x * half + y * low, middle - x * half + y * low, middle + x * half + y * low, middle + y * (low - half), color);
            view.Quad(middle - x * half + y * 2.3f - z * 0.01f, middle - x * half + y * 2.65f - z * 0.01f, middle + x * half + y * 2.65f - z * 0.01f, middle + x * half + y * 2.3f - z * 0.01f, stripe);
        }
    }
}
