/*
 * Asks each kind of launch popup through CanShow whether it would appear, after setting the
 * preferences, matches and time that it looks at. The constructor provides what they share: a
 * clock that moves only by hand, a verified connection and a product configuration with an update
 * address. CanShow may be asked repeatedly; it is Show that uses up an occasion, so the tests call
 * the two apart.
 */
namespace Ostrelle.Game.Tests;

/// <summary>When each kind of launch popup has something to say.</summary>
public sealed class LaunchPopupRuleTests : ShippedScreenTest
{
    private readonly SetClock device = new() { Now = new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero) };

    public LaunchPopupRuleTests()
    {
        Clock.Device = device;
        Make<ReachabilityVerifier>();
        Make<ConnectivityMonitor>();
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        Step();
        ProductConfig.Init(null);
        ProductConfig.pInstance.PlatformVersions = [new() { Name = PlatformUtilities.GetCurrentPlatform(), UpdateURL = "https://ostrelle.example" }];
    }

    /// <summary>
    /// The first two cases differ only in the launches: 4 are enough, 3 are not. Level 10 asks
    /// unless it was level 10 that asked last time. Level 11 doesn't ask by itself; there 5 new
    /// matches do, and 3 don't.
    /// </summary>
    [Theory]
    [InlineData(4, 10, 5, 0, true)]
    [InlineData(3, 10, 5, 0, false)]
    [InlineData(4, 10, 10, 3, false)]
    [InlineData(4, 11, 5, 3, false)]
    [InlineData(4, 11, 5, 5, true)]
    public void A_rating_is_asked_for_at_some_levels_or_matches(int launches, int levels, int levelOfLastTime, int matches, bool asks)
    {
        Preferences.Set(ZVAnalyticsManager.LaunchCount, launches);
        Preferences.Set("RateUsLevelKey", levelOfLastTime);
        // What counts is the matches since the tracker was set: for 5 the total is 7, and 7 - 2 =
        // 5.
        Preferences.Set("TotalMatchesTracker", 2);
        UserData.pInstance.AddTieredTotalMatchesForMode((int)Stage.Street, matches + 2, GameType.OneVsOne);
        StageManager.CurrentStageMatchInfo = new MatchInfo[levels];
        var kind = Make<UserNotifyRateUs>();
        // Everything else is in place by now, so the missing panel alone holds it back.
        Assert.False(kind.CanShow());
        kind._RateUs = Make<UiRateUs>();
        Assert.Equal(asks, kind.CanShow());
        // Who has rated the current version isn't asked again, whatever the case says.
        Preferences.Set("USER_RATING_DONE", ProductSettings.GetProductVersion());
        Assert.False(kind.CanShow());
    }

    [Fact]
    public void Nobody_is_asked_to_rate_what_he_has_not_played()
    {
        Preferences.Set(ZVAnalyticsManager.LaunchCount, 4);
        var kind = Make<UserNotifyRateUs>();
        kind._RateUs = Make<UiRateUs>();
        Assert.False(kind.CanShow());
        UserData.pInstance.AddTieredTotalMatchesForMode((int)Stage.Street, 5, GameType.OneVsOne);
        Assert.True(kind.CanShow());
        // Without an address there is nowhere to send him for a rating.
        ProductConfig.pInstance.PlatformVersions[0].UpdateURL = "";
        Assert.False(kind.CanShow());
    }

    [Fact]
    public void A_challenge_asks_once_to_connect()
    {
        Preferences.Set("FBPopupShownAfterHostChallenge", 1);
        var kind = Make<UserNotifyFacebookConnect>();
        // Asked twice, since asking must not use up the occasion. Show does, by moving the
        // preference from 1 to 2.
        Assert.Equal((true, true), (kind.CanShow(), kind.CanShow()));
        kind.Show();
        Assert.Equal((false, 2), (kind.CanShow(), Preferences.GetInt("FBPopupShownAfterHostChallenge")));
    }

    [Fact]
    public void An_offer_that_came_five_times_leaves_the_player_alone_for_a_day()
    {
        Make<SalePromoManager>();
        var manager = Make<UserNotifyManager>();
        // Emptied so that the manager brings up no popup of its own while shows are counted.
        manager._UserNotifyList = [];
        var kind = Make<UserNotifySalePromo>();
        Step(10);
        // The span from 2020 to 2100 takes in the clock's 2030, and one return to the game is
        // enough for the offer to be due.
        var offer = SalePromoManager.pSalePromoItems.Items[0];
        (offer._StartTime, offer._EndTime, offer.FocusSessionsToShowSalePromo) = ("01/01/2020 12:00 AM", "01/01/2100 12:00 AM", 1);
        // Of eight returns the first five show it. After 23 hours it is still silent; 2 more make
        // 25, past the day, and it comes again.
        Assert.Equal(5, CountShows(8));
        device.Now = device.Now.AddHours(23);
        Assert.Equal(0, CountShows(1));
        device.Now = device.Now.AddHours(2);
        Assert.Equal(1, CountShows(1));

        int CountShows(int returns)
        {
            var shows = 0;
            for (var i = 0; i < returns; i++)
            {
                // Losing the focus and getting it back makes one return. The step between lets the
                // game see both changes.
                Application.FollowWindow(focused: false, minimised: false);
                Step();
                Application.FollowWindow(focused: true, minimised: false);
                Step();
                kind.Load();
                if (!kind.CanShow()) continue;
                kind.Show();
                shows++;
                Step(20);
                // The panel is put away so that the next return starts with a clear screen.
                GuiPanel.HideAll(animate: false);
                Step(2);
            }
            return shows;
        }
    }
}
