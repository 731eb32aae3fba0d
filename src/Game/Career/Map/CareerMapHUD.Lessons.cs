using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Tells of the quick games once, when they are first worth a look. Only who comes from the menu hears of them: after a level the next
/// one is waiting.
/// </summary>
public sealed partial class CareerMapHUD
{
    private const string BlitzLesson = "TutorialTournament";
    private const string DuelLesson = "TutorialMultiplayer";
    private const float LessonDelay = 0.8f;

    /// <summary>Whoever has won so many levels can shoot against the clock.</summary>
    public int _BlitzFromLevel = 3;

    public Button _BlitzBtn;

    private static bool HasPlayedBlitz => UserData.GetString(NextPlayTime) is { Length: > 0 };

    /// <summary>Everybody's first match is a duel that he is led to.</summary>
    private static bool KnowsDuels => UserData.pInstance.GetPlayersTotalMatches() > 1;

    protected override void OnSwitchedOff() => EndLesson();

    /// <summary>The player may do what he likes meanwhile; the words go as soon as something opens.</summary>
    private IEnumerator Teach()
    {
        if (GraskFSM.pInstance.pPreviousState?.name != States.MainMenu) yield break;
        yield return Wait.Seconds(LessonDelay);
        yield return Wait.Until(static () => UICareerHud.IsFree);
        if (FindNews() is not var (lesson, button) || TutorialManager.GetTutorial(lesson) is not { } known || !known) yield break;
        known.Subject = button.Object;
        TutorialManager.StartTutorial(lesson);
        yield return Wait.Until(static () => pCurrentExclusiveUI is not TutorialPanel);
        EndLesson();
    }

    private (string Lesson, Button Button)? FindNews()
    {
        if (IsDuelDue && !KnowsDuels && !TutorialManager.IsTutorialComplete(DuelLesson)) return (DuelLesson, _MultiplayerBtn);
        if (CareerMap.NextLevel >= _BlitzFromLevel && !HasPlayedBlitz && !TutorialManager.IsTutorialComplete(BlitzLesson)) return (BlitzLesson, _BlitzBtn);
        return null;
    }

    private static void EndLesson()
    {
        TutorialManager.FinishTutorial(DuelLesson, sentEvent: true);
        TutorialManager.FinishTutorial(BlitzLesson, sentEvent: true);
    }
}
