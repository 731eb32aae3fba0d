namespace Ostrelle.Game.Tests;

/// <summary>The prize of last week's event, on its own screen.</summary>
public sealed class WeeklyPrizeTests : GameTest
{
    [Theory]
    [InlineData("Coins", 500, 0)]
    [InlineData("Cash", 0, 5)]
    public void A_prize_is_paid_once(string type, int soft, int hard)
    {
        Localization.Source = Startup.ReadTexts;
        ResourceManager.Init();
        UserData.Load();
        var prize = new ServerAwards { rewardName = AwardCategory.TournamentAward, rewardsType = type, rewardsValue = soft + hard };
        WaitingAwards.Add([prize]);
        var before = (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency);
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, "pftournamentreward.gpak"), out _);
        var screen = bundle.Get<SceneObject>("Panel - TournamentWeeklyRewards").Clone(WidgetRoot.Create().Object).Get<UiTournamentRewards>();
        screen.SetReward(prize);
        screen.Show(true);
        StepSeconds(1);
        screen.OnClickCollectRewards();
        screen.OnClickCollectRewards();
        Assert.Equal((before.SoftCurrency + soft, before.HardCurrency + hard), (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency));
        Assert.Empty(WaitingAwards.All);
    }
}
