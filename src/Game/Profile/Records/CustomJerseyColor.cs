namespace Ostrelle.Game;

/// <summary>The profile stores these numbers.</summary>
public enum CustomJerseyColor
{
    BLACK = 0, WHITE = 1, YELLOW = 2, RED = 3, GREEN = 4, BLUE = 5, PURPLE = 6, RAINBOW = 7,
}
