/*
 * Picks the next lesson through MenuLessons, marks a card and starts the tutorial on its button.
 * The tutorial's end comes back through one of two handlers: finishing opens what the button
 * stands for, skipping a card's lesson marks it as learnt. The check also runs when the window
 * regains focus while the menu is shown.
 */
namespace Ostrelle.Game;

/// <summary>Leads new players through the buttons, and everybody's eye to what is next.</summary>
public sealed partial class UiMainMenu
{
    /// <summary>
    /// Each value must match the name of a child of _Modes, because the check finds the card by it.
    /// </summary>
    private static readonly Dictionary<string, string> cardsOfLessons = new()
    {
        [MenuLessons.Friends] = States.ChallengeFriends,
        [MenuLessons.MiniGame] = "MiniGames",
        [MenuLessons.Career] = States.CareerMap,
        [MenuLessons.Tournament] = States.KOTournament,
    };

    /// <summary>Lies around the card that is next.</summary>
    public WidgetTransform _NextMark;

    public void CheckForTutorials(bool checkAfterMenuShown)
    {
        if (pCurrentExclusiveUI || TutorialManager.IsTutorialActive || IsCupNews) return;
        PointAt(_CareerCard.Object);
        var lesson = MenuLessons.FindNext(checkAfterMenuShown);
        // Without a won first match the locker room lesson is marked as learnt unseen, and
        // Friends, which waits for it, can come at a later check.
        if (lesson == MenuLessons.FreeBag) Teach(lesson, _BagButton.Object);
        else if (lesson == MenuLessons.LockerRoom && !MenuLessons.HasWonFirstMatch) MenuLessons.Learn(lesson);
        else if (lesson == MenuLessons.LockerRoom)
        {
            ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._Locker_Tip);
            Teach(lesson, UiBottomBar.Instance._LockerButton.Object);
        }
        else if (lesson is not null && _Modes.Object.Find(cardsOfLessons[lesson]) is { Active: true } card)
        {
            PointAt(card);
            Teach(lesson, card);
        }
    }

    /// <summary>Who comes back to the window hears only of what is new.</summary>
    protected override void OnFocusChanged(bool focused)
    {
        // With false, FindNext can return only the free bag or the tournament.
        if (focused && isShown) CheckForTutorials(checkAfterMenuShown: false);
    }

    private void PointAt(SceneObject card)
    {
        _NextMark.Object.SetParent(card, keepWorldPose: false);
        _NextMark.Object.SetActive(true);
    }

    private void Teach(string lesson, SceneObject button)
    {
        if (TutorialManager.GetTutorial(lesson) is not { } known || !known) return;
        TutorialManager.OnTutorialFinsihed.AddOnce(HandleOnTutorialFinished);
        TutorialManager.OnTutorialSkipped.AddOnce(HandleOnTutorialSkipped);
        TutorialManager.StartTutorial(lesson, target: button.Get<BoxCollider>());
    }

    /// <summary>The press that ends a lesson has already pressed its button, unless it ended by itself.</summary>
    private void HandleOnTutorialFinished(Tutorial tutorial)
    {
        TutorialManager.OnTutorialFinsihed.Remove(HandleOnTutorialFinished);
        if (!isShown) return;
        // The mini game has an entry among the cards too, but is caught before the lookup because
        // it opens through its own handler.
        if (tutorial.Name == MenuLessons.FreeBag) HandleOnFreeBagClick();
        else if (tutorial.Name == MenuLessons.LockerRoom) UiBottomBar.Instance.OnClickLockerRoom();
        else if (tutorial.Name == MenuLessons.MiniGame) HandleOnMiniGameClicked();
        else if (cardsOfLessons.TryGetValue(tutorial.Name, out var mode)) OnModeSelect(mode);
    }

    private void HandleOnTutorialSkipped(Tutorial tutorial)
    {
        TutorialManager.OnTutorialSkipped.Remove(HandleOnTutorialSkipped);
        if (!isShown) return;
        // Only lessons with a card are learnt by skipping; the free bag and the locker room are
        // not marked here.
        if (cardsOfLessons.ContainsKey(tutorial.Name)) MenuLessons.Learn(tutorial.Name);
    }
}
