/*
 * Supplies the wares of the shop, the locker room, the energy refill, the promotions, the career
 * gate and the arena. Most sources go through the game's own catalogue and yield a function for
 * each entry, which opens the place, finds the entry's tile and returns its price label, the
 * action that buys it and what it promises. Many promised amounts are read from the screen, so a
 * wrong label fails like a wrong delivery. Where chance decides, the same seed is set before the
 * forecast and before the purchase, so that both draw alike.
 */
using System.Globalization;
using Kind = Ostrelle.Game.Rewards.Item.Type;

namespace Ostrelle.Game.Tests;

/// <summary>What is sold outside the matches.</summary>
public sealed partial class PriceTests
{
    /// <summary>
    /// Offers without a price are left out, as Buy insists on one above zero. The tile only opens
    /// the popup; the popup's OnBuy pays, and its icon and number are the promise.
    /// </summary>
    private IEnumerable<Func<Ware>> Store() => ZVStoreData.pCatalogue._MarketItems.Where(static offer => offer._Price > 0).Select<ZVMarkeItem, Func<Ware>>(offer => () =>
    {
        EnterShop("Store");
        Scenes.FindAll<UiPurchaseItem>().First(tile => tile._Name.Text == Localization.Get(offer._Name)).OnClickingBuy();
        StepSeconds(0.5f);
        var popup = Scenes.FindFirst<PurchasePopUp>();
        return new(popup._Cost, Read(popup._PurchaseIcon), popup.OnBuy, (Read(popup._RewardingIcon).ToString(), Read(popup._Value)));
    });

    /// <summary>Each in the shop and as an offer, also for who has all the clothes in it, and then all the balls.</summary>
    private IEnumerable<Func<Ware>> Bags()
    {
        SaleBagManager.pSaleData._RuleSet._UIAppearanceProbability = 0;
        // Ownership grows from pass to pass. Null equals no item's type, so the first pass adds
        // nothing; the second adds the clothes, the third the balls on top. Four bags would make 3
        // × 4 × 2 = 24 wares.
        foreach (var owned in new Kind?[] { null, Kind.AvatarItem, Kind.BallCard })
            foreach (var sale in SaleBagManager.pSaleData._RuleSet._SaleData)
            {
                // The filter is asked item by item while the loop adds, so an item that the list
                // names twice is added once.
                foreach (var item in BagManager.GetAllRewards(sale._BagID).Where(item => item._Type == owned && !Player.IsItemOwned(item.ID))) Player.AddToOwnedItems(item.ID, 1, inSave: false);
                yield return () =>
                {
                    EnterShop("Bags");
                    var tile = Scenes.FindAll<UiPurchaseBagTemplate>().First(tile => tile.Name == sale._BagID);
                    var rewards = Draw(sale._BagID);
                    // The premium text must stand there exactly when two of the rewards are
                    // clothes or balls, and must not with one or three.
                    Assert.Equal(rewards.Count(static reward => reward.Type is Kind.AvatarItem or Kind.BallCard) == 2, tile._Description.Text == Localization.Get("bag_holds_Premium"));
                    return Surprise(tile._Amount, tile._NumberOfItems, rewards, tile.Buy);
                };
                yield return () =>
                {
                    if (!Scenes.FindFirst<UiSaleBagOffer>()) GuiManager.Open<UiSaleBagOffer>(UiSaleBagOffer._BundlePath, panel =>
                    {
                        // The panel makes its own draw while it is filled, and the seed makes it
                        // the one that Draw foretells below.
                        Chance.Seed(1);
                        panel.Fill(sale);
                    });
                    StepSeconds(1);
                    var offer = Scenes.FindFirst<UiSaleBagOffer>();
                    return Surprise(offer._DiscountedLabel, offer._Contents, Draw(sale._BagID), offer.OnBuy);
                };
            }
    }

    private static List<BagManager.Reward> Draw(string bag)
    {
        Chance.Seed(1);
        return BagManager.GetRewardsFor(BagManager.Prob_RuleKey_Default, bag);
    }

    /// <summary>
    /// Checks the number of items on the label, then turns each reward into the key under which
    /// TakeStock counts it. This happens before the purchase, which matters for balls: of five
    /// cards only three count if the player lacks no more than three.
    /// </summary>
    private static Ware Surprise(Label price, Label count, List<BagManager.Reward> rewards, Action buy)
    {
        Assert.Equal(string.Format(Localization.Get("fixed_items"), rewards.Count), count.Text);
        return new(price, Money.Gold, Open, [.. rewards.Select(static reward => reward.Type switch
        {
            Kind.Gold or Kind.Cash => (Money.Of(reward.Type).ToString(), reward.Quantity),
            Kind.Energy => (nameof(CurrencyType.Energy), reward.Quantity),
            Kind.Booster => (BoosterManager.GetKey(reward.ID), reward.Quantity),
            Kind.BallCard => (CardManager.GetKey(reward.ID), Math.Min(reward.Quantity, CardManager.GetRemainingQuantityForItem(reward.ID))),
            _ => (reward.ID, reward.Quantity),
        })]);

        void Open()
        {
            // Showing the ware has used up random numbers, so the seed is set once more to get the
            // foretold rewards.
            Chance.Seed(1);
            buy();
            // Goes back out of the bag's screens until none shows. After a failed purchase there
            // is no bag, and the loop ends at once.
            while (UIBagController.pIsBagShowing)
            {
                if (UiRewardsBagScreen.Instance) UiRewardsBagScreen.Instance.ExecuteBackButton();
                StepSeconds(0.2f);
            }
        }
    }

