namespace Ostrelle.Game;

/// <summary>
/// The player's friends: those whom he has found by their codes, and his friends on the social network who play. The list
/// only grows while the game runs. All of it can be asked at any time; the component in the main scene keeps it fresh.
/// </summary>
public sealed partial class FriendManager : RoomBehaviour
{
    private const string REQUEST_SENT = "SentRequests";

    private static readonly Dictionary<string, ZVPlayerInfo> byId = [];
    private static readonly Dictionary<string, ZVPlayerInfo> byCode = [];
    private static List<ZVPlayerInfo> mFriends = [];

    /// <summary>Raised when friends have come to the list, or what it says of them has changed.</summary>
    public static readonly Signal OnFriendsLoaded = new();

    public static FriendManager pInstance { get; private set; }

    /// <summary>Those who can be reached come first, once it is known who can.</summary>
    public static IReadOnlyList<ZVPlayerInfo> pFriends => mFriends;

    /// <summary>Asks the service for the player's friends.</summary>
    /// <param name="onlyNew">If there is nobody new, all stays as it is. Otherwise what they have reached is asked for, too, which is a lot.</param>
    public static void LoadGuestFriends(bool onlyNew = false)
    {
        if (ProductConfig.HasService && Utilities.GetUUID() is not null) WSBuddySystem.GetAllBuddies(OnGetAllBuddies, onlyNew);
    }

    /// <summary>Asks the service which accounts the friends on the social network play with; as soon as these are known.</summary>
    public static void LoadFBFriends(bool success)
    {
        FacebookManager.OnGetFriends.Remove(LoadFBFriends);
        if (success && FacebookManager.pIsLoggedIn && FacebookManager.mGameFriends.Count > 0)
            WSFacebook.GetFBFriends(OnGetAllBuddies, Json.Write(FacebookManager.GetGameFriendIDs(addSelf: false)), null);
        else FacebookManager.OnGetFriends.Add(LoadFBFriends);
    }

    /// <summary>None for somebody who is no friend.</summary>
    public static ZVPlayerInfo GetFriendByUUID(string id) => id is null ? null : byId.GetValueOrDefault(id);

    /// <summary>Also takes the player's id, by which some records name him.</summary>
    public static ZVPlayerInfo GetFriendByBuddyCode(string code) => code is null ? null : byCode.GetValueOrDefault(code) ?? GetFriendByUUID(code);

    /// <summary>For what the player has typed. Whoever comes under a code that only looks like a friend's is a stranger.</summary>
    public static ZVPlayerInfo GetFriendByTypedCode(string code) =>
        FriendCode.ReadingsOf(code).Select(GetFriendByBuddyCode).FirstOrDefault(static friend => friend is not null);

    public static bool IsFriendByUUID(string id) => GetFriendByUUID(id) is not null;

    public static bool IsFriendByBuddyCode(string code) => GetFriendByBuddyCode(code) is not null;

    public static void AddFriend(string uuid, string buddyCode, string name) => AddFriend(new ZVPlayerInfo { _UUID = uuid, _BuddyCode = buddyCode, _Name = name });

    public static void AddFriend(ZVPlayerInfo player)
    {
        if (IsFriendByBuddyCode(player._BuddyCode))
        {
            ZVDebug.Log(Mask.Friends, "Already a friend");
            return;
        }
        Keep(player);
        OnFriendsLoaded.Raise();
    }

    public static bool IsBlocked(string id) => UserData.IsBlocked(id);

    public static List<string> GetFriendBuddyIds() => mFriends.ConvertAll(static friend => friend._BuddyCode);

    /// <summary>With the friends on the social network who play.</summary>
    public static List<string> GetFriendUUIDs(bool includeBlockedFriends) =>
    [
        .. mFriends.Where(friend => includeBlockedFriends || !friend.pIsBlocked).Select(static friend => friend._UUID),
        .. FacebookManager.pIsLoggedIn ? FacebookManager.GetGameFriendIDs(addSelf: false) : [],
    ];

    /// <summary>The friends' ids, those who are blocked among them.</summary>
    public static List<string> GetGameFriendIDs(bool addSelf)
    {
        var ids = mFriends.ConvertAll(static friend => friend._UUID);
        if (addSelf) ids.Add(UserData.GetPlayerID());
        return ids;
    }

