namespace Ostrelle.Game;

/// <summary>How a match against a <see cref="MultiplayerBot"/> stands for one of the two.</summary>
public sealed class MultiplayerScoreCard
{
    /// <summary>After so many goals in a row the next ones count double.</summary>
    private const int _MaxMultiplierAllowed = 3;

    public string _Name = "";
    public int _Score;
    public int _AttemptedShots;
    public int _GoalsScored;
    public int _MaxComboAchieved;
    public int _Reward;
    public MultiplayerMatchResult _MatchStatus = MultiplayerMatchResult.Lost;

    /// <summary>Goals in a row.</summary>
    public int _Streak;
    public int _CurrentShotScore;

    /// <summary>That of the latest goal.</summary>
    public int Multiplier { get; private set; } = 1;

    /// <param name="points">None for a miss.</param>
    public void Count(int points)
    {
        _Streak = points > 0 ? _Streak + 1 : 0;
        if (points > 0)
        {
            Multiplier = _Streak > _MaxMultiplierAllowed ? 2 : 1;
            _MaxComboAchieved = Math.Max(_MaxComboAchieved, Multiplier);
            _GoalsScored++;
        }
        _AttemptedShots++;
        _CurrentShotScore = points * Multiplier;
        _Score += _CurrentShotScore;
    }
}

public enum MultiplayerMatchResult
{
    Won = 0, Lost = 1, Tie = 2,
}
