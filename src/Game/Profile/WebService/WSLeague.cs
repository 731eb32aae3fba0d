namespace Ostrelle.Game;

/// <summary>The requests about leagues and boards.</summary>
public static class WSLeague
{
    public static string pAllTimeLeaderboard => GameDataConfig.GetString("AllTimeLBName", "alltime_top_players");

    public static void PostToGlobalLeaderboard(
        WebServiceEventHandler inHandler, string inBoard, int inAccumulatedScore, int inRoundScore, int inGoals, object inUserData) { }
}
