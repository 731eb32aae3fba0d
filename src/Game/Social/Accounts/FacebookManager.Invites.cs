namespace Ostrelle.Game;

/// <summary>Invites friends to the game. Who has been invited is not shown again for a day.</summary>
public sealed partial class FacebookManager
{
    private const string mRecentInvitedFriendsKey = "RecentInvitedFriends";
    private const int MostReceivers = 400;

    /// <summary>Raised with whether an invitation is on its way, and to how many.</summary>
    public static readonly Signal<bool, int> OnInviteFriend = new();

    public static void InviteFriends(List<User> users)
    {
        var invited = users.ToList();
        Network.SendRequest(
            "invite_friends", "fb_app_invite_desc", invited.ConvertAll(static user => user.ID), MostReceivers, "IF", result => OnInviteFriendCallback(result, invited));
    }

    /// <summary>The network has given such invitations up: nothing is sent, and no event follows.</summary>
    public static void SendAppInviteToFriends() => ZVDebug.LogError("App invites are no longer supported", priority: Priority.High);

    /// <summary>
    /// What stays the same of a user who may be invited: his id is a new one each time, so the name of his picture's file
    /// has to serve. None without a picture.
    /// </summary>
    public static string ExtractUniqueID(string address)
    {
        if (address is null) return null;
        const string size = "p50x50";
        var start = address.IndexOf(size, StringComparison.Ordinal) + size.Length + 1;
        var end = address.IndexOf(".jpg", StringComparison.Ordinal);
        return end > start ? address[start..end] : null;
    }

    public static void AddToInvitedFriendList(List<User> users)
    {
        var times = Stored.Get<Dictionary<string, long>>(mRecentInvitedFriendsKey) ?? [];
        foreach (var user in users)
            if (ExtractUniqueID(user.UrlToPicture) is { } key) times[key] = TimeUtilities.GetEpochTime();
        Stored.Keep(mRecentInvitedFriendsKey, times);
    }

    private static void OnInviteFriendCallback(SocialResult result, List<User> invited)
    {
        var isSent = Check(result, "OnInviteFriend", tells: true);
        if (isSent) AddToInvitedFriendList(invited);
        OnInviteFriend.Raise(isSent, isSent ? invited.Count : 0);
    }

    /// <summary>Forgets those whose time is over.</summary>
    private static List<User> RemoveRecentlyInvitedFriends(List<User> users)
    {
        if (Stored.Get<Dictionary<string, long>>(mRecentInvitedFriendsKey) is not { } times) return users;
        var now = TimeUtilities.GetEpochTime();
        var wait = GameDataConfig.GetInt("InviteFriendWaitTime", 86400);
        var rest = new List<User>(users.Count);
        foreach (var user in users)
        {
            var key = ExtractUniqueID(user.UrlToPicture);
            if (key is not null && times.TryGetValue(key, out var time) && now - time > 0 && now - time < wait) continue;
            if (key is not null) times.Remove(key);
            rest.Add(user);
        }
        Stored.Keep(mRecentInvitedFriendsKey, times);
        return rest;
    }
}
