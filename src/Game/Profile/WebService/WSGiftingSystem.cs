namespace Ostrelle.Game;

/// <summary>The requests about gifts between friends.</summary>
public static class WSGiftingSystem
{
    /// <param name="inData">The gift as JSON.</param>
    public static void SendGift(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.SendGift, inData, inHandler, inUserData);

    public static void GetGiftRequests(WebServiceEventHandler inHandler, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetGiftRequests, "{}", inHandler, inUserData);

    /// <param name="inData">A JSON list of gifts' ids.</param>
    public static void DeleteGiftRequests(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.DeleteGiftRequests, inData, inHandler, inUserData);
}
