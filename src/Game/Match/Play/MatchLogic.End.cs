/*
 * Brings a round or a match to its end, after a last shot through EndMatchWithDelay or on time
 * through RunBlitzClock. With rounds, a missed target leads to FailRound, a reached one to the
 * next round or, after the last, to FinishMatch. Modes without rounds go straight to FinishMatch,
 * which submits the record. Both routines set the phase to Ending before they first wait, and the
 * two entrances ask pIsMatchingEndingNow before they start one.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>How a round or the match ends: won, lost with an offer to go on, or handed in.</summary>
public sealed partial class MatchLogic
{
    private const string ClockSound = "BlitzTimer";
    private const float AlarmTime = 5;

    private static readonly string[] powerupSounds = [Sounds.FireBallIgnite, Sounds.IceBallFreeze, "MagnetballCharge", Sounds.MultiBallIgnite, "GoldenballIgnite"];

    private static readonly Vector3 outOfSight = new(-5000);

    private bool lowTimeAlarmActive;

    /// <summary>For the developers' console.</summary>
    public void EndMatchWithDelay() => EndMatchWithDelay(LastShotDelay);

    /// <summary>For the developers' console.</summary>
    public void EndMatch() => Fail(LastShotDelay);

    /// <summary>The last shot is over.</summary>
    public void EndMatchWithDelay(float endDelay)
    {
        // The line may break before there is anything to end.
        if (Match is null) return;
        StopRoutine(nextShot);
        // Counted even when an ending is already under way; RecordData works out the kicks left
        // from this number.
        Match.currentScenario++;
        scenarioLogic.AcceptingSwipes = false;
        if (pIsMatchingEndingNow) return;
        StopAlarm();
        if (!Mode.HasRounds) StartRoutine(FinishMatch(Mode.LastLook ?? endDelay));
        else if (!Quests.IsQuestCompleted()) Fail(endDelay);
        else
        {
            HideCountDown();
            if (!BeginNextRound()) StartRoutine(FinishMatch(endDelay));
        }
    }

    /// <summary>Keeps what was left over, for the screens that tell of it.</summary>
    public void RecordData()
    {
        if (Quests.GetRoundData() is not { } round) return;
        // With 5 scenarios and currentScenario at 2, 5 - 1 - 2 leaves 2 kicks. Once the count has
        // run past the last shot, 5 - 1 - 5 gives -1, which is kept at 0.
        if (round.Type == Quest_Type.SHOOT) round._KicksLeft = Math.Max(0, Match.ScenariosPerMatch - 1 - Match.currentScenario);
        else round._TimeLeft = mTimer;
    }

    /// <summary>Clears the pitch.</summary>
    public void DisableNPCnPlayer()
    {
        if (!scenarioLogic || !Mode.ClearsPitch) return;
        scenarioLogic.RemoveDefendersAndTeammates();
        if (!scenarioLogic.player || !scenarioLogic.player.ghostBall || !scenarioLogic.goalieController) return;
        scenarioLogic.ball.Object.SetActive(false);
        scenarioLogic.player.ghostBall.SetActive(false);
        // The keeper is moved away and stays active, unlike the ball.
        scenarioLogic.goalieController.Transform.Position = outOfSight;
    }

    /// <summary>Makes room for the player's portrait: the pitch is his alone, and the match's camera rests.</summary>
    public void LeavePicture()
    {
        DisableNPCnPlayer();
        if (scenarioLogic) scenarioLogic.ClearView();
        if (mainCamera) mainCamera.Object.SetActive(false);
    }

    private bool BeginNextRound()
    {
        if (!Quests.CanStartNextRound()) return false;
        // Must come before the change of state, because QuestManager picks the round's data by
        // this number. With 3 rounds, 0 and 1 lead on and 2 ends the level.
        StageManager.pCurrentRound++;
        FSM.ChangeState(States.SinglePlayer);
        return true;
    }

    /// <summary>
    /// Whether the level has several rounds is settled here, before the waits, and later decides
    /// which screen is called for.
    /// </summary>
    private void Fail(float delay) => StartRoutine(FailRound(delay, Quests.IsRoundBasedLevel()));

    private IEnumerator FailRound(float delay, bool isOneOfSeveral)
    {
        phase = MatchPhase.Ending;
        yield return Linger(delay);
        if (matchCrowdAudio) matchCrowdAudio.DeInit();
        HideCountDown();
        DisableNPCnPlayer();
        if (scenarioLogic && scenarioLogic.Get<ShotReactions>() is { } reactions) reactions.TurnToLoser();
        DisablePowerUps();
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.SetPositionMode(PositionMode.FailMatch);
        AudioController.PlayVO(Chance.Pick(Sounds.MatchLoseVOs));
        // EndMatch gets here without StopAlarm, so the sound has to be stopped in this routine
        // too.
        AudioController.Stop(ClockSound);
        if (!isOneOfSeveral) AudioController.PlaySFX(Sounds.Lose);
        // The same delay runs a second time, now for the sight of the loss before the screen
        // comes.
        yield return Linger(delay);
        (isOneOfSeveral ? OnShowRoundFailUI : OnShowOutOfKicks).Raise();
    }

    /// <summary>Locks what the player could still press.</summary>
    internal void DisablePowerUps()
    {
        if (!hud) return;
        if (hud.mulliganPanel) hud.mulliganPanel.DisableMulligan();
        if (hud.powerUpPanel) hud.powerUpPanel.DisablePowerUpSlot();
    }

    private IEnumerator FinishMatch(float delay)
    {
        phase = MatchPhase.Ending;
        yield return Wait.Seconds(delay);
        Submit();
        StopAlarm();
    }

    private void Submit()
    {
        scenarioLogic.OnFinalScenarioOver();
        // An active FTUEManager finishes the match itself: no record is submitted, and
        // OnMatchEnded is not passed on.
        if (FTUEManager.HasInstance() && FTUEManager.Instance.isActive)
        {
            FTUEManager.Instance.FinishFTUE();
            return;
        }
        HideCountDown();
        Mode.Submit(Match.matchScoreRecord, OnMatchEnded.Raise);
    }

    private void HideCountDown()
    {
        if (scenarioLogic._Countdown) scenarioLogic._Countdown.Hide(true);
    }

    private void StopAlarm()
    {
        lowTimeAlarmActive = false;
        AudioController.Stop(ClockSound);
    }

    private void RunBlitzClock()
    {
        if (!Mode.HasClock || !QuestTimer.pStartTimer) return;
        if (Match.timeRemaining <= 0) StopAlarm();
        else if (Match.timeRemaining <= AlarmTime && !lowTimeAlarmActive)
        {
            // Keeps the sound from being started anew in every frame of the last 5 seconds.
            lowTimeAlarmActive = true;
            AudioController.PlaySFX(ClockSound);
        }
        // Stands below the alarm, which can still be silenced during an ending, and above the
        // countdown, so that time stops and no second FinishMatch starts.
        if (pIsMatchingEndingNow) return;
        // The time may fall below 0 while a shot is under way: 0.01 less a frame of 0.02 gives
        // -0.01. The match then ends in the first frame without one.
        Match.timeRemaining -= Clock.Delta;
        // A shot that was taken in time counts.
        if (Match.timeRemaining > 0 || scenarioLogic.IsUnderWay) return;
        scenarioLogic.AcceptingSwipes = false;
        StartRoutine(FinishMatch(LastGlance));
    }
}
