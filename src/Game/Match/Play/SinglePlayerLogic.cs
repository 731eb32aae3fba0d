using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Drives the state "Single Player", in which the player plays a level of the career by himself. It is entered anew for
/// each round of a level.
/// </summary>
public sealed partial class SinglePlayerLogic : StateBase
{
    /// <summary>Where a match leads that can't be played.</summary>
    public const string WayBack = States.CareerMap;

    /// <summary>Seconds between the last moment of a match and what comes after it.</summary>
    private const float EndDelay = 0.75f;

    /// <summary>Seconds in which the next screen covers the HUD.</summary>
    private const float HudDelay = 2.8f;

    /// <summary>A match has ended, won or lost.</summary>
    public static readonly Signal OnSinglePlayerMatchEnded = new();

    public MatchLogic match;
    [Optional] public Hud hud;
    [Optional] public OutOfKicksPanel _OutOfKicksPanel;
    [Optional] public UiRoundFail _UiRoundFail;
    [Optional] public PostMatchFailPanel failPanel;

    /// <summary>Shows the loser on the pitch.</summary>
    [Optional] public SceneObject _FailPortrait;

    private bool mInitialized;

    /// <param name="index">Its place in the career, counted from 0.</param>
    public static void PlayLevel(int index)
    {
        StageManager.CurrentMatchType = MatchData.Type.Career;
        if (PlayerIOManager.Energy is { } energy && energy && !energy.IsHaveEnergy(StageManager.Instance.GetLivesForAllRounds(index)._LivesDeduction))
        {
            LivesRefillPanel.ShowEnergyPanel();
            return;
        }
        StageManager.ChooseLevel(index);
        GraskFSM.pInstance.ChangeState(States.SinglePlayer);
    }

    public override void OnAwake()
    {
        MatchLogic.OnMatchEnded.Add(HandleOnMatchEnded);
        MatchLogic.OnShowOutOfKicks.Add(HandleOnShowOutOfKicks);
        MatchLogic.OnShowRoundFailUI.Add(HandleOnShowRoundFailUI);
        if (fsm) fsm.OnStateChange.Add(HandleOnStateChange);
    }

    public override void Init()
    {
        base.Init();
        FriendManager.pCanShowNotification = false;
        if (StageManager.matchStateData is { } old) old.currentScenario = 0;
        if (QuickPlay.pInstance)
        {
            if (hud) hud.Show(true);
            match.Initialize(QuickPlay.pInstance._MatchData, "");
        }
        else if (StageManager.pCurrentRound > 0) match.Initialize(StageManager.GetMatch(), "");
        else PlayWithOpening();
    }

    public override void DeInit()
    {
        base.DeInit();
        mInitialized = false;
        EndOpening();
        match.DeInitialize();
        if (failPanel && failPanel.isShown) failPanel.Hide(true);
        HidePortrait();
    }

    public void DestroyStage() => match.DestroyStage(null);

    /// <summary>The level is lost. Until the player is told so he can't press what belonged to it.</summary>
    public void HandleFail()
    {
        GuiManager.BeginLeaving(this);
        OnSinglePlayerMatchEnded.Raise();
        match.DisableNPCnPlayer();
        match.RecordData();
        ResetCollectableUses(StageManager.pCurrentRound + 1);
        StageManager.pCurrentRound = 0;
        StartRoutine(ShowFail());
    }

    private static void ResetCollectableUses(int fromRound)
    {
        if (!QuestManager.Instance || QuestManager.Instance.GetXMLQuestData() is not { } level || !level) return;
        for (var i = fromRound; i < level.GetNumberOfRounds(); i++)
        {
            var round = level._RoundData[i];
            foreach (var item in round.CollectData) item.Reset();
            if (round.CollectData.Count > 0) round.pCollecedtStarsCount = 0;
            round.BonusCollectData?.Reset();
        }
    }

    /// <summary>The stadium stays for the next round and while the result is shown.</summary>
    private void HandleOnStateChange()
    {
        if (fsm.current.name == States.SinglePlayer) ResetCollectableUses(StageManager.pCurrentRound);
        else if (fsm.current.name != States.PostMatch) DestroyStage();
        if (fsm.current.name == States.MainMenu) match.GetReady();
    }

    private void HandleOnShowOutOfKicks()
    {
        if (!isRunning) return;
        if (_OutOfKicksPanel && RoundOffer.CanWin)
        {
            _OutOfKicksPanel.Show(true);
            return;
        }
        RoundOffer.RecordLoss();
        OutOfKicksPanel.OnClose.Raise();
    }

    private void HandleOnShowRoundFailUI()
    {
        if (!isRunning) return;
        if (_UiRoundFail) _UiRoundFail.Show(true);
        else UiRoundFail.OnGiveUp.Raise();
    }

    private void HandleOnMatchEnded()
    {
        if (!isRunning) return;
        ZVDebug.LogWarning("SinglePlayerLogic.HandleOnMatchEnded - isRunning = true");
        if (QuestManager.Instance.GetCurrentQuestStatus()) StartRoutine(LeaveWon());
        else HandleFail();
    }

    private IEnumerator ShowFail()
    {
        CloseRetake();
        yield return Wait.Seconds(EndDelay);
        if (!isRunning) yield break;
        if (hud) hud.Hide(false);
        ShowPortrait();
        AudioController.PlayVO(Chance.Pick(Sounds.MatchLoseVOs));
        UiLoadingCursor.Show(false, this);
        if (failPanel) failPanel.Show(true);
        else fsm.ChangeState(WayBack);
    }

    private void ShowPortrait()
    {
        if (!_FailPortrait || !PlayerModelAligner.HasInstance()) return;
        match.LeavePicture();
        PlayerModelAligner.Instance.SitFor(_FailPortrait, PositionMode.FailMatch);
    }

    /// <summary>Another try begins in the same stadium, which the match's camera shows until then.</summary>
    private void HidePortrait()
    {
        if (!_FailPortrait || !_FailPortrait.Active) return;
        _FailPortrait.SetActive(false);
        PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
        if (match.mainCamera) match.mainCamera.Object.SetActive(true);
    }

    private IEnumerator LeaveWon()
    {
        GuiManager.BeginLeaving(this);
        yield return Wait.Seconds(EndDelay);
        if (!isRunning) yield break;
        OnSinglePlayerMatchEnded.Raise();
        if (hud) hud.Hide(true);
        fsm.ChangeState(States.PostMatch);
        match.DisablePowerUps();
        yield return Wait.Seconds(HudDelay);
        if (isRunning) yield break;
        CloseRetake();
        if (hud) hud.Hide(true);
    }

    private void CloseRetake()
    {
        if (hud && hud.mulliganPanel && hud.mulliganPanel.isShown) hud.mulliganPanel.AnimateMulliganOut();
    }
}
