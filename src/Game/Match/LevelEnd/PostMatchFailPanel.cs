using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// Tells that a level is lost, and how close it was, and lets the player try again. The offers to go on are built on it.
/// </summary>
public partial class PostMatchFailPanel : GuiPanel
{
    public enum FailPanelType
    {
        LevelFail, OutOfKicks, RoundFail,
    }

    /// <summary>The player tries again, and the panel has gone.</summary>
    public static readonly Signal OnTryAgainPressed = new();

    public FailPanelType _Type;
    [Optional] public Hud _Hud;

    public string _LevelFailedText = "levelFailed";
    public string _DontGiveUpText = "dont_give_up";
    [Optional] public ZVWidget mLevelFailedWidget;
    [Optional] public ZVWidget mDontGiveUpWidget;
    [Optional] public ZVWidget mLevelNumber;
    [Optional] public ZVWidget mScore;
    [Optional] public ZVWidget mCloseBtn;
    [Optional] public ZVWidget mTryAgainBtn;

    /// <summary>What another try costs; while energy is unlimited, the other one is shown in its place.</summary>
    [Optional] public ZVWidget _TryAgainLivesWidget;
    [Optional] public SceneObject _UnlimitedLivesWidget;

    private MatchStateData shownMatch;

    /// <summary>A second press comes too late.</summary>
    protected bool isAnswered { get; private set; }

    protected static int Level => StageManager.currentMatch;

    private static RoundBasedEnergy Energy => StageManager.Instance.GetLivesForAllRounds(Level);

    /// <summary>Adds kicks or seconds to the round that is being played.</summary>
    public virtual void SetKicks(bool isKickQuest, int value)
    {
        if (!isKickQuest) QuestManager.Instance.OnTimerCollected(value, true);
        else
        {
            var kicks = ExtraKicks.Add(QuestManager.CurrentRound, StageManager.matchStateData, value);
            if (_Hud) _Hud.lifeCountPanel.OnExtraKicks(kicks);
        }
    }

    public void ShowOutOfEnergyPopUp() => LivesRefillPanel.ShowEnergyPanel();

    protected override void OnBegin()
    {
        foreach (var button in new[] { mCloseBtn, mTryAgainBtn })
            if (button) EventListener.Of(button).Clicked.Add(OnClick);
    }

    protected override void OnShown()
    {
        base.OnShown();
        // The shop hides what is open and shows it again: that is no second defeat.
        if (isAnswered || shownMatch != StageManager.matchStateData)
        {
            (shownMatch, isAnswered) = (StageManager.matchStateData, false);
            Begin();
        }
        Fill();
    }

    /// <summary>Runs once for each defeat.</summary>
    protected virtual void Begin()
    {
        if (!Energy._ReduceLivesOnLevelComplete && PlayerIOManager.Energy is { } energy && energy) energy.LostEnergy(Energy._LivesDeduction);
        if (_Type != FailPanelType.LevelFail) return;
        RecordLevelFailEvent();
        OnDidShow.AddForNext(static _ => TizoAdManager.ShowInterstitials(AdsPlacementType.LevelCompleted, 1));
    }

    protected virtual void Fill()
    {
        if (mLevelFailedWidget) mLevelFailedWidget.SetText(Localization.Get(_LevelFailedText));
        if (mDontGiveUpWidget) mDontGiveUpWidget.SetText(Localization.Get(_DontGiveUpText));
        if (mLevelNumber) mLevelNumber.SetText((Level + 1).ToString(CultureInfo.InvariantCulture));
        if (mScore) mScore.SetText(QuestManager.Instance.GetTotalScenarioScore().ToString("0000", CultureInfo.InvariantCulture).DimNoughts(mScore._Label.Color));
        ShowEnergy();
        ShowRounds();
    }

    protected virtual void OnClick(SceneObject button)
    {
        if (isAnswered) return;
        if (mTryAgainBtn && button == mTryAgainBtn.Object) TryAgain();
        else Leave();
    }

    /// <summary>The player has chosen how to go on.</summary>
    protected void Answer()
    {
        isAnswered = true;
        Hide(true);
    }

    private void Leave()
    {
        Answer();
        TutorialManager.FinishTutorial();
        GraskFSM.pInstance.ChangeState(States.CareerMap);
    }

    /// <summary>The level takes the energy itself, at its first kick.</summary>
    private void TryAgain()
    {
        if (PlayerIOManager.Energy is { } energy && energy && !energy.IsHaveEnergy(Energy._LivesDeduction))
        {
            ShowOutOfEnergyPopUp();
            return;
        }
        foreach (var round in StageManager.GetMatch()._QuestData._RoundData) Utilities.ShuffleList(round._Scenarios);
        OnDidHide.AddForNext(static _ => OnTryAgainPressed.Raise());
        Answer();
    }

    private void ShowEnergy()
    {
        if (!_TryAgainLivesWidget) return;
        var isUnlimited = PlayerIOManager.Energy is { } energy && energy && energy.pIsUnlimitedEnergyOn;
        _TryAgainLivesWidget.Object.SetActive(!isUnlimited);
        _UnlimitedLivesWidget.SetActive(isUnlimited);
        _TryAgainLivesWidget.SetText(Energy._LivesDeduction.ToString(CultureInfo.InvariantCulture));
    }
}
