namespace Ostrelle.Game;

/// <summary>Who stands where. A rank is answered as a number, or false for a player who isn't on the board; all else as a list of <see cref="LBEntry"/>.</summary>
public static partial class WSLeague
{
    /// <param name="inPlayerID">The player himself when it is none.</param>
    public static void GetGlobalLeaderboardRank(WebServiceEventHandler inHandler, string inBoard, object inUserData, string inPlayerID = null) =>
        Send(Global, new Dictionary<string, string> { ["leaderboard_name"] = inBoard, ["target"] = mLBTargetGetRank }, inHandler, inUserData, inPlayerID);

    /// <param name="inPlayerID">The player himself when it is none.</param>
    public static void GetZonedLeaderboardRank(WebServiceEventHandler inHandler, string inBoard, string inZone, object inUserData, string inPlayerID = null) =>
        Send(Zoned, new Dictionary<string, string> { ["leaderboard_name"] = inBoard, ["zone"] = inZone, ["target"] = mLBTargetGetRank }, inHandler, inUserData, inPlayerID);

    /// <summary>Among the players of his country.</summary>
    public static void GetCountryLeaderboardRank(WebServiceEventHandler inHandler, string inBoard, object inUserData) =>
        GetGlobalLeaderboardRank(inHandler, CountryBoard(inBoard, Country), inUserData);

    /// <summary>A page has 100 entries; the first is number 1.</summary>
    public static void GetGlobalLeaderboardLeaders(WebServiceEventHandler inHandler, string inBoard, int inPage, object inUserData) =>
        Send(Global, new Dictionary<string, object> { ["leaderboard_name"] = inBoard, ["target"] = mLBTargetGetTopUsers, ["page"] = inPage }, inHandler, inUserData);

    public static void GetZonedLeaderboardLeaders(WebServiceEventHandler inHandler, string inBoard, int inPage, string inZone, object inUserData) =>
        Send(Zoned, new Dictionary<string, object>
        {
            ["leaderboard_name"] = inBoard, ["zone"] = inZone, ["target"] = mLBTargetGetTopUsers, ["page"] = inPage,
        }, inHandler, inUserData);

    public static void GetCountryLeaderboardLeaders(WebServiceEventHandler inHandler, string inBoard, int inPage, object inUserData) =>
        GetGlobalLeaderboardLeaders(inHandler, CountryBoard(inBoard, Country), inPage, inUserData);

    public static void GetNearbyPlayers(WebServiceEventHandler inHandler, string inBoard, object inUserData) =>
        Send(Global, new Dictionary<string, string> { ["leaderboard_name"] = inBoard, ["target"] = mLBTargetGetNearbyUsers }, inHandler, inUserData);

    /// <summary>The player's friends and the player.</summary>
    public static void GetFriendsGlobalLeaderboard(WebServiceEventHandler inHandler, string inBoard, object inUserData) =>
        Send(Global, new Dictionary<string, object>
        {
            ["leaderboard_name"] = inBoard, ["friend_uuid_list"] = GetFriendsAndSelf(), ["target"] = mLBTargetGetFriends,
        }, inHandler, inUserData);

    public static void GetLastWeekWinners(WebServiceEventHandler inHandler, string inBoard, object inUserData) =>
        Send(Global, new Dictionary<string, object> { ["leaderboard_name"] = inBoard, ["target"] = mLBTargetLastWeekWinners }, inHandler, inUserData);

    private static partial List<string> GetFriendsAndSelf();
}
