using System.Diagnostics;
using System.Text;
using Ostrelle.Backend;
using Ostrelle.Shared;

namespace Ostrelle.Bench;

/// <summary>Signed saves of whole profiles that the service answers, for 16 players at once who each wait for their answer.</summary>
internal sealed class ServiceRequestsPerSecond : Figure
{
    private const int Clients = 16;
    private const string Secret = "bench";

    private static readonly TimeSpan time = TimeSpan.FromSeconds(3);

    public override string Name => "service-requests-per-second";

    public override double Aim => 5000;

    public override double Measure() => MeasureAsync().GetAwaiter().GetResult();

    private static async Task<double> MeasureAsync()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-bench-").FullName;
        try
        {
            await using var service = await GameService.StartAsync(new ServiceOptions { Secret = Secret, Database = Path.Combine(folder, "bench.db") });
            using var http = new HttpClient { BaseAddress = new Uri(service.Address) };
            var players = Enumerable.Range(0, Clients).Select(i => new Player(http, "player" + i)).ToArray();
            foreach (var player in players) await player.Send("/initGuest");
            // A service runs for weeks: what it does while its code is still being compiled doesn't count.
            await Save(players, time);
            return await Save(players, time);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<double> Save(Player[] players, TimeSpan time)
    {
        var start = Stopwatch.GetTimestamp();
        var saves = await Task.WhenAll(players.Select(player => Task.Run(async () =>
        {
            var count = 0;
            for (; Stopwatch.GetElapsedTime(start) < time; count++) await player.Send("/save");
            return count;
        })));
        return saves.Sum() / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private sealed class Player(HttpClient http, string id)
    {
        private readonly string profile = Uri.EscapeDataString(MakeProfile(id));
        private long nonce;

        public async Task Send(string path)
        {
            var timer = (++nonce).ToString();
            using var request = new HttpRequestMessage(HttpMethod.Post, path);
            request.Headers.Add("Tolv-Timer", timer);
            request.Headers.Add("Tolv-Secure", Signature.Compute(id, Secret, timer));
            request.Headers.Add("Tolv-UUID", id);
            request.Headers.Add("Tolv-Key", id);
            request.Content = new StringContent($"data={profile}", Encoding.ASCII, "application/x-www-form-urlencoded");
            using var reply = await http.SendAsync(request);
            var text = await reply.Content.ReadAsStringAsync();
            if (!text.Contains("\"code\":200")) throw new InvalidOperationException("the service refused a save: " + text);
        }

        /// <summary>A player in the first city.</summary>
        private static string MakeProfile(string id) => new UserData
        {
            UUID = id,
            CareerProgress = [.. Enumerable.Range(0, 20).Select(static i => new MatchInfo { highScore = 50_000, matchBalls = [true, true, false], matchID = i, index = i })],
        }.ToJson();
    }
}
