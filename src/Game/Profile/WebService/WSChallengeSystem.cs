/*
 * Sends, fetches and deletes challenges and reminds friends of them, each by one post as the
 * player with the answer going to the caller's handler. Bodies that come in as inData are passed
 * on unchanged, so the caller must have made them valid JSON.
 */
namespace Ostrelle.Game;

/// <summary>The requests about challenges between friends.</summary>
public static class WSChallengeSystem
{
    /// <param name="inData">The challenge as JSON.</param>
    public static void SendChallenge(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.SendChallenge, inData, inHandler, inUserData);

    public static void GetChallenges(WebServiceEventHandler inHandler, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetChallenge, "{}", inHandler, inUserData);

    /// <summary>
    /// Jsonify makes the single id into the list that DeleteChallenges takes, so both deletions
    /// share one request.
    /// </summary>
    public static void DeleteChallenge(WebServiceEventHandler inHandler, string inChallengeID, object inUserData) =>
        DeleteChallenges(inHandler, Utilities.Jsonify(inChallengeID), inUserData);

    /// <param name="inData">A JSON list of challenges' ids.</param>
    public static void DeleteChallenges(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.DeleteChallenge, inData, inHandler, inUserData);

    /// <summary>Reminds a friend of a challenge.</summary>
    public static void BuzzFriend(WebServiceEventHandler inHandler, string inData, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.BuzzFriend, inData, inHandler, inUserData);
}
