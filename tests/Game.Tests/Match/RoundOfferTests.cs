/*
 * Checks what a player is offered once a round is lost: which shots extra kicks bring, whether
 * they could still win it, what they cost and when a video may pay for them. The tests for picking
 * and adding shots fill a round's lists by hand, while those for buying and videos begin a round
 * with BeginRound and then ask MakeOffer for an offer. Balance, video counts and the current round
 * live in static state such as UserData and QuestManager, so each test sets them before it makes
 * its offer. What an offer grants comes back through a callback into a list.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What is offered when kicks or time run out, and which shots come for it.</summary>
public sealed class RoundOfferTests : MatchTest
{
    /// <summary>
    /// Filled by the callback that MakeOffer hands to each offer: one entry for each grant, with
    /// its number of kicks. xUnit makes a new instance for each test, so it starts empty.
    /// </summary>
    private readonly List<int> granted = [];

    /// <summary>Shots that haven't been played come first, then misses, then goals; each time in their order.</summary>
    [Theory]
    [InlineData(3, "new1 new2 miss1", "miss2", "goal1 goal2")]
    [InlineData(5, "new1 new2 miss1 miss2 goal1", "", "goal2")]
    [InlineData(9, "new1 new2 miss1 miss2 goal1 goal2", "", "")]
    public void New_shots_come_before_those_that_were_played(int wanted, string picked, string missesLeft, string goalsLeft)
    {
        // With firstNew at 2, old1 and old2 lie before the first new shot and are not picked.
        var round = new RoundData { _Scenarios = Make("old1 old2 new1 new2") };
        round.pFailedScenarios.AddRange(Make("miss1 miss2"));
        round.pSuccessfulScenarios.AddRange(Make("goal1 goal2"));
        // Pick also removes what it takes from the lists of misses and goals, which is why they
        // are read only afterwards. Wanting 9 brings just the 6 there are.
        Assert.Equal(picked, Tell(ExtraKicks.Pick(round, firstNew: 2, wanted)));
        Assert.Equal((missesLeft, goalsLeft), (Tell(round.pFailedScenarios), Tell(round.pSuccessfulScenarios)));
    }

    /// <summary>The last places of the round are theirs. More than the round has used to be written past its end.</summary>
    [Theory]
    [InlineData(3, 3, 6, "1 2 3 4 5 6 7 11 12 1")]
    [InlineData(12, 10, -1, "11 12 1 2 3 4 5 6 7 8")]
    public void Extra_kicks_take_the_last_places(int bought, int added, int before, string shots)
    {
        var round = Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _NumberOfShots = 10, _Goals = 5 });
        round._Scenarios = Make("1 2 3 4 5 6 7 8 9 10 11 12");
        // A new collection, so that places overwritten by Add leave the pool in _Scenarios as it
        // is.
        round.pScenariosData = [.. round._Scenarios.Take(10)];
        round.pFailedScenarios.AddRange(round.pScenariosData);
        StageManager.pCurrentScenarioCount = 10;
        // Three bought kicks take places 8 to 10 with 11, 12 and then the first miss. The current
        // shot becomes 6, one before the first added index 7. Twelve bought are cut to the ten
        // places of the round, which puts it at -1.
        Assert.Equal(added, ExtraKicks.Add(round, Match, bought));
        Assert.Equal((before, shots), (Match.currentScenario, Tell(round.pScenariosData)));
    }

    /// <summary>More kicks used to be sold for rounds that no kick could save.</summary>
    [Theory]
    [InlineData(4, 0, 0, new[] { 1, 0, 0 }, true)]
    [InlineData(5, 0, 0, new[] { 1, 0, 0 }, false)]
    [InlineData(0, 100, 0, new[] { 1, 0, 0 }, true)]
    [InlineData(0, 101, 0, new[] { 1, 0, 0 }, false)]
    [InlineData(0, 0, 10, new[] { 1, 0, 0 }, true)]
    [InlineData(0, 0, 11, new[] { 1, 0, 0 }, false)]
    public void More_kicks_are_offered_only_where_they_can_win_the_round(int goals, int points, int stars, int[] kicks, bool isOffered)
    {
        // The one goal in zone 1 has brought 1 goal, 10 points and 1 star. Three more kicks can
        // add at most 3 goals, 90 points and 9 stars, so 4, 100 and 10 are the last targets within
        // reach.
        var round = Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _NumberOfShots = 3, _Goals = goals, _Score = points, _CollectStarsCount = stars });
        Kick(kicks);
        Assert.Equal(isOffered, round.CanBeWonWith(3));
    }

    [Fact]
    public void The_first_offer_is_a_gift_and_each_is_taken_once()
    {
        BeginRound();
        // Adding the difference makes the balance exactly 25, whatever it was before.
        UserData.pInstance.AddHardCurrency(25 - UserData.pInstance.HardCurrency);
        var gift = MakeOffer();
        Assert.Equal((Purchase.Result.Paid, Purchase.Result.Refused), (gift.Buy(), gift.Buy()));
        for (var i = 0; i < 3; i++)
        {
            var offer = MakeOffer();
            Assert.Equal(i < 2 ? Purchase.Result.Paid : Purchase.Result.TooPoor, offer.Buy());
            // An offer that couldn't be paid isn't used up: it answers TooPoor again, not Refused.
            Assert.Equal(i < 2 ? Purchase.Result.Refused : Purchase.Result.TooPoor, offer.Buy());
        }
        Assert.Equal([4, 4, 4], granted);
        // The two paid offers cost 20 of the 25 together. Three grants were made, yet the round
        // counts only two extra kicks as used.
        Assert.Equal((5, 2), (UserData.pInstance.HardCurrency, QuestManager.CurrentRound._ExtraKicksUsedCount));
    }

    /// <summary>Days since the last video of the kind, and since the last one here; how many there were of each.</summary>
    [Theory]
    [InlineData(null, 0, null, 0, true)]
    [InlineData(0, 2, 0, 1, true)]
    [InlineData(0, 2, 0, 2, false)]
    [InlineData(0, 3, null, 0, false)]
    [InlineData(0, 2, 1, 2, true)]
    [InlineData(1, 3, 1, 2, true)]
    [InlineData(-1, 0, null, 0, false)]
    public void Videos_are_counted_by_day_and_place(int? day, int ofDay, int? placeDay, int ofPlace, bool isOffered)
    {
        BeginRound();
        AllowVideos(aDay: 3);
        // Comes after AllowVideos, which starts GameDataConfig and waits for it. With 3 a day and
        // 2 a place, counts from yesterday no longer matter, but a last video dated tomorrow (-1)
        // rules out another even at a count of 0.
        GameDataConfig.SetInt("VideosPerLevel", 2);
        Remember("LastVidKickReward", day, "VidKickCount", ofDay);
        Remember("VideoPlayedLevel_7", placeDay, "PerLevelCount_7", ofPlace);
        Assert.Equal(isOffered, MakeOffer().HasVideo);
    }

    /// <summary>
    /// Without a day only the count is written, as for a player who has no date stored. A negative
    /// number of days gives a date in the future.
    /// </summary>
    private static void Remember(string timeKey, int? daysAgo, string countKey, int count)
    {
        if (daysAgo is { } days) UserData.AddData(timeKey, ServerTime.pCurrentTime.AddDays(-days).ToString("u"));
        UserData.AddData(countKey, count);
    }

    /// <summary>
    /// Ad data can only be changed once it has loaded, so frames are stepped until both managers
    /// are ready, at most 100 times.
    /// </summary>
    private static void AllowVideos(int aDay)
    {
        ResourceManager.Init();
        GameDataConfig.Init();
        ZVAdManager.Init();
        for (var i = 0; i < 100 && !(ZVAdManager.pIsReady && GameDataConfig.pIsReady); i++) Step();
        ZVAdManager.Register(AdsProvider.Provider3, new NoAds());
        foreach (var reward in ZVAdManager.GetAdsData().RewardAdsInfo.VideoRewards) reward.MaxAdsPerDayNonPaying = aDay;
    }

    private static void BeginRound()
    {
        var round = Play(new QuestSagaRoundData { _Type = Quest_Type.SHOOT, _NumberOfShots = 4, _Goals = 2 });
        Assert.Equal(4, round.NumberOfShots);
    }

    private static List<ScenarioData> Make(string names) => [.. names.Split(' ').Select(static name => new ScenarioData { Name = name })];

    private static string Tell(IEnumerable<ScenarioData> shots) => string.Join(' ', shots.Select(static shot => shot.Name));

    /// <summary>
    /// The "7" completes the keys that the video test writes, PerLevelCount_7 and
    /// VideoPlayedLevel_7.
    /// </summary>
    private RoundOffer MakeOffer() => new("7", "PerLevelCount_", granted.Add);
}
