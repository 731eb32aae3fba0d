/*
 * Unlocks a feat in the running game and follows it from payment to announcement to list. The
 * event is raised by hand, the panel stops the clock and leaves by itself, and then a list of
 * names is handed in as unlocked. The list screen is opened last, because it has to show what that
 * call changed.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What a feat pays, how long the game waits for its announcement, and where it is listed.</summary>
public sealed class AchievementTests : FlowTest
{
    [Fact]
    public void A_feat_pays_and_lets_the_game_go_on_by_itself()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        Assert.All(Enum.GetValues<AchievementType>(), static type => Assert.InRange(AchievementManager.GetAchievementData(type).CrownReward, 50, 500));

        var panel = GuiManager.Instance.achievementPanel;
        Assert.False(panel.Object.Active);
        var cash = PlayerIOManager.UserData.pSoftCurrency;
        AchievementManager.OnAchievementUnlocked.Raise(AchievementManager.GetAchievementData(AchievementType.CarFire));
        StepSeconds(1);
        // The 50 are paid at once, and the clock stands at 0 while the panel is up.
        Assert.Equal((cash + 50, true, 0f), (PlayerIOManager.UserData.pSoftCurrency, panel.isInteractive, Clock.Scale));
        // Nobody presses anything: seven seconds after the event the panel must be gone and the
        // clock running.
        StepSeconds(6);
        Assert.Equal((false, 1f), (panel.isShown, Clock.Scale));

        // The unknown name comes first to show that it is logged and does not keep the next one
        // from being unlocked.
        AchievementManager.HandleGetAchievements(["Nothing", "CarFire"]);
        Assert.True(AchievementManager.GetAchievementData(AchievementType.CarFire).Unlocked);
        Assert.Contains(Logged, static l => l.Text.Contains("not recognized. - Nothing", StringComparison.Ordinal));

        AchievementsPanel list = null;
        GuiManager.Open<AchievementsPanel>("common.gpak/Achievements", opened => list = opened);
        StepSeconds(1);
        var feats = list.GetAllInChildren<AchievementSlot>();
        // There is a slot for each feat, and CarFire's is the only open one.
        Assert.Equal(("Burning rubber", Enum.GetValues<AchievementType>().Length), (Assert.Single(feats, static feat => !feat.isLocked).title.Text, feats.Count));
    }
}
