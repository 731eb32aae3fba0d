namespace Ostrelle.Game;

/// <summary>The way to the inbox, and the number of things in it.</summary>
public sealed partial class UiBottomBar
{
    public Label _InboxCountText;

    private int mRequestsCount;

    public void OnInboxClicked() => UiInbox.ShowInbox(ZVNotificationManager.ChallengesCount > 0 || mRequestsCount > 0 ? UiInbox.SocialTab : UiInbox.MessageTab);

    /// <summary>The counts of what other players want come with the news.</summary>
    private partial void ListenForNews()
    {
        ZVNotificationManager.OnUpdateChallengesCount.Add(this, _ => CountInbox());
        ZVNotificationManager.OnUpdateBuddyRequestCount.Add(this, CountRequests);
    }

    private partial void AskForNews()
    {
        _GiftsCount.Refresh();
        HostSystem.InitiateHostChallenge();
        if (ZVNotificationManager.HasInstance()) ZVNotificationManager.Instance.Refresh();
        CountInbox();
    }

    private void CountRequests(int count)
    {
        if (mRequestsCount == count) return;
        mRequestsCount = count;
        CountInbox();
    }

    private void CountInbox() => Badge(_InboxCountText, ZVNotificationManager.ChallengesCount + mRequestsCount + FriendRequests.FindAccepted().Count + UiMessages.Count);
}
