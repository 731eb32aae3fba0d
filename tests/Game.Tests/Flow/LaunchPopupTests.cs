/*
 * Launches the game for a player who was away for two days and checks which popups greet him, in
 * which order and with what effect on his money. LeaveForTwoDays plays a first session and dates
 * its saved reward day back; a test then launches again with a script in Transfer.Script that
 * plays the web service. AnswerPopups steps the game, closes each popup as it comes to rest and
 * writes its description to seen, which the tests compare with the expected order. It also fails
 * as soon as two popups are open at once.
 */
using System.Globalization;

namespace Ostrelle.Game.Tests;

/// <summary>What greets a player who comes back after some days, from the launch on.</summary>
public sealed class LaunchPopupTests : FlowTest
{
    /// <summary>
    /// One award of each kind that the popups must cope with. The third has a name that the game
    /// doesn't know and no type; the expected list has no popup for it, and those after it must
    /// still come.
    /// </summary>
    private const string Awards = """
        [
          {"id":"1","rewardName":"ServerAwards","rewardsType":"Cash","rewardsValue":30},
          {"id":"2","rewardName":"LeagueReward","rewardsType":"None","Zone":"Beginner","rank":9},
          {"id":"3","rewardName":"Something new"},
          {"id":"4","rewardName":"ServerAwards","rewardsType":"Unlimited Hearts","rewardsValue":90},
          {"id":"5","rewardName":"ServerMessage","rewardsType":"Unban"}
        ]
        """;

    /// <summary>
    /// Descriptions of the closed popups in the order in which they came. It goes on growing over
    /// several launches of one test unless the test clears it.
    /// </summary>
    private readonly List<string> seen = [];

