namespace Ostrelle.Game;

/// <summary>The cities of the career.</summary>
public enum Stage
{
    FTUE = -1, Street, Indoor, National, OverSea, SnowCliff, International, Career = 100,
}
