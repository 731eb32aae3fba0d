namespace Ostrelle.Game;

/// <summary>The colours of a button in its states.</summary>
public sealed class ButtonColorInfo
{
    public Color _SpriteColor;
    public Color _NormalColor;
    public Color _HoverColor;
    public Color _PressedColor;
}
