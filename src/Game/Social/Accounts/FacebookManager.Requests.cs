using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>Energy that friends on the social network give each other there.</summary>
public sealed partial class FacebookManager
{
    public const string SEND_REQUEST_DATA = "TAKE_ENERGY";
    public const string GET_REQUEST_DATA = "GET_REQUEST_DATA";

    /// <summary>What friends want of the player.</summary>
    public static List<Request> mRequestList { get; } = [];

    public static readonly Signal<bool> OnReadRequests = new();

    /// <summary>Whether the player has asked his friends, or thought better of it.</summary>
    public static readonly Signal<bool> OnSendRequest = new();

    /// <summary>Raised for each request that was to be deleted.</summary>
    public static readonly Signal<bool> OnDeleteFinishedRequest = new();

    public static void ReadRequest() => Network.Query("me/apprequests", OnReadFBRequestCallback);

    /// <summary>Empties the list that it is given.</summary>
    public static void DeleteRequests(List<Request> requests)
    {
        foreach (var request in requests.ToArray())
        {
            Network.Delete(request.ID, static result => OnDeleteFinishedRequest.Raise(Check(result, "OnDeleteFBRequest", tells: true)));
            mRequestList.Remove(request);
        }
        requests.Clear();
    }

    public static void DeleteAllRequests() => DeleteRequests(mRequestList);

    /// <summary>Whether a request is none of those that have been read.</summary>
    public static bool ValidateRequest(Request request) => !mRequestList.Exists(known => known.ID == request.ID);

    /// <summary>Marks the gifts among what has been read: they are to go.</summary>
    public static void ProcessRequestList()
    {
        foreach (var request in mRequestList) request.toDelete |= request.isAccepted;
    }

    public static void RequestGiftFormFriend(string id) => RequestGiftFormFbFriends([id]);

    /// <summary>Asks friends for energy in the network's own dialog.</summary>
    public static void RequestGiftFormFbFriends(List<string> ids)
    {
        ZVDebug.Log(Mask.Facebook, $"Requesting from : {string.Join(',', ids)}");
        Network.SendRequest(
            "energy_request_title", "energy_request_msg", ids, null, GET_REQUEST_DATA,
            static result => OnSendRequest.Raise(Check(result, "OnSendFBRequest", tells: true)));
    }

    private static void OnReadFBRequestCallback(SocialResult result) =>
        OnReadRequests.Raise(Check(result, "OnReadFBRequest") && ReadRequests(result.Reply));

    /// <summary>An answer without a list changes nothing.</summary>
    private static bool ReadRequests(string reply)
    {
        try
        {
            var answer = Json.Read<Dictionary<string, object>>(reply);
            if (!answer.ContainsKey("data")) return true;
            mRequestList.Clear();
            foreach (var entry in ReadList(answer))
                if (entry.GetValueOrDefault("from") is Dictionary<string, object> sender
                    && entry.GetValueOrDefault("application") is Dictionary<string, object> game && Utilities.TryReadValue(game, "id") == Network.ApplicationID)
                    mRequestList.Add(new Request
                    {
                        ID = Utilities.TryReadValue(entry, "id"), fromID = Utilities.TryReadValue(sender, "id"), fromName = Utilities.TryReadValue(sender, "name"),
                        message = Utilities.TryReadValue(entry, "message"), isAccepted = Utilities.TryReadValue(entry, "data") == SEND_REQUEST_DATA,
                    });
            return true;
        }
        catch (JsonException e)
        {
            Tell(e.Message);
            return false;
        }
    }
}
