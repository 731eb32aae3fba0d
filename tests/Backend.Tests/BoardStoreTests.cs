using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Tests;

public sealed class BoardStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Thousands of members in a few scores, so that the counted blocks are cut, emptied and moved between.</summary>
    [Fact]
    public async Task Ranks_and_pages_stay_right_however_members_come_move_and_go()
    {
        using var database = new Database(Path.Combine(folder, "test.db"));
        var store = new BoardStore(database);
        var board = Board.Global("test");
        var chance = new Random(3);
        var order = new List<(long Score, int Turn, string Member)>();
        for (var round = 0; round < 4; round++)
        {
            var posts = Enumerable.Range(0, 2500).Select(i => (Member: "p" + chance.Next(4000), Score: (long)chance.Next(round * 3, 6 + round * 3), Turn: round * 10_000 + i)).ToList();
            await Task.WhenAll(posts.Select(post => store.PostAsync(board, post.Member, post.Score, new MemberData("", "", ""))));
            foreach (var (member, score, turn) in posts)
            {
                if (order.Exists(entry => entry.Member == member && entry.Score == score)) continue;
                order.RemoveAll(entry => entry.Member == member);
                order.Add((score, turn, member));
            }
            foreach (var gone in order.Take(300).ToList())
            {
                await store.RemoveAsync(board, gone.Member);
                order.Remove(gone);
            }
            order.Sort(static (a, b) => a.Score == b.Score ? a.Turn.CompareTo(b.Turn) : b.Score.CompareTo(a.Score));
            Assert.Equal(order.Select(static entry => entry.Member), store.From(board, 1, 10_000).Select(static entry => entry.Member));
            for (var rank = 1; rank <= order.Count; rank += 131)
            {
                Assert.Equal(rank, store.Find(board, order[rank - 1].Member)!.Rank);
                Assert.Equal((rank, order[rank - 1].Member), store.From(board, rank, 1) is [var entry] ? ((int)entry.Rank, entry.Member) : default);
            }
        }
        Assert.Empty(store.From(board, order.Count + 1, 100));
        Assert.Empty(store.From(Board.Global("empty"), 1, 100));
    }
}
