/*
 * Leads a new player through two lessons, putting on a reward and then leaving the room.
 * SetOptionMode runs the check whenever it fills the shelf; the check gives both lessons a button
 * as target and starts the first after a short wait. The handler, added in OnBegin, opens the
 * reward's shelf when the first ends and raises OnSelectOk when the second does, as the home
 * button would.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>A new player learns here how to put on what was in his first bag.</summary>
public sealed partial class LockerRoomPanel
{
    private const string EquipLesson = "TutorialEquipItem";
    private const string LeaveLesson = "TutorialLeaveLocker";

    /// <summary>The kind of the first article of the first bag that the player has got.</summary>
    private static ArticleType? FirstReward =>
        BagManager.GetRewardItemsOfType(BagManager.Prob_RuleKey_Default, "FTUE", Rewards.Item.Type.AvatarItem)
            .Find(static item => PlayerIOManager.UserData.IsItemOwned(item.ID)) is { } owned ? CatalogueManager.GetArticleByID(owned.ID)?.type : null;

    private void CheckForLockerRoomTutorials()
    {
        // A key that was never stored reads as -1, which keeps the lesson from starting.
        if (TutorialManager.IsTutorialComplete(LeaveLesson) || Preferences.GetInt("PMSAFB", -1) < 0
            || !TutorialManager.IsTutorialComplete("TutorialIntroduceLockerRoom") || TutorialManager.IsTutorialComplete(EquipLesson)) return;
        if (TutorialManager.GetTutorial(EquipLesson) is not { } equip || !equip) return;
        // Null or a kind outside hair to shoes fails this pattern; a lesson still without a target
        // then waits for the next filled shelf.
        if (!equip.target && FirstReward is >= ArticleType.hair and <= ArticleType.shoes and var kind) equip.target = ButtonOf(kind).Get<BoxCollider>();
        if (!equip.target) return;
        if (TutorialManager.GetTutorial(LeaveLesson) is { } leave && leave && !leave.target) leave.target = btnHome.Get<BoxCollider>();
        StartRoutine(StartTutorial());
    }

    private static IEnumerator StartTutorial()
    {
        yield return Wait.Seconds(0.5f);
        TutorialManager.StartTutorial(EquipLesson);
    }

    private void HandleOnTutorialFinsihed(Tutorial tutorial)
    {
        // With no owned reward the shelf stays as it is.
        if (tutorial.Name == EquipLesson && FirstReward is { } kind) OpenShelf(kind);
        if (tutorial.Name != LeaveLesson) return;
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._Locker_Back);
        Preferences.Set("FreeBagTut", 0);
        OnSelectOk.Raise();
    }
}
