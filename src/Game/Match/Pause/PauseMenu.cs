using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Holds a match of one player, and leads on, back to its start or out of it.</summary>
public sealed partial class PauseMenu : GuiPanel
{
    public static readonly Signal OnRestarting = new();
    public static readonly Signal OnGivingUp = new();

    [Optional] public SinglePlayerLogic _PlayerLogic;
    public ZVWidget _ContinueBtn;
    public ZVWidget _RestartBtn;
    public ZVWidget _GiveUpBtn;
    [Optional] public ZVWidget _CloseBtn;

    /// <summary>What a restart costs; while energy is unlimited, the other one is shown in its place.</summary>
    public ZVWidget _RestartLivesWidget;
    public SceneObject _UnlimitedLifeWidget;

    public CheckBox _Sounds;
    public CheckBox _Music;

    /// <summary>A kick was taken since the shot began.</summary>
    private bool mKickTaken;

    private static MatchData.Type MatchType => StageManager.CurrentMatchType;

    private static bool IsBlitz => MatchType is MatchData.Type.Blitz or MatchData.Type.Challenge;

    private static EnergyManager Energy => PlayerIOManager.Energy;

    private static int RoundEnergy => StageManager.Instance ? StageManager.Instance.GetLivesForCurrentRound(StageManager.currentMatch) : 0;

    public void OnClick(SceneObject button)
    {
        if (MatchLogic.Standing == RoundStanding.Won) Hide(true);
        else if (button == _RestartBtn.Object) Restart();
        else if (button == _GiveUpBtn.Object) GiveUp();
        else Hide(true);
    }

    public void OnToggleSound() => AudioController.ToggleSoundMute();

    public void OnToggleMusic() => AudioController.ToggleMusicMute();

    public void ShowOutOfEnergyPopUp() => LivesRefillPanel.ShowEnergyPanel();

    public void RestartRound()
    {
        PostMatchFailPanel.RecordLevelFailEvent();
        Hide(true);
        StageManager.shouldIntroduceStage = true;
        OnRestarting.Raise();
        if (StageManager.GetMatch() is not { } match || !match || !match._QuestData) return;
        foreach (var round in match._QuestData._RoundData) Utilities.ShuffleList(round._Scenarios);
    }

    /// <summary>Shows what a restart costs now.</summary>
    public void UpdateUI()
    {
        var hasRounds = MatchType == MatchData.Type.Career && QuestManager.Instance && QuestManager.Instance.IsRoundBasedLevel();
        _RestartBtn.SetText(Localization.Get(hasRounds ? "restartRound" : "restart"));
        var isUnlimited = Energy && Energy.pIsUnlimitedEnergyOn;
        _RestartLivesWidget.Object.SetActive(!isUnlimited);
        _UnlimitedLifeWidget.SetActive(isUnlimited);
        if (IsBlitz) ShowPrice(QuestTimer.pStartTimer ? BlitzLogic.EntryCost : 0);
        else if (MatchType == MatchData.Type.Career) ShowPrice(HasRoundBegun ? RoundEnergy : 0);
    }

    protected override void OnBegin()
    {
        foreach (var button in new[] { _ContinueBtn, _CloseBtn, _RestartBtn, _GiveUpBtn })
            if (button) EventListener.Of(button).Clicked.Add(OnClick);
        ScenarioLogic.OnKick.Add(() => mKickTaken = true);
        ScenarioLogic.OnScenarioStart.Add((_, _) => mKickTaken = false);
    }

    protected override void OnShown()
    {
        if (!isShown) PauseManager.Pause();
        base.OnShown();
        (_Sounds.Value, _Music.Value) = (!AudioController.SoundMuted, !AudioController.MusicMuted);
        UpdateUI();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (isShown) PauseManager.Unpause();
    }

    /// <summary>The pause ends with the scene, too.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (isShown) PauseManager.Unpause();
    }

    private static bool HasRoundBegun => QuestManager.CurrentRound is { } round && round.pScenarioScores.Count + round.GetMulliganRecordCount() > 0;

    private void ShowPrice(int energy) => _RestartLivesWidget.SetText(energy.ToString(CultureInfo.InvariantCulture));

    private void Restart()
    {
        if (MatchType == MatchData.Type.Career) RestartLevel();
        else if (IsBlitz) RestartBlitz();
    }

    private void RestartLevel()
    {
        var round = QuestManager.CurrentRound;
        if (round is not null) round._FailReason = "restart";
        var hasBegun = mKickTaken || StageManager.matchStateData is { currentScenario: > 0 };
        if (hasBegun && !Energy.IsHaveEnergy(RoundEnergy))
        {
            ShowOutOfEnergyPopUp();
            return;
        }
        if ((hasBegun || round?.GetMulliganRecordCount() > 0) && StageManager.pCurrentRound > 0) Energy.LostEnergy(RoundEnergy);
        RestartRound();
        mKickTaken = false;
    }

    /// <summary>The match takes the energy itself, at the first kick.</summary>
    private void RestartBlitz()
    {
        var cost = BlitzLogic.EntryCost;
        var isFree = !BlitzLogic.Instance || !QuestTimer.pStartTimer;
        if (!isFree && !Energy.IsHaveEnergy(cost))
        {
            ShowOutOfEnergyPopUp();
            return;
        }
        if (!isFree) ReportPaidPlay(cost);
        RestartRound();
    }

    private static void ReportPaidPlay(int cost)
    {
        var isUnlimited = Energy.pIsUnlimitedEnergyOn;
        ZVAnalyticsManager.SendCustomEvent("leagueRoundPlay", new Dictionary<string, object>
        {
            ["roundPlayEntryType"] = isUnlimited ? "Unlimited_Hearts" : "Paid",
            ["livesCount"] = isUnlimited ? 0 : cost,
        });
    }

    private void GiveUp()
    {
        if (QuestManager.CurrentRound is { } round) round._FailReason = "gaveup";
        OnGivingUp.Raise();
        Hide(true);
        if (MatchType != MatchData.Type.Career) return;
        if (_PlayerLogic) _PlayerLogic.HandleFail();
        else ZVDebug.LogError("Player logic is not set in pausemenu for giving up");
    }
}
