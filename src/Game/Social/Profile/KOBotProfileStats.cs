namespace Ostrelle.Game;

/// <summary>What a bot's profile tells of his matches; he has no record of his own.</summary>
public readonly record struct KOBotProfileStats(int TotalMedalsWon, int TotalMatchesPlayed, int TotalMatchesWon, int WinningStreak, int TotalGoals);
