namespace Ostrelle.Engine;

/// <summary>Softens a leap of the camera: what was last seen of the world fades out over what comes. Widgets stay as they are.</summary>
public static class SoftCut
{
    private const float Seconds = 0.35f;

    private static double start = double.NegativeInfinity;
    private static bool isWanted;

    /// <summary>How much of the earlier picture still shows.</summary>
    internal static float Share => Math.Clamp(1 - (float)(Clock.PreciseRealTime - start) / Seconds, 0, 1);

    /// <summary>To be called in the frame in which the camera or the scene changes.</summary>
    public static void Start() => (start, isWanted) = (Clock.PreciseRealTime, true);

    /// <summary>True once for each cut, before its first frame is drawn.</summary>
    internal static bool Begin()
    {
        var begins = isWanted;
        isWanted = false;
        return begins;
    }
}
