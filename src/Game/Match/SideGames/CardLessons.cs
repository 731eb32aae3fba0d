namespace Ostrelle.Game;

/// <summary>How the first run, in which the player learns the card game, changes the draw.</summary>
[Flags]
public enum CardLessons
{
    None,

    /// <summary>The lowest draw counts too, for the first card.</summary>
    FirstRun = 1,

    /// <summary>The first prize of a run is no joker.</summary>
    SafeStart = 2,

    /// <summary>The second prize is the joker, which he hasn't met yet.</summary>
    MeetsJoker = 4,
}
