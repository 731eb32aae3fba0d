namespace Ostrelle.Game;

/// <summary>The boards can be asked about friends.</summary>
public static partial class WSLeague
{
    private static partial List<string> GetFriendsAndSelf() => FriendManager.GetGameFriendIDs(addSelf: true);
}
