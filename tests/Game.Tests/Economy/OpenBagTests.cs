/*
 * Opens bags on the shipped screen and follows them from the award to the closing signal. Give
 * hands the rewards to UIBagController, which books them at once and then shows the screen, so
 * taps only reveal what the player already has. Tests therefore check the gold early, then take
 * turns between waiting for the animation and tapping, and read the names of closed bags from the
 * list. Bags wait in a queue that also counts the one being shown.
 */
using Kind = Ostrelle.Game.Rewards.Item.Type;

namespace Ostrelle.Game.Tests;

public sealed class OpenBagTests : ShippedScreenTest
{
    /// <summary>
    /// Names of the bags in the order in which they were closed.
    /// </summary>
    private readonly List<string> closed = [];

    public OpenBagTests()
    {
        new SceneObject("Bags").Add<UIBagController>();
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(closed.Add);
    }

    private static int Gold => UserData.pInstance.HardCurrency;

    /// <summary>Three rewards take five taps: one for each, one to gather them, one to go. A tap too early does nothing.</summary>
    [Fact]
    public void Each_tap_brings_one_reward_and_all_were_the_players_before_the_first()
    {
        Give("Common", 5, 5, 5);
        // The player starts with 10, so 10 + 15 are there before the screen has come up.
        Assert.Equal(25, Gold);
        var screen = WaitFor<UiRewardsBagScreen>();
        List<string> left = [];
        for (var taps = 0; taps < 5; taps++)
        {
            StepSeconds(2);
            left.Add(screen._RemainingRewardsCount.Text);
            Pointer.Tap(new(432, 900));
            Step(2);
            // This second tap comes two frames after the first and must not take a reward, or the
            // counts would fall faster than one a round.
            Pointer.Tap(new(432, 900));
        }
        StepSeconds(2);
        Assert.Equal(["3", "2", "1", "0", "0"], left);
        // Still 25 gold: taking the rewards out doesn't book them again.
        Assert.Equal(("Common", false, 25), (closed.Single(), UIBagController.pIsBagShowing, Gold));
        Assert.False(screen);
    }

    /// <summary>Only a click did, though Enter had opened it in the shop.</summary>
    [Fact]
    public void Enter_takes_the_next_reward_as_a_tap_does()
    {
        // Enter reaches the bag through ButtonKeys, so a panel with it has to be on the stage.
        Read<ButtonKeys>("""<panel is="ButtonKeys" touch="false" size="fill"><label id="_Cap" text="x" active="false"/></panel>""");
        Give("Common", 5, 5);
        var screen = WaitFor<UiRewardsBagScreen>();
        StepSeconds(2);
        Pointer.Hit(Key.Enter);
        StepSeconds(2);
        Assert.Equal("1", screen._RemainingRewardsCount.Text);
    }

    /// <summary>It said "0/8" until the bar stood still, and later ran from nothing whatever the player had.</summary>
    [Fact]
    public void The_count_of_cards_runs_with_its_bar_from_those_that_the_player_had()
    {
        LockerRoomLogic.articleCat = new ArticleCatalogue { balls = [new() { ID = "orbit", _RequiredCards = 10 }] };
        UIBagController.LoadAndShowBagForRewards("Normal", "Common", [new() { Type = Kind.BallCard, ID = "orbit", Quantity = 5 }]);
        // Makes it look as if the player had 3 cards before the 5 from the bag. The bar then has
        // to run from 3 to 8.
        CardManager.SetQuantityForItem("orbit", 8);
        var screen = WaitFor<UiRewardsBagScreen>();
        StepSeconds(2);
        PressBack();
        List<string> counts = [];
        for (var frame = 0; frame < 120; frame++)
        {
            Step();
            if (Scenes.FindAll<UIBagRewardItem>().Find(static card => card._CurrentReward is not null) is { } card) counts.Add(card._ItemStatus.Text);
        }
        // Distinct keeps the order of first appearance, so a leading "0/10", a skipped number or a
        // step back would all fail.
        Assert.Equal(Enumerable.Range(3, 6).Select(static cards => $"{cards}/10"), counts.Distinct());
        Assert.True(screen);
    }

