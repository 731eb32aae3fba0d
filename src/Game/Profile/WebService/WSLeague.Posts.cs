using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What players have reached goes to the boards. All values are texts.</summary>
public static partial class WSLeague
{
    public static void PostToGlobalLeaderboard(
        WebServiceEventHandler inHandler, string inBoard, long inAccumulatedScore, long inRoundScore, int inGoals, object inUserData) =>
        Send(Global, new Dictionary<string, string>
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

    public static void PostToGlobalLeaderboardSafeOff(
        WebServiceEventHandler inHandler, string inBoard, long inAccumulatedScore, int inTotalLevels, long inRoundScore, int inGoals, object inUserData) =>
        Send(Global, new Dictionary<string, string>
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
        Send(Zoned, new Dictionary<string, string>
        {
            ["leaderboard_name"] = inBoard,
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["totalWinnings"] = Text(inTotalWinnings),
            ["country"] = Country,
            ["zone"] = inZone,
            ["target"] = mLBTargetRankUser,
        }, inHandler, inUserData, canBeKilled: false);

    /// <param name="inCountry">The player's own when it is none.</param>
    public static void PostToCountryLeaderboard(
        WebServiceEventHandler inHandler, string inBoard, long inAccumulatedScore, long inRoundScore, int inGoals, string inCountry, object inUserData)
    {
        var country = string.IsNullOrEmpty(inCountry) ? Country : inCountry;
        Send(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = CountryBoard(inBoard, country),
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["score"] = Text(inAccumulatedScore),
            ["roundScore"] = Text(inRoundScore),
            ["goals"] = Text(inGoals),
            ["country"] = country,
            ["target"] = mLBTargetRankUser,
        }, inHandler, inUserData);
    }

    public static void PostToCountryLeaderboardV2(
        WebServiceEventHandler inHandler, string inBoard, long inRoundScore, int inGoals, string inCountry, object inUserData) =>
        Send(Global, new Dictionary<string, string>
        {
            ["leaderboard_name"] = CountryBoard(inBoard, inCountry),
            ["name"] = UserData.GetName(),
            ["picUrl"] = UserData.GetPictureURL(),
            ["roundScore"] = Text(inRoundScore),
            ["goals"] = Text(inGoals),
            ["zone"] = "Beginner",
            ["country"] = inCountry,
            ["target"] = mLBTargetRankUser,
        }, inHandler, inUserData);

    private static string Text(long inNumber) => inNumber.ToString(CultureInfo.InvariantCulture);
}
