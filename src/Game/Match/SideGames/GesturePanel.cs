namespace Ostrelle.Game;

/// <summary>The challenge to trace a pattern for a golden ball.</summary>
public sealed class GesturePanel : BaseBehaviour
{
    /// <summary>The finger belongs to the pattern, not to the ball.</summary>
    public static bool isBlockingInput;
}
