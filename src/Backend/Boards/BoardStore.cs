using System.Text.Json;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Boards;

/// <summary>Who stands where on which board.</summary>
internal sealed class BoardStore(IDatabase database)
{
    public const int PageSize = 100;
    private const int Neighbours = 5;

    private const string PostedScore = "SELECT $3 AS score, $7 AS goals, $8 AS levels";

    private const string BestScore = """
        SELECT max(score) AS score, $7 AS goals, $8 AS levels FROM (SELECT $3 AS score UNION ALL SELECT score FROM board_entries WHERE board = $0 AND member = $1) AS all_scores
        """;

    /// <summary>The game keeps the goals in 32 bits.</summary>
    private static readonly string sumOfLevels = SumOfLevels(goals: "CASE WHEN sum(goals) < 2147483647 THEN sum(goals) ELSE 2147483647 END");

    /// <summary>Nobody tells in which levels an invented player has shot his goals.</summary>
    private static readonly string sumOfCareer = SumOfLevels(goals: "$7");

    /// <summary>The score replaces the member's last one. On the board of all levels it counts for nothing: that one adds up by itself.</summary>
    public async Task PostAsync(Board board, string member, long score, MemberData data)
    {
        await WriteAsync(board, member, score, data);
        if (board.IsLevel) await WriteAsync(Board.AllLevels, member, 0, data);
    }

    /// <summary>Scores for all levels from the first on, in place of what stood there.</summary>
    public Task PostCareerAsync(string member, IEnumerable<int> scores, MemberData data) =>
        Task.WhenAll([.. scores.Select((score, level) => WriteAsync(Board.Level(level), member, score, data, PostedScore)), WriteAsync(Board.AllLevels, member, 0, data, sumOfCareer)]);

    public BoardEntry? Find(Board board, string member) => database.ReadAll(
        $"SELECT {BoardEntry.Columns} FROM board_ranking WHERE member = $2 AND board = $0 AND zone || '' = $1", BoardEntry.Read, board.Name, board.Zone, member).FirstOrDefault();

    /// <summary>Those of some members who are on the board, ranked among themselves: to find each one's place in the world is twenty times the work.</summary>
    public List<BoardEntry> Among(Board board, IEnumerable<string> members) => database.ReadAll(
        $"""
        SELECT {BoardEntry.Columns} FROM (
            -- The members lead the query: it must not go through the whole board to find them.
            SELECT board_entries.*, row_number() OVER (ORDER BY score DESC, seniority DESC) AS rank
            FROM (SELECT DISTINCT value FROM json_each($2)) AS wanted CROSS JOIN board_entries
            WHERE member = value AND board = $0 AND zone || '' = $1) AS found
        ORDER BY rank
        """, BoardEntry.Read, board.Name, board.Zone, JsonSerializer.Serialize(members));

    /// <summary>Up to <paramref name="count"/> members from a rank on, which counts from 1, as a JSON list. Players look at such pages all day.</summary>
    public string From(Board board, long rank, int count)
    {
        var start = rank == 1 ? new Place(long.MaxValue, 0, 0) : FindBlock(board, rank);
        return start is null ? "[]" : database.Read<string>(
            $"""
            SELECT json_group_array({BoardEntry.Json} ORDER BY rank) FROM (
                -- The index alone tells who is on the page; only their rows are looked up.
                SELECT member AS found, $2 - 1 + row_number() OVER () AS rank FROM (
                    SELECT member FROM board_entries WHERE board = $0 AND zone = $1 AND (score, seniority) <= (+$4, +$5)
                    ORDER BY score DESC, seniority DESC LIMIT $3 OFFSET $6) AS page) AS places
            CROSS JOIN board_entries WHERE member = found AND board = $0
            """, board.Name, board.Zone, rank, count, start.Score, start.Seniority, rank - 1 - start.Before)!;
    }

    /// <summary>A member between those who are just above and below.</summary>
    public string Around(Board board, string member)
    {
        if (Find(board, member) is not { } entry) return "[]";
        var first = Math.Max(1, entry.Rank - Neighbours);
        return From(board, first, (int)(entry.Rank + Neighbours - first + 1));
    }

