using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>Who the player's friends on the social network are, and which of them play.</summary>
public sealed partial class FacebookManager
{
    /// <summary>Friends who play the game, by their first names.</summary>
    public static List<User> mGameFriends { get; private set; } = [];

    /// <summary>All friends who don't.</summary>
    public static List<User> mNonGameFriends { get; private set; } = [];

    /// <summary>Those of them whom the player may invite now, by their first names.</summary>
    public static List<User> mInvitableFriends { get; private set; } = [];

    /// <summary>The player has invited everybody. Before the list has come, nobody knows.</summary>
    public static bool IsNobodyLeftToInvite => AreInvitableFriendsKnown && mInvitableFriends.Count == 0;

    public static bool AreInvitableFriendsKnown { get; private set; }

    public static readonly Signal<bool> OnGetFriends = new();
    public static readonly Signal<bool> OnGetInvitableFriends = new();

    public static void GetFriends(Action<bool> callback = null)
    {
        if (callback is not null) OnGetFriends.AddOnce(callback);
        Network.Query("me/friends?limit=1000,fields=id,first_name,last_name,picture,scores", OnGetFriendsCallback);
    }

    /// <summary>Whoever has no account is asked to log in first.</summary>
    public static void GetInvitableFriends() =>
        makeCallWithReadPermission(static () => Network.Query("me/invitable_friends?limit=1000", OnGetInvitableFriendsCallback));

    public static void makeCallWithReadPermission(Action call, Action onRefused = null)
    {
        if (HasAccount)
        {
            call();
            return;
        }
        OnLogin.AddForNext(_ =>
        {
            if (pIsLoggedIn) call();
            else onRefused?.Invoke();
        });
        Login();
    }

    public static List<string> GetGameFriendIDs(bool addSelf)
    {
        var ids = mGameFriends.ConvertAll(static friend => friend.ID);
        if (addSelf) ids.Add(pCurrentUser?.ID ?? pUserID);
        return ids;
    }

    /// <summary>The first name of a friend who plays or of the player himself, else none.</summary>
    public static string GetFBNameByID(string id) => Find(id)?.FirstName;

    public static string GetFBFullNameByID(string id) => Find(id) is { } user ? $"{user.FirstName} {user.LastName}" : null;

    private static User Find(string id) => mGameFriends.Find(friend => friend.ID == id) ?? (pCurrentUser?.ID == id ? pCurrentUser : null);

    private static void OnGetFriendsCallback(SocialResult result)
    {
        var isRead = Check(result, "OnGetFriends", tells: true);
        if (isRead)
        {
            mGameFriends = [];
            isRead = Read(result.Reply, static entry =>
            {
                var names = Utilities.TryReadValue(entry, "name").Split(' ');
                mGameFriends.Add(new User { ID = Utilities.TryReadValue(entry, "id"), FirstName = names[0], LastName = names.ElementAtOrDefault(1) ?? "", UrlToPicture = ReadPicture(entry) });
            });
            if (isRead) mGameFriends = SortByName(mGameFriends);
        }
        OnGetFriends.Raise(isRead);
    }

    private static void OnGetInvitableFriendsCallback(SocialResult result)
    {
        var isRead = Check(result, "OnGetInvitableFriends");
        if (isRead)
        {
            mNonGameFriends = [];
            isRead = Read(result.Reply, static entry => mNonGameFriends.Add(
                new User { ID = Utilities.TryReadValue(entry, "id"), FirstName = Utilities.TryReadValue(entry, "name"), UrlToPicture = ReadPicture(entry) }));
            mInvitableFriends = SortByName(RemoveRecentlyInvitedFriends(mNonGameFriends));
            AreInvitableFriendsKnown = true;
        }
        OnGetInvitableFriends.Raise(isRead);
    }

    /// <summary>Hands on each entry of an answer; false, with a word to the player, for one that can't be read to its end.</summary>
    private static bool Read(string reply, Action<Dictionary<string, object>> take)
    {
        try
        {
            foreach (var entry in ReadList(Json.Read<Dictionary<string, object>>(reply))) take(entry);
            return true;
        }
        catch (JsonException e)
        {
            Tell(e.Message);
            return false;
        }
    }

    private static IEnumerable<Dictionary<string, object>> ReadList(Dictionary<string, object> reply) =>
        (reply.GetValueOrDefault("data") as List<object> ?? throw new JsonException("The answer has no list.")).OfType<Dictionary<string, object>>();

    private static string ReadPicture(Dictionary<string, object> entry) =>
        entry.GetValueOrDefault("picture") is Dictionary<string, object> picture && picture.GetValueOrDefault("data") is Dictionary<string, object> data
            ? Utilities.TryReadValue(data, "url")
            : null;

    private static List<User> SortByName(IEnumerable<User> users) => [.. users.OrderBy(static user => user.FirstName, StringComparer.CurrentCulture)];
}
