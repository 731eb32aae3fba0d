/*
 * Removes players from boards, blocks them, deletes test boards and posts scores in another
 * player's name. Each method builds a body whose target tells the service what to do, and hands it
 * to Send. The other player is named by the id given to Send or by the body's UUID. Send is called
 * directly, so the login check in Post holds nothing back here, except for the country's post that
 * ends PostToGlobalLeaderboardRandom.
 */
namespace Ostrelle.Game;

/// <summary>What the developers' console does to boards. The service lets only operators speak for other players.</summary>
public static partial class WSLeague
{
    /// <summary>Also from the board of the country.</summary>
    public static void RemoveUserFromleaderboard(WebServiceEventHandler inHandler, string inBoard, string inPlayerID, object inUserData)
    {
        Remove(inHandler, inBoard, inPlayerID, inUserData);
        // A second request of its own, without a handler: the caller hears only how the first
        // removal went.
        RemoveUserFromCountryLeaderboard(null, inBoard, inPlayerID, null);
    }

    /// <summary>
    /// The board's name is built from Country, the running player's own, whoever is to be removed.
    /// </summary>
    public static void RemoveUserFromCountryLeaderboard(WebServiceEventHandler inHandler, string inBoard, string inPlayerID, object inUserData) =>
        Remove(inHandler, CountryBoard(inBoard, Country), inPlayerID, inUserData);

    /// <summary>Never the boards on which people play.</summary>
    public static void DeleteGlobalLeaderboard(WebServiceEventHandler inHandler, string inBoard, object inUserData)
    {
        // The names must match exactly, in case too. A refusal is only logged and inHandler gets
        // no event, so a caller must not wait for one.
        if (inBoard is "daily_top_players" or "weekly_top_players") ZVDebug.LogError("Only test leaderboards can be deleted.");
        else Send(Global, new Dictionary<string, object> { ["leaderboard_name"] = inBoard, ["target"] = mLBTargetDeleteLeaderboard }, inHandler, inUserData, concernsOthers: true);
    }

    public static void AddToBlackList(WebServiceEventHandler inHandler, string inBoard, string inPlayerID, object inUserData) =>
        Judge(mLBTargetSetBlacklist, inHandler, inBoard, inPlayerID, inUserData);

    public static void RemoveFromBlackList(WebServiceEventHandler inHandler, string inBoard, string inPlayerID, object inUserData) =>
        Judge(mLBTargetClearBlacklist, inHandler, inBoard, inPlayerID, inUserData);

    /// <summary>
    /// The id goes to Send and not into the body, while name, country and zone are the caller's.
    /// </summary>
    public static void PostToZonedLeaderboardRandom(
        WebServiceEventHandler inHandler, string inBoard, long inTotalWinnings, string inName, string inCountry, string inZone, string inPlayerID, object inUserData) =>
        Send(Zoned, new Dictionary<string, string>
        {
            ["leaderboard_name"] = inBoard,
            ["name"] = inName,
            ["picUrl"] = UserData.GetPictureURL(),
            ["totalWinnings"] = Text(inTotalWinnings),
            ["country"] = inCountry,
            ["target"] = mLBTargetRankUser,
            ["zone"] = inZone,
        }, inHandler, inUserData, inPlayerID);

    /// <summary>The player himself goes to the board of his country with the same scores.</summary>
    public static void PostToGlobalLeaderboardRandom(
        WebServiceEventHandler inHandler, string inBoard, long inAccumulatedScore, long inRoundScore, int inGoals, string inName, string inCountry, string inPlayerID, object inUserData)
    {
        // The total and the round's score travel side by side, under the same target as
        // PostToGlobalLeaderboard.
        Send(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = inBoard,
            ["name"] = inName,
            ["picUrl"] = null,
            ["score"] = Text(inAccumulatedScore),
            ["roundScore"] = Text(inRoundScore),
            ["goals"] = Text(inGoals),
            ["country"] = inCountry,
            ["target"] = mLBTargetRankUserSafeOff,
        }, inHandler, inUserData, inPlayerID);
        // The null country makes PostToCountryLeaderboard fall back to the player's own. This one
        // passes through Post, so while a login is unanswered it is dropped although the request
        // above went out.
        PostToCountryLeaderboard(null, inBoard, inAccumulatedScore, inRoundScore, inGoals, null, null);
    }

    /// <summary>Empties the leagues of the developers' own service.</summary>
    public static void ResetZonedLB(WebServiceEventHandler inHandler, object inUserData) =>
        Send(WebRequest.DeveloperHost + "/testLB", new Dictionary<string, object>(), inHandler, inUserData, concernsOthers: true);

    /// <summary>
    /// The player to remove is named in the body, unlike in Judge, which gives the id to Send.
    /// </summary>
    private static void Remove(WebServiceEventHandler inHandler, string inBoard, string inPlayerID, object inUserData) =>
        Send(Global, new Dictionary<string, object> { ["leaderboard_name"] = inBoard, ["target"] = mLBTargetDeleteMember, ["UUID"] = inPlayerID }, inHandler, inUserData, concernsOthers: true);

    private static void Judge(string inTarget, WebServiceEventHandler inHandler, string inBoard, string inPlayerID, object inUserData) =>
        Send(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = inBoard, ["country"] = (Country ?? "").ToLowerInvariant(), ["target"] = inTarget,
        }, inHandler, inUserData, inPlayerID);
}
