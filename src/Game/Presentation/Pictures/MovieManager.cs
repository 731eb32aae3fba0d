using System.Collections;

namespace Ostrelle.Game;

/// <summary>Plays films over the whole screen. No machine that the game runs on brings a player for them.</summary>
public sealed class MovieManager : BaseBehaviour
{
    public enum ScreenOrientation
    {
        Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight,
    }

    private const float TurningTime = 0.5f;
    private const float ClosingTime = 0.1f;

    private static MovieManager mInstance;

    public static MovieManager pInstance => mInstance;

    /// <summary>How the device is held; nothing here turns by itself.</summary>
    public static ScreenOrientation Orientation { get; set; }

    /// <summary>To be run as a routine.</summary>
    public static IEnumerator PlayVideo(string fileName, ScreenOrientation orientation)
    {
        yield return null;
        yield return null;
        var before = Orientation;
        Orientation = orientation;
        yield return Wait.Seconds(TurningTime);
        yield return Wait.EndOfFrame;
        ZVDebug.Log(Mask.Resources, $"No movie is played: {PlatformUtilities.GetPlatformAssetPath(fileName)}, orientation {orientation}");
        yield return Wait.Seconds(ClosingTime);
        Orientation = before;
        yield return null;
    }

    protected override void OnWake()
    {
        if (mInstance) Object.Destroy();
        else mInstance = this;
    }
}
