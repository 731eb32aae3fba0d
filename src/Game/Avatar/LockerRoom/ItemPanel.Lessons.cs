/*
 * Runs the shirt lesson on the second tile: it starts once the shelf has begun to fill, and its
 * end selects that tile and leads to the lesson on leaving.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>The lesson in which a new player puts on his first shirt, the second one on the shelf.</summary>
public sealed partial class ItemPanel
{
    private const string ShirtLesson = "TutorialEquipShirt";

    private void BeginShirtLesson()
    {
        if (TutorialManager.IsTutorialComplete("TutorialEquipItem") && !TutorialManager.IsTutorialComplete(ShirtLesson)) StartRoutine(CheckForTutorials());
    }

    private IEnumerator CheckForTutorials()
    {
        // The shelf fills in steps over frames, so count is read only after two of them.
        yield return null;
        yield return null;
        if (count < 2 || TutorialManager.GetTutorial(ShirtLesson) is not { } lesson || !lesson) yield break;
        lesson.target = tiles[1].Get<BoxCollider>();
        TutorialManager.StartTutorial(ShirtLesson);
    }

    private void HandleOnTutorialFinsihed(Tutorial tutorial)
    {
        // Tiles taken off the shelf stay in the list, so count tells whether a second one lies
        // there.
        if (tutorial.Name != ShirtLesson || count < 2) return;
        Select(tiles[1]);
        StartRoutine(LeaveLockerRoom());
    }

    private static IEnumerator LeaveLockerRoom()
    {
        yield return null;
        yield return null;
        TutorialManager.StartTutorial("TutorialLeaveLocker");
    }
}
