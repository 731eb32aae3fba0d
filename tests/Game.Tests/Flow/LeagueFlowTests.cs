using Ostrelle.Backend;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Game.Tests;

/// <summary>The game's launch, the invented players and a week's end together.</summary>
public sealed class LeagueFlowTests : FlowTest
{
    [Fact]
    public async Task Whoever_leads_on_Saturday_plays_in_the_next_league_on_Sunday()
    {
        var clock = new HandClock { Now = new(2026, 12, 26, 20, 0, 0, TimeSpan.Zero) };
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
            Leagues = LeagueRules.Default,
        };
        await using var service = await GameService.StartAsync(options, clock);
        Launch(service.Address);
        PlayInRealTimeUntil(() => IsAtMenu && Kept() == "Beginner 0");
        for (var i = 0; i < 400; i++) service.Rooms.FinalEntered(UserData.pBudyCode, 5, 8); // he plays for 2800 each time
        WeeklyLeague.AddWinnings(1_000_000);
        UserData.Save();
        PlayInRealTimeUntil(() => Kept() == "Beginner 1000000");

        clock.Now += TimeSpan.FromHours(5);
        Launch(service.Address);
        PlayInRealTimeUntil(() => Kept() == "Novice 0" && UserData.pInstance.Zone == "Novice");
        Assert.Equal(("Novice", 0), (UserData.pInstance.Zone, UserData.pInstance.TotalWinningsLB));

        string Kept()
        {
            using var database = new Database(options.Database);
            return database.Read<string>("SELECT zone || ' ' || score FROM board_entries WHERE member = $0 AND board LIKE 'zoned/%'", Device.Id);
        }
    }
}
