namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>
    /// The medals that the rooms have seen a player play for, beyond those that anybody may bring along. Who has typed his leaves the board,
    /// and all others begin with what they have there. A player's own service keeps him, whatever he has: it never notes how long its rooms live.
    /// </summary>
    internal const string Medals = """
        ALTER TABLE league_players ADD COLUMN medals BIGINT NOT NULL DEFAULT 0;
        DELETE FROM board_entries WHERE board LIKE 'global/alltime_top_players%' AND score > 5000 AND EXISTS (SELECT 1 FROM room_servers);
        INSERT INTO league_players (account, zone, prizes, latest, medals)
        SELECT member, '', 0, 0, max(score) - 200 FROM board_entries WHERE board LIKE 'global/alltime_top_players%' AND score BETWEEN 201 AND 5000 GROUP BY member
        ON CONFLICT (account) DO UPDATE SET medals = excluded.medals;
        """;
}
