namespace Ostrelle.Game;

/// <summary>
/// Tells news from a question at first sight. The green button is the one that changes nothing: OK under news, but Cancel
/// beside it under a question.
/// </summary>
public sealed class PopupLook
{
    public AtlasSprite _Icon;
    public AtlasSprite _Okay;
    public AtlasSprite _OkayPressed;
    public Color _OkayText;

    public void ApplyTo(PopupPanel popup)
    {
        if (popup._Icon) popup._Icon.Sprite = _Icon;
        if (popup._OkaySprite) popup._OkaySprite.Sprite = _Okay;
        if (popup._OkayButtonUI) popup._OkayButtonUI.PressedSprite = _OkayPressed;
        popup.lblOkayText.Color = _OkayText;
    }
}
