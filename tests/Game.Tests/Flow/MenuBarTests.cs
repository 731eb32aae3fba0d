/*
 * Checks the texts, badges and arrows of the main menu and the bars above and below it. The
 * constructor brings the game to the menu, and as xUnit makes a new instance for each test, each
 * one starts from there. A test then changes the player's data or calls a handler, and compares
 * labels and visible widgets with it. Where the display is not refreshed by the change itself, the
 * test calls the refresh first.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What the menu and its bars say of the player's time, rank and new things.</summary>
public sealed class MenuBarTests : FlowTest
{
    public MenuBarTests()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 5);
    }

    /// <summary>
    /// Both countdowns write to the same label, so one reader serves them. 3725 seconds are 3600 +
    /// 2 * 60 + 5, hence 1:02:05, and a time below zero reads 0:00. From a day on only days and
    /// hours are told: 176400 is 2 * 86400 + 3600, so 2 d 1 h.
    /// </summary>
    [Fact]
    public void Countdowns_say_all_of_the_time()
    {
        var bar = UiTopBar.Instance;
        string Refill(double seconds) => Read(() => bar.HandleOnRefillingEnergy(seconds));
        string Unlimited(double seconds) => Read(() => bar.HandleUnlimitedEnergyCountDown(seconds));
        Assert.Equal(("1:02:05", "0:00"), (Refill(3725), Refill(-3)));
        Assert.Equal(("1:01:40", "1 d", "2 d 1 h"), (Unlimited(3700), Unlimited(86400), Unlimited(176400)));

        string Read(Action count)
        {
            count();
            return bar._EnergyRefillTimer.Text;
        }
    }

    /// <summary>
    /// A smaller rank is better, so 12 to 9 goes up and 12 to 15 goes down. No change, or no rank
    /// before, shows no arrow. The first win shows one even at the same rank, and that case comes
    /// last because its preference stays set for the rest of the loop.
    /// </summary>
    [Fact]
    public void An_arrow_tells_how_the_player_has_moved_in_his_league()
    {
        var arrow = UiMainMenu.Instance._LBRankVariationAnim;
        foreach (var (before, now, isFirstWin, clip) in new[]
        {
            (12, 9, false, "RankUp"), (12, 15, false, "RankDown"), (12, 12, false, ""), (WeeklyLeague.NoRank, 40, false, ""), (12, 12, true, "RankUp"),
        })
        {
            WeeklyLeague.pRank = before;
            if (isFirstWin) Preferences.Set("PlayersFirstWin", 1);
            UiMainMenu.Instance.UpdateLBRankAnim(now);
            // The new rank must also be stored, or the next visit would tell of the same move
            // again.
            Assert.Equal((clip.Length > 0, now), (arrow.Object.ActiveSelf, WeeklyLeague.pRank));
            if (clip.Length > 0) Assert.True(arrow.IsPlaying(clip));
        }
    }

    /// <summary>What is in the bag is the player's already, but he doesn't know it yet.</summary>
    [Fact]
    public void The_bars_tell_of_a_bag_only_when_it_has_been_seen()
    {
        var (cash, news) = (UiTopBar.Instance._Cash, UiBottomBar.Instance._NewAvailItemsForLocker);
        var before = cash.Text;
        // The shirt is taken from the game's own list of rewards, so its ID is one that the bag
        // can show.
        var shirt = BagManager.GetRewardItemsOfType("Normal", BagManager.BagID_Premium, Rewards.Item.Type.AvatarItem)[0].ID;
        UIBagController.LoadAndShowBagForRewards("Normal", BagManager.BagID_Free,
            [new() { ID = "SoftCurrency", Type = Rewards.Item.Type.Cash, Quantity = 500 }, new() { ID = shirt, Type = Rewards.Item.Type.AvatarItem, Quantity = 1 }]);
        PlayUntil(static () => Scenes.FindFirst<UiRewardsBagScreen>() is { isShown: true }, 5);
        StepSeconds(1);
        // While the bag is open, cash and badge must look as before, although the rewards are
        // already in the profile.
        Assert.Equal((before, false), (cash.Text, news.Object.Parent.ActiveSelf));
        Scenes.FindFirst<UiRewardsBagScreen>().Hide(false);
        PlayUntil(static () => !UIBagController.pIsBagShowing, 5);
        Assert.Equal((Localization.Number(UserData.pInstance.SoftCurrency), "1", true), (cash.Text, news.Text, news.Object.Parent.ActiveSelf));
        // Guards the check above: without it, a bag that paid nothing would pass as well.
        Assert.NotEqual(before, cash.Text);
    }

    /// <summary>The card used to say one less than the inbox below it.</summary>
    [Fact]
    public void Card_and_inbox_tell_of_a_new_challenge_at_the_same_time()
    {
        var (card, inbox) = (UiMainMenu.Instance._OpenChallengesWidget, UiBottomBar.Instance._InboxCountText);
        ZVNotificationManager.ChallengesCount = 40;
        // The inbox may count other things too, so only its growth is checked: 40 to 41 on the
        // card is one more here.
        var before = int.Parse(inbox.Text);
        ZVNotificationManager.ChallengesCount = 41;
        Assert.Equal(("41", before + 1), (card.Text, int.Parse(inbox.Text)));
    }

    [Fact]
    public void Who_plays_without_limits_is_told_how_long_and_sold_nothing()
    {
        EnergyManager.GetInstance().SetUnlimitedEnergyStatus(turnOn: true, 60);
        LivesRefillPanel.ShowEnergyPanel();
        PlayUntil(static () => LivesRefillPanel.HasInstance() && LivesRefillPanel.Instance.isShown, 5);
        StepSeconds(1);
        var panel = LivesRefillPanel.Instance;
        // An hour was given and a little of it has passed, so the label may start with 1:00: or
        // already with 59:.
        Assert.Matches("^(59|1:00):", panel._RefillingTimerLabel.Text);
        // Energy has no limit now, so the button that sells a refill has to be gone.
        Assert.False(panel._FullLivesBtn.Object.ActiveSelf);
    }

    /// <summary>
    /// The second Launch starts the game again over the same profile. The hour without limits must
    /// have been saved, so the bar shows its icon in place of the number.
    /// </summary>
    [Fact]
    public void Energy_without_limits_is_still_shown_after_a_restart()
    {
        EnergyManager.GetInstance().SetUnlimitedEnergyStatus(turnOn: true, 60);
        Launch("");
        ComeInAsGuest();
        PlayUntil(static () => IsAtMenu && UiTopBar.HasInstance() && UiTopBar.Instance.isShown, 20);
        StepSeconds(1);
        Assert.Equal((true, false), (UiTopBar.Instance._UnlimitedEnergyIcon.ActiveSelf, UiTopBar.Instance._Energy.Object.ActiveSelf));
    }

    /// <summary>
    /// Cash is brought to exactly 5000 by adding the difference, because four digits are needed to
    /// see the separator. The change of language must then reach both a translated text and the
    /// form of a number, without the menu being opened again.
    /// </summary>
    [Fact]
    public void The_menu_speaks_another_language_at_once()
    {
        UserData.pInstance.AddSoftCurrency(5000 - UserData.pInstance.SoftCurrency);
        Assert.Equal("5,000", UiTopBar.Instance._Cash.Text);
        Localization.Language = "Deutsch";
        Assert.Equal(("Die Straße", "5.000"), (UiMainMenu.Instance._CareerCity.Text, UiTopBar.Instance._Cash.Text));
    }

    /// <summary>Others hold back as long as it lies there.</summary>
    [Fact]
    public void An_update_that_is_put_off_makes_room_for_the_next_popup()
    {
        UiProductVersionController popup = null;
        GuiManager.Open<UiProductVersionController>("productupdatepopup.gpak/NewVersionPopup", opened => popup = opened, GuiManager.Instance._OverlayPanels.Object);
        PlayUntil(() => popup && popup.isShown, 5);
        // Starts at -1, so that a listener that was not called can't pass for a count of 0.
        var others = -1;
        // The count is taken inside the event. The popup must have given up its place before it
        // tells others that it was skipped, or they would still hold back.
        popup.OnSkipUpdate.Add(() => others = GuiPanel._ExclusiveCount);
        popup.OnSkip();
        Assert.Equal(0, others);
    }

    /// <summary>Who has only won so far hears of balls when he has seen their shop.</summary>
    [Fact]
    public void New_balls_are_counted_for_whoever_may_know_of_them()
    {
        // Picks a ball that has to be earned with cards, as one that needs none can't be news.
        var ball = LockerRoomLogic.articleCat.balls.First(static ball => CardManager.GetRequiredQuantityForItem(ball.ID) > 0).ID;
        ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._BallsID, ball, 3);
        var badge = UiBottomBar.Instance._NewAvailItemsForBalls;
        // One match, which was won, keeps the badge hidden. A second match shows it, and so does
        // knowing the shop after a single match. The shop comes last because its lesson can't be
        // unlearned within the loop.
        foreach (var (matches, knowsShop, isShown) in new[] { (1, false, false), (2, false, true), (1, true, true) })
        {
            (UserData.pInstance.GetTierInfoForMode(0, GameType.OneVsOne)._mTotalMatches, UserData.pInstance.TotalOnevsXWon) = (matches, 1);
            if (knowsShop) Data.Persistent.MarkTutorialComplete("TutorialIntroduceBallsShop");
            UiBottomBar.RefreshItemsHistoryCount();
            Assert.Equal((isShown, isShown ? "3" : "0"), (badge.Object.Parent.ActiveSelf, badge.Text));
        }
    }

    /// <summary>
    /// With enough cards for a ball and its shop known, the bubble over the ball button appears. It
    /// must end below the cards of the modes.
    /// </summary>
    [Fact]
    public void The_news_of_a_ball_hides_none_of_the_menus_cards()
    {
        var ball = LockerRoomLogic.articleCat.balls.First(static ball => CardManager.GetRequiredQuantityForItem(ball.ID) > 0).ID;
        CardManager.SetQuantityForItem(ball, CardManager.GetRequiredQuantityForItem(ball));
        ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._BallsID, ball, 3);
        Data.Persistent.MarkTutorialComplete("TutorialIntroduceBallsShop");
        // The menu is hidden while the count is refreshed, so the bubble is laid out as on a fresh
        // return to it.
        UiMainMenu.Instance.Hide(false);
        UiBottomBar.RefreshItemsHistoryCount();
        UiMainMenu.Instance.Show(false);
        StepSeconds(1);
        var bubble = (WidgetTransform)UiBottomBar.Instance._BallsToolTip.Object.Parent.Transform;
        Assert.True(bubble.Object.Active);
        // Y grows upwards, so the lower edge of each visible card has to lie above the upper edge
        // of the bubble.
        Assert.All(UiMainMenu.Instance._Modes.Object.Children.Where(static card => card.ActiveSelf), card =>
            Assert.True(((WidgetTransform)card.Transform).WorldBounds.Min.Y > bubble.WorldBounds.Max.Y, card.Name));
    }
}
