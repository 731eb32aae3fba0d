namespace Ostrelle.Game;

/// <summary>How friends did on a level, the best first.</summary>
public sealed class LeaderboardVO
{
    public List<LeaderboardEntryVO> leaders = [];
}
