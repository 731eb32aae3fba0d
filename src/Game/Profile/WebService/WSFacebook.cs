namespace Ostrelle.Game;

/// <summary>The requests about the social network's account and what the service knows of friends there.</summary>
public static class WSFacebook
{
    /// <summary>Uploads wait for the answer, so no change of scene drops it.</summary>
    public static void FBConnect(WebServiceEventHandler inHandler, string inAccessToken, string inJsonData, object inUserData)
    {
        var request = new WebRequest(ProductConfig.pInstance.FBConnect, inHandler, inUserData) { pCanBeKilled = false };
        request.AddUUID(FacebookManager.pUserID);
        request.AddParam(WebRequest.mTokenKey, inAccessToken);
        request.AddData(inJsonData);
        request.Execute(WebRequestType.POST);
    }

    public static void FBSync(WebServiceEventHandler inHandler, string inJsonData, object inUserData)
    {
        if (WebService.HasChanged("FBSync", "FBSync no change in data ", inHandler, inJsonData, inUserData))
            WebService.Post(ProductConfig.pInstance.FBSync, FacebookManager.pUserID, inJsonData, inHandler, inUserData);
    }

    /// <param name="inData">A JSON list of players' ids.</param>
    public static void LevelLeaderboard(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.LevelLeaderboard, inData, inHandler, inUserData);

    /// <param name="inData">A JSON list of the ids of friends on the social network.</param>
    public static void GetFBFriends(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetFBFriends, inData, inHandler, inUserData);
}
