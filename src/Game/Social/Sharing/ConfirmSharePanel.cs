/*
 * Preview opens the panel and Init gives it the picture, which stays in previewTexture until it is
 * shared. Sharing writes it as a PNG to the one path in Place, then hands that path to
 * NativeShare. Success and a failed write both end in HandleOnShareFinished, which tells the
 * player and hides the panel.
 */
namespace Ostrelle.Game;

/// <summary>Shows a picture before it is shared, and says how that went.</summary>
public sealed class ConfirmSharePanel : GuiPanel
{
    public TextureWidget previewTexture;

    private static string Place => Files.Join(PlatformUtilities.GetPersistentDataPath(), "shared.png");

    public static void Preview(Texture picture) => GuiManager.Open<ConfirmSharePanel>("common.gpak/ConfirmShare", panel => panel.Init(picture));

    public void Init(Texture picture)
    {
        // The widget gets half the screen's width and height, so it keeps the screen's
        // proportions: 1920 by 1080 gives 960 by 540.
        previewTexture.Texture = picture;
        ((WidgetTransform)previewTexture.Transform).Size = new Vector2(UIDisplay.ScreenWidth, UIDisplay.ScreenHeight) / 2;
        Show(true);
    }

    public void OnCloseButtonClick() => Hide(true);

    /// <summary>Other programs get the picture as a file; where it lies is in the clipboard.</summary>
    public void OnShareButtonClick()
    {
        try
        {
            // The file has to be written before its path is handed on.
            Files.Write(Place, Picture.EncodePng(previewTexture.Texture));
            NativeShare.Share(Path.GetFullPath(Place), Place, title: "");
            HandleOnShareFinished(true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZVDebug.LogError(e.Message);
            HandleOnShareFinished(false);
        }
    }

    public void HandleOnShareFinished(bool success)
    {
        GuiManager.Instance.Popup.ShowPanel(new PopupData { message = success ? "image_successfully_posted" : "ran_into_problem", okayText = "ok", showOk = true }, localize: true);
        Hide(true);
    }
}
