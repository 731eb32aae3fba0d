namespace Ostrelle.Engine;

/// <summary>How much work goes into the picture, in six levels.</summary>
public static class Quality
{
    private static readonly QualityLevel[] levels =
    [
        new("Fastest", Samples: 1, Anisotropy: 1, ShadowSize: 0, ShadowTaps: 0, ShadowDistance: 0, Lamps: 0, HasGlow: false, Detail: 0.25f),
        new("Fast", Samples: 1, Anisotropy: 2, ShadowSize: 1024, ShadowTaps: 1, ShadowDistance: 18, Lamps: 1, HasGlow: false, Detail: 0.45f),
        new("Simple", Samples: 2, Anisotropy: 4, ShadowSize: 1024, ShadowTaps: 2, ShadowDistance: 22, Lamps: 2, HasGlow: false, Detail: 0.65f),
        new("Good", Samples: 4, Anisotropy: 8, ShadowSize: 2048, ShadowTaps: 3, ShadowDistance: 26, Lamps: 2, HasGlow: false, Detail: 0.8f),
        new("Beautiful", Samples: 4, Anisotropy: 10, ShadowSize: 2048, ShadowTaps: 4, ShadowDistance: 30, Lamps: 4, HasGlow: true, Detail: 1),
        new("Fantastic", Samples: 8, Anisotropy: 16, ShadowSize: 4096, ShadowTaps: 5, ShadowDistance: 40, Lamps: 4, HasGlow: true, Detail: 1),
    ];

    /// <summary>For how many seconds the level before still shows after a change that nobody asked for.</summary>
    private const float FadeTime = 1.5f;

    private static QualityLevel before = levels[3];
    private static double changeTime;

    /// <summary>
    /// The level for what costs a visible pause to change: the smoothing of edges and the filtering of textures.
    /// </summary>
    private static QualityLevel lasting = levels[3];

    /// <summary>The levels that shaders are compiled for, see <see cref="Compiled"/>: for what is on the screen, and for the next world.</summary>
    private static QualityLevel compiled = levels[3], coming = levels[3];

    public static IReadOnlyList<string> Names { get; } = [.. levels.Select(l => l.Name)];

    /// <summary>The index of the present level.</summary>
    public static int Level { get; private set; } = 3;

    public static string Name => Names[Level];

    /// <summary>What decorates may follow this: the part of the crowd, grass and particles to show, 0 to 1.</summary>
    public static float Detail => Blend(static level => level.Detail);

    internal static QualityLevel Now => levels[Level];

    /// <summary>The level whose shadows are drawn: where there are none any more, those of the level before fade.</summary>
    internal static QualityLevel Shadows => Now.ShadowSize > 0 ? Now : before;

    /// <summary>How dark shadows are, 0 to 1.</summary>
    internal static float ShadowStrength => Blend(static level => level.ShadowSize > 0 ? 1 : 0);

    /// <summary>How strongly bright things shine into their surroundings, 0 to 1.</summary>
    internal static float Glow => Blend(static level => level.HasGlow ? 1 : 0);

    /// <summary>How much of an edge's steps is rounded off afterwards where it was drawn with them, 0 to 1.</summary>
    internal static float Smoothing => Blend(static level => level.Samples > 1 ? 1 : 0);

    /// <summary>
    /// There is no graphics card: the processor draws, and some niceties would take it longer than all the rest.
    /// </summary>
    public static bool IsDrawnByProcessor { get; internal set; }

    /// <summary>The sides of the 3D picture as a part of the screen's; below 1 only where the processor draws.</summary>
    public static float WorldScale { get; internal set; } = 1;

    /// <summary>Somebody wants to keep the picture: it may take long.</summary>
    internal static bool IsUnhurried { get; set; }

    /// <summary>Each frame costs the processor's time: what one would hardly see is left out.</summary>
    internal static bool IsHurried => IsDrawnByProcessor && !IsUnhurried;

    internal static int Samples => IsHurried ? 1 : lasting.Samples;

    /// <summary>The processor's filter is slow, and leaves dots where surfaces end.</summary>
    internal static int Anisotropy => IsDrawnByProcessor ? 1 : lasting.Anisotropy;

    /// <summary>Whether pictures on widgets are read from two of their smaller copies at a time: not where each look takes the processor's time.</summary>
    internal static bool MixesCopies => !IsHurried;

    /// <summary>
    /// The level whose loops stand in the shaders as fixed numbers. A processor is much quicker with those; a card doesn't mind, and has
    /// shaders for all levels.
    /// </summary>
    internal static QualityLevel? Compiled => IsHurried ? compiled : null;

    /// <summary>The same for the world that is made ready.</summary>
    internal static QualityLevel? Coming => IsHurried ? coming : null;

    /// <summary>
    /// Makes the most of a level that the frame rate has chosen. To be called before a new world is made ready: what is on the screen until then
    /// keeps its shaders, for new ones would hold it up.
    /// </summary>
    public static void Settle() => coming = Now;

    /// <summary>What has been made ready is about to be seen.</summary>
    internal static void ShowComing() => compiled = coming;

    /// <summary>To be called when a new world is about to be seen: where the processor draws, it gets all its pixels when it is known how long it takes.</summary>
    public static void BeginRoughly()
    {
        if (WorldScale < 1) WorldScale = WorldScaler.LeastInNeed;
    }

    /// <summary>Changes the level; an index that names none changes nothing.</summary>
    /// <param name="withExpensive">Whether changes that hold up the picture for a moment are made too.</param>
    public static void Set(int level, bool withExpensive = true)
    {
        if (level < 0 || level >= levels.Length) return;
        Level = level;
        before = Now;
        if (withExpensive) lasting = compiled = coming = Now;
    }

    /// <summary>
    /// Changes the level because of the frame rate. Where the processor draws, the world's scale gives way first: a worse
    /// level waits until it is at its least, a better one until it is whole. It comes gradually, since somebody may be playing.
    /// </summary>
    public static void SetForSpeed(int level)
    {
        if (level < Level ? WorldScale > WorldScaler.Least : WorldScale < 1) return;
        var old = Now;
        Set(level, withExpensive: false);
        (before, changeTime) = (old, Clock.PreciseRealTime);
    }

    /// <summary>How brightly a lamp besides the sun shines, 0 to 1, by its place among them.</summary>
    internal static float Lamp(int index) => Blend(before.Lamps > index ? 1 : 0, Now.Lamps > index ? 1 : 0);

    private static float Blend(Func<QualityLevel, float> part) => Blend(part(before), part(Now));

    private static float Blend(float old, float now) => Maths.Lerp(old, now, (float)(Clock.PreciseRealTime - changeTime) / FadeTime);
}

/// <param name="Samples">Points looked at in each pixel, for smooth edges.</param>
/// <param name="Anisotropy">How sharp ground looks at a flat angle.</param>
/// <param name="ShadowSize">The width of the shadow map; 0 draws no shadows.</param>
/// <param name="ShadowTaps">The softness of shadows: looks into the map along each side.</param>
/// <param name="Lamps">Lights besides the sun.</param>
/// <param name="HasGlow">Whether bright things shine into their surroundings.</param>
internal sealed record QualityLevel(
    string Name, int Samples, int Anisotropy, int ShadowSize, int ShadowTaps, float ShadowDistance, int Lamps, bool HasGlow, float Detail);
