/*
 * Starts a real service with a database in the test's folder and lets the game talk to it, both on
 * one hand-driven clock. InitializeAsync starts the service before the game, because StartGame
 * needs its address, and StartGame later serves as a relaunch that keeps only what was saved. Win,
 * TakeResult and PlayWeek play out parts of a week, and Ask turns the callbacks they depend on
 * into return values. The week turns between Saturday and Sunday, so the dates in the tests are
 * chosen around that night.
 */
using System.Text.RegularExpressions;
using Ostrelle.Backend;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Game.Tests;

/// <summary>The game and a real service live through weeks that a hand-driven clock lets pass.</summary>
public sealed class LeagueWeeksTests : FlowTest, IAsyncLifetime
{
    private readonly HandClock clock = new() { Now = new(2026, 12, 23, 10, 0, 0, TimeSpan.Zero) };
    private GameService service;

    public async Task InitializeAsync()
    {
        // Both keys come from the game's own settings, so that the two sides understand each
        // other. With three leagues, two rises lead to the highest.
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
            Leagues = new LeagueRules(["Beginner", "Novice", "Amateur"], [5, 1000, 5000], 3),
        };
        service = await GameService.StartAsync(options, clock);
        StartGame();
        using var database = new Database(options.Database);
        // The rooms report a player by this code, so the service has to know whose it is.
        await database.WriteAsync("INSERT INTO codes (code, player) VALUES ($0, $1)", UserData.pBudyCode, Utilities.GetUUID());
    }

    public async Task DisposeAsync() => await service.DisposeAsync();

    [Fact]
    public void Four_weeks_lead_from_league_to_league()
    {
        Assert.Equal(WeeklyLeague.NoRank, Ask<int?>(WeeklyLeague.AskRank));
        WeeklyLeague.Begin();
        // The text holds the league after the result was taken, the kind of reward and the rank in
        // the week that ended.
        Assert.Equal("Novice Rare 1", PlayWeek(1_000_000));
        StartGame();
        Assert.Equal("Amateur Rare 1", PlayWeek(1_000_000));
        StartGame();
        Assert.Equal("Amateur None 1", PlayWeek(1_000_000)); // the last league
        Assert.Equal("Amateur None 1", PlayWeek(1_000_000));
        var lastWeek = Ask<List<LBEntry>>(static done => WSLeague.GetLastWeekWinners(BoardRows.Read(done), WSLeague.pWeeklyLeaderboard, null));
        // Only the fourth week's winnings stand here, not the sum of all four.
        Assert.Equal((0, 1_000_000), (BoardRows.FindPlayer(lastWeek), lastWeek[0].score));
    }

    /// <summary>The board said 0 as soon as the player had read how the last week had ended. An older game doesn't write down when he has won something.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_won_after_midnight_counts_in_the_new_week(bool isOlderGame)
    {
        // This is a Saturday, so the two hours added below lead into Sunday and the new week.
        clock.Now = new(2026, 12, 26, 23, 0, 0, TimeSpan.Zero);
        StartGame();
        Win(5600);
        UserData.Save();
        // The entry is cut out between saving and starting, so the game loads a save without it.
        if (isOlderGame) Preferences.Set(UserData.SaveKey, Regex.Replace(Preferences.GetText(UserData.SaveKey), "\"WinningsWeek\":\\d+,", ""));
        StartGame();
        Assert.Equal(5600, WeeklyLeague.pWinnings);

        clock.Now += TimeSpan.FromHours(2);
        // The older game is started again after midnight; the other one runs through it.
        if (isOlderGame) StartGame();
        Win(2800);
        // The 5600 belong to the week that ended and lift him to Novice; the 2800 won after
        // midnight must stay out of the result.
        Assert.Equal((5600, "Novice"), (TakeResult().score, UserData.pInstance.Zone));
        Ask<int?>(WeeklyLeague.AskRank);
        var board = Ask<List<LBEntry>>(static done => WSLeague.GetZonedLeaderboardLeaders(BoardRows.ReadLeague(done), WSLeague.pWeeklyLeaderboard, 1, "Novice", null));
        Assert.Equal((2800, 2800), (WeeklyLeague.pWinnings, board.Find(static entry => Utilities.IsLocalPlayerID(entry.member)).score));
    }

    [Fact]
    public void What_is_won_while_the_clock_is_a_day_slow_adds_up()
    {
        clock.Now = new(2026, 12, 27, 10, 0, 0, TimeSpan.Zero);
        StartGame();
        Win(5600);
        // From Sunday the clock goes back to Saturday, which lies in the week before. The second
        // win must still join the first: 5600 + 2800 = 8400.
        clock.Now -= TimeSpan.FromDays(1);
        Win(2800);
        clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((1, 8400), (Ask<int?>(WeeklyLeague.AskRank), WeeklyLeague.pWinnings));
    }

    /// <summary>It was missing on the board until he won again, or for good if that was after Sunday.</summary>
    [Fact]
    public void A_win_that_did_not_reach_the_service_is_told_again()
    {
        Transfer.Script = static _ => TransferReply.Failure("no way");
        Assert.Null(Win(2800));
        // Null lets requests through to the service again. No new win follows, so the rank can
        // only come from the one that failed to arrive.
        Transfer.Script = static _ => null;
        Assert.Equal(1, Ask<int?>(WeeklyLeague.AskRank));
    }

    /// <summary>It is paid with the won semi-final. The service believes in it a moment later, when the player sits in the final, and the board said 0.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_second_prize_of_a_cup_counts_although_the_final_is_lost(bool isPlayed)
    {
        var stake = new MatchStake(new() { _WinnerAmount = 280, _RunnerUpAmount = 80 }, GameType.TwoRounds);
        stake.Take();
        stake.ReachFinal();
        // He asks before the service has heard of the final, so the prize is told too early; the
        // question after Settle has to bring it in.
        Ask<int?>(WeeklyLeague.AskRank);
        service.Rooms.FinalEntered(UserData.pBudyCode, 3, 4);
        stake.Settle(hasWon: false, isFinal: isPlayed);
        Ask<int?>(WeeklyLeague.AskRank);
        var board = Ask<List<LBEntry>>(static done => WSLeague.GetZonedLeaderboardLeaders(BoardRows.ReadLeague(done), WSLeague.pWeeklyLeaderboard, 1, "Beginner", null));
        // Only the runner-up's 80 may count, whether the final was played or not.
        Assert.Equal(80, board.Find(static entry => Utilities.IsLocalPlayerID(entry.member)).score);
    }

    private void StartGame()
    {
        Restart();
        Clock.Device = clock;
        ProductConfig.ServiceAddress = service.Address;
        WebServiceConfig.SetDefaults();
        UserData.Load();
        Utilities.GetUniqueID();
    }

    private string PlayWeek(int winnings)
    {
        // Each round asks the service again and ends with the first answer that holds a rank.
        while (Ask<int?>(WeeklyLeague.AskRank) == WeeklyLeague.NoRank) { } // until the service knows that he has begun
        var rank = Win(winnings);
        // A rise is reported once, so the second call gives false.
        Assert.Equal((1, true, false), (rank, WeeklyLeague.HasRisenTo(1), WeeklyLeague.HasRisenTo(1)));

        // Without saving, the relaunch would lose the week's winnings. The clock moves on only
        // afterwards, so the week ends while the game is running.
        UserData.Save();
        StartGame();
        clock.Now += TimeSpan.FromDays(7);
        var result = TakeResult();
        Assert.Equal((0, WeeklyLeague.NoRank), (UserData.pInstance.TotalWinningsLB, WeeklyLeague.pRank));
        return $"{UserData.pInstance.Zone} {result.rewardsType} {result.rank}";
    }

    /// <returns>His rank, once the service knows what he has won.</returns>
    private int? Win(int winnings)
    {
        // The service hears of one final for each 2800 begun, before the game claims the sum: 5600
        // takes 2 and 1,000,000 takes 358.
        for (var i = 0; i < winnings; i += 2800) service.Rooms.FinalEntered(UserData.pBudyCode, 5, 8);
        WeeklyLeague.AddWinnings(winnings);
        return Ask<int?>(WeeklyLeague.AskRank);
    }

    private ServerAwards TakeResult()
    {
        AskAwards();
        var result = Assert.Single(WaitingAwards.All);
        WaitingAwards.Collect(result, () => WeeklyLeague.TakeResult(result));
        AskAwards(); // the game ended and asks again
        Assert.Empty(WaitingAwards.All);
        return result;
    }

    private void AskAwards() => WaitingAwards.Add(Ask<List<ServerAwards>>(static answered =>
        WebService.RequestAwardStatus((_, data, _) => answered(Json.Read<List<ServerAwards>>(data)), null)));

    private T Ask<T>(Action<Action<T>> request)
    {
        // A flag of its own is needed because null can be an answer, as when Win fails to reach
        // the service.
        var (answer, isAnswered) = (default(T), false);
        request(value => (answer, isAnswered) = (value, true));
        // The service answers in real time, so the game has to be played at that pace.
        PlayInRealTimeUntil(() => isAnswered);
        return answer;
    }
}
