using System.Collections;

namespace Ostrelle.Game;

/// <summary>How the tiles come in and wave, and the first lesson of the map.</summary>
public sealed partial class CareerMap
{
    private const string FirstLevelTutorial = "TutorialHighlightSagaFirstLevel";
    private const float LessonDelay = 0.8f;

    /// <summary>Tiles so many metres apart come in a mixed order, the nearest first.</summary>
    private const float PopUpWidth = 40;

    /// <summary>The tiles have come in since the map was built.</summary>
    private bool mDoneWithInAnimations;

    /// <summary>They pop up here and there, first in the middle of the picture; later a wave runs along the road, a tile a second.</summary>
    private IEnumerator GreetWithTiles()
    {
        var clip = GraskFSM.pInstance.pPreviousState?.name == States.MainMenu ? MapSlot.InClip : MapSlot.StillClip;
        if (!mDoneWithInAnimations)
        {
            foreach (var tile in MapSlots) tile.Freeze(clip);
            foreach (var tile in MapSlots.OrderBy(tile => MathF.Abs(tile.Transform.Position.Z - mMapCamera.Position.Z) + Chance.Range(0, PopUpWidth)).ToArray())
            {
                tile.Thaw(clip);
                yield return Wait.PhysicsStep;
            }
            mDoneWithInAnimations = true;
        }
        foreach (var tile in MapSlots.ToArray())
        {
            if (tile.pCurrentLevelStanding) continue;
            yield return Wait.Seconds(1);
            tile.Wave();
        }
    }

    /// <summary>Who has pressed something already learns it when he is back.</summary>
    private IEnumerator TeachFirstLevel()
    {
        var subject = UICareerHud.Instance.Mark(MapSlots[0]);
        yield return Wait.Seconds(LessonDelay);
        yield return Wait.Until(static () => UICareerHud.IsFree);
        if (TutorialManager.GetTutorial(FirstLevelTutorial) is not { } lesson || !lesson) yield break;
        lesson.Subject = subject;
        MapClickableItem.pAllowClick = false;
        TutorialManager.OnTutorialFinsihed.AddOnce(OnTutorialFinished);
        TutorialManager.OnTutorialSkipped.AddForNext(OnTutorialSkipped);
        TutorialManager.StartTutorial(FirstLevelTutorial);
        if (TutorialManager.GetActiveTutorialName() != FirstLevelTutorial) EndLesson();
    }

    private void OnTutorialFinished(Tutorial tutorial)
    {
        if (tutorial.Name != FirstLevelTutorial) return;
        EndLesson();
        var level = Math.Min(StageManager.currentMatch, MapSlots.Count - 1);
        if (level >= 0) MapSlots[level].OnMatchSlotPressed.Raise(level);
    }

    private void OnTutorialSkipped(Tutorial tutorial) => EndLesson();

    private void EndLesson()
    {
        TutorialManager.OnTutorialFinsihed.Remove(OnTutorialFinished);
        TutorialManager.OnTutorialSkipped.Remove(OnTutorialSkipped);
        MapClickableItem.pAllowClick = true;
    }
}
