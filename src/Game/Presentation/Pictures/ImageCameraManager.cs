/*
 * Keeps one camera, its holder and one render texture in static fields, for whoever needs a
 * picture from the scene. OnBegin builds the rig, and the capturing methods count on that.
 * BeginCapture and StopCapture switch the camera on and off for as long as the caller likes, while
 * TakeSnapshot does both around a single frame and hands over the result.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>A camera beside those of the screen, for pictures that the game itself needs.</summary>
public sealed class ImageCameraManager : Singleton<ImageCameraManager>
{
    private const string _holderName = "[IMAGE CAMERA]";

    public static Camera _imageCamera;
    public static SceneObject _imageCameraHolder;

    /// <summary>What the camera draws into.</summary>
    public static RenderTexture ImageTexture { get; set; }

    public static void InitializeCameraRig()
    {
        // A rig that still exists is left as it is; one whose holder has been destroyed is built
        // anew.
        if (_imageCameraHolder) return;
        _imageCameraHolder = new SceneObject(_holderName);
        _imageCamera = _imageCameraHolder.Add<Camera>();
        // The texture must come first, because ResetCameraDefaults makes it the camera's target.
        ResetRenderTextureDefaults();
        ResetHolderDefaults();
        ResetCameraDefaults();
    }

    /// <summary>A new picture as large as the screen.</summary>
    public static void ResetRenderTextureDefaults() => ImageTexture = new RenderTexture(Screen.Width, Screen.Height) { DepthBits = 16 };

    public static void ResetHolderDefaults()
    {
        _imageCameraHolder.SetParent(Instance.Object);
        // Set after the parent, so that the holder stands at the world's origin wherever the
        // manager is.
        _imageCameraHolder.Transform.SetWorldPose(Vector3.Zero, Quaternion.Identity);
    }

    public static void ResetCameraDefaults()
    {
        var camera = _imageCamera;
        // The camera draws nothing until ToggleCompositeCamera switches it on.
        camera.Enabled = false;
        (camera.IsOrthographic, camera.OrthographicSize, camera.Near, camera.Far) = (true, 1, 0.01f, 1000);
        (camera.Target, camera.Clear) = (ImageTexture, ClearMode.DepthOnly);
    }

    /// <summary>Takes another camera; one that draws into a picture already goes on with that.</summary>
    public static void UseCustomCamera(Camera camera, RenderTexture texture = null)
    {
        // The holder stays the old one, so MoveCameraHolder doesn't move a camera that stands
        // elsewhere in the scene.
        _imageCamera = camera;
        if (camera.Target) ImageTexture = camera.Target;
        else camera.Target = texture ? texture : ImageTexture;
    }

    /// <summary>
    /// Copies the view but neither the target nor whether the camera is enabled. The rig's own
    /// camera sits on the holder itself, so its holder moves as well.
    /// </summary>
    public static void MatchCameraSettings(Camera other)
    {
        var camera = _imageCamera;
        (camera.Clear, camera.IsOrthographic, camera.OrthographicSize) = (other.Clear, other.IsOrthographic, other.OrthographicSize);
        (camera.FieldOfView, camera.Near, camera.Far) = (other.FieldOfView, other.Near, other.Far);
        camera.Transform.SetWorldPose(other.Transform.Position, other.Transform.Rotation);
    }

    public static void MoveCameraHolder(Transform location) => _imageCameraHolder.Transform.SetWorldPose(location.Position, location.Rotation);

    /// <summary>
    /// Switching off also takes the target away; ImageTexture keeps the picture, and switching on
    /// gives it back to the camera.
    /// </summary>
    public static void ToggleCompositeCamera(bool on) => (_imageCamera.Target, _imageCamera.Enabled) = (on ? ImageTexture : null, on);

    /// <summary>Draws in every frame until <see cref="StopCapture"/>.</summary>
    public static RenderTexture BeginCapture(Transform location = null)
    {
        if (location) MoveCameraHolder(location);
        ToggleCompositeCamera(true);
        // Nothing new is in it yet: the camera draws later in the frame.
        return ImageTexture;
    }

    public static void StopCapture(bool reset = false)
    {
        ToggleCompositeCamera(false);
        if (reset) ResetRig();
    }

    /// <summary>Gives the camera's own picture, which the next snapshot draws over.</summary>
    public static void TakeSnapshot(Transform location, bool reset, Action<RenderTexture> callback)
    {
        BeginCapture(location);
        // A static method has no component of its own, so the manager's instance runs the routine.
        // Take one snapshot a frame, as a second would move the same holder before the first is
        // drawn.
        Instance.StartRoutine(Finish(reset, callback));
    }

    /// <summary>Gives a picture to keep.</summary>
    public static void TakeSnapshot(Transform location, bool reset, Action<Texture> callback) =>
        TakeSnapshot(location, reset, (RenderTexture drawn) => callback(GetRenderTextureAsTexture2D(drawn)));

    public static Texture GetRenderTextureAsTexture2D(RenderTexture texture = null) => (texture ? texture : ImageTexture).ReadBack();

    protected override void OnWake() => RegisterSingleton(this);

    protected override void OnBegin() => InitializeCameraRig();

    private static IEnumerator Finish(bool reset, Action<RenderTexture> callback)
    {
        yield return Wait.EndOfFrame;
        // Must come before the switching off, since the reset makes ImageTexture the target again.
        if (reset) ResetRig();
        ToggleCompositeCamera(false);
        callback(ImageTexture);
    }

    private static void ResetRig()
    {
        // ImageTexture itself isn't replaced, so a picture already handed out remains the one in
        // use, at its old size.
        ResetCameraDefaults();
        ResetHolderDefaults();
    }
}
