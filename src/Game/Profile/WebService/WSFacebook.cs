namespace Ostrelle.Game;

/// <summary>The requests about the social network's account and what the service knows of friends.</summary>
public static class WSFacebook
{
    /// <param name="inData">A JSON list of players' ids.</param>
    public static void LevelLeaderboard(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.Post(ProductConfig.pInstance.LevelLeaderboard, Utilities.GetUUID(), inData, inHandler, inUserData);
}
