using static Ostrelle.Game.ZVChallengeData;

namespace Ostrelle.Game;

/// <summary>What makes news, each of them once.</summary>
public sealed partial class ZVNotificationManager
{
    /// <summary>Of more, the number on the way to them tells: strangers could keep the player busy with toasts.</summary>
    private const int MostRequestsTold = 5;

    /// <summary>In seconds: an answer that was under way may name a request that the player has just answered.</summary>
    private const float AnswerTime = 30;

    private readonly HashSet<string> mNotificationChallenges = [];
    private readonly HashSet<string> mNotificationChallengesCompleted = [];
    private readonly HashSet<string> mFriendRequests = [];
    private bool isVersionChecked;

    /// <summary>Asks for news. Friends who come or go are told by the rooms.</summary>
    public void Refresh()
    {
        (mElapsedTime, pLoadingCount) = (0, 2);
        FriendRequests.Fetch(OnGetBuddyRequests);
        ChallengePost.Fetch(OnGetChallenges);
        if (PWFModeManager.pInstance is var matches && matches)
        {
            pLoadingCount++;
            matches.CheckForOnlineChallenge();
        }
        FriendManager.Refresh();
        if (FriendRequests.AreOpen) FriendManager.LoadGuestFriends(onlyNew: true);
        CheckForVersionUpdate();
    }

    /// <summary>A request that is still open some time after its toast is news again.</summary>
    internal void ForgetRequest(ZVPlayerInfo player) => Delay(() => mFriendRequests.Remove(player._BuddyCode), AnswerTime);

    /// <param name="requests">None if there was no answer.</param>
    private void OnGetBuddyRequests(List<ZVPlayerInfo> requests)
    {
        pLoadingCount--;
        if (requests is null) return;
        foreach (var player in requests.Where(player => mFriendRequests.Add(player._BuddyCode) && requests.Count <= MostRequestsTold))
            AddToNotificationQueue(new Notification { _Type = NotificationType.FRIEND_REQUEST, _Players = [player], _Priority = 70 });
        OnUpdateBuddyRequestCount.Raise(requests.Count);
    }

    /// <param name="challenges">None if there was no answer.</param>
    private void OnGetChallenges(List<ZVChallengeData> challenges)
    {
        pLoadingCount--;
        if (challenges is null) return;
        var present = challenges.FindAll(static challenge => !UserData.IsBlocked(challenge.Challenger) && !challenge.HasExpired());
        var come = present.FindAll(challenge => challenge.State == ChallengeState.Waiting && mNotificationChallenges.Add(challenge.ChallengeID));
        // The friend may get the next one, also if the player hasn't looked at the result yet.
        SentChallenges.RemoveAnswered(challenges.Where(static challenge => challenge.IsComplete()));
        var answered = present.FindAll(challenge => challenge.State == ChallengeState.Completed && mNotificationChallengesCompleted.Add(challenge.ChallengeID));
        Tell(come, static challenge => challenge.ChallengerName, "challenge_notification_one", "challenge_notification_more", priority: 90);
        Tell(answered, static challenge => challenge.OpponentName, "competed_challenge_notification_one", "completed_challenge_notification_more", priority: 85);
        if (come.Count + answered.Count > 0) OnNewChallenges.Raise(challenges);
        ChallengesCount = ChallengeRules.FindWaiting(challenges).Count;
    }

    private void Tell(List<ZVChallengeData> challenges, Func<ZVChallengeData, string> name, string one, string more, int priority)
    {
        if (challenges.Count == 0) return;
        var isOne = challenges.Count == 1;
        AddToNotificationQueue(new Notification
        {
            _Type = NotificationType.OFFLINE_CHALLENGES, _Priority = priority, _ChallengeID = isOne ? challenges[0].Challenger : "",
            _ChallengeText = string.Format(Localization.Get(isOne ? one : more), isOne ? name(challenges[0]) : challenges.Count),
        });
    }

    /// <summary>One friend who comes only to play isn't told; in a crowd he counts.</summary>
    private void HandleOnOnlineFriendsUpdated(List<ZVPlayerInfo> friends)
    {
        pLoadingCount--;
        var come = friends.FindAll(friend => friend._IsOnline && !friend.pIsBlocked && (friends.Count > 1 || !friend._IsBusy));
        if (come.Count > 0) AddToNotificationQueue(new Notification { _Type = NotificationType.ONLINE_FRIENDS, _Players = come, _Priority = 80 });
        mNotificationQueue.Forget(friends.Where(static friend => !friend._IsOnline));
    }

    /// <summary>Once in a run, as soon as it is known what is published.</summary>
    private void CheckForVersionUpdate()
    {
        if (isVersionChecked || ProductVersionController.Platforms.Count == 0) return;
        isVersionChecked = true;
        if (ProductVersionController.IsNewVersionAvailable(out var update, CheckSkipDate: true))
            AddToNotificationQueue(new Notification
            {
                _Type = NotificationType.VERSION_UPDATE, _ChallengeText = string.Format(Localization.Get("new_update_available"), update.Version), _Priority = 60,
            });
    }
}
