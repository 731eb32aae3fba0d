using System.Collections;

namespace Ostrelle.Game;

/// <summary>What the player answers to the end of his time, to an offer or to the pause menu.</summary>
public sealed partial class MatchLogic
{
    /// <summary>Seconds in which one sees what became of a shot that was taken in time, before the time is called.</summary>
    private float LastGlance => scenarioLogic.IsTaken ? RaceDelay : 0;

    private void HandleOnTimerFinished()
    {
        if (phase != MatchPhase.Playing) return;
        phase = MatchPhase.Ending;
        AudioController.Stop(ClockSound);
        StopRoutine(nextShot);
        DisablePowerUps();
        StartRoutine(EndTime());
    }

    /// <summary>A shot that was taken in time counts: it may win the round, or hit an item that brings more time.</summary>
    private IEnumerator EndTime()
    {
        while (scenarioLogic.IsUnderWay) yield return null;
        if (mTimer > 0 || Quests.IsRoundComplete())
        {
            phase = MatchPhase.Playing;
            yield break;
        }
        scenarioLogic.AcceptingSwipes = false;
        if (!scenarioLogic.IsTaken) PowerupManager.Clear();
        if (hud && hud._PauseBtn) hud._PauseBtn.SetActive(false);
        yield return Wait.Seconds(LastGlance);
        if (scenarioLogic._Countdown is { } panel && panel)
        {
            var isRead = false;
            panel.OnTimesUpDone.AddForNext(() => isRead = true);
            panel.ShowTimesUp();
            while (!isRead) yield return null;
        }
        Fail(endMatchDelay);
    }

    private void HandleOnOfferDeclined() => StartRoutine(FinishMatch(0));

    /// <summary>The offer has added kicks or seconds and put the shot's number back: the next shot follows.</summary>
    private void HandleOnStartKicks()
    {
        AudioController.Stop("FTUETheme");
        if (matchCrowdAudio) matchCrowdAudio.Initialize(StageManager.MatchInPlay);
        if (hud) hud.Show(true);
        phase = MatchPhase.Playing;
        GoOn(ShortDelay);
        scenarioLogic.ShowCountDown();
    }

    private void HandleOnRestart()
    {
        if (!Mode.HasRounds) return;
        Quests.GetRoundData()?.Clear();
        FSM.ChangeState(States.SinglePlayer);
    }

    /// <summary>The pause menu leads out of the match. Nothing that was under way may follow the player there.</summary>
    private void HandleOnGivingUp()
    {
        Halt();
        EndBriefing();
        RecordData();
        scenarioLogic.AcceptingSwipes = false;
        phase = MatchPhase.Left;
        DisablePowerUps();
        AudioController.Stop(ClockSound);
    }
}
