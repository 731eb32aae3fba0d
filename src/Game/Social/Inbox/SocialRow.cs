namespace Ostrelle.Game;

/// <summary>A row of the inbox, with a face for each kind of news.</summary>
public sealed class SocialRow : BaseBehaviour
{
    public UiChallengeItem _Challenge;
    public UiFriendRequestItem _Request;
    public UiFriendAcceptedItem _Accepted;

    /// <param name="onDone">Hears of the challenge or the player that has been dealt with; the row may show others by then.</param>
    public void Init(SocialElement news, Action<object> onDone)
    {
        _Challenge.Object.SetActive(news._ChallengeData is not null);
        _Request.Object.SetActive(news._FriendRequest is not null);
        _Accepted.Object.SetActive(news._FriendRequestAccepted is not null);
        if (news._ChallengeData is not null) _Challenge.Init(news._ChallengeData, onDone);
        else if (news._FriendRequest is not null) Show(news._FriendRequest, onDone);
        else Show(news._FriendRequestAccepted);
    }

    private void Show(ZVPlayerInfo asking, Action<object> onDone)
    {
        _Request.OnFriendAdded.Assign(onDone);
        _Request.OnFriendRejected.Assign(onDone);
        _Request.Init(asking);
    }

    /// <summary>Once he has been challenged, the news are old.</summary>
    private void Show(ZVPlayerInfo friend)
    {
        _Accepted.OnChallengeClicked.Clear();
        _Accepted.OnChallengeClicked.Add(static player =>
        {
            FriendManager.RemoveFromSentRequests(player._BuddyCode);
            FriendChallenge.Begin(player);
        });
        _Accepted.Init(friend);
    }
}