    /// <summary>The codes of players whom the player has asked and who have not answered yet.</summary>
    public static string[] GetBuddyRequestsSent() => Preferences.GetText(REQUEST_SENT).Split(':', StringSplitOptions.RemoveEmptyEntries);

    public static void RemoveFromSentRequests(string code) => KeepSentRequests(GetBuddyRequestsSent().Where(sent => !FriendCode.ReadingsOf(sent).Contains(code)));

    /// <summary>Writes a line about each friend into the log.</summary>
    public static void Dump() => mFriends.ForEach(static friend => ZVDebug.LogError(friend));

    protected override void OnWake()
    {
        base.OnWake();
        pInstance = this;
    }

    protected override void OnBegin()
    {
        LoadGuestFriends();
        ConnectivityMonitor.OnInternetStateChange.Add(OnInternetStateChange);
        WSBuddySystem.OnBuddyRequestSent = OnFriendRequestSent;
    }

    private void OnInternetStateChange(bool isAvailable)
    {
        if (!isAvailable) return;
        LoadGuestFriends(onlyNew: true);
        // Who has begun without a line has heard nothing of his account yet.
        if (FacebookManager.pIsLoggedIn && FacebookManager.pCurrentUser is null) FacebookManager.GetUserData();
    }

    private static void OnFriendRequestSent(string code) => KeepSentRequests(GetBuddyRequestsSent().Append(code));

    private static void KeepSentRequests(IEnumerable<string> codes)
    {
        Preferences.Set(REQUEST_SENT, string.Concat(codes.Select(static code => code + ":")));
        Preferences.Save();
    }

    private static void OnGetAllBuddies(WebServiceEvent inEvent, string data, object userData)
    {
        if (inEvent != WebServiceEvent.COMPLETE) return;
        if (ServiceReply.ReadList<ZVPlayerInfo>(data) is not { } players) return;
        ZVDebug.Log(Mask.Friends, $"Friends : {players.Count}");
        var known = mFriends.Count;
        Merge(players);
        if (userData is true && mFriends.Count == known) return;
        ReportOnline();
        if (mFriends.Count > 0) LeaderboardManager.LoadLeaderboard();
        OnFriendsLoaded.Raise();
    }

    /// <summary>Whoever is known keeps his name and what is known of his whereabouts.</summary>
    private static void Merge(List<ZVPlayerInfo> players)
    {
        foreach (var player in players)
        {
            if (player._UUID is null)
            {
                ZVDebug.LogWarning("A friend without an id is left out", Mask.Friends);
                continue;
            }
            foreach (var id in player._FormerIDs ?? []) Follow(id, player);
            if (GetFriendByUUID(player._UUID) is { } friend)
            {
                (friend._CurrentMedals, friend._UseAvatarPic) = (player._CurrentMedals, player._UseAvatarPic);
                // The service knows when he last saved, the player may have seen him go.
                if (player._LastCheckinTime > friend._LastCheckinTime) friend._LastCheckinTime = player._LastCheckinTime;
            }
            else Keep(player);
        }
    }

    /// <summary>Somebody whom the game may know as a guest has an account now. He stays who he is, with what the player has noted of him.</summary>
    private static void Follow(string formerId, ZVPlayerInfo player)
    {
        PWFStats.Move(formerId, player._UUID);
        if (IsBlocked(formerId))
        {
            UserData.UpdateBlockedList(formerId, isBlocked: false);
            if (!IsBlocked(player._UUID)) UserData.UpdateBlockedList(player._UUID, isBlocked: true);
        }
        if (!byId.Remove(formerId, out var friend)) return;
        mFriends.Remove(friend);
        byCode.Remove(friend._BuddyCode ?? "");
        (player._IsOnline, player._IsBusy) = (friend._IsOnline, friend._IsBusy);
    }

    private static void Keep(ZVPlayerInfo player)
    {
        mFriends.Add(player);
        if (player._UUID is { } id) byId.TryAdd(id, player);
        if (player._BuddyCode is { } code) byCode.TryAdd(code, player);
    }
}