    /// <param name="service">Frames that the web service takes to answer.</param>
    /// <param name="files">Frames that a file takes to load.</param>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(1, 20)]
    [InlineData(300, 1)]
    [InlineData(300, 20)]
    public void Popups_come_one_after_the_other(int service, int files)
    {
        LeaveForTwoDays();
        // Read between the two sessions, so the difference at the end is what the popups gave.
        var cash = UserData.pInstance.SoftCurrency;
        Launch("http://service", () => Transfer.Script = request => Answer(request, Awards, service, files));
        // Both lists come over the network and are changed below, so they must have arrived first.
        PlayUntil(() => IsAtMenu && MoreGamesManager.pMoreGamesItem is not null && SalePromoManager.pSalePromoItems is not null, 60);
        UserData.pInstance.AddTieredTotalMatchesForMode((int)Stage.Street, 3, GameType.OneVsOne);
        ZVAdManager.GetAdsData().RewardAdsInfo.VideoRewards[0].MaxAdsPerDayNonPaying = 1;
        var games = MoreGamesManager.pMoreGamesItem;
        (games.ShowFullScreen, games.ShowOnLaunch, games.LaunchSessionsToShowMoreGames) = (true, true, 1);
        // Without items there is no sale to announce, which keeps that popup out of the expected
        // order.
        SalePromoManager.pSalePromoItems.Items.Clear();
        AnswerPopups(20);

        Assert.Equal(["Welcome back!: 50 CashIcon", "From the team: 30 CashIcon", "UiLeagueResultsPopup", "From the team: 90 EnergyIcon", "Welcome back", "VideoAdOffers"], seen);
        // 30 come from the service's award and 50 from the greeting; the other awards bring no
        // cash.
        Assert.Equal(cash + 30 + 50, UserData.pInstance.SoftCurrency);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>It loads while the player may go on, and the service's answer comes just then.</summary>
    [Fact]
    public void Others_wait_for_an_update_that_is_still_on_its_way()
    {
        LeaveForTwoDays();
        Launch("http://service", static () => Transfer.Script = static request => Answer(request, "[]"));
        PlayUntil(static () => IsAtMenu, 60);
        AnswerPopups(20);
        // Everything from the launch has been answered, so the block seen below can only come from
        // the update.
        Assert.True(UserNotifyManager.pCanShowPopups);
        ProductConfig.pInstance.PlatformVersions = [new() { Name = PlatformUtilities.GetCurrentPlatform(), Version = "1.0.1" }];
        ProductVersionController.Init(null, showUiOnReady: true);
        // Holds at once, while the update's popup is still loading and no panel is there to be
        // seen.
        Assert.False(UserNotifyManager.pCanShowPopups);
        // Drops what the launch showed, so that the list holds the update alone.
        seen.Clear();
        AnswerPopups(5);
        Assert.Equal(["UiProductVersionController"], seen);
        Assert.True(UserNotifyManager.pCanShowPopups);
    }

    /// <summary>The result of a week in the league brings a bag, and then the ladder.</summary>
    [Fact]
    public void A_bag_is_opened_before_the_next_popup()
    {
        LeaveForTwoDays();
        // The first award has a bag as its type, so its result leads on to the bag and the ladder.
        // The message behind it must wait for all three.
        const string awards = """
            [{"rewardName":"LeagueReward","rewardsType":"Common","Zone":"Novice","rank":1},{"rewardName":"ServerMessage","rewardsType":"Kick"}]
            """;
        Launch("http://service", () => Transfer.Script = static request => Answer(request, awards));
        PlayUntil(() => IsAtMenu, 60);
        AnswerPopups(40);
        Assert.Equal(["Welcome back!: 50 CashIcon", "UiLeagueResultsPopup", "UiRewardsBagScreen", "UiLeagueProgressionPopup", "A word from the team"], seen);
    }

    /// <summary>A slow machine's own service is late, too. The result used to wait until he had been somewhere else.</summary>
    [Fact]
    public void Whose_connection_comes_after_the_menu_hears_of_his_week_there()
    {
        LeaveForTwoDays();
        Launch("http://service", static () =>
        {
            // Set before the login, so the menu is reached without the service and its awards.
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
            Transfer.Script = static request => Answer(request, """[{"id":"1","rewardName":"LeagueReward","rewardsType":"None","Zone":"Beginner","rank":9}]""");
        });
        // The connection returns only when a first popup already stands in the menu; the result of
        // the league must then queue up behind it.
        PlayUntil(() => IsAtMenu && ZVUI.pCurrentExclusiveUI, 60);
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        AnswerPopups(20);
        Assert.Equal(["Welcome back!: 50 CashIcon", "UiLeagueResultsPopup"], seen);
    }

    /// <summary>He closes the game before the first popup, and the service hands its awards out for a day only.</summary>
    [Fact]
    public void What_waits_for_a_popup_is_still_there_after_a_restart()
    {
        LeaveForTwoDays();
        var cash = UserData.pInstance.SoftCurrency;
        Start("""[{"id":"1","rewardName":"ServerAwards","rewardsType":"Cash","rewardsValue":30}]""");
        RewardPopupPanel.Show();
        // One frame only, and no popup is answered, so the award has been received but not yet
        // shown when the game starts anew.
        Step();
        // The service has nothing more to give now, so the 30 can come only from what the game
        // itself has saved.
        Start("[]");
        AnswerPopups(20);
        Assert.Equal(["Welcome back!: 50 CashIcon", "From the team: 30 CashIcon"], seen);
        Assert.Equal(cash + 30 + 50, UserData.pInstance.SoftCurrency);
        for (var launch = 0; launch < 2; launch++)
        {
            Start("[]");
            AnswerPopups(20);
        }
        // The first two entries were checked above. The later launches must not repeat the 30, and
        // the sale's popup is left out of the comparison.
        Assert.Equal(["RewardPopupPanel", "UiRewardsBagScreen"], seen.Skip(2).Where(static popup => popup != nameof(SalePromoPanel)));

        void Start(string awards)
        {
            // Starting anew drops whatever popup was open; closing it is left to the caller.
            Launch("http://service", () => Transfer.Script = request => Answer(request, awards));
            PlayUntil(static () => IsAtMenu, 60);
        }
    }

    /// <summary>The operator has written it down at the service; whoever plays in German reads it in German.</summary>
    [Fact]
    public void Maintenance_is_announced_before_everything_else()
    {
        LeaveForTwoDays();
        for (var launch = 0; launch < 2; launch++)
        {
            Launch("http://service", AnnounceMaintenance);
            PlayUntil(static () => IsAtMenu, 60);
            AnswerPopups(10);
        }
        Assert.Equal("Wartung", seen[0]);
        // Both launches get the notice, but its display count of 1 allows it once.
        Assert.Single(seen, "Wartung");
    }

    /// <summary>Whoever has a lesson in the menu doesn't get any other popup, and new players never do.</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, MenuLessons.FreeBag)]
    public void Maintenance_is_announced_before_the_menu_teaches(int sessions, string lesson)
    {
        Restart();
        MakeVeteran(sessions);
        Launch("http://service", AnnounceMaintenance, teaches: true);
        ComeInAsGuest();
        PlayUntil(static () => IsAtMenu, 60);
        AnswerPopups(5);
        Assert.Equal(["Wartung"], seen);
        // After one session the lesson begins once the notice is closed; with none there is no
        // lesson at all.
        Assert.Equal(lesson, TutorialManager.GetActiveTutorialName());
    }

    /// <summary>Lessons used to cover his loss, and to put off his new league until the third visit. A match that still lacked players costs nothing.</summary>
    [Theory]
    [InlineData(false, "Lost", 0)]
    [InlineData(true, "Called off", 30)]
    public void What_has_become_of_the_players_money_and_place_comes_before_what_he_can_learn(bool wasSearching, string news, int back)
    {
        Restart();
        MakeVeteran();
        // A stake whose match had begun is lost and brings 0 back; one from a search that still
        // went on returns its 30.
        UserData.pInstance.StakeInDoubt = new() { IsSearching = wasSearching, Cash = 30 };
        var cash = UserData.pInstance.SoftCurrency;
        StayAwayForTwoDays();
        // The launch below starts from saved data, so the stake and the earlier date have to be
        // written first.
        UserData.SaveLocal();
        Launch("http://service", () => Transfer.Script = static request => Answer(request, """[{"id":"1","rewardName":"LeagueReward","rewardsType":"None","Zone":"Beginner","rank":9}]"""), teaches: true);
        ComeInAsGuest();
        PlayUntil(static () => IsAtMenu, 60);
        AnswerPopups(10);
        Assert.Equal([news, "Welcome back!: 50 CashIcon", "UiLeagueResultsPopup"], seen);
        // With 30 back the sum is 80 more than before, otherwise 50. The stake must be gone as
        // well, or the next launch would settle it again.
        Assert.Equal((MenuLessons.FreeBag, null, cash + back + 50), (TutorialManager.GetActiveTutorialName(), UserData.pInstance.StakeInDoubt, UserData.pInstance.SoftCurrency));
    }

    private static void AnnounceMaintenance()
    {
        // Twenty hours ahead lies within the two days of notice given below, so the announcement
        // is due now.
        var start = DateTime.UtcNow.AddHours(20).ToString(ServerDown.SERVER_DOWN_TIME_FORMAT, CultureInfo.InvariantCulture);
        var notice = $"""
            <ServerDown>
              <Scheduled>
                <StartTime>{start}</StartTime><EndTime>{start}</EndTime><ModifiedTime>12/01/2025 08:00 AM</ModifiedTime>
                <Message><Locale>en-US</Locale><Title>Maintenance</Title><Text>From {0} on</Text></Message>
                <Message><Locale>de-DE</Locale><Title>Wartung</Title><Text>Ab {0}</Text></Message>
                <NoticeBeforeInDays>2</NoticeBeforeInDays><DisplayCount>1</DisplayCount>
              </Scheduled>
            </ServerDown>
            """;
        (Localization.Source, Localization.Language) = (Startup.ReadTexts, "Deutsch");
        // Only the notice has an answer of its own; other calls go to Answer, with an empty list
        // of awards.
        Transfer.Script = request => request.Address.EndsWith("/ServerDown.xml") ? new TransferReply(notice) : Answer(request, "[]");
    }

    private void LeaveForTwoDays()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        AnswerPopups(3);
        // A new player's first session must show no popup, or the lists compared later would begin
        // with it.
        Assert.Empty(seen);
        StayAwayForTwoDays();
        UserData.Save();
    }