    /// <summary>
    /// One ware for each way to pay: a rule with two costs gives options 0 and 1, and the option
    /// picks both the row that is read and the button that is pressed.
    /// </summary>
    private IEnumerable<Func<Ware>> Boosters() =>
        from rule in BoosterManager.GetRulesList()
        where !rule._ForSagaMode
        from option in Enumerable.Range(0, rule._CostDetails._Details.Count)
        select (Func<Ware>)(() =>
        {
            EnterShop("Boosters");
            Scenes.FindFirst<UiPurchaseBoosters>().OnTileClicked(Scenes.FindAll<PurchaseBoosterTemplate>().First(tile => tile.Rule == rule));
            StepSeconds(0.5f);
            var popup = Scenes.FindFirst<PurchaseBoosterPopup>();
            var row = popup._BoosterCostInfo[option];
            return new(row._CostLabel, Read(row._CurrencySprite), () => popup.HandleOnBuyClick(option), (BoosterManager.GetKey(rule._Key), Read(row._xCharges)));
        });

    /// <summary>Those that the player lacks when he may take some into a match.</summary>
    private static IEnumerable<Func<Ware>> Picks() => BoosterManager.GetRulesList().Where(static rule => !rule._ForSagaMode).Select<BoosterRuleSet, Func<Ware>>(static rule => () =>
    {
        GuiManager.Open<InGameSelectingBoosterPanel>("ingameboosterpanel.gpak/Panel-InGameBooster");
        StepSeconds(1);
        var panel = Scenes.FindFirst<InGameSelectingBoosterPanel>();
        var row = Scenes.FindAll<SelectBoosterTemplate>().First(row => row.Rule == rule);
        return new(row._Cost, Read(row._CurrencySprite), () =>
        {
            panel.Pick(row);
            // Goes after a failed try too, so that the next call finds the row in a new panel and
            // not in an old one.
            panel.Object.DestroyNow();
        }, (BoosterManager.GetKey(rule._Key), 1));
    });

    /// <summary>
    /// The filter is lazy: whether a ball is owned is asked when its turn comes, after the earlier
    /// purchases.
    /// </summary>
    private IEnumerable<Func<Ware>> Balls() => LockerRoomLogic.articleCat.balls.Where(static ball => !Player.IsItemOwned(ball.ID)).Select<BallStyle, Func<Ware>>(ball => () =>
    {
        EnterShop("Balls");
        var tile = Scenes.FindAll<UiBallsMenuItem>().First(tile => tile.Name == ball.ID);
        return new(tile._Price, Read(tile._BuyCurrency), () => tile._BuyButton.Send("OnClick"), (ball.ID, 1));
    });

    /// <summary>Outfits, and the colours for his name.</summary>
    private IEnumerable<Func<Ware>> Clothes()
    {
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        PlayUntil(static () => Scenes.FindFirst<LockerRoomPanel>() is { } panel && panel.itemPanel.mSlotsList.Any(), 5);
        StepSeconds(1);
        var panel = Scenes.FindFirst<LockerRoomPanel>();
        // The loop stretches over all the purchases, and a copy keeps it going even if the list
        // changes meanwhile.
        foreach (var outfit in LockerRoomLogic.outfitCat.outfits.ToArray())
            yield return () =>
            {
                panel.HandleOnOutfitsClicked();
                Step(10);
                var tile = panel.itemPanel.GetItemWithID(outfit.ID);
                Press(tile);
                var price = tile._BuyButtonCostWidget;
                // The stock knows no outfits, only their parts: one of three parts brings three
                // things, one of each.
                return new(price._Label, Read(price._Sprite), tile.HandleOnBuyClicked, [.. outfit.Parts.Select(static part => (part.ID, 1))]);
            };
        panel.customJerseyPanel.HandleOnCustomJerseyToggle();
        Step(2);
        yield return () =>
        {
            // Single also demands that exactly one colour is still locked. The failed try leaves
            // it so for the second call.
            panel.customJerseyPanel.Object.GetAllInChildren<CustomJerseyColorSlot>().Single(static slot => slot.isLocked).HandleOnClick();
            var question = GuiManager.Instance.purchaseConfirmationPanel;
            return new(question.lblOkayText, Money.Cash, question.Okay, (Rainbow, 1));
        };
    }

