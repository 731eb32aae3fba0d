namespace Ostrelle.Game;

/// <summary>How the opening of one game mode is announced.</summary>
public sealed class UnlockData
{
    /// <summary>The mode's state.</summary>
    public string _Mode = "";

    /// <summary>Keys of the texts.</summary>
    public string _TitleText = "";
    public string _DescriptionText = "";

    public Color _GlowColor;
    public string _IconSprite = "";
}
