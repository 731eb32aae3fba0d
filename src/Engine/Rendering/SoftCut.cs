namespace Ostrelle.Engine;

/// <summary>Softens a leap of the camera: what was last seen of the world fades out over what comes. Widgets stay as they are.</summary>
public static class SoftCut
{
    private const float Seconds = 0.35f;

    /// <summary>What comes often has to be loaded first: such a frame takes no more of the cut than this, or nothing of it would be seen.</summary>
    private const float LongestFrame = 0.07f;

    private static float left;
    private static bool isWanted;

    /// <summary>How much of the earlier picture still shows.</summary>
    internal static float Share => left / Seconds;

    /// <summary>To be called in the frame in which the camera or the scene changes.</summary>
    public static void Start() => (left, isWanted) = (Seconds, true);

    internal static void Advance(float realDelta) => left = MathF.Max(left - MathF.Min(realDelta, LongestFrame), 0);

    /// <summary>True once for each cut, before its first frame is drawn.</summary>
    internal static bool Begin()
    {
        var begins = isWanted;
        isWanted = false;
        return begins;
    }
}
