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
        var onAnswer = GuiManager.AwaitReply(_ =>
        {
            NotificationPanel.ShowUI(Localization.Get("friend_request_sent"));
            Report(ZVAnalyticEventsData.pInstance._FriendRequestInvite_Params, Sent);
            onSent?.Invoke();
            OnSent.Raise();
        }, "invalid_buddy_code");
        WSBuddySystem.SendBuddyRequest((inEvent, reply, _) =>
        {
            // Nobody would ever answer.
            if (WebRequest.IsRefusal) FriendManager.RemoveFromSentRequests(code);
            onAnswer(inEvent, reply, null);
        }, code, null);
    }

    /// <summary>Whatever the answer is, and whether the player waits for it or not, the service knows who is his friend now.</summary>
    public static void Accept(ZVPlayerInfo player, Action onAccepted = null)
    {
        var onAnswer = GuiManager.AwaitReply(_ =>
        {
            onAccepted?.Invoke();
            Report(ZVAnalyticEventsData.pInstance._FriensRequestAccepted_Params, Accepted);
        }, "buddy_accept_failed");
        WSBuddySystem.AcceptBuddyRequest((inEvent, reply, _) =>
        {
            FriendManager.LoadGuestFriends(onlyNew: true);
            onAnswer(inEvent, reply, null);
        }, player._BuddyCode, player._IsGuest, null);
    }

    public static void Reject(ZVPlayerInfo player, Action onRejected = null) =>
        WSBuddySystem.DeleteBuddyRequests(GuiManager.AwaitReply(_ => onRejected?.Invoke(), "buddy_reject_failed"), player._BuddyCode, null);

    private static List<ZVPlayerInfo> Read(string reply) =>
        [.. (ServiceReply.ReadList<ZVPlayerInfo>(reply) ?? []).Where(static player => player._BuddyCode is not null).DistinctBy(static player => player._BuddyCode)];

    private static void Report(string parameter, string value) => ZVAnalyticsManager.SendCustomEvent(
        ZVAnalyticEventsData.pInstance._FriendRequestViaBuddyCode_Event, new Dictionary<string, object> { [parameter] = value });
}
