using System.Text.Json;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// Keeps the invented players on the boards, so that nobody plays against an empty list. What they have reached is looked
/// up when somebody asks for a board, every few minutes at most. Guests stay away: a list of their codes would look deserted.
/// </summary>
internal sealed class Rivals(BoardStore boards, LeagueRules rules, IReadOnlyList<InventedPlayer> players)
{
    private static readonly TimeSpan pause = TimeSpan.FromMinutes(5);

    private readonly SemaphoreSlim turn = new(1);
    private DateTime last;

    /// <summary>A JSON list.</summary>
    public string Ids { get; } = JsonSerializer.Serialize(players.Select(static player => player.Id));

    /// <summary>Puts up what they have reached by now.</summary>
    public async Task PlayAsync(DateTime now)
    {
        if (IsUpToDate(now)) return;
        await turn.WaitAsync();
        try
        {
            if (IsUpToDate(now)) return;
            await Task.WhenAll(players.Where(static player => !player.IsGuest).Select(player => PostAsync(player, now)));
            last = now;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>After boards have been emptied all come again.</summary>
    public void BeginAnew() => last = default;

    private bool IsUpToDate(DateTime now) => (now - last).Duration() < pause;

    private async Task PostAsync(InventedPlayer player, DateTime now)
    {
        var data = new MemberData(player.Name, player.Id, player.Country);
        await boards.PostAsync(Board.Zoned(rules.WeeklyBoard, player.Zone), player.Id, player.Winnings(now), data);
        await boards.PostAsync(Board.Global(rules.AllTimeBoard), player.Id, player.Medals(now), data);

        // Their career moves on once a week.
        var scores = player.LevelScores(now);
        var career = data with { Goals = InventedPlayer.CareerGoals(scores) };
        if (boards.Find(Board.AllLevels, player.Id) is not { } entry || entry.Data.Goals != career.Goals || entry.Score != scores.Sum(static score => (long)score))
            await boards.PostCareerAsync(player.Id, scores, career);
    }
}
