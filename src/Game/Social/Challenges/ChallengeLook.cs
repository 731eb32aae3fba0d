namespace Ostrelle.Game;

/// <summary>The colours by which a player sees at once how a challenge has ended.</summary>
public sealed class ChallengeLook
{
    public Color _Words;
    public Color _Frame;

    /// <summary>In which the arena lies.</summary>
    public Color _Light = Color.White;
}
