/*
 * Posts the running player's scores to the boards of the world, the leagues and the countries.
 * Each public method fills a dictionary of texts, with name and picture read from UserData at that
 * moment, and passes it to Post. Post either hands it to Send or answers with an error at once.
 * The target in the body decides how the service ranks the entry, and inBoard chooses the board,
 * by way of CountryBoard for countries.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What players have reached goes to the boards. All values are texts.</summary>
public static partial class WSLeague
{
    /// <summary>
    /// The handler gets the service's answer or the ERROR from Post, so it must cope with being
    /// called before this method returns.
    /// </summary>
    public static void PostToGlobalLeaderboard(
        WebServiceEventHandler inHandler, string inBoard, long inAccumulatedScore, long inRoundScore, int inGoals, object inUserData) =>
        Post(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = inBoard,
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["score"] = Text(inAccumulatedScore),
            ["roundScore"] = Text(inRoundScore),
            ["goals"] = Text(inGoals),
            ["country"] = Country,
            ["target"] = mLBTargetRankUserSafeOff,
        }, inHandler, inUserData);

    /// <summary>
    /// The same request as PostToGlobalLeaderboard, target included, with the number of levels
    /// added for a board that covers several.
    /// </summary>
    public static void PostToGlobalLeaderboardSafeOff(
        WebServiceEventHandler inHandler, string inBoard, long inAccumulatedScore, int inTotalLevels, long inRoundScore, int inGoals, object inUserData) =>
        Post(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = inBoard,
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["score"] = Text(inAccumulatedScore),
            ["levels"] = Text(inTotalLevels),
            ["roundScore"] = Text(inRoundScore),
            ["goals"] = Text(inGoals),
            ["country"] = Country,
            ["target"] = mLBTargetRankUserSafeOff,
        }, inHandler, inUserData);

    /// <summary>What the player has won this week, in his league. No change of scene drops it.</summary>
    public static void PostToZonedLeaderboard(WebServiceEventHandler inHandler, string inBoard, long inTotalWinnings, string inZone, object inUserData) =>
        Post(Zoned, new Dictionary<string, string>
        {
            ["leaderboard_name"] = inBoard,
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["totalWinnings"] = Text(inTotalWinnings),
            ["country"] = Country,
            ["zone"] = inZone,
            ["target"] = mLBTargetRankUser,
        }, inHandler, inUserData, canBeKilled: false);

    /// <summary>The service takes it from operators alone, as all that goes to the boards of countries.</summary>
    /// <param name="inCountry">The player's own when it is none.</param>
    public static void PostToCountryLeaderboard(
        WebServiceEventHandler inHandler, string inBoard, long inAccumulatedScore, long inRoundScore, int inGoals, string inCountry, object inUserData)
    {
        // An empty text counts as none too. The result is kept because the board's name and the
        // country in the body must agree; PostToCountryLeaderboardV2 has no such fallback and
        // takes inCountry as given.
        var country = string.IsNullOrEmpty(inCountry) ? Country : inCountry;
        // The entry is the player's own, but concernsOthers is set because the service takes posts
        // to countries' boards from operators alone.
        Post(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = CountryBoard(inBoard, country),
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["score"] = Text(inAccumulatedScore),
            ["roundScore"] = Text(inRoundScore),
            ["goals"] = Text(inGoals),
            ["country"] = country,
            ["target"] = mLBTargetRankUser,
        }, inHandler, inUserData, concernsOthers: true);
    }

    /// <summary>For a board that counts single rounds.</summary>
    public static void PostToCountryLeaderboardV2(
        WebServiceEventHandler inHandler, string inBoard, long inRoundScore, int inGoals, string inCountry, object inUserData) =>
        Post(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = CountryBoard(inBoard, inCountry),
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["roundScore"] = Text(inRoundScore),
            ["goals"] = Text(inGoals),
            ["zone"] = "Beginner",
            ["country"] = inCountry,
            ["target"] = mLBTargetRankUser,
        }, inHandler, inUserData, concernsOthers: true);

    /// <summary>A profile that counts for nothing yet may have begun anew: it would put the player down on all boards.</summary>
    private static void Post(string inURL, Dictionary<string, string> inBody, WebServiceEventHandler inHandler, object inUserData, bool concernsOthers = false, bool canBeKilled = true)
    {
        // Without a login the post goes out, and so it does once pIsAgreed is true. Only a login
        // that is not yet agreed stops it: nothing is sent or queued, the handler gets ERROR at
        // once, and the caller has to post again later. Without a handler the post is dropped
        // silently.
        if (!UserData.pLoggedIn || UserData.pIsAgreed) Send(inURL, inBody, inHandler, inUserData, concernsOthers: concernsOthers, canBeKilled: canBeKilled);
        else inHandler?.Invoke(WebServiceEvent.ERROR, "The login has had no answer", inUserData);
    }

    /// <summary>
    /// The invariant culture keeps the minus sign the same on each system: 1250 gives "1250" and -5
    /// gives "-5". Goals and levels are ints and widen to long without loss.
    /// </summary>
    private static string Text(long inNumber) => inNumber.ToString(CultureInfo.InvariantCulture);
}
