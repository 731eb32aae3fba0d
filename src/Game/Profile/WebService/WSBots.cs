/*
 * Builds the requests that create an opponent, find one by medals or fetch one's data.
 */
namespace Ostrelle.Game;

/// <summary>The requests about opponents that developers keep on the service.</summary>
public static class WSBots
{
    /// <summary>
    /// Posted under the opponent's id, where the other requests go out as the player.
    /// </summary>
    public static void CreateBot(WebServiceEventHandler inHandler, string inBotID, string inJsonData, object inUserData) =>
        WebService.Post(ProductConfig.pInstance.CreateBot, inBotID, inJsonData, inHandler, inUserData);

    /// <summary>
    /// The range is a JSON list, lowest first: 100 and 200 give [100,200].
    /// </summary>
    public static void GetBot(WebServiceEventHandler inHandler, int inLowestMedals, int inHighestMedals, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetBot, $"[{inLowestMedals},{inHighestMedals}]", inHandler, inUserData);

    public static void GetBotData(WebServiceEventHandler inHandler, string inBotID, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetBotData, inBotID, inHandler, inUserData);
}
