namespace Ostrelle.Game;

/// <summary>How the running match stands.</summary>
public sealed class MatchStateData
{
    public MatchScoreRecord matchScoreRecord = new();
    private int _currentScenario;

    /// <summary>The present shot, counted from 0.</summary>
    public int currentScenario
    {
        get => _currentScenario;
        set => _currentScenario = Math.Max(-1, value);
    }

    public int ScenariosPerMatch { get; set; }

    public int misses { get; set; }

    /// <summary>The goals since the last miss.</summary>
    public int goalStreak { get; set; }
}
