/*
 * Checks what TizoAdManager and ZVAdManager answer to requests for videos and interstitials,
 * without a network and with a scripted one. The constructor brings the connection up before Init
 * and collects the interstitials' answers; Watch adds those of the videos to the same list, so
 * answers holds both in the order they came. Allow must run before a test that expects an
 * advertisement to be seen, since it registers the network and sets the daily limit of videos.
 */
namespace Ostrelle.Game.Tests;

public sealed class AdTests : ShippedScreenTest
{
    private readonly ScriptedAds network = new();
    private readonly List<AdState> answers = [];

    public AdTests()
    {
        Make<ReachabilityVerifier>();
        Make<ConnectivityMonitor>();
        Connect(true);
        ZVAdManager.Init();
        Step(5);
        TizoAdManager.OnInterstitialsClosed.Add(answers.Add);
    }

    /// <summary>That is how the game ships: nothing hangs, and nobody is offered what can't be had.</summary>
    [Fact]
    public void Without_a_network_every_request_fails_at_once()
    {
        Assert.True(ZVAdManager.pIsReady);
        Watch(VideoRewardTypes.ExtraKick);
        // Three in a row, because an advertisement is due only at every third moment; the due one
        // must fail like the others. With the video that makes four answers.
        for (var i = 0; i < 3; i++) TizoAdManager.ShowInterstitials(AdsPlacementType.MultiplayerMatchEnd, 1);
        Assert.Equal(Enumerable.Repeat(AdState.AdFailedToLoad, 4), answers);
        Assert.All(Enum.GetValues<VideoRewardTypes>(), type => Assert.Equal(0, ZVAdManager.GetMaxRewardsAdsPerDay(type)));
    }

    [Fact]
    public void Cash_and_coins_have_a_limit_a_day_each()
    {
        Allow(2);
        // With two allowed, the third request for coins is refused, while cash still has its own
        // count.
        Watch(VideoRewardTypes.Coins, VideoRewardTypes.Coins, VideoRewardTypes.Coins, VideoRewardTypes.Cash);
        Assert.Equal([AdState.AdCloseFinish, AdState.AdCloseFinish, AdState.ReachedMaxLimit, AdState.AdCloseFinish], answers);

        answers.Clear();
        // The limit is tied to the stored time of the last video. Yesterday's date opens it again,
        // but a date one day ahead, as after turning back a clock, does not.
        UserData.AddData("coinadwatchedtime", ServerTime.pCurrentTime.AddDays(-1).ToString("o"));
        Watch(VideoRewardTypes.Coins);
        UserData.AddData("coinadwatchedtime", ServerTime.pCurrentTime.AddDays(1).ToString("o"));
        Watch(VideoRewardTypes.Coins);
        Assert.Equal([AdState.AdCloseFinish, AdState.ReachedMaxLimit], answers);
    }

    [Fact]
    public void An_interstitial_comes_at_every_third_moment()
    {
        // The 0 limits videos only; the call is needed here for the network it registers.
        Allow(0);
        UserData.pInstance.SessionCount = 4;
        for (var i = 0; i < 6; i++) TizoAdManager.ShowInterstitials(AdsPlacementType.MultiplayerMatchEnd, 1);
        TizoAdManager.ShowInterstitials(AdsPlacementType.ChallengeFriends, 1);
        // Of six moments the third and the sixth bring an advertisement, which are the two counted
        // below, both in memory and in the preferences.
        Assert.Equal("1 1 3 1 1 3 1", string.Join(' ', answers.Select(static state => (int)state)));
        Assert.Equal((2, 2), (ZVAdManager.pAdsWatchedInDay, Preferences.GetInt("AdsCountInDay")));

        // Two have been seen today, so a limit of 2 is reached already.
        ZVAdManager.GetAdsData().MaxInterstialsPerDay = 2;
        TizoAdManager.ShowInterstitials(AdsPlacementType.MultiplayerMatchEnd, 3);
        Assert.Equal(AdState.ReachedMaxLimit, answers[^1]);
    }

    [Fact]
    public void Who_replaces_the_service_is_alone_to_hear_of_the_internet()
    {
        Connect(false);
        // With the constructor's call, Init has now run three times, and the connection comes and
        // goes after that. One video must still give a single answer.
        ZVAdManager.Init();
        ZVAdManager.Init();
        Connect(true);
        Allow(1);
        Connect(false);
        Connect(true);
        Watch(VideoRewardTypes.Coins);
        Assert.Equal([AdState.AdCloseFinish], answers);
    }

    [Fact]
    public void A_reward_is_granted_when_it_is_collected()
    {
        Allow(1);
        GuiManager.Instance._VideoRewardPopupPanel = Shared<VideoAdRewardPopup>("VideoReward");
        var cash = UserData.pInstance.SoftCurrency;
        var isOver = false;
        // The callback tells only that the offer is over. It comes after the video and before the
        // reward is collected.
        VideoAdOffers.ShowPopup(() => isOver = true);
        var offer = WaitFor<VideoAdOffers>();
        StepSeconds(0.5f);
        Assert.True(VideoAdOffers.pIsShowing);
        offer.OnClickWatch();
        StepSeconds(1);
        var popup = GuiManager.Instance._VideoRewardPopupPanel;
        Assert.Equal((true, false, "100"), (isOver, VideoAdOffers.pIsShowing, popup._RewardAmount.Text));
        // The popup shows 100 by now, yet the cash changes only with the click on its button.
        Assert.Equal(cash, UserData.pInstance.SoftCurrency);
        popup.btnOkay.Send("OnClick");
        Assert.Equal(cash + 100, UserData.pInstance.SoftCurrency);
    }

    private static void Connect(bool isUp)
    {
        // The status is forced, and the steps give ConnectivityMonitor time to notice the change.
        ReachabilityVerifier.ForcedStatus = isUp ? ReachabilityStatus.NetVerified : ReachabilityStatus.Offline;
        Step(5);
    }

    private void Allow(int videosADay)
    {
        ZVAdManager.Register(AdsProvider.Provider3, network);
        // Changes the limit in the loaded settings for players who haven't paid, for each kind of
        // reward alike.
        foreach (var reward in ZVAdManager.GetAdsData().RewardAdsInfo.VideoRewards) reward.MaxAdsPerDayNonPaying = videosADay;
    }

    private void Watch(params VideoRewardTypes[] types)
    {
        foreach (var type in types) TizoAdManager.ShowRewardAds(type, (_, state) => answers.Add(state), "");
    }
}
