namespace Ostrelle.Game;

/// <summary>What somebody has reached on a career level.</summary>
public sealed class LBMatchInfo
{
    public int highScore;
    public bool[] matchBalls;
    public int matchID;
    public int stageID;

    /// <summary>The level's number in the whole career, from 0.</summary>
    public int index;
}
