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
    public Label _Reason;
    public Label _Advice;

    /// <summary>The number of new ones, on the tab that leads here.</summary>
    [Optional] public ZVWidget _ChallengeNotification;

    private bool isAnswered;

    public void UpdateChallengesCount(int count) => _NoChallenges.SetActive(count == 0);

    /// <summary>To the players whom one could challenge.</summary>
    public void OnClickSendChallenges() => UiPlayWithFriends.Instance.ShowTab(UiPlayWithFriends.SendChallenges);

    protected override void OnSwitchedOn()
    {
        isAnswered = false;
        _NoChallenges.SetActive(false);
        HostSystem.InitiateHostChallenge();
        ChallengePost.Fetch(OnGetChallenges);
        Delay(TellOfSilence, GuiManager.Patience);
    }

    protected override void OnSwitchedOff() => CancelDelayed(nameof(TellOfSilence));

    protected override void OnBegin()
    {
        ZVNotificationManager.OnNewChallenges.Add(OnNewChallenges);
        ConnectivityMonitor.OnInternetStateChange.Add(OnInternetStateChange);
    }

    /// <summary>The answer may still come.</summary>
    private void TellOfSilence()
    {
        if (!isAnswered) OnGetChallenges(null);
    }

    private void OnInternetStateChange(bool isAvailable)
    {
        if (isAvailable && !isAnswered && Object.Active) ChallengePost.Fetch(OnGetChallenges);
    }

    /// <param name="challenges">None if there was no answer: what is there stays.</param>
    private void OnGetChallenges(List<ZVChallengeData> challenges)
    {
        if (!this) return;
        Explain(isAnswered: challenges is not null);
        if (challenges is not null) Show(challenges);
        else if (_ChallengesMenu.IsEmpty) _ChallengesMenu.PopulateItems([]);
    }

    private void OnNewChallenges(List<ZVChallengeData> challenges)
    {
        if (!Object.Active) return;
        Explain(isAnswered: true);
        Show(challenges);
    }

    private void Explain(bool isAnswered)
    {
        this.isAnswered = isAnswered;
        ServiceReply.Explain(_Reason, _Advice, isAnswered, "challenges_none", "challenges_none_hint");
    }

    private void Show(List<ZVChallengeData> challenges)
    {
        var received = ChallengeRules.FindReceived(challenges);
        ShowNews(received.Count(ChallengeRules.IsWaiting));
        SentChallenges.RemoveAnswered(received);
        var unanswered = SentChallenges.All;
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
