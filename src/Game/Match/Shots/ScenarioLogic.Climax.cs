using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The bonus shot of a level that was won early: what is left of the kicks or of the time becomes a large multiplier for
/// one last shot at an empty goal.
/// </summary>
public sealed partial class ScenarioLogic
{
    private const string BonusClip = "BonusHit";
    private const string CountClip = "Baloon";

    /// <summary>Seconds in which the announcement is read.</summary>
    private const float AnnouncementTime = 3.5f;

    /// <summary>The levels after which it is reported that the bonus shot was taken, counted from 0.</summary>
    private static readonly int[] reportedLevels = [1, 2, 3, 9];

    /// <summary>Shows the growing multiplier.</summary>
    [Optional] public SceneObject _ClimaxEffects;

    /// <summary>Seconds before and after each step of the count.</summary>
    public float _ClimaxEffectsDelay = 0.3f;

    /// <summary>So many seconds are worth as much as one kick.</summary>
    public int _SecondsPerMultiplier = 3;

    public int _ClimaxMultiplierPerShot = 5;

    private SceneObject mClimaxEffects;

    /// <summary>Seconds left in a timed round.</summary>
    private float mTimer;

    public void StartClimaxShot() => StartRoutine(CountUp());

    public void ShowObjectiveCompletePanel()
    {
        if (_ObjectiveCompletePanel) _ObjectiveCompletePanel.Show(true);
    }

    private static void ReportClimax()
    {
        if (Array.Exists(reportedLevels, static level => level == StageManager.currentMatch))
            ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._ClimaxComplete, StageManager.currentMatch + 1);
    }

    private IEnumerator CountUp()
    {
        RemoveDefendersAndTeammates();
        RemoveCollectibles();
        if (player) player.Object.SetActive(false);
        if (StageManager.currentMatch == 0) ZVAnalyticsManager.SendStep("level1_climax_activated");
        if (goalieController) goalieController.SetGoaliePosition(farAway);
        ShowObjectiveCompletePanel();
        if (cam) cam.SetState(FieldCameraController.State.ScenarioIntro);
        yield return Wait.Seconds(AnnouncementTime);
        RemoveClimaxEffects();
        if (_ClimaxEffects) mClimaxEffects = _ClimaxEffects.Clone();
        mStreakBonus = 0;
        while (HasMoreToCount())
        {
            yield return Wait.Seconds(_ClimaxEffectsDelay);
            TakeStep();
            yield return Wait.Seconds(_ClimaxEffectsDelay);
        }
        if (_LifeCountPanel) _LifeCountPanel.HideCounters();
        _MatchLogic.ClimaxEffectComplete();
    }

    private bool HasMoreToCount() =>
        IsKickQuest ? StageManager.matchStateData is { } match && match.currentScenario < match.ScenariosPerMatch : QuestManager.CurrentRound is not null && mTimer > 1;

    private void TakeStep()
    {
        if (IsKickQuest)
        {
            StageManager.matchStateData.currentScenario++;
            if (_LifeCountPanel) _LifeCountPanel._KicksLeft--;
        }
        else QuestManager.Instance.OnTimerCollected(-_SecondsPerMultiplier, false);
        mStreakBonus += _ClimaxMultiplierPerShot;
        var number = mClimaxEffects ? mClimaxEffects.GetInChildren<ScoreParticles3D>(includeInactive: true) : null;
        if (number) number.SetValues(0, mStreakBonus, CountClip, null, false, -1, false);
    }

    private void GiveFree(PowerupType type) => PowerupManager.ActivatePowerup(
        type, true, _BallRigidbody.Transform, player ? player.ImpactBone : null, goal.bottomCenter.Position);

    private void CelebrateClimax()
    {
        var clips = mClimaxEffects ? mClimaxEffects.GetInChildren<Anim3D>() : null;
        if (clips) clips.Play(BonusClip);
        else RemoveClimaxEffects();
        BulletTime.Savour(0.25f, 0.9f);
        ReportClimax();
    }

    private void RemoveClimaxEffects()
    {
        if (mClimaxEffects) mClimaxEffects.DestroyNow();
        mClimaxEffects = null;
    }

    private void HandleOnTimerUpdate(float seconds, int added, bool isCollected, bool mayWarn) => mTimer = seconds;
}
