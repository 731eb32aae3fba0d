namespace Ostrelle.Game;

/// <summary>What a lesson speaks of without wanting it pressed: it is pointed at, and the player plays on.</summary>
internal static class LessonSubject
{
    private static Hud Hud => FTUEManager.HasInstance() ? FTUEManager.Instance._Hud : null;

    private static FreeKickMiniGamePanel Cards => FreeKickManager.Instance ? FreeKickManager.Instance._MiniGamePanel : null;

    private static Collectibles Item => Scenes.FindFirst<Collectibles>();

    private static GoalieBody Keeper => Scenes.FindFirst<GoalieBody>();

    /// <summary>A widget, or a thing on the pitch; none for most lessons.</summary>
    public static SceneObject Of(Tutorial lesson) => lesson.Name switch
    {
        "TutorialShowTime" when Hud => Hud.lifeCountPanel.scoreLabel.Object.Parent,
        "TutorialTimer" when Hud => Hud.lifeCountPanel._TimerText.Object.Parent,
        "TutorialKeepGoing" or "TutorialScore" when Hud => Hud._TargetObjective._TitlePanel.Object.Parent,
        "TutorialCollect" when Item => Item.Object,
        "TutorialGoalie" when Keeper => Keeper.CenterMass.Object,
        "TutorialFKCardWinnings" or "TutorialFKTotalWinnings" when Cards => Cards._TotalCashReward.Object,
        "TutorialFKCollect" when Cards => Cards._CollectRewardsBtn.Object,
        _ => null,
    };
}
