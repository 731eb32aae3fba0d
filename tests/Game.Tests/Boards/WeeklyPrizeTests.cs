namespace Ostrelle.Game.Tests;

/// <summary>The prize of last week's event, on its own screen.</summary>
public sealed class WeeklyPrizeTests : GameTest
{
    [Theory]
    [InlineData("Coins|500|900|2", 500, 0)]
    [InlineData("Cash|5|900|2", 0, 5)]
    [InlineData("Coins|many|900|2", 0, 0)]
    public void A_prize_is_paid_once(string prize, int soft, int hard)
    {
        Localization.Source = Startup.ReadTexts;
        ResourceManager.Init();
        UserData.Load();
        Preferences.Set(AwardCategory.TournamentAward, prize);
        var before = (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency);
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, "pftournamentreward.gpak"), out _);
        var screen = bundle.Get<SceneObject>("Panel - TournamentWeeklyRewards").Clone(WidgetRoot.Create().Object).Get<UiTournamentRewards>();
        screen.SetReward(prize);
        screen.Show(true);
        StepSeconds(1);
        screen.OnClickCollectRewards();
        screen.OnClickCollectRewards();
        Assert.Equal((before.SoftCurrency + soft, before.HardCurrency + hard), (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency));
        Assert.False(Preferences.Has(AwardCategory.TournamentAward));
    }
}
