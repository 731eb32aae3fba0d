/*
 * Puts the calls of the static ImageCameraManager on buttons, with customCamera as the model to
 * copy or the place to shoot from. OnFrame turns the optional object, draws the buttons and then
 * the pictures. The two drawing methods meet in two fields: ShowButtons stores the capture texture
 * and the finished snapshot, and ShowPictures shows them.
 */
namespace Ostrelle.Game;

/// <summary>Tries the camera that takes the game's pictures.</summary>
public sealed class ImageCameraTest : BaseBehaviour
{
    private const float DegreesPerSecond = 5;

    public Camera customCamera;
    [Optional] public SceneObject animatedObject;

    [Runtime] public Texture _convertedTexture;
    [Runtime] public RenderTexture _renderTexture;

    private DevPanel buttons;
    private DevPanel previews;

    protected override void OnFrame()
    {
        // Scaling by the frame's time keeps the turn at 5 degrees a second at any frame rate, a
        // full circle in 72 seconds.
        if (animatedObject) animatedObject.Transform.LocalEuler += new Vector3(0, DegreesPerSecond * Clock.Delta, 0);
        ShowButtons();
        ShowPictures();
    }

    private void ShowButtons()
    {
        if (!buttons) buttons = DevPanel.For(this);
        // All twelve have to fit into a wide window.
        buttons.LineHeight = Math.Min(56, Screen.Height / 12 - 5);
        buttons.Begin(new Rect(5, 5, 220, 0));
        if (buttons.Button("Match Camera")) ImageCameraManager.MatchCameraSettings(customCamera);
        if (buttons.Button("Custom Camera")) ImageCameraManager.UseCustomCamera(customCamera);
        if (buttons.Button("Begin Capture")) _renderTexture = ImageCameraManager.BeginCapture();
        if (buttons.Button("Begin Capture Location")) _renderTexture = ImageCameraManager.BeginCapture(customCamera.Transform);
        if (buttons.Button("Stop Capture")) ImageCameraManager.StopCapture();
        if (buttons.Button("Stop Capture Reset")) ImageCameraManager.StopCapture(reset: true);
        if (buttons.Button("Reset Camera")) ImageCameraManager.ResetCameraDefaults();
        if (buttons.Button("Reset Holder")) ImageCameraManager.ResetHolderDefaults();
        if (buttons.Button("Reset RT")) ImageCameraManager.ResetRenderTextureDefaults();
        // The snapshot arrives through the callback, so the field keeps its former picture until
        // then.
        if (buttons.Button("Take Snapshot")) ImageCameraManager.TakeSnapshot(customCamera.Transform, reset: false, (Texture taken) => _convertedTexture = taken);
        if (buttons.Button("Custom RenderTexture")) ImageCameraManager.ImageTexture = new RenderTexture(512, 512) { DepthBits = 8 };
        if (_convertedTexture && buttons.Button("Share Snapshot")) ConfirmSharePanel.Preview(_convertedTexture);
    }

    /// <summary>Only upright windows have room for them.</summary>
    private void ShowPictures()
    {
        // Whole-number division: 1280 by 720 gives 0 and draws nothing, 720 by 1280 gives 1.
        var ratio = Screen.Height / Screen.Width;
        if (ratio == 0 || !_convertedTexture && !_renderTexture) return;
        // For 720 by 1280 the width is 1 * min(250, 180) = 180 and the height 180 * 8 / 5 = 288;
        // the panel is two pictures wide and keeps 5 from the right and lower edges.
        var width = ratio * Math.Min(250, Screen.Width / 4);
        var height = width * 8 / 5;
        if (!previews) previews = DevPanel.For(this);
        previews.Begin(new Rect(Screen.Width - 2 * width - 5, Screen.Height - height - 5, 2 * width, height));
        previews.Row(2);
        previews.Picture(_convertedTexture, height - 16);
        previews.Picture(_renderTexture, height - 16);
    }
}
