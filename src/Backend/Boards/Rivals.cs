using System.Text.Json;

namespace Ostrelle.Backend.Boards;

/// <summary>What an invented player has reached at a moment: in his league this week, in medals, and on each level that he has played.</summary>
internal sealed record RivalResult(string Id, MemberData Data, string League, long Winnings, long Medals, IEnumerable<(int Level, long Score)> Levels);

/// <summary>
/// Keeps the invented players on the boards, so that nobody plays against an empty list. Their results depend on the
/// clock alone: they are looked up when somebody asks for a board, and only what has changed is written.
/// </summary>
internal sealed class Rivals(BoardStore boards, LeagueRules rules, Func<DateTime, IEnumerable<RivalResult>> resultsAt)
{
    private static readonly TimeSpan pause = TimeSpan.FromMinutes(5);

    private readonly SemaphoreSlim turn = new(1);
    private readonly Dictionary<(string Board, string Member), (string Zone, long Score, MemberData Data)> posted = [];
    private DateTime last;

    /// <summary>A JSON list.</summary>
    public string Ids { get; } = JsonSerializer.Serialize(resultsAt(DateTime.UnixEpoch).Select(static rival => rival.Id));

    /// <summary>Puts up what they have reached by now, unless that was done a moment ago.</summary>
    public async Task PlayAsync(DateTime now)
    {
        if ((now - last).Duration() < pause) return;
        await turn.WaitAsync();
        try
        {
            if ((now - last).Duration() < pause) return;
            await Task.WhenAll(resultsAt(now).SelectMany(Post));
            last = now;
        }
        catch
        {
            posted.Clear();
            throw;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>After boards have been emptied all come again.</summary>
    public void BeginAnew()
    {
        posted.Clear();
        last = default;
    }

    private IEnumerable<Task> Post(RivalResult rival) =>
    [
        Post(Board.Zoned(rules.WeeklyBoard, rival.League), rival, rival.Winnings),
        Post(Board.Global(rules.AllTimeBoard), rival, rival.Medals),
        .. rival.Levels.Select(level => Post(Board.Level(level.Level), rival, level.Score)),
    ];

    private Task Post(Board board, RivalResult rival, long score)
    {
        var entry = (board.Zone, score, rival.Data);
        if (posted.TryGetValue((board.Name, rival.Id), out var old) && old == entry) return Task.CompletedTask;
        posted[(board.Name, rival.Id)] = entry;
        return boards.PostAsync(board, rival.Id, score, rival.Data);
    }
}
