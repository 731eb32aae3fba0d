namespace Ostrelle.Game;

/// <summary>The shots of a match.</summary>
public sealed class MatchScoreRecord
{
    /// <summary>What was activated in the shot under way.</summary>
    public List<PowerupType> powerupsUsed = [];
}
