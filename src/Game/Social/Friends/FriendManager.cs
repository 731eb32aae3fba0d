namespace Ostrelle.Game;

/// <summary>The player's friends.</summary>
public static class FriendManager
{
    /// <summary>None for somebody who is no friend.</summary>
    public static ZVPlayerInfo GetFriendByUUID(string id) => null;
}
