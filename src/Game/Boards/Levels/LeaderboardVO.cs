namespace Ostrelle.Game;

/// <summary>How friends did on a level, the best first.</summary>
public sealed class LeaderboardVO
{
    public List<LeaderboardEntryVO> leaders = [];

    /// <summary>Somebody besides the player has played the level.</summary>
    public bool HasFriends => leaders.Exists(static friend => !Utilities.IsLocalPlayerID(friend.facebookId));

    /// <summary>As other boards have them.</summary>
    public List<LBEntry> ToEntries() => [.. leaders.Select(static (friend, index) => new LBEntry
    {
        rank = index + 1, member = friend.facebookId, score = friend.highScore, member_data = new() { name = friend.firstName },
    })];
}
