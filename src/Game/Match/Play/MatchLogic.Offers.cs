namespace Ostrelle.Game;

/// <summary>What the player answers to the end of his time, to an offer or to the pause menu.</summary>
public sealed partial class MatchLogic
{
    private void HandleOnTimerFinished()
    {
        if (mQuestTimerFinished) return;
        mQuestTimerFinished = true;
        AudioController.Stop(ClockSound);
        StopRoutine(nextShot);
        scenarioLogic.AcceptingSwipes = false;
        var panel = scenarioLogic._Countdown;
        if (!panel || Quests.IsQuestCompleted())
        {
            DisplayFinalUI();
            return;
        }
        panel.OnTimesUpDone.AddForNext(HandleOnTimesUpDone);
        panel.ShowTimesUp();
        if (hud && hud._PauseBtn) hud._PauseBtn.SetActive(false);
    }

    private void HandleOnTimesUpDone()
    {
        if (initialized && !matchEndingNow) DisplayFinalUI();
    }

    private void HandleOnOfferDeclined()
    {
        mQuestTimerFinished = true;
        StartRoutine(FinishMatch(0));
    }

    /// <summary>The offer has added kicks or seconds and put the shot's number back: the next shot follows.</summary>
    private void HandleOnStartKicks()
    {
        AudioController.Stop("FTUETheme");
        if (matchCrowdAudio) matchCrowdAudio.Initialize(StageManager.GetMatch(StageManager.CurrentMatchType));
        if (hud) hud.Show(true);
        matchEndingNow = MulliganInProgress = mQuestTimerFinished = false;
        scenarioComplete = hasGoneOn = true;
        scenarioLogic.ShowCountDown();
    }

    private void HandleOnRestart()
    {
        if (StageManager.CurrentMatchType is MatchData.Type.Blitz or MatchData.Type.Challenge) return;
        Quests.GetRoundData()?.Clear();
        FSM.ChangeState(States.SinglePlayer);
    }

    /// <summary>The pause menu leads out of the match. Nothing that was under way may follow the player there.</summary>
    private void HandleOnGivingUp()
    {
        Halt();
        EndBriefing();
        RecordData();
        initialized = scenarioLogic.AcceptingSwipes = false;
        mQuestTimerFinished = matchEndingNow = true;
        AudioController.Stop(ClockSound);
    }
}
