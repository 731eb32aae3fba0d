using System.Collections;

namespace Ostrelle.Game;

/// <summary>From one shot to the next: records what became of it and decides what follows.</summary>
public sealed partial class MatchLogic
{
    /// <summary>Seconds in which one sees how the last shot has ended.</summary>
    private const float LastShotDelay = 2;

    /// <summary>Before the bonus shot, and after an offer to go on, there is nothing to watch: the pitch is empty.</summary>
    private const float ShortDelay = 0.4f;

    /// <summary>Against the clock nobody waits for the cheering, or it would cost the player half of his kicks.</summary>
    private const float RaceDelay = 1.1f;

    /// <summary>Seconds after which it is settled what a shot has brought.</summary>
    private const float JudgingTime = 0.1f;

    /// <summary>Seconds between the goal that wins a level and the news of the bonus shot.</summary>
    private const float BonusPause = 0.5f;

    private const float ObjectiveCompleteTime = 4.5f;
    private const int LastReportedLevel = 9;

    internal const string SwipeLesson = "TutorialSwipe_Saga";

    private Routine nextShot;

    /// <summary>
    /// The player wants to go on. A button keeps its press, and what is drawn with this one belongs to no shot: the tracker follows
    /// strokes that begin after the run-up has. Others who watch would fall behind.
    /// </summary>
    private static bool IsHurried => Input.WentDown && UserInput.IsDown && !Mode.IsWatched;

    /// <summary>The round ends with its time, not with its kicks.</summary>
    private static bool IsTimed => Mode is { HasRounds: true, IsRace: true };

    private bool HasSomethingLeft => Quests.IsKickQuest() && !IsLastShot || MathF.Round(mTimer) > 1;

    private static bool IsLastShot => Match.currentScenario >= Match.ScenariosPerMatch - 1;

    /// <summary>The next shot follows, or the end. Modes in which others watch call it when all are ready.</summary>
    public void MoveToNextScenario()
    {
        if (!IsCounting || pIsMatchingEndingNow) return;
        if (phase == MatchPhase.Bonus) EndMatchWithDelay(IsTimed ? ShortDelay : LastShotDelay);
        else if (IsLastShot && !IsTimed) EndMatchWithDelay(LastShotDelay);
        else GoOn(Mode.IsRace ? RaceDelay : nextSequenceDelay);
    }

    /// <summary>The bonus shot has been announced: it comes as the last one of the match.</summary>
    public void ClimaxEffectComplete()
    {
        Match.currentScenario = Match.ScenariosPerMatch - 2;
        GoOn(ShortDelay);
    }

    /// <summary>Nothing that the last shot has set going may follow any more.</summary>
    private void Halt()
    {
        StopAllRoutines();
        CancelDelayed();
    }

    private void GoOn(float delay)
    {
        if (IsTimed && IsLastShot) BeginAnotherPass();
        nextShot = StartRoutine(BeginNextShot(delay));
    }

    /// <summary>Against the clock the shots come again and again, each time in another order.</summary>
    private static void BeginAnotherPass()
    {
        Match.currentScenario = -1;
        if (Match.GetScenarios() is { } shots) Utilities.ShuffleList(shots);
    }

    /// <summary>There is something to look at, until the player has seen enough.</summary>
    private static IEnumerator Linger(float seconds)
    {
        for (var waited = 0f; waited < seconds && !(waited >= PracticeRound.ShortestPause && IsHurried); waited += Clock.Delta) yield return null;
    }

    private IEnumerator BeginNextShot(float delay)
    {
        yield return Linger(delay);
        // The lesson about retakes is about the last shot.
        while (TutorialManager.IsBlockingInput) yield return null;
        Match.currentScenario++;
        var isBonus = phase == MatchPhase.Bonus;
        var shot = isBonus ? StageManager.Instance.GetClimaxShot() : null;
        BeginShot(shot ? shot : StageManager.Instance.GetScenarioData(), null, showObjectiveUI: false, isBonus);
    }

    private void HandleOnKick()
    {
        if (!IsCounting) return;
        Match.canMulligan = true;
        if (hud && hud.mulliganPanel)
        {
            if (Mode.HasRetakes && !IsLastShot) hud.mulliganPanel.AnimateMulliganIn();
            else hud.mulliganPanel.AnimateMulliganOut();
        }
        scenarioLogic.EndBulletTime();
        isPaid = isPaid || Mode.Charge();
    }

    private void HandleOnGoal(ScenarioLogic sl, float multiplier, Vector2 pos, int inScoreRangeIdx)
    {
        if (!IsCounting) return;
        if (Mode.HasLessons) RememberLesson();
        Match.GoalKickResult(inScoreRangeIdx, multiplier, pos, mScoreBonus);
        mScoreBonus = 0;
        if (PowerupManager.PowerupIsActive(PowerupType.FreezeBall) && IceCube.hit) AchievementManager.Achieve(AchievementType.HitFrozenDefender);
    }

    /// <summary>The first goals of the career prove what the player has learnt.</summary>
    private static void RememberLesson()
    {
        var history = Data.Persistent;
        history.MarkTutorialComplete(history.IsTutorialComplete(SwipeLesson) ? BendLesson : SwipeLesson);
    }

    private void HandleOnMiss(ScenarioLogic sl)
    {
        if (!IsCounting) return;
        Match.MissedKickResult();
        if (Mode.HasLessons && StageManager.currentMatch > 0 && phase != MatchPhase.Bonus && !TutorialManager.IsTutorialComplete(RetakeLesson)) StartRoutine(TeachRetake());
    }

    private void HandleOnScenarioComplete(ScenarioLogic sl, bool inClimaxShot, bool inGoal)
    {
        if (!IsCounting) return;
        if (sl.HasHitMiddle) AchievementManager.Achieve(AchievementType.GreatAim);
        StartRoutine(FollowShot());
    }

    private IEnumerator FollowShot()
    {
        yield return Wait.Seconds(JudgingTime);
        if (Mode.HasRounds && phase != MatchPhase.Bonus)
        {
            OnClimaxActivated.Raise(false);
            if (Quests.IsRoundComplete())
            {
                yield return FinishRound();
                yield break;
            }
        }
        if (!Mode.IsWatched) MoveToNextScenario();
    }

    /// <summary>The next round follows, a bonus shot for what is left, or the result.</summary>
    private IEnumerator FinishRound()
    {
        phase = MatchPhase.Won;
        DisablePowerUps();
        if (StageManager.currentMatch <= LastReportedLevel) ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._LevelTaskComplete, StageManager.currentMatch + 1);
        if (Quests.CanStartNextRound())
        {
            scenarioLogic.ShowObjectiveCompletePanel();
            yield return Wait.Seconds(ObjectiveCompleteTime);
        }
        else
        {
            RecordData();
            // The level is won. A bonus shot can only make it better, and may never be taken.
            Mode.Submit(Match.matchScoreRecord, onKept: null);
            if (HasSomethingLeft)
            {
                yield return Wait.Seconds(BonusPause);
                BeginBonus();
                yield break;
            }
        }
        EndMatchWithDelay(LastShotDelay);
    }

    /// <summary>The kicks or seconds left are counted up; then <see cref="ClimaxEffectComplete"/> brings the shot.</summary>
    private void BeginBonus()
    {
        phase = MatchPhase.Bonus;
        Match.currentScenario++;
        OnClimaxActivated.Raise(true);
        scenarioLogic.StartClimaxShot();
    }
}
