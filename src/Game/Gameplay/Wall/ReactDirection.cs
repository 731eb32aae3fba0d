namespace Ostrelle.Game;

/// <summary>Where a defender moves to block the ball.</summary>
public enum ReactDirection
{
    NONE, UP, LEFT, RIGHT,
}
