/*
 * Pays a tournament prize through the shipped reward screen and checks balances, waiting list and
 * log. The prize goes into WaitingAwards first, then the screen is cloned from its bundle, given
 * the same prize, shown and pressed.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The prize of last week's event, on its own screen.</summary>
public sealed class WeeklyPrizeTests : GameTest
{
    /// <summary>The player has 20 of each, and nobody comes to owe anything.</summary>
    [Theory]
    [InlineData("Coins", 500, 520, 20)]
    [InlineData("Cash", 5, 20, 25)]
    [InlineData("Coins", -500, 0, 20)]
    [InlineData("Cash", -5, 20, 15)]
    public void A_prize_is_paid_once(string type, int amount, int soft, int hard)
    {
        Localization.Source = Startup.ReadTexts;
        ResourceManager.Init();
        UserData.Load();
        var prize = new ServerAwards { rewardName = AwardCategory.TournamentAward, rewardsType = type, rewardsValue = amount };
        WaitingAwards.Add([prize]);
        (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency) = (20, 20);
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, "pftournamentreward.gpak"), out _);
        var screen = bundle.Get<SceneObject>("Panel - TournamentWeeklyRewards").Clone(WidgetRoot.Create().Object).Get<UiTournamentRewards>();
        screen.SetReward(prize);
        screen.Show(true);
        StepSeconds(1);
        screen.OnClickCollectRewards();
        // The second press must change nothing: 20 and 500 coins make 520, not 1020.
        screen.OnClickCollectRewards();
        // Coins go to the soft balance and Cash to the hard one. A debit stops at zero: 20 less
        // 500 leaves 0.
        Assert.Equal((soft, hard), (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency));
        Assert.Empty(WaitingAwards.All);
        // The payment is logged under the kind Exception, so a single such line also rules out a
        // second payment or a real failure.
        Assert.Contains($"Rewarded user with {amount} {type} ", Assert.Single(Logged, static line => line.Kind == LogKind.Exception).Text);
    }
}
