/*
 * Runs a BoardStore through thousands of random posts and removals and compares it with a plain
 * dictionary that follows the same rules. Each round posts, removes about a quarter of the
 * members, then checks pages and single ranks against the dictionary's sorted order. The database
 * lies in a temporary folder, which goes when the test ends.
 */
using System.Text.Json;
using Ostrelle.Backend.Boards;

namespace Ostrelle.Backend.Tests;

public sealed class BoardStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle").FullName;

    /// <summary>
    /// The test must have closed its database by now, since an open file can't be deleted on every
    /// system.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Thousands of members with a few scores, so that the counted blocks are cut, emptied and moved between.</summary>
    [Fact]
    public Task Ranks_and_pages_stay_right_however_members_come_move_and_go() => Task.Run(async () => // the test framework takes its time over each of many awaits
    {
        using var database = TestDatabase.Open(Path.Combine(folder, "test.db"));
        var store = new BoardStore(database);
        var board = Board.Global("test");
        // The fixed seed gives the same course in each run, so a failure can be repeated.
        var chance = new Random(3);
        var expected = new Dictionary<string, (long Score, int Turn)>();
        var turn = 0;
        // Scores are drawn from 0 to 5, then 3 to 8, then 6 to 11. The ranges overlap, so new
        // members land among the old ones as well as above them.
        for (var lowest = 0; lowest < 9; lowest += 3)
        {
            // The list must be made once: it is gone through twice, and a lazy sequence would draw
            // other numbers the second time.
            var posts = Enumerable.Range(0, 8000).Select(_ => (Member: "p" + chance.Next(15_000), Score: (long)chance.Next(lowest, lowest + 6))).ToList();
            await Task.WhenAll(posts.Select(post => store.PostAsync(board, post.Member, post.Score, new MemberData("", "", ""))));
            // Only a changed score takes a new turn. This counts on posts taking effect in the
            // order in which they were started.
            foreach (var (member, score) in posts)
                if (!expected.TryGetValue(member, out var old) || old.Score != score) expected[member] = (score, turn++);
            var gone = expected.Keys.Where(_ => chance.Next(4) == 0).ToList();
            await Task.WhenAll(gone.Select(member => store.RemoveAsync(board, member)));
            foreach (var member in gone) expected.Remove(member);
            // A database that knows its rows goes other ways through them.
            await database.WriteAsync("ANALYZE");

            // Higher scores come first, and among equals the one who has had his score longer.
            var order = expected.OrderByDescending(static entry => entry.Value.Score).ThenBy(static entry => entry.Value.Turn).Select(static entry => entry.Key).ToList();
            // The second count is one more than there are members, so a page that can't be filled
            // must end with the last member.
            foreach (var count in (int[])[BoardStore.PageSize, order.Count + 1])
                Assert.Equal(order.Take(count), Page(store, board, 1, count).Select(static entry => entry.Member));
            // Checking every 331st rank reaches all parts of the board without asking for each
            // member. Find and From must agree on it.
            for (var rank = 1; rank <= order.Count; rank += 331)
            {
                Assert.Equal(rank, store.Find(board, order[rank - 1])!.Rank);
                Assert.Equal([(rank, order[rank - 1])], Page(store, board, rank, 1).Select(static entry => (entry.Rank, entry.Member)));
            }
            Assert.Empty(Page(store, board, order.Count + 1, 100));
        }
        Assert.Empty(Page(store, Board.Global("empty"), 1, 100));
    });

    private static List<BoardEntry> Page(BoardStore store, Board board, int rank, int count) => JsonSerializer.Deserialize<List<BoardEntry>>(store.From(board, rank, count))!;
}
