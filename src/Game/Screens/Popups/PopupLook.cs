namespace Ostrelle.Game;

/// <summary>The look of a popup's button: green for the answer that lies near, blue for the other one.</summary>
public sealed class PopupLook
{
    public AtlasSprite _Sprite;
    public AtlasSprite _Pressed;
    public Color _Text;

    public void ApplyTo(SpriteWidget sprite, Button button, Label label)
    {
        if (sprite) sprite.Sprite = _Sprite;
        if (button) button.PressedSprite = _Pressed;
        if (label) label.Color = _Text;
    }
}
