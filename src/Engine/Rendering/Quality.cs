namespace Ostrelle.Engine;

/// <summary>How much work goes into the picture, in six levels.</summary>
public static class Quality
{
    private static readonly QualityLevel[] levels =
    [
        new("Fastest", Samples: 1, Anisotropy: 1, ShadowSize: 0, ShadowTaps: 0, ShadowDistance: 0, Lamps: 0, HasGlow: false, Detail: 0.25f),
        new("Fast", Samples: 1, Anisotropy: 2, ShadowSize: 1024, ShadowTaps: 1, ShadowDistance: 25, Lamps: 1, HasGlow: false, Detail: 0.45f),
        new("Simple", Samples: 2, Anisotropy: 4, ShadowSize: 1024, ShadowTaps: 2, ShadowDistance: 30, Lamps: 2, HasGlow: false, Detail: 0.65f),
        new("Good", Samples: 4, Anisotropy: 8, ShadowSize: 2048, ShadowTaps: 3, ShadowDistance: 40, Lamps: 2, HasGlow: false, Detail: 0.8f),
        new("Beautiful", Samples: 4, Anisotropy: 10, ShadowSize: 2048, ShadowTaps: 4, ShadowDistance: 45, Lamps: 4, HasGlow: true, Detail: 1),
        new("Fantastic", Samples: 8, Anisotropy: 16, ShadowSize: 4096, ShadowTaps: 5, ShadowDistance: 60, Lamps: 4, HasGlow: true, Detail: 1),
    ];

    /// <summary>
    /// The level for what costs a visible pause to change: the smoothing of edges and the filtering of textures.
    /// </summary>
    private static QualityLevel lasting = levels[3];

    public static IReadOnlyList<string> Names { get; } = [.. levels.Select(l => l.Name)];

    /// <summary>The index of the present level.</summary>
    public static int Level { get; private set; } = 3;

    public static string Name => Names[Level];

    /// <summary>What decorates may follow this: the part of the crowd, grass and particles to show, 0 to 1.</summary>
    public static float Detail => Now.Detail;

    internal static QualityLevel Now => levels[Level];

    /// <summary>
    /// There is no graphics card: the processor draws, and some niceties would take it longer than all the rest.
    /// </summary>
    public static bool IsDrawnByProcessor { get; internal set; }

    /// <summary>The sides of the 3D picture as a part of the screen's; below 1 only where the processor draws.</summary>
    public static float WorldScale { get; internal set; } = 1;

    internal static int Samples => IsDrawnByProcessor ? 1 : lasting.Samples;

    internal static int Anisotropy => IsDrawnByProcessor ? 1 : lasting.Anisotropy;

    /// <summary>Changes the level; an index that names none changes nothing.</summary>
    /// <param name="withExpensive">Whether changes that hold up the picture for a moment are made too.</param>
    public static void Set(int level, bool withExpensive = true)
    {
        if (level < 0 || level >= levels.Length) return;
        Level = level;
        if (withExpensive) lasting = Now;
    }

    /// <summary>
    /// Changes the level because of the frame rate. Where the processor draws, the world's scale gives way first: a worse
    /// level waits until it is at its least, a better one until it is whole.
    /// </summary>
    public static void SetForSpeed(int level)
    {
        if (level < Level ? WorldScale <= WorldScaler.Least : WorldScale == 1) Set(level, withExpensive: false);
    }
}

/// <param name="Samples">Points looked at in each pixel, for smooth edges.</param>
/// <param name="Anisotropy">How sharp ground looks at a flat angle.</param>
/// <param name="ShadowSize">The width of the shadow map; 0 draws no shadows.</param>
/// <param name="ShadowTaps">The softness of shadows: looks into the map along each side.</param>
/// <param name="Lamps">Lights besides the sun.</param>
/// <param name="HasGlow">Whether bright things shine into their surroundings.</param>
internal sealed record QualityLevel(
    string Name, int Samples, int Anisotropy, int ShadowSize, int ShadowTaps, float ShadowDistance, int Lamps, bool HasGlow, float Detail);
