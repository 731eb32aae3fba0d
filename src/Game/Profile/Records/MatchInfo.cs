namespace Ostrelle.Game;

/// <summary>What the player has reached in one career level; stored in the profile.</summary>
public sealed class MatchInfo
{
    public uint highScore;
    public bool[] matchBalls;
    public int matchID;
    public int stageID;
    public int index;
    public bool bagAwarded;
}
