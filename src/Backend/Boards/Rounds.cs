using System.Text.Json;
using Ostrelle.Backend.Storage;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// Days end at midnight, weeks in the night to Sunday, in universal time. What is due then is done before the next request
/// that has to do with boards or awards, be it weeks later.
/// </summary>
internal sealed class Rounds(IDatabase database, BoardStore boards, Rivals rivals, LeagueRules rules, TimeProvider clock)
{
    /// <summary>The game keeps it in 32 bits.</summary>
    private const string ShownScore = "CASE WHEN score < 2147483647 THEN score ELSE 2147483647 END";

    /// <summary>Remembers who stood where, hands the awards out and empties the leagues, all or nothing.</summary>
    private const string EndWeek = $"""
        DELETE FROM board_winners;
        INSERT INTO board_winners (board, zone, rank, member, score, name, picture, country, goals, levels)
        SELECT board, zone, row_number() OVER (PARTITION BY board, zone ORDER BY score DESC, seniority DESC), member, score, name, picture, country, goals, levels
        FROM board_entries WHERE board IN ($0, $1);

        INSERT INTO awards (account, id, award)
        SELECT member, 'league ' || $2, json_object(
            'rewardName', 'LeagueReward', 'rewardsType', CASE WHEN next IS NULL THEN 'None' ELSE 'Rare' END, 'Zone', coalesce(next, zone),
            'rewardsValue', 0, 'score', {ShownScore}, 'rank', rank)
        FROM board_winners LEFT JOIN (
            SELECT value ->> 'Name' AS league, value ->> 'Next' AS next, CAST(value ->> 'Winnings' AS BIGINT) AS winnings FROM json_each($3)) AS ladder
            ON league = zone AND score >= winnings AND rank <= $4
        WHERE board = $0 AND member NOT IN (SELECT value FROM json_each($5)) ON CONFLICT DO NOTHING;

        INSERT INTO awards (account, id, award)
        SELECT member, 'levels ' || $2, json_object(
            'rewardName', 'LeaderboardAwards', 'rewardsType', 'Coins', 'rewardsValue', amount, 'score', {ShownScore}, 'rank', rank)
        FROM board_winners JOIN (SELECT CAST(value ->> 'Rank' AS BIGINT) AS place, CAST(value ->> 'Amount' AS BIGINT) AS amount FROM json_each($6)) AS prizes ON place = rank
        WHERE board = $1 AND member NOT IN (SELECT value FROM json_each($5)) ON CONFLICT DO NOTHING;

        {LeaguePlayers.EndWeek}
        DELETE FROM board_blocks WHERE board = $0;
        DELETE FROM board_entries WHERE board = $0;
        UPDATE board_rounds SET start = $2 + 7 WHERE name = 'week';
        """;

    /// <summary>By so much the clocks of several services may differ.</summary>
    private static readonly TimeSpan largestDifference = TimeSpan.FromMinutes(1);

    private readonly SemaphoreSlim turn = new(1);
    private readonly Board weekly = Board.Zoned(rules.WeeklyBoard, "");
    private readonly Board daily = Board.Global(rules.DailyBoard);
    private int caughtUp;

    /// <summary>The leagues that can be left upwards, and what it takes.</summary>
    private readonly string ladder = JsonSerializer.Serialize(
        rules.Names.Zip(rules.Names.Skip(1), rules.WinningsToAdvance).Select(static step => new { Name = step.First, Next = step.Second, Winnings = step.Third }));

    private readonly string prizes = JsonSerializer.Serialize(rules.Prizes.Select(static (amount, i) => new { Rank = i + 1, Amount = amount }));

    public async Task CatchUpAsync()
    {
        var now = clock.GetUtcNow().UtcDateTime;
        var today = DateOnly.FromDateTime(now).DayNumber;
        if (today != caughtUp)
        {
            await turn.WaitAsync();
            try
            {
                if (today != caughtUp) await database.WorkInTurnAsync("rounds", () => EndRoundsAsync(now, today));
                caughtUp = today;
            }
            finally
            {
                turn.Release();
            }
        }
        await rivals.PlayAsync(now);
    }

    /// <summary>After boards have been emptied out of turn.</summary>
    public void LetRivalsReturn() => rivals.BeginAnew();

    private async Task EndRoundsAsync(DateTime now, int today)
    {
        // For another service midnight has been already.
        if (Start("day") == today + 1 && DateOnly.FromDateTime(now + largestDifference).DayNumber > today) return;
        if (Start("day") != today) await boards.EmptyAsync(name => name == daily.Name || name.StartsWith(daily.Name + "_", StringComparison.Ordinal));

        // Nobody was there in the weeks between the one that was left open and the last. Before a service's first week only invented players were.
        var last = Start("week");
        var week = LeagueWeek.Of(now, last ?? 0);
        var open = last ?? week - LeagueWeek.Days;
        if (open < week)
        {
            await EndWeekAsync(open);
            if (open < week - LeagueWeek.Days) await EndWeekAsync(week - LeagueWeek.Days);
        }
        await database.WriteAsync("INSERT INTO board_rounds (name, start) VALUES ('day', $0), ('week', $1) ON CONFLICT (name) DO UPDATE SET start = excluded.start", today, week);
    }

    private async Task EndWeekAsync(int week)
    {
        await rivals.PlayAsync(DateOnly.FromDayNumber(week + LeagueWeek.Days).ToDateTime(TimeOnly.MinValue).AddTicks(-1));
        await database.WriteInTurnAsync(weekly.Name, EndWeek, weekly.Name, Board.AllLevels.Name, week, ladder, rules.Promoted, rivals.Ids, prizes);
        rivals.BeginAnew();
    }

    private int? Start(string round) =>
        database.ReadAll("SELECT start FROM board_rounds WHERE name = $0", static row => (int?)row.GetInt32(0), round).FirstOrDefault();
}
