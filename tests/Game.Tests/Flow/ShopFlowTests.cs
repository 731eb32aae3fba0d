/*
 * Follows a player through the shop, the store that opens over other screens, and the panels for
 * bags, boosters, balls, energy and offers. Each test begins with Arrive, which launches the game
 * without a service, waits for the menu, gives him 100 gold and no cash and empties the log. The
 * tests then call the handlers of the screens or click by WidgetCamera, and step the game's time
 * between, as screens need it to load and to move. Screens() notes the active panels, so that a
 * test can tell whether the way back restored them. GetWayToPay, FindBall, BeginSale and OpenSale
 * bring about what several tests share.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The ways into the shop, through it and back.</summary>
public sealed class ShopFlowTests : FlowTest
{
    /// <summary>
    /// The shop counts as entered when nothing is being processed over it any more; before that,
    /// presses would come too early.
    /// </summary>
    private static bool IsInShop => UiShop.HasInstance() && UiShop.Instance.isShown && !GuiManager.pProcessing;

    [Fact]
    public void A_player_buys_in_the_shop_and_comes_back_to_the_menu()
    {
        Arrive();
        // Compared again at the very end, to find a panel that is left over or missing.
        var before = Screens();
        UiBottomBar.Instance.OnShopClick();
        // Asks for the shop a second time before a frame has passed; one shop has to come of it.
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
        // 100 cash cost 5 gold. Had the second press been charged too, there would be 90 gold and
        // 200 cash.
        Assert.Equal((95, 100), (player.HardCurrency, player.SoftCurrency));

        // A tab is taken as filled once there is a component of its goods below the shop.
        foreach (var (tab, goods) in new[] { ("Bags", typeof(UiPurchaseBagTemplate)), ("Boosters", typeof(PurchaseBoosterTemplate)), ("Balls", typeof(UiBallsMenuItem)) })
        {
            UiShop.ChangeTab(tab);
            PlayUntil(() => UiShop.Instance.Object.GetAllInChildren<BaseBehaviour>().Exists(goods.IsInstanceOfType), 5);
            StepSeconds(0.5f);
        }
        // Asked for again while it leaves, it comes back; the menu used to be lost below it.
        UiShop.Instance.OnBack();
        // After four frames the shop is still on its way out, which is the moment this test is
        // about.
        Step(4);
        UiTopBar.Instance.OnGoldClick();
        StepSeconds(2);
        Assert.True(IsInShop);
        UiShop.Instance.OnBack();
        PlayUntil(static () => UiMainMenu.Instance.isShown && !UiShop.HasInstance(), 5);
        StepSeconds(1);
        Assert.Equal(before, Screens());
        // Arrive has emptied the log, so an error found here comes from this visit.
        Assert.DoesNotContain(Logged, static l => l.Kind is LogKind.Exception or LogKind.Error);
    }

    /// <summary>Nothing has to be scrolled there, and nothing covers anything else.</summary>
    [Theory]
    [InlineData("Store", typeof(UiPurchaseItem))]
    [InlineData("Balls", typeof(UiBallsMenuItem))]
    [InlineData("Bags", typeof(UiPurchaseBagTemplate))]
    [InlineData("Boosters", typeof(PurchaseBoosterTemplate))]
    public void On_a_monitor_all_goods_are_in_sight(string tab, Type goods)
    {
        Arrive();
        (Screen.Width, Screen.Height) = (1280, 720);
        UiShop.ShowUi(tab, "");
        PlayUntil(static () => IsInShop, 5);
        StepSeconds(1.5f);
        var tiles = UiShop.Instance.Object.GetAllInChildren<BaseBehaviour>().Where(goods.IsInstanceOfType).Select(static tile => ((WidgetTransform)tile.Transform).WorldBounds).ToArray();
        // Assert.All passes on an empty list, and this guards against that.
        Assert.True(tiles.Length > 2);
        var tabs = ((WidgetTransform)UiShop.Instance._StoreTab.Transform).WorldBounds.Max.Y;
        Assert.All(tiles, tile =>
        {
            // The tiles have to lie between the upper edge of the tabs and 768 - 174 = 594, with
            // both their lower and their upper edge.
            Assert.InRange(tile.Min.Y, tabs, 768 - 174);
            Assert.InRange(tile.Max.Y, tabs, 768 - 174);
            // 1365 is 768 × 1280 / 720, so it goes with this window. The larger of the two
            // distances from the middle has to leave 50 free at the side.
            Assert.True(Math.Max(-tile.Min.X, tile.Max.X) < 1365 - 50, $"{tile.Min} to {tile.Max}");
            // A tile overlaps itself, so exactly one match means that it overlaps no other.
            Assert.Single(tiles, other => other.Min.X < tile.Max.X && tile.Min.X < other.Max.X && other.Min.Y < tile.Max.Y && tile.Min.Y < other.Max.Y);
        });

        (Screen.Width, Screen.Height) = (720, 1280);
        // The window is turned upright while the shop is open; the lists have to stand at their
        // beginning and not where the wide layout left them.
        StepSeconds(0.5f);
        Assert.All(Scenes.FindAll<ScrollView>(), static list => Assert.Equal(Vector2.Zero, list.Offset));
    }

    /// <summary>Their row stood half outside the window, and the list began at the rare ones.</summary>
    [Fact]
    public void The_balls_stand_where_they_were_when_the_player_comes_back_to_them()
    {
        Arrive();
        (Screen.Width, Screen.Height) = (720, 1280);
        UiShop.ShowUi("Balls", "");
        var places = new List<Vector3[]>();
        for (var visit = 0; visit < 2; visit++)
        {
            UiShop.ChangeTab("Balls");
            PlayUntil(static () => IsInShop, 5);
            StepSeconds(2);
            var shelves = Scenes.FindFirst<UiPurchaseBalls>()._Shelves;
            // Takes the group buttons and the shelves in the order of their children, so a changed
            // order fails as well as a moved part.
            places.Add([.. shelves._ToggleSubGroupGrid.Object.Children.Concat(shelves._ParentTable.Object.Children).Select(static part => part.Transform.Position)]);
            UiShop.ChangeTab("Store");
            StepSeconds(2);
        }
        // Compares without any tolerance: the same number of parts at exactly the same positions.
        Assert.Equal(places[0], places[1]);
    }

    /// <summary>A long text ran into the time below it.</summary>
    [Theory]
    [InlineData("English", 720, 1280)]
    [InlineData("Deutsch", 720, 1280)]
    [InlineData("Deutsch", 1280, 720)]
    public void An_offer_says_what_it_is_and_how_long_it_lasts_one_beside_the_other(string language, int width, int height)
    {
        Arrive();
        // Language and window are set before the shop opens, so that the offer is laid out for
        // them from the start.
        Localization.Language = language;
        (Screen.Width, Screen.Height) = (width, height);
        BeginSale();
        UiShop.ShowUi("Store", "");
        PlayUntil(static () => Scenes.FindFirst<ShopSalePromoItem>(), 5);
        StepSeconds(1);
        var offer = Scenes.FindFirst<ShopSalePromoItem>();
        var (text, time) = (((WidgetTransform)offer._Text.Transform).WorldBounds, ((WidgetTransform)offer._ExpiryTimeText.Transform).WorldBounds);
        // Either may stand above the other, but their heights must not meet; edges that touch fail
        // too.
        Assert.True(text.Min.Y > time.Max.Y || text.Max.Y < time.Min.Y);
    }

    [Fact]
    public void A_line_said_in_passing_goes_though_the_match_below_stands_still()
    {
        Arrive();
        // The pause stays on to the end, so the line has to come and go by time that a pause
        // doesn't stop: it is there after one second and gone after three.
        PauseManager.Pause();
        NotificationPanel.ShowUI("You need more gold for that.");
        StepSeconds(1);
        Assert.True(NotificationPanel.pInstance.isShown);
        StepSeconds(2);
        Assert.False(NotificationPanel.pInstance.isShown);
    }

    /// <summary>Between them there was an empty stadium for as long as the shop took to load.</summary>
    [Fact]
    public void The_menu_stays_until_the_shop_is_ready()
    {
        Arrive();
        UiShop.ShowUi("Bags", "");
        PlayUntil(static () => !UiMainMenu.Instance.isShown, 5);
        // No frame passes between the menu's going and this check, so the shop has to exist by the
        // time the menu hides.
        Assert.True(UiShop.HasInstance());
    }

    [Fact]
    public void A_shop_that_comes_late_leaves_the_match_alone()
    {
        Arrive();
        UiShop.ShowUi("Bags", "");
        // Catches the shop while it is being loaded, so that the match begins before it can
        // appear.
        PlayUntil(static () => GuiManager.pProcessing, 5);
        SinglePlayerLogic.PlayLevel(0);
        // Time enough for the late shop to turn up if nothing has called it off.
        StepSeconds(3);
        Assert.False(UiShop.HasInstance());
    }

    /// <summary>What a player buys costs him once, whatever he presses while the screen goes; who is short keeps what he has and sees the gold.</summary>
    [Theory]
    [InlineData("Store", 4, 4)]
    [InlineData("Store", 12, 7)]
    [InlineData("Boosters", 1, 1)]
    [InlineData("Boosters", 7, 5)]
    [InlineData("Bags", 39, 39)]
    [InlineData("Bags", 90, 50)]
    [InlineData("Balls", 299, 299)]
    [InlineData("Balls", 700, 400)]
    [InlineData("Ball", 299, 299)]
    [InlineData("Ball", 700, 400)]
    [InlineData("Offer", 29, 29)]
    [InlineData("Offer", 70, 40)]
    public void A_double_click_pays_once_and_the_poor_are_led_to_the_gold(string way, int gold, int left)
    {
        Arrive();
        // The rows come in pairs. In one the gold is 1 short of the price and has to stay; in the
        // other it would do for two purchases, so that a second charge shows: 12 gold at a price
        // of 5 leave 7 and not 2.
        UserData.pInstance.HardCurrency = gold;
        // The offer stands in the Store tab and a ball's popup belongs to the Balls tab; the other
        // ways bear the name of their tab.
        UiShop.ShowUi(way switch { "Offer" => "Store", "Ball" => "Balls", _ => way }, "");
        PlayUntil(static () => IsInShop, 5);
        StepSeconds(1);
        // Opens what is needed once and gives back the last press alone, so that the same button
        // can be pressed again and again.
        var buy = GetWayToPay(way);
        StepSeconds(0.5f);
        buy();
        buy();
        StepSeconds(0.1f);
        // The first two presses fall into one frame; this one comes while the screen is going.
        buy();
        // There may be a little gold in the bag.
        Assert.InRange(UserData.pInstance.HardCurrency, left, left + 2);
        // Whoever has paid is done. The rows with less than the price go on and have to end at the
        // gold.
        if (left < gold) return;
        StepSeconds(1);
        Assert.Equal(("Store", CurrencyType.HardCurrency), (UiShop.Instance._SelectedTab, UiPurchase._SubTab));
    }

    /// <summary>He bought the next bag with the click that was meant for the last card.</summary>
    [Fact]
    public void Who_clicks_on_after_a_bag_buys_no_other()
    {
        Arrive();
        UiShop.ShowUi("Bags", "");
        PlayUntil(static () => IsInShop, 5);
        StepSeconds(1);
        // The first call finds the way to pay, the second pair of brackets pays.
        GetWayToPay("Bags")();
        PlayUntil(static () => UIBagController.pIsBagShowing, 5);
        // Found while the bag still shows, so that the clicks below hit the same tile as before.
        var tile = Scenes.FindAll<UiPurchaseBagTemplate>().Find(static tile => tile.Object.Name == BagManager.BagID_Common).Object;
        ClickThroughBag();
        UserData.pInstance.HardCurrency = 90;
        StepSeconds(1);
        // One second after the bag has gone, a click on the tile must still do nothing, though 90
        // gold would pay for it.
        WidgetCamera.Click(tile);
        Assert.Equal(90, UserData.pInstance.HardCurrency);
        StepSeconds(1.6f);
        // After 2.6 seconds in all the tile sells again: 90 - 40 = 50, and up to 2 gold may come
        // out of the bag.
        WidgetCamera.Click(tile);
        Assert.InRange(UserData.pInstance.HardCurrency, 50, 52);
    }

    [Fact]
    public void A_bag_promises_new_balls_as_long_as_it_has_any()
    {
        Arrive();
        var balls = BagManager.GetRewardItemsOfType("Normal", BagManager.BagID_Common, Rewards.Item.Type.BallCard);
        // Every ball gets the cards it needs except the last, which is left one short. So the bag
        // has exactly one new ball to give.
        foreach (var ball in balls) CardManager.SetQuantityForItem(ball.ID, CardManager.GetRequiredQuantityForItem(ball.ID) - (ball == balls[^1] ? 1 : 0));
        UserData.pInstance.HardCurrency = 100;
        UiShop.ShowUi("Bags", "");
        PlayUntil(static () => IsInShop, 5);
        StepSeconds(1);
        Assert.Equal(Localization.Get("bag_holds_Common"), FindPromise());
        GetWayToPay("Bags")();
        ClickThroughBag();
        // The tile needs a moment to renew its text after the last card has come.
        Step(2);
        // With that card no ball is left to complete, and the promise has to change.
        Assert.Equal(Localization.Get("bag_holds_rest"), FindPromise());

        // The tiles bear the id of their bag as their name.
        static string FindPromise() => Scenes.FindAll<UiPurchaseBagTemplate>().First(static tile => tile.Name == BagManager.BagID_Common)._Description.Text;
    }

    /// <summary>In the middle of something the store opens over the screen, which stays as it was.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_opens_the_store_by_itself_hears_once_that_it_has_closed(bool isDamaged)
    {
        Arrive();
        var (before, closed) = (Screens(), 0);
        // Points the game's data to the test's own folder, so that the store can't be loaded from
        // there.
        if (isDamaged) ShippedData.Folder = Folder;
        for (var visit = 1; visit <= 2; visit++)
        {
            PurchaseManager.Instance.ShowPurchaseUI(CurrencyType.Energy, () => closed++);
            StepSeconds(1);
            // A store that failed to open has no way back to press; the callback has to come by
            // itself then.
            if (!isDamaged) Scenes.FindFirst<UiPurchase>().OnBack();
            StepSeconds(1);
            // One call for each visit: a callback kept from the first would make it 3 after the
            // second. The panels have to be as before, and nothing may still cover the screen.
            Assert.Equal((visit, before, false), (closed, Screens(), GuiManager.pProcessing));
        }
    }

    /// <summary>Who had looked for cash in a match got invitations over it from then on, and who had looked for gold in the menu got none.</summary>
    [Theory]
    [InlineData(Money.Cash, false)]
    [InlineData(Money.Gold, true)]
    public void After_the_store_friends_may_disturb_only_where_they_might_before(CurrencyType offered, bool mayDisturb)
    {
        Arrive();
        // Both values are tried, since the store has to give back what it found, and setting true
        // or false at the end would fail one of the rows.
        FriendManager.pCanShowNotification = mayDisturb;
        PurchaseManager.Instance.ShowPurchaseUI(offered, callback: null);
        StepSeconds(1);
        Assert.False(FriendManager.pCanShowNotification);
        Scenes.FindFirst<UiPurchase>().OnBack();
        StepSeconds(1);
        Assert.Equal(mayDisturb, FriendManager.pCanShowNotification);
    }

    /// <summary>The offer opened behind the store. Who couldn't pay for it there was led to the shop, and his match ran on behind that.</summary>
    [Fact]
    public void Only_the_shop_has_the_timed_offer()
    {
        Arrive();
        // The sale has to be running, or the offer would be missing for that reason alone.
        BeginSale();
        PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, callback: null);
        StepSeconds(1);
        Assert.True(Scenes.FindFirst<UiPurchase>().isShown);
        Assert.False(Scenes.FindFirst<ShopSalePromoItem>());
    }

    [Fact]
    public void Who_is_led_to_the_store_reads_how_much_he_is_short_of_until_he_has_it()
    {
        Arrive();
        (UserData.pInstance.HardCurrency, UserData.pInstance.SoftCurrency) = (0, 0);
        // Each row has what the message should name, the currency, and the step that finds him
        // short. The second asks for a stake of 10 cash with none at hand.
        foreach (var (missing, money, pay) in new (string, CurrencyType, Action)[]
        {
            ("30 gold", Money.Gold, RefillEnergy),
            ("10 cash", Money.Cash, static () => MatchStake.CanPay(10)),
        })
        {
            pay();
            StepSeconds(1);
            Assert.Equal([$"You still need {missing}"], FindCalls());
            // While he is short, the store shows just three packs.
            Assert.Equal(3, Scenes.FindAll<UiPurchaseItem>().Count);
            // 30 covers either shortage. The message has to go at once, for no frame is stepped
            // before the next check.
            UserData.pInstance.AddCurrency(money, 30);
            Assert.Empty(FindCalls());
            Assert.True(Scenes.FindAll<UiPurchaseItem>().Count > 3, "All shelves are back.");
            Scenes.FindFirst<UiPurchase>().OnBack();
            // The store has to be gone before the next round opens it for the other currency.
            StepSeconds(3);
        }

        void RefillEnergy()
        {
            // 26 of the 30 energy are gone, which makes the full refill cost 30 gold; with none,
            // the press on it leads to the store.
            PlayerIOManager.Energy.LostEnergy(26);
            LivesRefillPanel.ShowEnergyPanel();
            StepSeconds(1);
            Scenes.FindFirst<LivesRefillPanel>().OnRefillFullLiveClick();
        }
    }

    /// <summary>Cash costs gold, so he would have gone round in a circle.</summary>
    [Fact]
    public void Who_lacks_the_cash_for_gold_stays_before_the_gold()
    {
        Arrive();
        (UserData.pInstance.HardCurrency, UserData.pInstance.SoftCurrency) = (0, 0);
        PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, callback: null, price: 50);
        StepSeconds(1);
        // This gold has to be paid for in cash, and he has none.
        Scenes.FindAll<UiPurchaseItem>().First(static tile => tile._Value.Text == "15").OnClickingBuy();
        StepSeconds(0.5f);
        Scenes.FindFirst<PurchasePopUp>().OnBuy();
        StepSeconds(0.5f);
        // The message still speaks of the 50 gold he came for, with no word of the cash that he
        // lacks on the way.
        Assert.Equal(["You still need 50 gold"], FindCalls());
    }

    /// <summary>
    /// One text for each shelf, so a comparison with it also checks how many there are, and an
    /// empty array means that he isn't short.
    /// </summary>
    private static string[] FindCalls() => [.. Scenes.FindAll<ShortageShelf>().Select(static shelf => shelf._Call.Text)];

    [Theory]
    [InlineData(12, "15", "")]
    [InlineData(50, "50", "")]
    [InlineData(151, "50", "Take 4 of these")]
    public void The_pack_that_helps_most_says_how_many_of_it_are_needed(int price, string amount, string times)
    {
        // With no gold the whole price is missing. For 12 the pack of 15 is enough, for 50 the one
        // of 50 just fits; for 151 three of 50 make 150, so it takes 4.
        Arrive();
        UserData.pInstance.HardCurrency = 0;
        PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, callback: null, price);
        StepSeconds(1);
        // Exactly one pack may be marked as the best.
        var best = Assert.Single(Scenes.FindAll<UiPurchaseItem>(), static tile => tile._BestFit.Active);
        // If one pack is enough the label is hidden, and its text, whatever it holds, counts as
        // empty.
        Assert.Equal((amount, times), (best._Value.Text, best._Times.Object.Active ? best._Times.Text : ""));
    }

    /// <summary>The price has gone with the first press, and the second one opened the ball's popup over the player's joy.</summary>
    [Fact]
    public void Who_presses_a_balls_price_twice_stays_before_his_new_ball()
    {
        Arrive();
        (Screen.Width, Screen.Height) = (1280, 720);
        // Just the price of the ball.
        UserData.pInstance.HardCurrency = 300;
        UiShop.ShowUi("Balls", "");
        PlayUntil(static () => IsInShop, 5);
        StepSeconds(2);
        var ball = FindBall("ballOrbit");
        WidgetCamera.Click(ball._BuyButton);
        Step(3);
        // Three frames later the price has gone, so the second press lands on the tile below it,
        // which otherwise opens the popup.
        WidgetCamera.Click(ball.Object);
        StepSeconds(0.5f);
        Assert.True(UserData.pInstance.IsItemOwned("ballOrbit"));
        Assert.False(ball._BallPopUp.isShown);
    }

    /// <summary>Out of energy in the middle of a match, he had to buy all of it. A second click on the little buys nothing.</summary>
    [Fact]
    public void Who_needs_only_another_try_can_buy_a_little_energy()
    {
        Arrive();
        // Leaves 2 of 30 energy.
        PlayerIOManager.Energy.LostEnergy(28);
        LivesRefillPanel.ShowEnergyPanel();
        StepSeconds(1);
        var refill = Scenes.FindFirst<LivesRefillPanel>();
        // The pack gives 8 energy for 10 gold, the full refill costs 30, and the button to play on
        // is still hidden.
        Assert.Equal(("+8", "10", "30", false), (refill._PackLabel.Text, refill._PackCostLabel.Text, refill._FullLivesCostLabel.Text, refill._PlayOn.ActiveSelf));
        for (var click = 0; click < 2; click++) refill.OnPackClick();
        // The second click changes neither number: 10 gold are paid once and 8 energy are added
        // once.
        Assert.Equal((100 - 10, 2 + 8), (UserData.pInstance.HardCurrency, PlayerIOManager.Energy.EnergyCount));
        // The pack gives way to the button to play on, though the energy isn't full.
        Assert.Equal((false, true), (refill._Pack.ActiveSelf, refill._PlayOn.ActiveSelf));
    }

    /// <summary>The more energy there is, the less a refill costs: the price from before the store was charged.</summary>
    [Fact]
    public void A_refill_costs_what_it_shows_also_after_energy_was_bought()
    {
        Arrive();
        // Leaves 4 of 30 energy, for which the refill costs 30 gold.
        PlayerIOManager.Energy.LostEnergy(26);
        LivesRefillPanel.ShowEnergyPanel();
        StepSeconds(1);
        var refill = Scenes.FindFirst<LivesRefillPanel>();
        Assert.Equal("30", refill._FullLivesCostLabel.Text);
        // The store opens over the refill panel, which stays and has to renew its price when he
        // comes back.
        PurchaseManager.Instance.ShowPurchaseUI(CurrencyType.Energy, null);
        StepSeconds(1);
        Scenes.FindAll<UiPurchaseItem>().First(static tile => tile._Value.Text == "18").OnClickingBuy();
        StepSeconds(0.5f);
        Scenes.FindFirst<PurchasePopUp>().OnBuy();
        Scenes.FindFirst<UiPurchase>().OnBack();
        StepSeconds(1);
        // The pack adds 18 to the 4 that were left, so 8 are missing now and cost 10.
        Assert.Equal("10", refill._FullLivesCostLabel.Text);
        for (var click = 0; click < 2; click++) refill.OnRefillFullLiveClick();
        // 20 gold for the pack and 10 for the refill; the second click on the refill is free of
        // charge and adds nothing.
        Assert.Equal((100 - 20 - 10, 30), (UserData.pInstance.HardCurrency, PlayerIOManager.Energy.EnergyCount));
        Assert.True(refill._PlayOn.ActiveSelf && !refill._FullLivesBtn.Object.ActiveSelf, "Whoever has enough is sent on.");
    }

    /// <summary>Worlds stand behind these screens.</summary>
    [Theory]
    [InlineData(States.CareerMap)]
    [InlineData(States.LockerRoom)]
    public void The_way_back_leads_to_where_the_player_was(string state)
    {
        Arrive();
        GraskFSM.pInstance.ChangeState(state);
        StepSeconds(1);
        // The world behind the screen is loaded first, so the wait is longer than for a panel.
        PlayUntil(static () => !GuiManager.pProcessing, 20);
        StepSeconds(3);
        // The map is a world and no panel, so Screens() doesn't tell whether it is active; it is
        // noted beside them.
        var (screens, isOnMap) = (Screens(), CareerMap.pInstance.Object.Active);
        // Twice, as the first way back might leave something that spoils the second.
        for (var visit = 0; visit < 2; visit++)
        {
            UiShop.LoadStoreWithType(CurrencyType.HardCurrency, spring: true);
            PlayUntil(static () => IsInShop, 5);
            StepSeconds(1);
            Assert.False(CareerMap.pInstance.Object.Active);
            UiShop.Instance.OnBack();
            StepSeconds(2);
            Assert.Equal((screens, isOnMap), (Screens(), CareerMap.pInstance.Object.Active));
        }
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>It used to wait until it was closed, and opened once more then, or in whatever the player had gone on to.</summary>
    [Fact]
    public void A_shop_below_the_gifts_comes_back_when_it_is_asked_for()
    {
        Arrive();
        var before = Screens();
        UiShop.LoadStoreWithType(CurrencyType.Energy, spring: true);
        PlayUntil(static () => IsInShop, 5);
        StepSeconds(1);
        GiftsPanel.ShowUI(GiftsData.Energy);
        // The gifts hide the shop but don't end it: it still exists below them.
        PlayUntil(static () => GiftsPanel.HasInstance() && GiftsPanel.Instance.isShown && !UiShop.Instance.isShown, 5);
        StepSeconds(1);
        // Over the gifts the top bar can be used, with its settings button in reach.
        Assert.True(WidgetCamera.IsWithinReach(UiTopBar.Instance._Settings.Object));
        UiTopBar.Instance.OnGoldClick();
        // The press on the gold has to bring back the shop that exists and to close the gifts.
        PlayUntil(static () => IsInShop && !GiftsPanel.HasInstance(), 5);
        StepSeconds(1);
        // In the shop the settings button is away, so the top bar has changed back along with the
        // screen.
        Assert.False(UiTopBar.Instance._Settings.Object.Active);
        UiShop.Instance.OnBack();
        StepSeconds(4);
        Assert.Equal(before, Screens());
    }

    /// <summary>He used to see an empty list that said that nobody was left to invite.</summary>
    [Fact]
    public void A_guest_who_wants_to_invite_friends_is_asked_to_connect()
    {
        // Arrive leaves him without a Facebook account connected, so the request has to end at the
        // panel that offers it.
        Arrive();
        InviteFriends.ShowUI();
        PlayUntil(static () => FacebookConnectPanel.pIsShown, 5);
        Assert.Null(Scenes.FindFirst<InviteFriends>());
    }

    /// <summary>
    /// The popup is opened first and checked to be there; otherwise its absence at the stage
    /// selection would prove nothing.
    /// </summary>
    [Fact]
    public void Who_challenges_a_stranger_from_the_locker_room_leaves_its_popups_behind()
    {
        Arrive();
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        StepSeconds(1);
        PlayUntil(static () => !GuiManager.pProcessing, 20);
        StepSeconds(3);
        UiAddFriends.ShowUi();
        PlayUntil(static () => Scenes.FindFirst<UiAddFriends>() is { isShown: true }, 5);
        StepSeconds(1);
        FriendChallenge.Begin(new ZVPlayerInfo());
        PlayUntil(static () => UiStageSelection.HasInstance() && UiStageSelection.Instance.isShown, 20);
        Assert.Null(Scenes.FindFirst<UiAddFriends>());
    }

    /// <summary>They used to come back over the match, and a press into the list of players began another one.</summary>
    [Fact]
    public void Who_challenges_a_friend_from_the_gifts_leaves_the_shop_and_the_lists_behind()
    {
        Arrive();
        UiMainMenu.Instance.OnModeSelect(States.ChallengeFriends);
        PlayUntil(static () => UiPlayWithFriends.HasInstance() && UiPlayWithFriends.Instance.isInteractive, 20);
        // Builds up three layers: the list of friends, the shop over it and the gifts over that.
        // The challenge has to clear away all of them.
        UiTopBar.Instance.OnEnergyBtnClick();
        PlayUntil(static () => UiShop.HasInstance() && UiShop.Instance.isInteractive, 5);
        GiftsPanel.ShowUI(GiftsData.Energy);
        PlayUntil(static () => GiftsPanel.HasInstance() && GiftsPanel.Instance.isInteractive, 5);
        FriendChallenge.Begin(new ZVPlayerInfo());
        PlayUntil(static () => UiStageSelection.HasInstance() && UiStageSelection.Instance.isInteractive, 5);
        StepSeconds(1);
        // Compares the whole set of shown panels, so that any further one fails; sorting makes the
        // order of opening irrelevant.
        Assert.Equal([nameof(UiCommonBackground), nameof(UiStageSelection), nameof(UiTopBar)], GuiPanel.activePanels.Where(static panel => panel.isShown).Select(static panel => panel.GetType().Name).Order());
        // The stake may be more than the player has.
        Assert.Contains(Choices.FindButtons(), static found => found.Button.GetInParents<UiTopBar>());
    }

    [Fact]
    public void A_shop_that_cant_be_read_gives_the_screens_back()
    {
        Arrive();
        var (before, closed) = (Screens(), 0);
        // Counts how often the closing is told, though the shop never came up.
        UiShop.OnClose.Add(() => closed++);
        ShippedData.Folder = Folder;
        UiShop.ShowUi("Bags", "");
        StepSeconds(2);
        // Told once, with the same panels as before and nothing left that covers the screen.
        Assert.Equal((1, before, false), (closed, Screens(), GuiManager.pProcessing));
    }

    /// <summary>The player has a fire ball and gold for one more booster.</summary>
    [Fact]
    public void Boosters_are_picked_once_and_handed_over_in_the_order_of_the_match()
    {
        Arrive();
        // A booster costs 2, so 3 gold buy one and leave 1.
        UserData.pInstance.HardCurrency = 3;
        BoosterManager.AddQuantityToInventory(1, "FireBall");
        GuiManager.Open<InGameSelectingBoosterPanel>("ingameboosterpanel.gpak/Panel-InGameBooster");
        StepSeconds(0.6f);
        var panel = Scenes.FindFirst<InGameSelectingBoosterPanel>();
        // The second press on MultiBall must not count again, FreezeBall can't be paid for with
        // the 1 gold left, and FireBall comes from what he has.
        foreach (var name in new[] { "MultiBall", "MultiBall", "FreezeBall", "FireBall" }) panel.Pick(Scenes.FindAll<SelectBoosterTemplate>().First(row => row.Name == name));
        Assert.True(InGameSelectingBoosterPanel.pIsShowing);
        // Nothing more is pressed: the panel has to close by itself within this time.
        StepSeconds(6);
        Assert.False(InGameSelectingBoosterPanel.pIsShowing);
        // FireBall was picked last and still comes first.
        Assert.Equal(["FireBall", "MultiBall"], InGameSelectingBoosterPanel.pSelectedBoosters.Select(static booster => booster._Key));
        // 3 - 2 = 1 gold. The bought MultiBall is among his boosters and hasn't been used up by
        // the choice.
        Assert.Equal((1, 1), (UserData.pInstance.HardCurrency, BoosterManager.GetQuantityForItem(PowerupType.MultiBall)));
    }

    /// <summary>
    /// After his first match a new player is led to the ball from his first bag, on to where more come from, and back. Closing
    /// the game before he follows doesn't cost him the tour.
    /// </summary>
    [Fact]
    public void A_new_player_is_shown_his_first_ball()
    {
        // He has played before, so that the lessons on the pitch don't come first.
        Arrive();
        (UserData.pInstance.CustomData["FirstLaunch"], UserData.pInstance.CustomData["RestartBasicTutorials"]) = (133, 1);
        // Launch below loads the profile again, so these changes have to be stored first.
        UserData.SaveLocal();
        // With these lessons learned, none of them comes before the one about the ball.
        foreach (var known in new[] { MenuLessons.FreeBag, MenuLessons.LockerRoom, MenuLessons.Friends, MenuLessons.MiniGame, MenuLessons.Career }) MenuLessons.Learn(known);
        Data.Instance.Save();
        Preferences.Set("StartIntroduceBallShopTutorial", 1);
        // The first start is given up as soon as the lesson shows; it has to show again in the
        // second.
        for (var launch = 0; launch < 2; launch++)
        {
            Launch("", teaches: true);
            ComeInAsGuest();
            PlayUntil(static () => IsAtMenu && TutorialManager.GetActiveTutorialName() == "TutorialIntroduceBallsShop", 25);
        }
        var ball = BagManager.GetRewardItemsOfType(BagManager.Prob_RuleKey_Default, BagManager.BagID_FTUE, Rewards.Item.Type.BallCard)[0].ID;
        // Hands him the cards that this ball needs, so that there is an unlocked one for the
        // lessons to point at.
        CardManager.AddQuanitityForItem(ball, CardManager.GetRequiredQuantityForItem(ball));
        // The order is that of the tour: each lesson has to become active within 5 seconds of the
        // press that ended the one before.
        foreach (var lesson in new[] { "TutorialIntroduceBallsShop", "TutorialHighlightUnlockedBall", "TutorialPickBall", "TutorialHighlightBagBanner", "TutorialCloseShop" })
        {
            PlayUntil(() => TutorialManager.GetActiveTutorialName() == lesson, 5);
            StepSeconds(0.5f);
            // Presses what the lesson itself points to, so a wrong target breaks the tour here.
            TutorialManager.GetTutorial(lesson).target.Object.Send("OnClick");
            Step(2);
            Assert.True(TutorialManager.IsTutorialComplete(lesson), lesson);
            // What follows concerns the one lesson whose press opens the ball; the others go
            // straight on.
            if (lesson != "TutorialHighlightUnlockedBall") continue;
            StepSeconds(0.4f);
            Assert.False(GuiManager.Instance.tutorialPanel.feedbackLabel.Object.Active, "Praise covers the name of the ball that the press has opened.");
        }
        PlayUntil(static () => UiMainMenu.Instance.isShown && !UiShop.HasInstance(), 5);
        // The tour made him pick the ball, so he has to have it with him at the end.
        Assert.Equal(ball, Mannequin.Instance.ball.ID);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>His cards used to go on coming, and were of no use.</summary>
    [Fact]
    public void A_ball_that_is_bought_is_in_play_at_once_and_needs_no_more_cards()
    {
        Arrive();
        UserData.pInstance.SoftCurrency = 2500;
        UiShop.ShowUi("Balls", "");
        PlayUntil(static () => IsInShop && Scenes.FindFirst<UiBallsMenuItem>(), 5);
        StepSeconds(1);
        var tile = FindBall("ballBreeze");
        tile._BuyButton.Send("OnClick");
        Step(10);
        // 2500 - 2000 = 500 cash. The ball is in use without being picked, and the mark for that
        // has taken the place of the price.
        Assert.Equal((500, "ballBreeze", false, true), (UserData.pInstance.SoftCurrency, Mannequin.Instance.ball.ID, tile._BuyButton.ActiveSelf, tile._InUse.ActiveSelf));
        Assert.Equal(0, CardManager.GetRemainingQuantityForItem("ballBreeze"));
        // Opens 50 bags, since their contents are drawn by chance and one without the ball would
        // say little.
        Assert.DoesNotContain(Enumerable.Range(0, 50).SelectMany(static _ => BagManager.GetRewardsFor("Normal", "Common")), static reward => reward.ID == "ballBreeze");
    }

    [Fact]
    public void An_offer_closes_when_it_ends()
    {
        Arrive();
        var panel = OpenSale(out var offer);
        StepSeconds(2);
        Assert.True(panel.isShown);
        // Moves the end into the past while the panel is open, so it has to look at the time again
        // by itself.
        offer._EndTime = "01/01/2021 12:00 AM";
        StepSeconds(3);
        // The object has to be gone, which is more than not being shown.
        Assert.False(panel);
    }

    /// <summary>The offer costs 30.</summary>
    [Fact]
    public void Who_cannot_pay_for_an_offer_is_told_so_before_he_tries()
    {
        Arrive();
        UserData.pInstance.HardCurrency = 10;
        var panel = OpenSale(out _);
        Assert.True(panel._Shortage.Object.Active);
        // Exactly the price is enough, and the hint has to go within a frame without the panel
        // being opened again.
        UserData.pInstance.HardCurrency = 30;
        Step();
        Assert.False(panel._Shortage.Object.Active);
    }

    /// <summary>
    /// Goes on pressing back until the bag has closed, however many cards it has. It returns at
    /// once if no bag shows, so the purchase must come right before.
    /// </summary>
    private void ClickThroughBag()
    {
        while (UIBagController.pIsBagShowing)
        {
            // The bag already counts as showing before its screen exists, so some rounds may have
            // nothing to press.
            if (UiRewardsBagScreen.Instance) UiRewardsBagScreen.Instance.ExecuteBackButton();
            StepSeconds(0.2f);
        }
    }

    /// <summary>
    /// Prepares a purchase and returns the press that pays, so that a caller can repeat just that
    /// one. The tab for it has to be open and filled already.
    /// </summary>
    private static Action GetWayToPay(string way)
    {
        switch (way)
        {
            case "Store":
                Scenes.FindAll<UiPurchaseItem>().First(static tile => tile._Value.Text == "100").OnClickingBuy();
                return Scenes.FindFirst<PurchasePopUp>().OnBuy;
            case "Boosters":
                Scenes.FindFirst<UiPurchaseBoosters>().OnTileClicked(Scenes.FindFirst<PurchaseBoosterTemplate>());
                // Held for later presses, as it might not be found any more once it closes.
                var popup = Scenes.FindFirst<PurchaseBoosterPopup>();
                return () => popup.HandleOnBuyClick(0);
            case "Balls":
                // The tile is looked up now, so that repeated presses mean the same ball.
                var (balls, orbit) = (Scenes.FindFirst<UiPurchaseBalls>(), FindBall("ballOrbit"));
                return () => balls.HandleOnBallTemplateButtonClick(orbit);
            case "Ball":
                FindBall("ballOrbit").SetupBallPopUp();
                return Scenes.FindFirst<BallPopUp>().Buy;
            case "Bags": return Scenes.FindAll<UiPurchaseBagTemplate>().First(static tile => tile.Name == "Common").Buy;
            default: return OpenSale(out _).OnBuy;
        }
    }

    private static UiBallsMenuItem FindBall(string id) => Scenes.FindAll<UiBallsMenuItem>().First(tile => tile.Name == id);

    /// <summary>
    /// Changes the first item of the game's own list, so the sale holds wherever it is read. The
    /// tests reckon with its price of 30.
    /// </summary>
    private static SalePromoItemData BeginSale()
    {
        var offer = SalePromoManager.pSalePromoItems.Items[0];
        (offer._StartTime, offer._EndTime, offer._SalePrice) = ("01/01/2020 12:00 AM", "01/01/2100 12:00 AM", 30);
        return offer;
    }

    /// <summary>
    /// Hands out the offer as well, so that a test can change it while the panel is open.
    /// </summary>
    private static SalePromoPanel OpenSale(out SalePromoItemData offer)
    {
        offer = BeginSale();
        SalePromoPanel.ShowSalePromoPanel(bypassExclusive: true);
        StepSeconds(0.5f);
        return Scenes.FindFirst<SalePromoPanel>();
    }

    /// <summary>
    /// Counts panels that are active, shown or not, and leaves out those already destroyed. Sorted
    /// names make two moments comparable.
    /// </summary>
    private static string Screens() => string.Join(' ', GuiPanel.activePanels.Where(static p => p).Select(static p => p.Name).Order());

    private void Arrive()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 5);
        // Lets the menu come to rest, so that its own movement isn't taken for an effect of the
        // test.
        StepSeconds(2);
        (UserData.pInstance.HardCurrency, UserData.pInstance.SoftCurrency) = (100, 0);
        Logged.Clear();
    }
}
