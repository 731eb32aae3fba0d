namespace Ostrelle.Game;

/// <summary>Saves each frame as a picture, while game time runs as evenly as in the film that they will make.</summary>
public sealed class CaptureFrames : BaseBehaviour
{
    private static CaptureFrames mInstance;

    /// <summary>Below the game's own data.</summary>
    public string _OutFolder = "ScreenshotFolder";
    public int _FrameRate = 25;

    public static void StartCapture(int frameRate)
    {
        if (!mInstance) mInstance = new SceneObject(nameof(CaptureFrames)).Add<CaptureFrames>();
        Clock.CaptureRate = mInstance._FrameRate = frameRate;
    }

    public static void EndCapture()
    {
        if (mInstance) mInstance.Object.Destroy();
        mInstance = null;
    }

    protected override void OnFrame() =>
        ScreenCapture.Save(Files.Join(PlatformUtilities.GetPersistentDataPath(), _OutFolder, $"{Clock.Frame:D4} shot.png"));

    /// <summary>Also when a scene ends the capture: the game must not go on at its speed.</summary>
    protected override void OnRemoved() => Clock.CaptureRate = 0;
}