    /// <summary>The first of the last week that has ended, then the member himself. Of the leagues it is the one in which he played.</summary>
    public List<BoardEntry> LastWinners(string name, string member) => database.ReadAll(
        $"""
        WITH own AS MATERIALIZED (SELECT zone, rank FROM board_winners WHERE member = $2 AND board IN ($0, $1))
        SELECT {BoardEntry.Columns} FROM board_winners
        WHERE board IN ($0, $1) AND zone = coalesce((SELECT zone FROM own), '') AND (rank <= {PageSize} OR rank = (SELECT rank FROM own)) ORDER BY rank
        """, BoardEntry.Read, Board.Global(name).Name, Board.Zoned(name, "").Name, member);

    public async Task RemoveAsync(Board board, string member)
    {
        const string remove = "DELETE FROM board_entries WHERE board = $0 AND member = $1";
        await database.WriteInTurnAsync(board.Name, remove, board.Name, member);
        if (!board.IsLevel || Find(Board.AllLevels, member) is not { } sum) return;
        await database.WriteInTurnAsync(Board.AllLevels.Name, remove, Board.AllLevels.Name, member);
        await PostAsync(Board.AllLevels, member, 0, sum.Data);
    }

    /// <summary>Takes everybody off the boards with such names.</summary>
    public async Task EmptyAsync(Predicate<string> names)
    {
        foreach (var name in database.ReadAll("SELECT DISTINCT board FROM board_blocks", static row => row.GetString(0)))
            if (names(name)) await database.WriteInTurnAsync(name, "DELETE FROM board_blocks WHERE board = $0; DELETE FROM board_entries WHERE board = $0", name);
    }

    /// <summary>An exile's scores are taken and not shown.</summary>
    public async Task ExileAsync(Board board, string member)
    {
        await database.WriteAsync("INSERT INTO board_exiles (board, member) VALUES ($0, $1) ON CONFLICT DO NOTHING", board.Name, member);
        await RemoveAsync(board, member);
    }

    public Task PardonAsync(Board board, string member) =>
        database.WriteAsync("DELETE FROM board_exiles WHERE board = $0 AND member = $1", board.Name, member);

    /// <summary>The highest place of the block in which a rank stands, or none below the last one.</summary>
    private Place? FindBlock(Board board, long rank) => database.ReadAll(
        """
        SELECT score, seniority, before FROM (
            SELECT score, seniority, sum(members) OVER (ORDER BY score DESC, seniority DESC) - members AS before
            FROM board_blocks WHERE board = $0 AND zone = $1) AS blocks
        WHERE before < $2 ORDER BY score, seniority LIMIT 1
        """, static row => new Place(row.GetInt64(0), row.GetInt64(1), row.GetInt64(2)), board.Name, board.Zone, rank).FirstOrDefault();

    private static string SumOfLevels(string goals) => $"""
        SELECT sum(score) AS score, {goals} AS goals, count(*) AS levels FROM board_entries
        WHERE member = $1 AND {Board.AreLevels} HAVING count(*) > 0
        """;

    private Task WriteAsync(Board board, string member, long score, MemberData data, string? source = null)
    {
        source ??= board == Board.AllLevels ? sumOfLevels : board.IsLevel ? BestScore : PostedScore;
        return database.WriteInTurnAsync(
            board.Name, $"""
            INSERT INTO board_entries (board, member, zone, score, seniority, name, picture, country, goals, levels)
            SELECT $0, $1, $2, score,
                coalesce((SELECT min(seniority) FROM board_entries AS equals WHERE board = $0 AND zone = $2 AND equals.score = posted.score), 0) - 1,
                $4, $5, $6, goals, levels
            FROM ({source}) AS posted
            WHERE NOT EXISTS (SELECT 1 FROM board_exiles WHERE board = $0 AND member = $1)
            ON CONFLICT (member, board) DO UPDATE SET
                seniority = CASE WHEN (board_entries.zone, board_entries.score) = (excluded.zone, excluded.score) THEN board_entries.seniority ELSE excluded.seniority END,
                zone = excluded.zone, score = excluded.score,
                name = excluded.name, picture = excluded.picture, country = excluded.country, goals = excluded.goals, levels = excluded.levels
            """,
            board.Name, member, board.Zone, score, data.Name, data.Picture, data.Country, data.Goals, data.Levels);
    }

    /// <param name="Before">The number of members above it.</param>
    private sealed record Place(long Score, long Seniority, long Before);
}