    /// <summary>The less energy is left, the more it costs.</summary>
    private static IEnumerable<Func<Ware>> Refills() => PlayerIOManager.Energy._FullRefillValues.Select<FullRefillSetUp, Func<Ware>>(static range => () =>
    {
        // Takes the lowest energy of the range, so that the panel shows this range's price. If it
        // then reads "10/10" with 3 left, the refill must bring 7.
        var (energy, left) = (PlayerIOManager.Energy, range._EnergyRange._Min);
        Player.energyData.energyCount = left;
        LivesRefillPanel.ShowEnergyPanel();
        StepSeconds(1);
        var panel = LivesRefillPanel.Instance;
        return new(panel._FullLivesCostLabel, Money.Gold, panel.OnRefillFullLiveClick, (nameof(CurrencyType.Energy), int.Parse(panel._FullLivesLabel.Text.Split('/')[0]) - left));
    });

    private IEnumerable<Func<Ware>> Offers() => SalePromoManager.pSalePromoItems.Items.Select<SalePromoItemData, Func<Ware>>(offer => () =>
    {
        // Each offer is visited one day after its start, so the clock may also jump back between
        // two of them.
        Wall.Now = DateTime.SpecifyKind(DateTime.Parse(offer._StartTime, CultureInfo.InvariantCulture), DateTimeKind.Utc).AddDays(1);
        SalePromoPanel.ShowSalePromoPanel(bypassExclusive: true);
        StepSeconds(1);
        var panel = Scenes.FindFirst<SalePromoPanel>();
        var goods = panel._Table.Object.GetAllInChildren<SalePromoItem>().Select(static item => int.Parse(string.Concat(item._Count.Text.Where(char.IsDigit))));
        // Rewards and labels are paired by position, so the table must keep the order of the data.
        // Energy here means hours without limit, not units.
        return new(panel._Price, Money.Gold, panel.OnBuy, [.. offer.PromoRewards.Zip(goods, static (reward, count) => (reward.RewardType == SalePromoItemData.SaleRewardType.Energy ? Hours : Money.Of(reward.RewardType).ToString(), count))]);
    });

    private IEnumerable<Func<Ware>> Gate()
    {
        const int Levels = 20;
        // Levels 0 to 19 count as played with one ball of three, which leaves slot 20, where the
        // gate stands, as the next.
        Player.pCareerProgress = [.. Enumerable.Range(0, Levels).Select(static level => new MatchInfo { index = level, highScore = 300, matchBalls = [true, false, false] })];
        GoToMap();
        yield return () =>
        {
            if (!Scenes.FindFirst<UnlockGatePanel>()) CareerMap.MapSlots[Levels].OnMatchSlotPressed.Raise(Levels);
            PlayUntil(static () => Scenes.FindFirst<UnlockGatePanel>(), 5);
            var gate = Scenes.FindFirst<UnlockGatePanel>();
            return new(gate._CostLabel, Money.Gold, gate.OnSkipGate, (Gates, 1));
        };
    }

    private IEnumerable<Func<Ware>> Arena()
    {
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        yield return () =>
        {
            PlayUntil(static () => UiStageSelection.HasInstance() && UiStageSelection.Instance.isInteractive && UiStageSelection.Instance._Grid.Object.Children.Count > 0, 10);
            var card = UiStageSelection.Instance._Grid.Get<CenterOnChild>().Centered;
            // Brings nothing: the entry is only paid, and the stock must shrink by just that. Who
            // can't pay lands in the shop, so there is no match to wait for.
            return new(card.Get<UiStageInfo>()._Price, Money.Cash, () =>
            {
                UiStageSelection.Instance.OnSelectingMode(card);
                StepSeconds(1);
                // The match takes it when it begins.
                if (!UiShop.HasInstance()) PlayUntil(static () => ZVMatch.mLocalMatch?.GetStatus() == ZVMatch.Status.Started, 40);
            });
        };
    }

    private void GoToMap()
    {
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(static () => IsAtMap, 10);
        StepSeconds(2);
    }

    /// <summary>
    /// Called for each try, because LeaveStores goes back out of the shop after every purchase.
    /// </summary>
    private void EnterShop(string tab)
    {
        UiShop.ShowUi(tab, "");
        PlayUntil(static () => UiShop.HasInstance() && UiShop.Instance.isShown && !GuiManager.pProcessing, 5);
        StepSeconds(1);
    }

    /// <summary>
    /// An icon that is neither gold nor cash is taken for energy.
    /// </summary>
    private static CurrencyType Read(SpriteWidget icon) =>
        new[] { Money.Gold, Money.Cash }.FirstOrDefault(money => Money.GetIcon(money) == icon.SpriteName, CurrencyType.Energy);

    /// <summary>
    /// Reads "×1,500" as 1500.
    /// </summary>
    private static int Read(Label number) => int.Parse(number.Text.TrimStart('×'), NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
}
