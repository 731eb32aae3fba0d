using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Counts the kicks or the seconds that are left in a round of the career.</summary>
public sealed partial class LifeCountPanel : BaseBehaviour
{
    /// <summary>The kicks left, and their shadow.</summary>
    public Label scoreLabel;
    public Label _BKGScoreLabel;

    /// <summary>Says that more time has been given.</summary>
    [Clips(LifeAnim)] public Anim3D _LifeAnim;
    public Label _LifeLabel;

    [Runtime] public int _KicksLeft;

    private const string LifeAnim = "Life";

    private int shownKicks = -1;
    private bool mClimaxActivated;

    /// <summary>A retake gives its kick back.</summary>
    public void HandleOnRetake() => _KicksLeft++;

    /// <summary>More kicks have been bought.</summary>
    public void OnExtraKicks(int shots)
    {
        PlayCollectAnim(shots);
        _KicksLeft = shots;
    }

    public void HandleLifeStatus(bool isTimerRound)
    {
        if (mClimaxActivated) return;
        ShowCounters(kicks: !isTimerRound, time: isTimerRound);
        if (QuestManager.CurrentRound is not { } round) return;
        mMaxTime = round.Timer;
        // The first round may have told its time before the counter was there.
        if (isTimerRound && shownSeconds < 0) OnTimerUpdate(mMaxTime, 0, false, false);
    }

    /// <summary>Takes the kicks of the round in force.</summary>
    public void SetKicksLeft()
    {
        if (MatchMode.Current.HasRounds && StageManager.GetRound(StageManager.MatchInPlay) is { Type: Quest_Type.SHOOT } round) _KicksLeft = round.NumberOfShots;
    }

    /// <summary>The bonus shot needs no counter.</summary>
    public void HideCounters() => ShowCounters(kicks: false, time: false);

    /// <summary>More time has been bought, or given: the offer has written how much.</summary>
    public void ShowingWorldTour(bool show, bool timePurchased)
    {
        _LifeAnim.Object.SetActive(show);
        if (show) _LifeAnim.Play(LifeAnim);
    }

    protected override void OnWake()
    {
        MatchLogic.OnClimaxActivated.Add(HandleOnClimaxActivated);
        MatchLogic.OnDeinit.Add(HandleOnMatchEnded);
        QuestManager.OnLifeStatus.Add(HandleLifeStatus);
        QuestTimer.OnTimerUpdate.Add(OnTimerUpdate);
        ScenarioLogic.OnKick.Add(HandleOnKick);
        ScenarioLogic.OnScenarioStart.Add(HandleOnScenarioStart);
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Add(HandelOnStateChange);
        _LifeAnim.Object.SetActive(false);
    }

    protected override void OnSwitchedOn()
    {
        HandleLifeStatus(QuestManager.Instance && !QuestManager.Instance.IsKickQuest());
        mIsInWarning = true;
        SetKicksLeft();
    }

    protected override void OnFrame()
    {
        if (shownKicks == _KicksLeft || _KicksLeft < 0 || !_BKGScoreLabel.Object.Active) return;
        shownKicks = _KicksLeft;
        scoreLabel.Text = _BKGScoreLabel.Text = _KicksLeft.ToString(CultureInfo.InvariantCulture);
    }

    private void HandleOnKick()
    {
        if (!mClimaxActivated) _KicksLeft--;
    }

    /// <summary>Where one of the first two lessons lets a player who missed take the same shot again, that costs nothing.</summary>
    private void HandleOnScenarioStart(string scenarioId, bool climaxShot)
    {
        if (StageManager.currentMatch != 0 || Goal.goal || StageManager.matchStateData is not { } match) return;
        var isLesson = match.currentScenario switch
        {
            0 => scenarioId == "Scenario_1_Flick" && match.misses > 0 && !TutorialManager.IsTutorialComplete("TutorialSwipe_Saga"),
            1 => scenarioId == "Scenario_2_Curl" && !TutorialManager.IsTutorialComplete("TutorialBend"),
            _ => false,
        };
        if (isLesson && match.matchScoreRecord.scenarioScores is [.., var last] && last.scenarioID == match.currentScenario) _KicksLeft++;
    }

    private void HandleOnClimaxActivated(bool isActive) => mClimaxActivated = isActive;

    private void HandleOnMatchEnded()
    {
        mClimaxActivated = false;
        _LifeAnim.Object.SetActive(false);
    }

    private void HandelOnStateChange()
    {
        if (GraskFSM.pInstance.current.name == States.SinglePlayer) SetKicksLeft();
    }

    private void ShowCounters(bool kicks, bool time)
    {
        scoreLabel.Object.SetActive(kicks);
        _BKGScoreLabel.Object.SetActive(kicks);
        _TimerText.Object.SetActive(time);
        _BKGTimerLabel.Object.SetActive(time);
        _TimerBar.Object.SetActive(time);
    }
}
