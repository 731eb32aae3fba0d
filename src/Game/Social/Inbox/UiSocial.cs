namespace Ostrelle.Game;

/// <summary>What other players want: to be friends, to tell that they are, to be played against. It appears all at once.</summary>
public sealed class UiSocial : BaseBehaviour
{
    public UiSocialMenu _ChallengesMenu;

    /// <summary>The number on the tab; the object around it is its badge.</summary>
    public Label _CountText;
    public SceneObject _SocialPanelEmpty;

    private List<ZVPlayerInfo> requests;
    private List<ZVChallengeData> challenges;

    /// <summary>All of it; the rows are filled when the tab shows.</summary>
    private List<SocialElement> news;

    public void GetRequests()
    {
        FriendRequests.Fetch(players =>
        {
            requests = players ?? [];
            ShowAll();
        });
        HostSystem.InitiateHostChallenge();
        ChallengePost.Fetch(arrived =>
        {
            challenges = ChallengeRules.FindWaiting(arrived ?? []);
            ShowAll();
        });
    }

    public void UpdateCount(int count)
    {
        _CountText.Object.Parent.SetActive(count > 0);
        _CountText.Text = Utilities.GetNumInUSFormat(count);
        _SocialPanelEmpty.SetActive(count == 0);
    }

    protected override void OnSwitchedOn()
    {
        if (news is not null) _ChallengesMenu.PopulateItems(news);
    }

    private void ShowAll()
    {
        if (!this || requests is null || challenges is null) return;
        news =
        [
            .. FriendRequests.FindAccepted().Select(static player => new SocialElement { _FriendRequestAccepted = player }),
            .. requests.Select(static player => new SocialElement { _FriendRequest = player }),
            .. challenges.Select(static challenge => new SocialElement { _ChallengeData = challenge }),
        ];
        UpdateCount(news.Count);
        if (Object.Active) _ChallengesMenu.PopulateItems(news);
    }
}
