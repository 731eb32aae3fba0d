namespace Ostrelle.Game;

/// <summary>How the running match stands.</summary>
public sealed class MatchStateData
{
    public MatchScoreRecord matchScoreRecord = new();
}
