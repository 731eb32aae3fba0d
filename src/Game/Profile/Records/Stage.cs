namespace Ostrelle.Game;

/// <summary>The cities of the career.</summary>
public enum Stage
{
    FTUE = -1, Street, Indoor, National, OverSea, SnowCliff, International, Career = 100,
}

public static class StageNames
{
    /// <summary>What players call the city's stadium, also where the career doesn't lead.</summary>
    public static string GetArenaName(this Stage stage) => Localization.Get("arena_" + stage.ToString().ToUpperInvariant());
}