    /// <summary>A blue shirt used to stand in for the socks until their picture had come.</summary>
    [Fact]
    public void Clothes_come_out_of_the_bag_with_their_own_picture()
    {
        LockerRoomLogic.articleCat = new ArticleCatalogue { socks = [new() { ID = "Royal_Socks_01" }] };
        UIBagController.LoadAndShowBagForRewards("Normal", "Common", [new() { Type = Kind.AvatarItem, ID = "Royal_Socks_01", Quantity = 1 }]);
        WaitFor<UiRewardsBagScreen>();
        StepSeconds(1);
        PressBack();
        UIBagRewardItem card = null;
        // Stops at the first frame in which the card has its reward, so that a wrong picture shown
        // only briefly is caught.
        while (!card)
        {
            Step();
            card = Scenes.FindAll<UIBagRewardItem>().Find(static card => card._CurrentReward is not null);
        }
        Assert.Equal((true, false), (card._ItemTexture.Object.ActiveSelf, card._ItemSprite.Object.ActiveSelf));
    }

    /// <summary>They follow a window that is turned while they lie there.</summary>
    [Fact]
    public void On_a_monitor_all_cards_lie_in_one_row()
    {
        (Screen.Width, Screen.Height) = (1280, 720);
        UIBagController.LoadAndShowBagForRewards("Normal", "Premium", [.. new[] { "FireBall", "FreezeBall", "MultiBall", "ComboBooster" }
            .Select(static booster => new BagManager.Reward { Type = Kind.Booster, ID = booster, Quantity = 1 })]);
        var screen = WaitFor<UiRewardsBagScreen>();
        // Four taps take out the boosters and the fifth gathers them. One more would close the
        // screen.
        for (var taps = 0; taps < 5; taps++)
        {
            StepSeconds(2);
            PressBack();
        }
        StepSeconds(1);
        (int, int) Spread() => (Count(static place => place.X), Count(static place => place.Y));
        // Counts the different places along one side, rounded so that tiny differences don't
        // count. Four cards in a row give 4 across and 1 down, and the upright window gives 2 and
        // 2.
        int Count(Func<Vector3, float> side) => screen._Table.Object.Children.Select(card => MathF.Round(side(card.Transform.Position))).Distinct().Count();
        Assert.Equal((4, 1), Spread());
        (Screen.Width, Screen.Height) = (720, 1280);
        Step();
        Assert.Equal((2, 2), Spread());
    }

    /// <summary>A frame may be longer than a blow: the next reward used to stay in the bag for ever.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.2f)]
    [InlineData(0.25f)]
    [InlineData(0.33f)]
    [InlineData(0.5f)]
    [InlineData(0.7f)]
    public void On_a_slow_machine_too(float frame)
    {
        Give("Common", 5, 5);
        var screen = WaitFor<UiRewardsBagScreen>();
        // Presses back in each frame, too early or not. The 30 seconds of game time end the loop
        // if the bag gets stuck.
        for (var time = 0f; time < 30 && screen; time += frame)
        {
            Step(1, frame);
            screen.ExecuteBackButton();
        }
        Assert.False(screen);
    }

    [Theory]
    [InlineData(330)]
    [InlineData(540)]
    public void The_bag_is_dented_where_it_was_hit(float x)
    {
        Give("Common", 1);
        var bag = WaitFor<UiRewardsBagScreen>()._Bag;
        StepSeconds(2);
        Pointer.Tap(new(x, 420));
        StepSeconds(0.1f);
        var dent = bag._BagRenderer.Material.GetColor("_Dent1");
        // The dent is kept in the bag's own measure, from the middle of the screen at 432: a hit
        // at 330 lies 102 to the left, divided by the scale of the bag.
        Assert.Equal((x - 432) / bag.Transform.LocalScale.X, dent.R, 0.02f);
        Assert.InRange(dent.G, 0.1f, 0.22f);
    }

    [Fact]
    public void A_double_press_pays_for_one_bag_and_an_empty_one_costs_nothing()
    {
        UserData.pInstance.HardCurrency = 500;
        // There is gold enough, but before Init the bag has no contents to sell.
        Assert.Equal(Purchase.Result.Refused, UIBagController.Buy("Common", 400));
        BagManager.Init();
        Step(3);
        Assert.Equal((Purchase.Result.Paid, Purchase.Result.Refused), (UIBagController.Buy("Common", 400), UIBagController.Buy("Common", 400)));
        // One payment leaves 100. The rest of the range is room for gold out of the bag itself.
        Assert.InRange(Gold, 100, 110);
    }

    [Fact]
    public void Bags_that_were_won_together_come_one_after_the_other()
    {
        Give("Free", 1);
        Give("Rare", 1);
        // "Rare" comes while "Free" is being shown and isn't taken: the gold is 10 + 1, and the
        // name is missing among the closed bags below. Bags handed to ShowBags do queue up.
        Assert.Equal((1, 11), (UIBagController.pQueueOfBagsLength, Gold));
        UIBagController.ShowBags([new("Normal", "Nothing"), new("Normal", "Nothing as well")]);
        Assert.Equal(3, UIBagController.pQueueOfBagsLength);
        // The three taps are for the single reward in "Free". The two bags without rewards need
        // none and still report that they were closed.
        for (var taps = 0; taps < 3; taps++)
        {
            StepSeconds(2);
            PressBack();
        }
        StepSeconds(2);
        Assert.Equal(["Free", "Nothing", "Nothing as well"], closed);
        Assert.Equal((0, false), (UIBagController.pQueueOfBagsLength, UIBagController.pIsBagShowing));
    }