    /// <summary>
    /// Moves no clock: only the saved day of the reward is set back, in a format that doesn't
    /// depend on the machine's language.
    /// </summary>
    private static void StayAwayForTwoDays() => UserData.AddData("RewardDay_1", DateTime.UtcNow.AddDays(-2).ToString("o", CultureInfo.InvariantCulture));

    /// <summary>
    /// Plays the web service. Files are left alone (null) unless they are to be slow; then an
    /// existing one is read here and handed over after the given number of frames.
    /// </summary>
    private static TransferReply Answer(TransferRequest request, string awards, int service = 1, int files = 1)
    {
        if (!Transfer.IsWeb(request.Address))
            return files > 1 && File.Exists(request.Address) ? new TransferReply(File.ReadAllBytes(request.Address), "", files) : null;
        if (request.Address == "http://service") return new TransferReply("");
        // The text is put into the reply as it stands, so it must be valid JSON: awards of [] give
        // "data":[], and the leaderboard is a quoted, encrypted string.
        var data = request.Address.EndsWith("/requestAwardStatus") ? awards
            : request.Address.EndsWith("/globalLeaderboard") ? $"\"{Utilities.EncryptAndEncode("[]")}\""
            : "true";
        return new TransferReply($$"""{"code":200,"message":"Success","data":{{data}}}""", service);
    }

