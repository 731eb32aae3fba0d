namespace Ostrelle.Game;

/// <summary>Asks others to be friends, and answers those who ask.</summary>
public static class FriendRequests
{
    private const string Accepted = "friend_request_accepted";
    private const string Sent = "friend_request sent";

    /// <summary>Raised when the player has asked somebody.</summary>
    public static readonly Signal OnSent = new();

    /// <summary>Somebody whom the player has asked may become his friend at any time.</summary>
    public static bool AreOpen => Array.Exists(FriendManager.GetBuddyRequestsSent(), static code => FriendManager.GetFriendByTypedCode(code) is null);

    /// <summary>Looks who wants to be a friend, and hands on none if there was no answer.</summary>
    public static void Fetch(Action<List<ZVPlayerInfo>> callback)
    {
        if (!ProductConfig.HasService) callback([]);
        else WSBuddySystem.GetBuddyRequests((inEvent, reply, _) => callback(inEvent == WebServiceEvent.COMPLETE ? Read(reply) : null), null);
    }

    /// <summary>Players whom he has asked himself, and who are his friends by now.</summary>
    public static List<ZVPlayerInfo> FindAccepted() => [.. FriendManager.GetBuddyRequestsSent().Select(FriendManager.GetFriendByTypedCode).OfType<ZVPlayerInfo>().Distinct()];

    /// <param name="onSent">Called if the service knows the code. Otherwise the player is told.</param>
    public static void Send(string code, Action onSent)
    {
        var isNew = !FriendManager.GetBuddyRequestsSent().Contains(code);
        WSBuddySystem.SendBuddyRequest(End("invalid_buddy_code", () =>
        {
            NotificationPanel.ShowUI(Localization.Get("friend_request_sent"));
            Report(ZVAnalyticEventsData.pInstance._FriendRequestInvite_Params, Sent);
            onSent?.Invoke();
            OnSent.Raise();
        }, onFailed: () =>
        {
            // Nobody would ever answer.
            if (isNew) FriendManager.RemoveFromSentRequests(code);
        }), code, code);
    }

    public static void Accept(ZVPlayerInfo player, Action onAccepted, Action onFailed = null) => WSBuddySystem.AcceptBuddyRequest(End("buddy_accept_failed", () =>
    {
        onAccepted();
        Report(ZVAnalyticEventsData.pInstance._FriensRequestAccepted_Params, Accepted);
    }, onFailed), player._BuddyCode, player._IsGuest, null);

    public static void Reject(ZVPlayerInfo player, Action onRejected, Action onFailed = null) =>
        WSBuddySystem.DeleteBuddyRequests(End("buddy_reject_failed", onRejected, onFailed), player._BuddyCode, null);

    /// <summary>The player waits for it, and hears of a failure.</summary>
    private static WebServiceEventHandler End(string failure, Action onDone, Action onFailed) => GuiManager.AwaitReply(reply =>
    {
        if (reply is not null)
        {
            onDone();
            return;
        }
        GuiManager.Instance.Popup.ShowPanel(ConnectivityMonitor.pIsInternetAvailable ? failure : "no_net_desc", showCancel: false);
        onFailed?.Invoke();
    });

    private static List<ZVPlayerInfo> Read(string reply) =>
        [.. (ServiceReply.ReadList<ZVPlayerInfo>(reply) ?? []).Where(static player => player._BuddyCode is not null).DistinctBy(static player => player._BuddyCode)];

    private static void Report(string parameter, string value) => ZVAnalyticsManager.SendCustomEvent(
        ZVAnalyticEventsData.pInstance._FriendRequestViaBuddyCode_Event, new Dictionary<string, object> { [parameter] = value });
}
