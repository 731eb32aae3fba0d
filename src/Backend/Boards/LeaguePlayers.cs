using System.Data.Common;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// In which league each player is, and how much he can have won: there this week, and in medals ever. It is what all finals
/// bring in which the rooms have seen him.
/// </summary>
/// <param name="believesMedals">For a player's own service, which has not seen all that he has played.</param>
internal sealed class LeaguePlayers(IDatabase database, bool believesMedals)
{
    /// <summary>Who plays when the week ends takes that prize into the next one. The league is that of the award which everybody gets.</summary>
    public const string EndWeek = """
        UPDATE league_players SET prizes = latest, latest = 0,
            zone = coalesce((SELECT award ->> 'Zone' FROM awards WHERE awards.account = league_players.account AND id = 'league ' || $2), zone);
        """;

    /// <summary>Anybody may have won so many where no room of this service has seen it.</summary>
    private const int MedalsBefore = 200;

    private const string Expect = """
        INSERT INTO league_players (account, zone, prizes, latest, medals) SELECT player, '', $1, $1, $2 FROM codes WHERE code = $0
        ON CONFLICT (account) DO UPDATE SET prizes = league_players.prizes + $1, latest = $1, medals = league_players.medals + $2
        """;

    private const string Settle = """
        INSERT INTO league_players (account, zone, prizes, latest) VALUES ($0, $1, 0, 0)
        ON CONFLICT (account) DO UPDATE SET zone = $1 WHERE league_players.zone = ''
        """;

    private static readonly TimeSpan betweenTries = TimeSpan.FromSeconds(0.25);

    /// <summary>Of the finals that begin in an outage only one asks whether it is over: there may be thousands.</summary>
    private readonly SemaphoreSlim late = new(1);

    /// <summary>A player is seated in a final. If the database is away, it hears of that when it is back: his win would count for nothing.</summary>
    /// <param name="code">The one under which he is in the room.</param>
    /// <param name="seats">Those of the whole tournament.</param>
    public async Task ExpectAsync(string code, int city, int seats)
    {
        var (cash, medals) = Arenas.FindPrize(city, seats);
        if (await TryExpectAsync(code, cash, medals)) return;
        await late.WaitAsync();
        try
        {
            while (!await TryExpectAsync(code, cash, medals)) await Task.Delay(betweenTries);
        }
        finally
        {
            late.Release();
        }
    }

    /// <summary>None for who is in no league yet.</summary>
    public string? FindZone(string account) => database.Read<string>("SELECT zone FROM league_players WHERE account = $0 AND zone <> ''", account);

    /// <summary>Where a player really stands. Who is new brings his league along.</summary>
    public async Task<(string Zone, long Winnings)> JudgeAsync(string account, string zone, long winnings)
    {
        await database.WriteAsync(Settle, account, zone);
        return database.ReadAll("SELECT zone, prizes FROM league_players WHERE account = $0", row => (row.GetString(0), Math.Clamp(winnings, 0, row.GetInt64(1))), account)[0];
    }

    /// <summary>How many of his medals count.</summary>
    public long JudgeMedals(string account, long medals) => believesMedals ? medals
        : Math.Min(medals, MedalsBefore + database.ReadAll("SELECT medals FROM league_players WHERE account = $0", static row => row.GetInt64(0), account).FirstOrDefault());

    /// <summary>False while the database is away. If only its answer was lost, the final counts twice: that raises a limit, and wins nobody anything.</summary>
    private async Task<bool> TryExpectAsync(string code, int cash, int medals)
    {
        try
        {
            await database.WriteAsync(Expect, code, cash, medals);
            return true;
        }
        catch (DbException e) when (Database.IsAway(e))
        {
            return false;
        }
    }
}
