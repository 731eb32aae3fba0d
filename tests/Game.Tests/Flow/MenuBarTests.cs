namespace Ostrelle.Game.Tests;

/// <summary>What the menu and its bars say of the player's time, rank and new things.</summary>
public sealed class MenuBarTests : FlowTest
{
    public MenuBarTests()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 5);
    }

    [Fact]
    public void A_countdown_leaves_away_what_its_form_has_no_room_for()
    {
        var bar = UiTopBar.Instance;
        string Refill(double seconds) => Read(() => bar.HandleOnRefillingEnergy(seconds));
        string Unlimited(double seconds) => Read(() => bar.HandleUnlimitedEnergyCountDown(seconds));
        Assert.Equal(("02:05", "00:00"), (Refill(3725), Refill(-3)));
        Assert.Equal(("01h:01m:40s", "00h:00m:00s", "01d:00h:00m"), (Unlimited(3700), Unlimited(86400), Unlimited(86401)));

        string Read(Action count)
        {
            count();
            return bar._EnergyRefillTimer.Text;
        }
    }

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
            Assert.Equal((clip.Length > 0, now), (arrow.Object.ActiveSelf, WeeklyLeague.pRank));
            if (clip.Length > 0) Assert.True(arrow.IsPlaying(clip));
        }
    }

    /// <summary>Who has only won so far hears of balls when he has seen their shop.</summary>
    [Fact]
    public void New_balls_are_counted_for_whoever_may_know_of_them()
    {
        var ball = LockerRoomLogic.articleCat.balls.First(static ball => CardManager.GetRequiredQuantityForItem(ball.ID) > 0).ID;
        ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._BallsID, ball, 3);
        var badge = UiBottomBar.Instance._NewAvailItemsForBalls;
        foreach (var (matches, knowsShop, isShown) in new[] { (1, false, false), (2, false, true), (1, true, true) })
        {
            (UserData.pInstance.GetTierInfoForMode(0, GameType.OneVsOne)._mTotalMatches, UserData.pInstance.TotalOnevsXWon) = (matches, 1);
            if (knowsShop) Data.Persistent.MarkTutorialComplete("TutorialIntroduceBallsShop");
            UiBottomBar.RefreshItemsHistoryCount();
            Assert.Equal((isShown, isShown ? "3" : "0"), (badge.Object.Parent.ActiveSelf, badge.Text));
        }
    }
}
