/*
 * Gives a player money, boosters and balls and opens the view of the shop that Part names. Open
 * runs as a routine that the base class starts: bag looks and the sale manager come first, then
 * the game's data, then the player's goods, and the switch last. The popups have no direct way in,
 * so their cases open a tab and set off its item after a delay.
 */
using System.Collections;
using System.Globalization;

namespace Ostrelle.Desktop;

/// <summary>The shop of a player with some money: "shop-store", "shop-balls", "shop-bags", "shop-boosters", "shop-short" as it opens over a match, the popups "shop-offer", "shop-ball", "shop-booster" and "shop-sale", a bag from there with "shop-bought", and "shop-pick" before a match.</summary>
internal sealed class ShopScene : ScreenShow
{
    protected override IEnumerator Open()
    {
        ScreenStage.AddBags();
        new SceneObject("Sales").Add<SalePromoManager>();
        yield return ScreenStage.Load();
        var player = PlayerIOManager.UserData;
        (player.HardCurrency, player.SoftCurrency) = (1250, 8400);
        BoosterManager.AddQuantityToInventory(3, "FireBall");
        // The index serves as the amount: none of the first ball, one of the second, two of the
        // third.
        foreach (var (ball, index) in LockerRoomLogic.articleCat.balls.Select(static (ball, index) => (ball, index))) CardManager.AddQuanitityForItem(ball.ID, index);
        new SceneObject("Player").Add<Mannequin>().ball = LockerRoomLogic.articleCat.balls[0];
        // Between the seasons' offers one is on all the same.
        var offer = SalePromoManager.pSalePromoItems!.Items[0];
        // The period runs from a fixed past day to three days from now. The invariant culture
        // keeps the written form the same on every machine.
        if (!SalePromoManager.IsSalePromoAvailable())
            (offer._StartTime, offer._EndTime) = ("01/01/2020 12:00 AM", DateTime.UtcNow.AddDays(3).ToString("MM/dd/yyyy hh:mm tt", CultureInfo.InvariantCulture));
        Bring("mainmenu.gpak", "TopBar");
        switch (Part)
        {
            case "short": PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, callback: null, price: 1400); break;
            case "sale":
                UiShop.ShowUi("Store", "");
                // The item is looked up when the delay ends, not when it is set, since ShowUi has
                // to bring it first.
                Delay(static () => Scenes.FindFirst<ShopSalePromoItem>()!.OnBuyNowClicked(), 1);
                break;
            case "pick":
                // Without clearing the color, the street behind stays visible.
                Root.Get<Camera>()!.Clear = ClearMode.DepthOnly;
                CutsceneScene.Build("cutscene-street-2").Clone(Object.Parent);
                yield return Wait.Seconds(1);
                GuiManager.Open<InGameSelectingBoosterPanel>("ingameboosterpanel.gpak/Panel-InGameBooster"); break;
            case "offer":
                UiShop.ShowUi("Store", "");
                Delay(static () => Scenes.FindAll<UiPurchaseItem>()[2].OnClickingBuy(), 1);
                break;
            case "ball":
                UiShop.ShowUi("Balls", "");
                Delay(static () => Scenes.FindAll<UiBallsMenuItem>()[1].SetupBallPopUp(), 1);
                break;
            case "booster":
                UiShop.ShowUi("Boosters", "");
                Delay(static () => Scenes.FindFirst<UiPurchaseBoosters>()!.OnTileClicked(Scenes.FindFirst<PurchaseBoosterTemplate>()), 1);
                break;
            case "bought":
                UiShop.ShowUi("Bags", "");
                Delay(static () => Scenes.FindFirst<UiPurchaseBagTemplate>()!.Buy(), 1);
                break;
            // "balls" opens the tab "Balls". Part must not be empty, as its first letter is read.
            default: UiShop.ShowUi(char.ToUpperInvariant(Part[0]) + Part[1..], ""); break;
        }
    }
}
