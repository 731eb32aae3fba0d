namespace Ostrelle.Game;

/// <summary>Shows a picture that is being shared, and says how that went.</summary>
public sealed class ConfirmSharePanel : GuiPanel
{
    public TextureWidget previewTexture;

    public void Init(Texture picture)
    {
        previewTexture.Texture = picture;
        ((WidgetTransform)previewTexture.Transform).Size = new Vector2(UIDisplay.ScreenWidth, UIDisplay.ScreenHeight) / 2;
        Show(true);
    }

    public void OnCloseButtonClick() => Hide(true);

    public void HandleOnShareFinished(bool success)
    {
        GuiManager.Instance.Popup.ShowPanel(new PopupData { message = success ? "image_successfully_posted" : "ran_into_problem", okayText = "ok", showOk = true }, localize: true);
        Hide(true);
    }
}
