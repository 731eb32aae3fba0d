namespace Ostrelle.Game;

/// <summary>The player's friends.</summary>
public static class FriendManager
{
    /// <summary>Whether notes about friends may appear.</summary>
    public static bool pCanShowNotification { get; set; }

    /// <summary>Calls back with the id and the picture that somebody's game has uploaded, or none.</summary>
    public static void LoadFriendPic(string id, Action<string, Texture> callback) => callback(id, null);

    public static void LoadFBFriends(bool success) { }

    /// <summary>None for somebody who is no friend.</summary>
    public static ZVPlayerInfo GetFriendByUUID(string id) => null;

    /// <summary>The friends' ids, those who are blocked among them.</summary>
    public static List<string> GetGameFriendIDs(bool addSelf) => addSelf ? [UserData.GetPlayerID()] : [];
}
