namespace Ostrelle.Game;

/// <summary>
/// The player's challenges: those that have come, and below them his own that still wait for an answer. They are asked for
/// whenever the list shows, and what is new comes in while it does.
/// </summary>
public sealed class UiChallenges : BaseBehaviour
{
    public UiChallengesMenu _ChallengesMenu;

    /// <summary>Shown when there are none.</summary>
    public SceneObject _NoChallenges;

    /// <summary>The number of new ones, on the tab that leads here.</summary>
    [Optional] public ZVWidget _ChallengeNotification;

    public void UpdateChallengesCount(int count) => _NoChallenges.SetActive(count == 0);

    /// <summary>To the players whom one could challenge.</summary>
    public void OnClickSendChallenges() => UiPlayWithFriends.Instance.ShowTab(UiPlayWithFriends.SendChallenges);

    protected override void OnSwitchedOn()
    {
        _NoChallenges.SetActive(false);
        HostSystem.InitiateHostChallenge();
        ChallengePost.Fetch(GuiManager.Await<List<ZVChallengeData>>(OnGetChallenges));
    }

    protected override void OnBegin() => ZVNotificationManager.OnNewChallenges.Add(OnNewChallenges);

    /// <param name="challenges">None if there was no answer.</param>
    private void OnGetChallenges(List<ZVChallengeData> challenges)
    {
        if (!this) return;
        if (challenges is null) _ChallengesMenu.PopulateItems([]);
        else Show(challenges);
    }

    private void OnNewChallenges(List<ZVChallengeData> challenges)
    {
        if (Object.Active) Show(challenges);
    }

    private void Show(List<ZVChallengeData> challenges)
    {
        var received = ChallengeRules.FindReceived(challenges);
        ShowNews(received.Count(ChallengeRules.IsWaiting));
        var unanswered = ChallengeRules.FindUnanswered(received);
        _ChallengesMenu.PopulateItems(
            [.. received.OrderByDescending(static challenge => challenge.ChallengeExpiryTime), .. unanswered.Count > 0 ? [UiChallengesMenu.Header, .. unanswered] : Array.Empty<ZVChallengeData>()]);
    }

    private void ShowNews(int count)
    {
        ZVNotificationManager.ChallengesCount = count;
        if (!_ChallengeNotification) return;
        _ChallengeNotification.SetText(Utilities.GetNumInUSFormat(count));
        _ChallengeNotification.Object.SetActive(count > 0);
    }
}
