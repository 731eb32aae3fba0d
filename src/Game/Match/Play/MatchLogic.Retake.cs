using System.Collections;

namespace Ostrelle.Game;

/// <summary>Taking a shot once more.</summary>
public sealed partial class MatchLogic
{
    private const string BendLesson = "TutorialBend";
    private const string RetakeLesson = "TutorialRetake";

    /// <summary>
    /// After the kick the present shot is taken again, before it the one before. The last shot of a match ends it, so it
    /// stays as it is.
    /// </summary>
    public bool CanMulligan()
    {
        if (Standing != RoundStanding.Open || Match is not { canMulligan: true } match) return false;
        var shot = match.currentScenario;
        if (scenarioLogic.Kicked) return shot >= 0 && !IsLastShot;
        return shot > 0 && match.matchScoreRecord.scenarioScores.Exists(record => record.scenarioID == shot - 1);
    }

    /// <param name="purchased">The retake has been paid for.</param>
    public void ActivateRetake(bool purchased)
    {
        if (!purchased) return;
        Halt();
        Match.DoMulligan(scenarioLogic.Kicked, scenarioLogic.IsOver);
        // A ball in the air has not changed the combo yet.
        if (!scenarioLogic.Kicked || scenarioLogic.IsOver) scenarioLogic.HandleOnRetake();
        if (scenarioLogic.shotFeedbackPanel) scenarioLogic.shotFeedbackPanel.Deinit();
        if (hud && hud.lifeCountPanel) hud.lifeCountPanel.HandleOnRetake();
        BeginShot(StageManager.Instance.GetScenarioData(), defenderOutfit, showObjectiveUI: false, climax: false);
        if (matchCrowdAudio) matchCrowdAudio.DoRewind();
        if (hud && hud.mulliganPanel) hud.mulliganPanel.AnimateMulliganOut();
    }

    /// <summary>The first miss that can be taken back is a lesson, and costs nothing.</summary>
    private IEnumerator TeachRetake()
    {
        yield return Announcer.Await();
        // Who couldn't wait for the next shot hears of it another time.
        if (!scenarioLogic.IsOver || !CanMulligan()) yield break;
        PowerupManager.FreePowerUps(_FreeRetakePowerUps, clear: false);
        TutorialManager.StartTutorial(RetakeLesson, target: hud && hud.mulliganPanel ? hud.mulliganPanel.mulliganButton.Get<BoxCollider>() : null);
    }
}
