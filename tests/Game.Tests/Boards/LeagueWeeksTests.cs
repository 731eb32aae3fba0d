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
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
            Leagues = new LeagueRules(["Beginner", "Novice", "Amateur"], [5, 1000, 5000], 3),
        };
        service = await GameService.StartAsync(options, clock);
        StartGame();
        using var database = new Database(options.Database);
        await database.WriteAsync("INSERT INTO codes (code, player) VALUES ($0, $1)", UserData.pBudyCode, Utilities.GetUUID());
    }

    public async Task DisposeAsync() => await service.DisposeAsync();

    [Fact]
    public void Four_weeks_lead_from_league_to_league()
    {
        Assert.Equal(WeeklyLeague.NoRank, Ask<int?>(WeeklyLeague.AskRank));
        WeeklyLeague.Begin();
        Assert.Equal("Novice Rare 1", PlayWeek(1_000_000));
        StartGame();
        Assert.Equal("Amateur Rare 1", PlayWeek(1_000_000));
        StartGame();
        Assert.Equal("Amateur None 1", PlayWeek(1_000_000)); // the last league
        Assert.Equal("Amateur None 1", PlayWeek(1_000_000));
        var lastWeek = Ask<List<LBEntry>>(static done => WSLeague.GetLastWeekWinners(BoardRows.Read(done), WSLeague.pWeeklyLeaderboard, null));
        Assert.Equal((0, 1_000_000), (BoardRows.FindPlayer(lastWeek), lastWeek[0].score));
    }

    private void StartGame()
    {
        Restart();
        ProductConfig.ServiceAddress = service.Address;
        WebServiceConfig.SetDefaults();
        UserData.Load();
        Utilities.GetUniqueID();
    }

    private string PlayWeek(int winnings)
    {
        while (Ask<int?>(WeeklyLeague.AskRank) == WeeklyLeague.NoRank) { } // until the service knows that he has begun
        for (var i = 0; i < 400; i++) service.Rooms.FinalEntered(UserData.pBudyCode, 5, 8); // he plays for 2800 each time
        WeeklyLeague.AddWinnings(winnings);
        var rank = Ask<int?>(WeeklyLeague.AskRank);
        Assert.Equal((1, true, false), (rank, WeeklyLeague.HasRisenTo(1), WeeklyLeague.HasRisenTo(1)));

        UserData.Save();
        StartGame();
        clock.Now += TimeSpan.FromDays(7);
        var result = Assert.Single(AskAwards(), static award => award.Settle());
        Assert.DoesNotContain(AskAwards(), static award => award.Settle()); // the game ended and asks again
        WeeklyLeague.TakeResult(result);
        UserData.Save();
        Assert.Equal((0, WeeklyLeague.NoRank), (UserData.pInstance.TotalWinningsLB, WeeklyLeague.pRank));
        return $"{UserData.pInstance.Zone} {result.rewardsType} {result.rank}";
    }

    private List<ServerAwards> AskAwards() => Ask<List<ServerAwards>>(static answered =>
        WebService.RequestAwardStatus((_, data, _) => answered(Json.Read<List<ServerAwards>>(data)), null));

    private T Ask<T>(Action<Action<T>> request)
    {
        var (answer, isAnswered) = (default(T), false);
        request(value => (answer, isAnswered) = (value, true));
        PlayInRealTimeUntil(() => isAnswered);
        return answer;
    }
}
