namespace Ostrelle.Game;

/// <summary>The way to the inbox, and the number of things in it.</summary>
public sealed partial class UiBottomBar
{
    public Label _InboxCountText;

    private int mChallengesCount;
    private int mRequestsCount;

    /// <summary>Challenges that wait for an answer.</summary>
    [Runtime] public int pChallengesCount
    {
        get => mChallengesCount;
        set
        {
            mChallengesCount = value;
            CountInbox();
        }
    }

    public void OnInboxClicked() => UiInbox.ShowInbox(mChallengesCount > 0 || mRequestsCount > 0 ? UiInbox.SocialTab : UiInbox.MessageTab);

    /// <summary>The counts of what other players want come with the news.</summary>
    private partial void ListenForNews()
    {
        ZVNotificationManager.OnUpdateChallengesCount.Add(this, count => pChallengesCount = count);
        ZVNotificationManager.OnUpdateBuddyRequestCount.Add(this, count =>
        {
            mRequestsCount = count;
            CountInbox();
        });
    }

    private partial void AskForNews()
    {
        if (ZVNotificationManager.HasInstance()) ZVNotificationManager.Instance.Refresh();
        CountInbox();
    }

    private void CountInbox() => Badge(_InboxCountText, mChallengesCount + mRequestsCount + FriendRequests.FindAccepted().Count + UiMessages.Count);
}
