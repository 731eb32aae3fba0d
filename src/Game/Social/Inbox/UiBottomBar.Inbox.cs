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
        set => Count(ref mChallengesCount, value);
    }

    public void OnInboxClicked() => UiInbox.ShowInbox(mChallengesCount > 0 || mRequestsCount > 0 ? UiInbox.SocialTab : UiInbox.MessageTab);

    /// <summary>The counts of what other players want come with the news.</summary>
    private partial void ListenForNews()
    {
        ZVNotificationManager.OnUpdateChallengesCount.Add(this, count => pChallengesCount = count);
        ZVNotificationManager.OnUpdateBuddyRequestCount.Add(this, count => Count(ref mRequestsCount, count));
    }

    private partial void AskForNews()
    {
        _GiftsCount.Refresh();
        HostSystem.InitiateHostChallenge();
        if (ZVNotificationManager.HasInstance()) ZVNotificationManager.Instance.Refresh();
        CountInbox();
    }

    private void Count(ref int known, int count)
    {
        if (known == count) return;
        known = count;
        CountInbox();
    }

    private void CountInbox() => Badge(_InboxCountText, mChallengesCount + mRequestsCount + FriendRequests.FindAccepted().Count + UiMessages.Count);
}
