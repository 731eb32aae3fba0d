using System.Globalization;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>Who of the friends is there. The rooms know them by their codes.</summary>
public sealed partial class FriendManager
{
    private const string LastReport = "LastTimeOnlineReported";

    /// <summary>What the rooms have told last, by the name under which they know a friend.</summary>
    private static Dictionary<string, Friend> mPreviousState = [];
    private static bool mIsFirstCallback = true;

    /// <summary>Raised when friends have come, gone, begun or ended a match, or when the player has blocked one.</summary>
    public static readonly Signal OnFriendStatusChangedEvent = new();

    /// <summary>Raised whenever it is told who is there, also if nothing has changed.</summary>
    public static readonly Signal OnPresenceTold = new();

    /// <summary>Raised with the friends who have come or gone.</summary>
    public static readonly Signal<List<ZVPlayerInfo>> OnlineFriendsEvent = new();

    public static int pOnlineFriends => mFriends.Count(static friend => friend._IsOnline && !friend.pIsBlocked);

    /// <summary>Whether it has been told of all friends. Who has just become one counts as away until then.</summary>
    public static bool IsPresenceKnown => mFriends.All(static friend => friend._BuddyCode is not { } code || mPreviousState.ContainsKey(code));

    /// <summary>Asks who is there; the answer comes as an event.</summary>
    public static void Refresh()
    {
        if (mFriends.Count > 0 && !ZVMultiplayerManager.pIsInRoom) ZVMultiplayerManager.FetchFriendsStatus([.. GetFriendBuddyIds().OfType<string>()]);
    }

    public override void OnJoinedLobby()
    {
        ZVDebug.Log(Mask.Friends, "FriendManager: OnJoinedLobby");
        Refresh();
    }

    public override void OnFriendListUpdated()
    {
        OnUpdatedFriendList(RoomNetwork.Client.Friends);
        OnPresenceTold.Raise();
    }

    /// <summary>The first news are taken as they are; after that only changes count. Who has just become a friend was away until now.</summary>
    internal static void OnUpdatedFriendList(IReadOnlyList<Friend> states)
    {
        var changed = states.Where(static state => Before(state) is var before && (before.IsOnline != state.IsOnline || IsBusy(before) != IsBusy(state))).ToList();
        var flipped = Find(changed.Where(static state => mPreviousState.TryGetValue(state.User, out var before) && before.IsOnline != state.IsOnline));
        mPreviousState = states.DistinctBy(static state => state.User).ToDictionary(static state => state.User);
        if (!mIsFirstCallback && Find(changed).Count == 0) return;
        mIsFirstCallback = false;
        foreach (var state in states)
            if (GetFriendByBuddyCode(state.User) is { } friend)
            {
                if (friend._IsOnline && !state.IsOnline) friend._LastCheckinTime = ServerTime.pCurrentTime;
                (friend._IsOnline, friend._IsBusy) = (state.IsOnline, IsBusy(state));
            }
        mFriends = ZVPlayerInfo.Sort(mFriends);
        if (flipped.Count > 0) OnlineFriendsEvent.Raise(flipped);
        OnFriendStatusChangedEvent.Raise();
    }

    private static Friend Before(Friend state) => mPreviousState.GetValueOrDefault(state.User) ?? new(state.User, false, "");

    private static bool IsBusy(Friend state) => state.IsOnline && state.Room.Length > 0;

    private static List<ZVPlayerInfo> Find(IEnumerable<Friend> states) => [.. states.Select(static state => GetFriendByBuddyCode(state.User)).OfType<ZVPlayerInfo>().Distinct()];

    /// <summary>Tells the friends, once a day, that the player is about.</summary>
    private static void ReportOnline()
    {
        if (DateTime.TryParse(Preferences.GetText(LastReport), CultureInfo.InvariantCulture, out var last)
            && TimeSpan.FromMinutes(GameDataConfig.GetInt("ReportOnlineWaitTime", 1440)) - (Clock.LocalNow - last) is { Ticks: > 0 } rest)
        {
            ZVDebug.Log(Mask.Friends, $"Need to wait for {(int)rest.TotalMinutes} minutes before sending online status");
            return;
        }
        WebService.ReportOnline(OnReportOnline, Json.Write(GetFriendUUIDs(includeBlockedFriends: false)), null);
    }

    private static void OnReportOnline(WebServiceEvent inEvent, string data, object userData)
    {
        ZVDebug.Log(Mask.Friends, $"OnReportOnline : {inEvent}");
        if (inEvent != WebServiceEvent.COMPLETE) return;
        Preferences.Set(LastReport, Clock.LocalNow.ToString(CultureInfo.InvariantCulture));
        Preferences.Save();
    }
}
