/*
 * Builds the address of each web request by putting a fixed path behind ServiceAddress. The
 * addresses are instance fields, filled in when a ProductConfig is constructed, so ServiceAddress
 * has to be set before that; an object that exists already keeps its old ones. Code that wants to
 * know whether there is a service should ask HasService and not look at a field, because without a
 * service the fields still hold their bare paths.
 */
namespace Ostrelle.Game;

/// <summary>Where each request to the web service goes.</summary>
public partial class ProductConfig
{
    /// <summary>The web service's address without a slash at its end; set by the program before the game starts. Empty: there is none.</summary>
    public static string ServiceAddress { get; set; } = "";

    /// <summary>Without a web service nothing is asked and nothing uploaded.</summary>
    public static bool HasService => ServiceAddress.Length > 0;

    /// <summary>There is none, because what it has kept comes from a newer version of the game.</summary>
    public static bool IsServiceNewer { get; set; }

    /// <summary>
    /// With "host" as ServiceAddress this becomes "host/initGuest"; with an empty one,
    /// "/initGuest". A slash at the end of ServiceAddress would be doubled here. As these are
    /// public fields of a class that is read from XML, an element with a field's name replaces that
    /// one address.
    /// </summary>
    public string InitGuest = ServiceAddress + "/initGuest";
    public string SyncGuest = ServiceAddress + "/syncGuest";
    public string Startup = ServiceAddress + "/startup";
    /// <summary>
    /// The field's name and the path needn't agree: this one goes to "/connect", and DeleteFBGifts
    /// to "/deleteGifts". The path is what the service has to know, so change it only together with
    /// the service.
    /// </summary>
    public string FBConnect = ServiceAddress + "/connect";
    public string FBSync = ServiceAddress + "/sync";
    public string Save = ServiceAddress + "/save";
    public string GetFBGifts = ServiceAddress + "/getFbGifts";
    public string DeleteFBGifts = ServiceAddress + "/deleteGifts";
    public string RequestAwardStatus = ServiceAddress + "/requestAwardStatus";
    public string LevelLeaderboard = ServiceAddress + "/levelLeaderboard";
    public string GlobalLeaderboard = ServiceAddress + "/globalLeaderboard";
    public string ZonedLeaderboard = ServiceAddress + "/zonedLeaderboard";
    public string SendChallenge = ServiceAddress + "/sendChallenge";
    public string GetChallenge = ServiceAddress + "/getChallenge";
    public string DeleteChallenge = ServiceAddress + "/deleteChallenge";
    public string SendBuddyRequest = ServiceAddress + "/sendBuddyRequest";
    public string GetBuddyRequests = ServiceAddress + "/getBuddyRequests";
    public string AcceptBuddyRequests = ServiceAddress + "/acceptBuddyRequests";
    public string DeleteBuddyRequests = ServiceAddress + "/deleteBuddyRequests";
    public string GetAllBuddies = ServiceAddress + "/getAllBuddies";
    /// <summary>
    /// Another pair that differs: the path names the lookup by UUID, so a search for the field's
    /// name won't find it.
    /// </summary>
    public string GetUserData = ServiceAddress + "/getUserByUUID";
    public string GetUserImage = ServiceAddress + "/getUserImage";
    public string GetUserImageURL = ServiceAddress + "/getUserImageURL";
    public string StoreUserImage = ServiceAddress + "/storeUserImage";
    public string GetFBFriends = ServiceAddress + "/getAllFacebookFriends";
    public string GetRandomPlayers = ServiceAddress + "/getRandomUsersByLocation";
    public string GetGlobalRandomPlayers = ServiceAddress + "/getRandomUsersGlobal";
    public string SendGiftRequests = ServiceAddress + "/sendGiftRequest";
    public string GetGiftRequests = ServiceAddress + "/getGiftRequests";
    public string DeleteGiftRequests = ServiceAddress + "/deleteGiftRequests";
    public string SendGift = ServiceAddress + "/sendGift";
    public string BuzzFriend = ServiceAddress + "/buzzFriend";
    public string ReportOnline = ServiceAddress + "/reportOnline";
    public string CreateBot = ServiceAddress + "/createBot";
    public string GetBot = ServiceAddress + "/getBot";
    public string GetBotData = ServiceAddress + "/getBotData";
}
