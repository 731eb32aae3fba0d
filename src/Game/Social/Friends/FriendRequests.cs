namespace Ostrelle.Game;

/// <summary>Asks others to be friends, and answers those who ask.</summary>
public static class FriendRequests
{
    private const string Accepted = "friend_request_accepted";
    private const string Sent = "friend_request sent";

    /// <param name="onSent">Called if the service knows the code. Otherwise the player is told.</param>
    public static void Send(string code, Action onSent)
    {
        UiLoadingCursor.Show(true);
        WSBuddySystem.SendBuddyRequest((inEvent, _, _) => End(inEvent, "invalid_buddy_code", () =>
        {
            NotificationPanel.ShowUI(Localization.Get("friend_request_sent"));
            Report(ZVAnalyticEventsData.pInstance._FriendRequestInvite_Params, Sent);
            onSent?.Invoke();
        }), code, code);
    }

    public static void Accept(ZVPlayerInfo player, Action onAccepted)
    {
        UiLoadingCursor.Show(true);
        WSBuddySystem.AcceptBuddyRequest((inEvent, _, _) => End(inEvent, "buddy_accept_failed", () =>
        {
            onAccepted();
            Report(ZVAnalyticEventsData.pInstance._FriensRequestAccepted_Params, Accepted);
        }), player._BuddyCode, player._IsGuest, null);
    }

    public static void Reject(ZVPlayerInfo player, Action onRejected)
    {
        UiLoadingCursor.Show(true);
        WSBuddySystem.DeleteBuddyRequests((inEvent, _, _) => End(inEvent, "buddy_reject_failed", onRejected), player._BuddyCode, null);
    }

    private static void End(WebServiceEvent inEvent, string failure, Action onDone)
    {
        if (inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
        UiLoadingCursor.Show(false);
        if (inEvent == WebServiceEvent.COMPLETE) onDone();
        else GuiManager.Instance.Popup.ShowPanel(failure, showCancel: false);
    }

    private static void Report(string parameter, string value) => ZVAnalyticsManager.SendCustomEvent(
        ZVAnalyticEventsData.pInstance._FriendRequestViaBuddyCode_Event, new Dictionary<string, object> { [parameter] = value });
}
