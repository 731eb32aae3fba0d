/*
 * Times one signed leaderboard request against a service whose database already holds a million
 * entries. MeasureAsync fills the database with SQL, closes it, starts the service on the same
 * file and hands Ask to Best for 50 repetitions. Ask signs with the secret that the service was
 * started with, and it throws when the reply is too short to be a page, so that a quick refusal
 * can't pass for a good time.
 */
using System.Text;
using Ostrelle.Backend;
using Ostrelle.Backend.Storage;
using Ostrelle.Shared;

namespace Ostrelle.Bench;

/// <summary>A request for the page around rank 300,000 of a board of a million members, of whom a third have the same score.</summary>
internal sealed class BoardPageMs : Figure
{
    private const string Secret = "bench";
    private const int Page = 3000;

    public override string Name => "board-page-ms";

    public override double Aim => 5;

    public override double Measure() => MeasureAsync().GetAwaiter().GetResult();

    private static async Task<double> MeasureAsync()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-bench-").FullName;
        try
        {
            var options = new ServiceOptions { Secret = Secret, Database = Path.Combine(folder, "bench.db") };
            // The block closes this database before the service opens the file. Integer division
            // gives up to a hundred neighbours the same score above 0: player0300000 gets 366666 /
            // 100 = 3666. From number 666567 on the score is 0.
            using (var database = new Database(options.Database))
                await database.WriteAsync("""
                    WITH RECURSIVE members (number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM members WHERE number < 1000000)
                    INSERT INTO board_entries (board, member, zone, score, seniority, name, picture, country, goals, levels)
                    SELECT 'global/alltime_top_players', printf('player%07d', number), '', max(0, 666666 - number) / 100, -number, 'Player', '', 'IN', 0, 0 FROM members
                    """);
            await using var service = await GameService.StartAsync(options);
            using var http = new HttpClient { BaseAddress = new Uri(service.Address) };
            return Best(50, () => Ask(http).GetAwaiter().GetResult());
        }
        finally
        {
            // By now the client and then the service have been disposed, since both are declared
            // inside the try block.
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task Ask(HttpClient http)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, "/globalLeaderboard");
        request.Headers.Add("Tolv-Timer", "1");
        request.Headers.Add("Tolv-Secure", Signature.Compute("player", Secret, "1"));
        request.Headers.Add("Tolv-UUID", "player");
        request.Headers.Add("Tolv-Key", "player");
        // With two dollar signs only {{Page}} is filled in, and single braces stay part of the
        // JSON.
        var body = Convert.ToBase64String(Encoding.UTF8.GetBytes($$"""{"leaderboard_name":"alltime_top_players","target":"getTopUsers","page":{{Page}}}"""));
        request.Content = new FormUrlEncodedContent([new("data", body)]);
        using var reply = await http.SendAsync(request);
        var text = await reply.Content.ReadAsStringAsync();
        if (text.Length < 5000) throw new InvalidOperationException("the service sent no page: " + text);
    }
}