    /// <summary>It used to keep all further bags from being shown, and the paid one was lost.</summary>
    [Fact]
    public void A_screen_that_cannot_be_loaded_keeps_nothing_from_the_player()
    {
        // Makes loading the screen fail. The gold must be booked and the closing reported all the
        // same, or whoever waits for the signal would wait on.
        ShippedData.Folder = Path.GetFullPath("nowhere");
        Give("Common", 5);
        StepSeconds(2);
        Assert.Equal(("Common", false, 15), (closed.Single(), UIBagController.pIsBagShowing, Gold));
    }

    /// <summary>The stage stays for the offer; whoever asks meanwhile whether there is one gets the same answer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_offer_after_a_bag_is_answered_once(bool isBought)
    {
        TutorialManager._TutorialsComplete = true;
        BagManager.Init();
        SaleBagManager.Init();
        Step(3);
        // At 50 the answer may go either way, so asking twice below shows that it is kept and not
        // drawn again. The loop goes on until an offer turns up.
        SaleBagManager.pSaleData._RuleSet._UIAppearanceProbability = 50;
        UserData.pInstance.HardCurrency = 500;
        while (closed.Count < 20 && !Scenes.FindFirst<UiSaleBagOffer>())
        {
            Give("Common", 1);
            for (var taps = 0; taps < 3; taps++)
            {
                StepSeconds(2);
                var isOffered = SaleBagManager.CanShow("Common");
                Assert.Equal(isOffered, SaleBagManager.CanShow("Common"));
                PressBack();
            }
            StepSeconds(2);
        }
        var offer = Scenes.FindFirst<UiSaleBagOffer>();
        var (before, closedBefore) = (Gold, closed.Count);
        // The second press must change nothing: the closing signal, held back until the offer is
        // answered, comes only once.
        for (var press = 0; press < 2; press++)
            if (isBought) offer.OnBuy();
            else offer.OnSkip();
        Assert.Equal(isBought, Gold < before - 20);
        StepSeconds(2);
        Assert.Equal((closedBefore + 1, isBought), (closed.Count, UIBagController.pIsBagShowing));
    }

    [Fact]
    public void Nobody_is_offered_a_bag_that_he_cannot_pay()
    {
        TutorialManager._TutorialsComplete = true;
        BagManager.Init();
        SaleBagManager.Init();
        Step(3);
        SaleBagManager.pSaleData._RuleSet._UIAppearanceProbability = 100;
        UserData.pInstance.HardCurrency = 10;
        // At 100 chance plays no part, so only the 10 gold can be the reason for the refusals.
        Assert.All(Enumerable.Range(0, 20), _ => Assert.False(IsOffered()));
        UserData.pInstance.HardCurrency = 500;
        Assert.True(IsOffered());

        static bool IsOffered()
        {
            var isOffered = SaleBagManager.CanShow("Common");
            // The answer is kept until the bag is closed. Raising the signal by hand ends it, so
            // that the next call asks anew.
            UiRewardsBagScreen.OnOpenBagPanelClosed.Raise("Common");
            return isOffered;
        }
    }

    /// <summary>A bag on the screen used to swallow it.</summary>
    [Fact]
    public void The_thanks_for_connecting_an_account_wait_behind_a_bag()
    {
        BagManager.Init();
        Step(3);
        Give("Free", 1);
        RewardPopupPanel.Show();
        StepSeconds(1);
        var popup = Scenes.FindFirst<RewardPopupPanel>();
        popup.OnCollect();
        popup.OnCollect();
        // Two in the queue are the "Free" bag on the screen and one for the thanks, though it was
        // collected twice.
        Assert.Equal((2, false), (UIBagController.pQueueOfBagsLength, RewardPopupPanel.pIsPopupShown));
    }

    /// <summary>
    /// Each amount becomes a reward of its own and so takes a tap of its own.
    /// </summary>
    private static void Give(string bag, params int[] gold) =>
        UIBagController.LoadAndShowBagForRewards("Normal", bag, [.. gold.Select(static amount => new BagManager.Reward { Type = Kind.Gold, ID = "HardCurrency", Quantity = amount })]);
}
