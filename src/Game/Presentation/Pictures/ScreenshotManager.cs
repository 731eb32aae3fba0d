using System.Collections;

namespace Ostrelle.Game;

/// <summary>Saves what a camera of the screens draws, over a picture of the game if that is wanted.</summary>
public sealed class ScreenshotManager : Singleton<ScreenshotManager>
{
    /// <summary>Lies behind what the camera draws, and shows the game.</summary>
    public TextureWidget screenShotHolder;
    public Camera screenShotUICamera;

    private RenderTexture _cameraTexture;

    /// <summary>Draws a camera once, into a picture of its own.</summary>
    public void TakeScreenShot(Camera camera)
    {
        var target = camera.Target;
        _cameraTexture = new RenderTexture((int)camera.PixelSize.X, (int)camera.PixelSize.Y) { DepthBits = 16 };
        camera.Target = _cameraTexture;
        camera.RenderNow();
        camera.Target = target;
    }

    /// <summary>To be run as a routine; calls back with the file's path and the picture.</summary>
    public IEnumerator _SaveScreenShot(string name, bool showScreenshotBackground, Action<string, Texture> callback)
    {
        screenShotUICamera.Enabled = true;
        yield return null;
        if (showScreenshotBackground)
        {
            screenShotHolder.Object.SetActive(true);
            yield return null;
            yield return Wait.EndOfFrame;
            screenShotHolder.Texture = ScreenCapture.Read();
        }
        TakeScreenShot(screenShotUICamera);
        var picture = _cameraTexture.ReadBack();
        var path = Files.Join(Files.Data, name + ".png");
        Files.Write(path, Picture.EncodePng(picture));
        _cameraTexture = null;
        screenShotHolder.Object.SetActive(false);
        screenShotUICamera.Enabled = false;
        callback(path, picture);
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        if (screenShotUICamera) screenShotUICamera.Enabled = false;
    }
}
