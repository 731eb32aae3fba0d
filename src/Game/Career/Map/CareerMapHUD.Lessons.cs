using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Tells of presents and of the quick games once, when they are first worth a look, and that the shop takes no real money. Only who comes from the menu
/// hears of them: after a level the next one is waiting.
/// </summary>
public sealed partial class CareerMapHUD
{
    private const string PresentLesson = "TutorialPresent";
    private const string BlitzLesson = "TutorialTournament";
    private const string DuelLesson = "TutorialMultiplayer";
    private const string StoreLesson = "TutorialStore";
    private const float LessonDelay = 0.8f;

    private static readonly Vector3 wordsLeft = new(-800, -100, 0), wordsRight = new(800, -100, 0);

    /// <summary>Whoever has won so many levels knows the map.</summary>
    public int _LessonsFromLevel = 3;

    /// <summary>The button with the ribbon that says when it is free.</summary>
    public SceneObject _BlitzSubject;

    private static bool HasPlayedBlitz => UserData.GetString(NextPlayTime) is { Length: > 0 };

    private static Component NextLevel => CareerMap.MapSlots[Math.Min(CareerMap.NextLevel, CareerMap.MapSlots.Count - 1)];

    /// <summary>One that can be opened, well in the picture.</summary>
    private static MapGift PresentInSight =>
        Scenes.FindAll<MapGift>().Find(static gift => !gift.Locked && PlaceOnScreen(gift) is { X: > 0.1f and < 0.9f, Y: > 0.15f and < 0.85f });

    /// <summary>Everybody's first match is a duel that he is led to.</summary>
    private static bool KnowsDuels => UserData.pInstance.GetPlayersTotalMatches() > 1;

    protected override void OnSwitchedOff() => EndLesson();

    /// <summary>The player may do what he likes meanwhile; the words go as soon as something opens.</summary>
    private IEnumerator Teach()
    {
        if (GraskFSM.pInstance.pPreviousState?.name != States.MainMenu) yield break;
        yield return Wait.Seconds(LessonDelay);
        yield return Wait.Until(static () => UICareerHud.IsFree);
        if (FindNews() is not var (lesson, subject) || TutorialManager.GetTutorial(lesson) is not { } known || !known) yield break;
        var present = subject.Get<MapGift>();
        known.Subject = present ? PointAt(present) : subject;
        known._MiniWindowPosition = FindPlaceOfWords(present);
        TutorialManager.StartTutorial(lesson);
        yield return Wait.Until(static () => pCurrentExclusiveUI is not TutorialPanel);
        EndLesson();
    }

    private (string Lesson, SceneObject Subject)? FindNews()
    {
        if (!TutorialManager.IsTutorialComplete(PresentLesson) && PresentInSight is { } present) return (PresentLesson, present.Object);
        if (CareerMap.NextLevel < _LessonsFromLevel) return null;
        if (IsDuelDue && !KnowsDuels && !TutorialManager.IsTutorialComplete(DuelLesson)) return (DuelLesson, _MultiplayerBtn.Object);
        if (!HasPlayedBlitz && !TutorialManager.IsTutorialComplete(BlitzLesson)) return (BlitzLesson, _BlitzSubject);
        if (!TutorialManager.IsTutorialComplete(StoreLesson)) return (StoreLesson, UiTopBar.Instance._Gold.Object.Parent);
        return null;
    }

    /// <summary>A present lies in the landscape, so a mark on the screen stands for it. Whoever opens it needs no more words.</summary>
    private static SceneObject PointAt(MapGift present)
    {
        present.OnItemClicked.AddForNext(static _ => EndLesson());
        return UICareerHud.Instance.Mark(present);
    }

    /// <summary>On the other half of the map than what the player may want to press: the present, or else his next level.</summary>
    private static Vector3 FindPlaceOfWords(MapGift present)
    {
        var place = PlaceOnScreen(present ? present : NextLevel);
        if (Screen.IsWide) return place.X > 0.5f ? wordsLeft : wordsRight;
        // The arrow at a button needs room between it and the words.
        var distance = present ? 380 : 175;
        return new Vector3(0, place.Y > 0.5f ? -distance : distance, 0);
    }

    private static Vector3 PlaceOnScreen(Component thing) => CareerMap.pInstance._CameraAnim.Get<Camera>().WorldToViewport(thing.Transform.Position);

    private static void EndLesson()
    {
        TutorialManager.FinishTutorial(PresentLesson, sentEvent: true);
        TutorialManager.FinishTutorial(DuelLesson, sentEvent: true);
        TutorialManager.FinishTutorial(BlitzLesson, sentEvent: true);
        TutorialManager.FinishTutorial(StoreLesson, sentEvent: true);
    }
}
