/*
 * Captures a camera by lending it a render texture and writing that to numbered files.
 * CaptureCamera empties the folder and starts StartCapture, which swaps the camera's target, lets
 * WriteFrames do the work and puts everything back before it reports. The folder and the clock's
 * scale are shared, so captures must not overlap.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Saves what a camera sees as numbered pictures, so many a second of game time: the game waits while each is written.
/// </summary>
public sealed class CameraCapture : Component
{
    public const string OUTPUT_SUB_FOLDER = "CaptureData";
    public const int DEFAULT_FPS = 24;

    public readonly Signal<CaptureInfo> OnCaptureComplete = new();

    public void CaptureCamera(Camera camera, float captureTime, Action<CaptureInfo> callback) =>
        CaptureCamera(camera, DEFAULT_FPS, captureTime, new Vector2(Screen.Width / 2, Screen.Height / 2), "out_", callback);

    /// <summary>Replaces the pictures of the last capture.</summary>
    public void CaptureCamera(Camera camera, int fps, float captureTime, Vector2 videoSize, string outputPrefix, Action<CaptureInfo> callback)
    {
        var folder = Files.Join(Files.Data, OUTPUT_SUB_FOLDER);
        if (Files.FolderExists(folder)) Files.DeleteFolder(folder);
        Files.CreateFolder(folder);
        var info = new CaptureInfo(Files.Join(folder, outputPrefix + "%03d.png"), videoSize, fps);
        StartRoutine(StartCapture(camera, captureTime, info, callback));
    }

    private IEnumerator StartCapture(Camera camera, float captureTime, CaptureInfo info, Action<CaptureInfo> callback)
    {
        var target = camera.Target;
        var picture = new RenderTexture((int)info.videoSize.X, (int)info.videoSize.Y) { DepthBits = 16 };
        camera.Target = picture;
        try
        {
            // Gives the camera a frame to draw into its new target.
            yield return null;
            yield return WriteFrames(picture, captureTime, info);
        }
        finally
        {
            // Also when the scene goes meanwhile: the game must not stand still for ever.
            Clock.Scale = 1;
            if (camera) camera.Target = target;
        }
        // Reached only by a capture that has run to its end, with the clock and the camera's
        // target already restored.
        callback?.Invoke(info);
        OnCaptureComplete.Raise(info);
    }

    private static IEnumerator WriteFrames(RenderTexture picture, float captureTime, CaptureInfo info)
    {
        var start = Clock.SceneTime;
        for (var frame = 0; Clock.SceneTime - start < captureTime;)
        {
            // Frame 0 is due after one interval: at 24 a second that is 0.042 seconds, and frame 1
            // follows at 0.083.
            var isDue = Clock.SceneTime - start >= (frame + 1f) / info.framerate;
            // Scene time stands still while a picture is due. After a slow frame several can be
            // due; they are written one after the other, all of the same moment, before time goes
            // on.
            Clock.Scale = isDue ? 0 : 1;
            if (isDue)
            {
                // Only at the end of the frame has the camera drawn what is to be read back.
                yield return Wait.EndOfFrame;
                Files.Write(info.frameDataLocation.Replace("%03d", $"{frame++:000}"), Picture.EncodePng(picture.ReadBack()));
            }
            yield return null;
        }
    }
}
