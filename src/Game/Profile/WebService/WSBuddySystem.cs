/*
 * Turns each question about friends and other players into one post through
 * WebService.PostAsPlayer, whose answer goes to the caller's handler along with inUserData.
 * Nothing is kept here but the OnBuddyRequestSent callback. Bodies differ by request: some are
 * JSON, others the bare id or text, so a new caller must not wrap an id by itself.
 */
namespace Ostrelle.Game;

/// <summary>The requests about friends, other players and their pictures.</summary>
public static class WSBuddySystem
{
    /// <summary>Raised with the code of a player who was asked to be a friend. The friends' manager sets it.</summary>
    public static Action<string> OnBuddyRequestSent { get; set; }

    /// <summary>
    /// The callback is told of the code as soon as the request has been handed over, not when the
    /// service has accepted it.
    /// </summary>
    public static void SendBuddyRequest(WebServiceEventHandler inHandler, string inBuddyCode, object inUserData)
    {
        WebService.PostAsPlayer(ProductConfig.pInstance.SendBuddyRequest, Utilities.Jsonify(inBuddyCode), inHandler, inUserData);
        // With no callback set, this does nothing and the request still goes out.
        OnBuddyRequestSent?.Invoke(inBuddyCode);
    }

    /// <summary>
    /// Nothing has to be asked beyond who the player is, so the body is an empty JSON object.
    /// </summary>
    public static void GetBuddyRequests(WebServiceEventHandler inHandler, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetBuddyRequests, "{}", inHandler, inUserData);

    /// <summary>
    /// Json.Write quotes the code and writes the flag in JSON's lower case, where plain
    /// interpolation would give True. AB12 and true become { "buddy_id": "AB12", "is_guest": true}.
    /// </summary>
    public static void AcceptBuddyRequest(WebServiceEventHandler inHandler, string inBuddyCode, bool inIsGuest, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.AcceptBuddyRequests, $$"""{ "buddy_id": {{Json.Write(inBuddyCode)}}, "is_guest": {{Json.Write(inIsGuest)}}}""", inHandler, inUserData);

    public static void DeleteBuddyRequests(WebServiceEventHandler inHandler, string inBuddyCode, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.DeleteBuddyRequests, Utilities.Jsonify(inBuddyCode), inHandler, inUserData);

    public static void GetAllBuddies(WebServiceEventHandler inHandler, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetAllBuddies, "{}", inHandler, inUserData);

    public static void GetUserImageURL(WebServiceEventHandler inHandler, string inPlayerID, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetUserImageURL, inPlayerID, inHandler, inUserData);

    /// <summary>
    /// The body is text, so the bytes go as Base64, which makes them a third longer: 3000 bytes
    /// become 4000 characters. A null array throws before anything is sent.
    /// </summary>
    public static void StoreUserImage(WebServiceEventHandler inHandler, byte[] inBytes, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.StoreUserImage, Convert.ToBase64String(inBytes), inHandler, inUserData);

    /// <summary>Another player's profile.</summary>
    public static void GetUserData(WebServiceEventHandler inHandler, string inPlayerID, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetUserData, inPlayerID, inHandler, inUserData);

    /// <summary>Players of the player's own country.</summary>
    public static void GetRandomPlayersByLocation(WebServiceEventHandler inHandler, int inCount, bool inIsGuest, object inUserData) => WebService.PostAsPlayer(
        ProductConfig.pInstance.GetRandomPlayers,
        $$"""{ "count": {{inCount}}, "is_guest": {{Json.Write(inIsGuest)}}, "country": {{Json.Write(UserData.pInstance.Country)}}}""", inHandler, inUserData);

    /// <summary>
    /// The body names no country, so nothing is read from the profile to build it: 20 and false
    /// give { "count": 20, "is_guest": false}.
    /// </summary>
    public static void GetGlobalRandomPlayers(WebServiceEventHandler inHandler, int inCount, bool inIsGuest, object inUserData) =>
        WebService.PostAsPlayer(ProductConfig.pInstance.GetGlobalRandomPlayers, $$"""{ "count": {{inCount}}, "is_guest": {{Json.Write(inIsGuest)}}}""", inHandler, inUserData);
}
