namespace Ostrelle.Game;

/// <summary>A row of a level's board among friends.</summary>
public sealed class LeaderboardEntryVO
{
    public int highScore;
    public bool[] matchBalls;
    public int matchID;
    public int stageID;
    public int index;

    /// <summary>The player's id, also of a guest.</summary>
    public string facebookId;
    public string firstName;
}
