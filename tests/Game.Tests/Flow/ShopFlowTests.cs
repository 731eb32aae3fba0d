namespace Ostrelle.Game.Tests;

/// <summary>The ways into the shop, through it and back.</summary>
public sealed class ShopFlowTests : FlowTest
{
    private static bool IsInShop => UiShop.HasInstance() && UiShop.Instance.isShown && !GuiManager.pProcessing;

    [Fact]
    public void A_player_buys_in_the_shop_and_comes_back_to_the_menu()
    {
        Arrive();
        var before = Screens();
        UiBottomBar.Instance.OnShopClick();
        UiShop.LoadStoreWithType(CurrencyType.SoftCurrency, spring: true);
        PlayUntil(static () => IsInShop && Scenes.FindFirst<UiPurchaseItem>(), 5);
        Assert.False(UiMainMenu.Instance.isShown);

        var player = UserData.pInstance;
        var offer = Scenes.FindAll<UiPurchaseItem>().First(static tile => tile._Value.Text == "100");
        offer.OnClickingBuy();
        StepSeconds(0.5f);
        var popup = Scenes.FindFirst<PurchasePopUp>();
        popup.OnBuy();
        popup.OnBuy();
        Assert.Equal((95, 100), (player.HardCurrency, player.SoftCurrency));

        UiShop.ChangeTab("Bags");
        PlayUntil(static () => Scenes.FindFirst<UiPurchaseBagTemplate>(), 5);
        StepSeconds(0.5f);
        UiShop.Instance.OnBack();
        PlayUntil(static () => UiMainMenu.Instance.isShown && !UiShop.HasInstance(), 5);
        StepSeconds(1);
        Assert.Equal(before, Screens());
        Assert.DoesNotContain(Logged, static l => l.Kind is LogKind.Exception or LogKind.Error);
    }

    private static string Screens() => string.Join(' ', GuiPanel.activePanels.Where(static p => p).Select(static p => p.Name).Order());

    private void Arrive()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 5);
        StepSeconds(2);
        (UserData.pInstance.HardCurrency, UserData.pInstance.SoftCurrency) = (100, 0);
        Logged.Clear();
    }
}