    /// <summary>Plays somebody who reads each popup and closes it with the back key's button.</summary>
    private void AnswerPopups(float seconds)
    {
        // The popup closed last. It may stay open for some frames while it goes away, and must not
        // be written down or pressed twice.
        GuiPanel answered = null;
        for (var frame = 0; frame < seconds / FrameTime; frame++)
        {
            Step();
            var open = Scenes.FindAll<GuiPanel>().FindAll(static panel => panel._CanSetToExclusive);
            if (UIBagController.pIsBagShowing) open.RemoveAll(static panel => panel is UiLeagueResultsPopup or RewardPopupPanel); // the bag covers it
            // Checked in each frame, so even a short overlap fails the test and names the panels.
            Assert.True(open.Count <= 1, "Two popups at once: " + string.Join(", ", open.ConvertAll(static panel => panel.Name)));
            // Goes on only with a single popup that is shown and at rest. In all other frames the
            // memory is cleared, so the same panel counts again when it comes back later.
            if (open is not [{ isShown: true, currentState: GuiPanel.State.Idle } popup])
            {
                answered = null;
                continue;
            }
            // Stands before the check for an answered popup, so the bag gets this call in each
            // frame in which it rests, not just in the first.
            if (popup is UiRewardsBagScreen bag) bag.ExecuteBackButton();
            if (popup == answered) continue;
            answered = popup;
            seen.Add(Describe(popup));
            popup._BackButton.Object.Send("OnClick");
        }
    }

    /// <summary>
    /// Rewards are told by title, amount and icon, as in "From the team: 30 CashIcon", plain popups
    /// by their title alone. Other panels give the name of their type, which no language changes.
    /// </summary>
    private static string Describe(GuiPanel panel) => panel switch
    {
        VideoAdRewardPopup reward => $"{reward._Title.Text}: {reward._RewardAmount.Text} {reward._Icon.Sprite.Name}",
        PopupPanel popup => popup._Title.Text,
        _ => panel.GetType().Name,
    };
}
