using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// In which league each player is, and how much he can have won there this week: the prizes of all finals in which the rooms have
/// seen him.
/// </summary>
internal sealed class LeaguePlayers(IDatabase database)
{
    /// <summary>Who plays when the week ends takes that prize into the next one. The league is that of the award which everybody gets.</summary>
    public const string EndWeek = """
        UPDATE league_players SET prizes = latest, latest = 0,
            zone = coalesce((SELECT award ->> 'Zone' FROM awards WHERE awards.account = league_players.account AND id = 'league ' || $2), zone);
        """;

    private const string Expect = """
        INSERT INTO league_players (account, zone, prizes, latest) SELECT player, '', $1, $1 FROM codes WHERE code = $0
        ON CONFLICT (account) DO UPDATE SET prizes = league_players.prizes + $1, latest = $1
        """;

    private const string Settle = """
        INSERT INTO league_players (account, zone, prizes, latest) VALUES ($0, $1, 0, 0)
        ON CONFLICT (account) DO UPDATE SET zone = $1 WHERE league_players.zone = ''
        """;

    /// <summary>A player is seated in a final.</summary>
    /// <param name="code">The one under which he is in the room.</param>
    /// <param name="seats">Those of the whole tournament.</param>
    public Task ExpectAsync(string code, int city, int seats) => database.WriteAsync(Expect, code, Arenas.FindPrize(city, seats));

    /// <summary>None for who is in no league yet.</summary>
    public string? FindZone(string account) => database.Read<string>("SELECT zone FROM league_players WHERE account = $0 AND zone <> ''", account);

    /// <summary>Where a player really stands. Who is new brings his league along.</summary>
    public async Task<(string Zone, long Winnings)> JudgeAsync(string account, string zone, long winnings)
    {
        await database.WriteAsync(Settle, account, zone);
        return database.ReadAll("SELECT zone, prizes FROM league_players WHERE account = $0", row => (row.GetString(0), Math.Clamp(winnings, 0, row.GetInt64(1))), account)[0];
    }
}
