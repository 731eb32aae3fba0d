/*
 * Turns questions about leaderboards into POST requests. A question puts a board name and a target
 * string into a dictionary, and Send writes it as JSON, scrambles it and gives it to a WebRequest
 * under a player's id. The outcome reaches the handler later, from the request processor's frame
 * loop.
 */
namespace Ostrelle.Game;

/// <summary>
/// The requests about leagues and boards. There are boards of the whole world, of a country, and zoned ones, which are
/// split into leagues. What they get and answer is scrambled.
/// </summary>
public static partial class WSLeague
{
    public const string mLBTargetRankUser = "rankUser";
    public const string mLBTargetRankUserSafeOff = "rankUserSafeOff";
    public const string mLBTargetGetRank = "getRank";
    public const string mLBTargetGetTopUsers = "getTopUsers";
    public const string mLBTargetGetNearbyUsers = "getNearbyUsers";
    public const string mLBTargetGetFriends = "getFriends";
    public const string mLBTargetDeleteLeaderboard = "deleteLeaderboard";
    public const string mLBTargetDeleteMember = "deleteMember";
    public const string mLBTargetLastWeekWinners = "getPastWinners";
    public const string mLBTargetSetBlacklist = "setBlacklist";
    public const string mLBTargetClearBlacklist = "clearBlacklist";

    private static string mDailyLeaderboard;
    private static string mWeeklyLeaderboard;
    private static string mAllTimeLeaderboard;

    /// <summary>
    /// Read from the configuration on first use and then kept, so a later change of the setting has
    /// no effect in this run.
    /// </summary>
    public static string pDailyLeaderboard => mDailyLeaderboard ??= GameDataConfig.GetString("DailyLBName", "daily_top_players");

    public static string pWeeklyLeaderboard => mWeeklyLeaderboard ??= GameDataConfig.GetString("WeeklyLBName", "weekly_top_players");

    public static string pAllTimeLeaderboard => mAllTimeLeaderboard ??= GameDataConfig.GetString("AllTimeLBName", "alltime_top_players");

    private static string Global => ProductConfig.pInstance.GlobalLeaderboard;

    private static string Zoned => ProductConfig.pInstance.ZonedLeaderboard;

    private static string Country => UserData.pInstance?.Country;

    /// <summary>
    /// With "daily_top_players" and "SE" this gives "daily_top_players_se"; a null country leaves
    /// the name ending in the underscore.
    /// </summary>
    private static string CountryBoard(string inBoard, string inCountry) => inBoard + "_" + (inCountry ?? "").ToLowerInvariant();

    /// <summary>Members go out in the order in which they stand.</summary>
    private static void Send<T>(
        string inURL, Dictionary<string, T> inBody, WebServiceEventHandler inHandler, object inUserData, string inPlayerID = null, bool concernsOthers = false,
        bool canBeKilled = true)
    {
        var json = Json.Write(inBody);
        var request = new WebRequest(inURL, inHandler, inUserData) { pConcernsOthers = concernsOthers, pCanBeKilled = canBeKilled };
        // Has to come before Execute, which computes the signature from this header and adds none
        // without it. Only a null id falls back to the player's own; an empty one is sent as it
        // is.
        request.AddUUID(inPlayerID ?? Utilities.GetUUID());
        request.AddData(Utilities.EncryptAndEncode(json));
        request.Execute(WebRequestType.POST);
    }
}
