namespace Ostrelle.Game;

/// <summary>What others are to do with the renderer beside it.</summary>
public sealed class RendererControlOptions : BaseBehaviour
{
    public bool disableOnAwake = true;
}
