namespace Ostrelle.Game;

/// <summary>What other players want: to be friends, to tell that they are, to be played against. It appears all at once.</summary>
public sealed class UiSocial : BaseBehaviour
{
    public UiSocialMenu _ChallengesMenu;

    /// <summary>The number on the tab; the object around it is its badge.</summary>
    public Label _CountText;
    public SceneObject _SocialPanelEmpty;
    public Label _Reason;
    public Label _Advice;

    /// <summary>All of it; the rows are filled when the tab shows.</summary>
    private List<SocialElement> news;

    public void GetRequests()
    {
        HostSystem.InitiateHostChallenge();
        Delay(TellOfSilence, GuiManager.Patience);
        List<ZVPlayerInfo> requests = null;
        List<ZVChallengeData> challenges = null;
        var awaited = 2;
        FriendRequests.Fetch(answer =>
        {
            requests = answer;
            End();
        });
        ChallengePost.Fetch(answer =>
        {
            challenges = answer;
            End();
        });

        void End()
        {
            if (--awaited == 0) ShowAll(requests, challenges);
        }
    }

    public void UpdateCount(int count)
    {
        _CountText.Object.Parent.SetActive(count > 0);
        _CountText.Text = Utilities.GetNumInUSFormat(count);
        _SocialPanelEmpty.SetActive(count == 0);
    }

    protected override void OnBegin() => ConnectivityMonitor.OnInternetStateChange.Add(OnInternetStateChange);

    protected override void OnSwitchedOn()
    {
        if (news is not null) _ChallengesMenu.PopulateItems(news);
    }

    /// <summary>The answers may still come.</summary>
    private void TellOfSilence()
    {
        if (news is null) ShowAll(null, null);
    }

    private void OnInternetStateChange(bool isAvailable)
    {
        if (isAvailable) GetRequests();
    }

    /// <summary>None for a lost connection: what is there stays.</summary>
    private void ShowAll(List<ZVPlayerInfo> requests, List<ZVChallengeData> challenges)
    {
        var isAnswered = requests is not null && challenges is not null;
        if (!this || (!isAnswered && news is { Count: > 0 })) return;
        ServiceReply.Explain(_Reason, _Advice, isAnswered, "inbox_empty_friends", "inbox_empty_friends_hint");
        news =
        [
            .. FriendRequests.FindAccepted().Select(static player => new SocialElement { _FriendRequestAccepted = player }),
            .. (requests ?? []).Select(static player => new SocialElement { _FriendRequest = player }),
            .. ChallengeRules.FindWaiting(challenges ?? []).Select(static challenge => new SocialElement { _ChallengeData = challenge }),
        ];
        UpdateCount(news.Count);
        if (Object.Active) _ChallengesMenu.PopulateItems(news);
    }
}
