/*
 * Measures how many requests a second the service answers when 16 loops play its 10,000 players.
 * MeasureAsync lets all players join, runs Play once to warm up and returns the rate of a second
 * run. The static Play shares the players out among the loops, and Player.Play sends one fixed
 * round of requests, one after the other, through Send. Send signs each of them and throws on an
 * unexpected answer, which ends the measurement. The players keep their round count between the
 * two runs.
 */
using System.Diagnostics;
using System.Text;
using Ostrelle.Backend;
using Ostrelle.Shared;

namespace Ostrelle.Bench;

/// <summary>
/// Requests of all kinds that the service answers with 10,000 players in its database, for 16 of them at once who each
/// wait for their answer.
/// </summary>
internal sealed class ServiceRequestsPerSecond : Figure
{
    private const int Players = 10_000;
    /// <summary>
    /// Divides Players without remainder (10,000 / 16 = 625). So a loop that starts over at the
    /// first player stays on its own ones, and no two loops play the same player at once, which the
    /// plain counter in Player relies on.
    /// </summary>
    private const int Clients = 16;
    private const string Secret = "bench";
    private const string ScrambleKey = "bench";

    private static readonly TimeSpan time = TimeSpan.FromSeconds(3);

    public override string Name => "service-requests-per-second";

    public override double Aim => 5000;

    public override double Measure() => MeasureAsync().GetAwaiter().GetResult();

    private static async Task<double> MeasureAsync()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-bench-").FullName;
        try
        {
            await using var service = await GameService.StartAsync(new ServiceOptions
            {
                Secret = Secret, ScrambleKey = ScrambleKey, Database = Path.Combine(folder, "bench.db"),
                RequestsPerPlayer = 0, RequestsPerAddress = 0, NewPlayersPerAddress = 0,
            });
            using var http = new HttpClient { BaseAddress = new Uri(service.Address) };
            var players = Enumerable.Range(0, Players).Select(i => new Player(http, i)).ToArray();
            // Everybody joins before anybody plays, because the rounds name neighbours who have to
            // be in the database by then.
            await Parallel.ForEachAsync(players, new ParallelOptions { MaxDegreeOfParallelism = Clients }, static async (player, _) => await player.Join());
            // A service runs for weeks: what it does while its code is still being compiled doesn't count.
            await Play(players, time);
            return await Play(players, time);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Loop 3 plays the players 3, 19, 35 and so on. The clock is checked only between rounds, so a
    /// round begun in time is finished and counted; the sum is therefore divided by the time that
    /// really passed, not by the time asked for.
    /// </summary>
    private static async Task<double> Play(Player[] players, TimeSpan time)
    {
        var start = Stopwatch.GetTimestamp();
        var answers = await Task.WhenAll(Enumerable.Range(0, Clients).Select(client => Task.Run(async () =>
        {
            var count = 0;
            for (var i = client; Stopwatch.GetElapsedTime(start) < time; i += Clients) count += await players[i % players.Length].Play();
            return count;
        })));
        return answers.Sum() / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>Has to do with the player after him: his friend, whom he sends gifts and challenges.</summary>
    private sealed class Player(HttpClient http, int number)
    {
        private readonly string id = $"player{number}";
        private readonly string friend = $"player{(number + 1) % Players}";
        /// <summary>
        /// The player before him, whose friend he is. Adding Players keeps the remainder from
        /// turning negative: player 0 is asked by player9999, player 5 by player4.
        /// </summary>
        private readonly string asking = $"player{(number + Players - 1) % Players}";
        /// <summary>
        /// Number of the current round, 0 while joining. It is also the score in the profile.
        /// </summary>
        private int sent;

        public Task Join() => Send("/initGuest", MakeProfile());

        /// <summary>One request of each kind; the answer is their number.</summary>
        public async Task<int> Play()
        {
            // Counting up first gives gifts and challenges an id that is new in each round, such
            // as player4-1. The receiver, player5, builds the same id from the name of the player
            // before him and his own count when he deletes them, which fits as long as both are in
            // the same round.
            var gift = $"{id}-{++sent}";
            (string Path, string Data)[] requests =
            [
                ("/startup", "{}"), ("/syncGuest", MakeProfile()), ("/save", MakeProfile()), ("/requestAwardStatus", ""), ("/reportOnline", "[]"),
                ("/sendBuddyRequest", $"""["{friend}"]"""), ("/getBuddyRequests", "{}"), ("/acceptBuddyRequests", $$"""{ "buddy_id": "{{asking}}", "is_guest": true}"""),
                ("/deleteBuddyRequests", $"""["{asking}"]"""), ("/getAllBuddies", "{}"), ("/getRandomUsersGlobal", """{ "count": 25, "is_guest": true}"""),
                ("/getUserByUUID", friend), ("/getUserImageURL", friend), ("/levelLeaderboard", $"""["{friend}","{id}"]"""),
                ("/sendGift", $$"""{"SenderUUID":"{{id}}","Data":"CASH","ID":"{{gift}}","Receivers":["{{friend}}"],"RequestType":"Sent"}"""),
                ("/getGiftRequests", "{}"), ("/deleteGiftRequests", $"""["{asking}-{sent}"]"""),
                ("/sendChallenge", $$"""{"Challenger":"{{id}}","ChallengeID":"{{gift}}","Receivers":["{{friend}}"],"ExpiryTime":1440,"BetAmount":10,"RewardAmount":18,"MatchData":{"_Stage":0,"_Scenarios":[{"MatchID":1}]},"State":"Waiting"}"""),
                ("/getChallenge", "{}"), ("/deleteChallenge", $"""["{asking}-{sent}"]"""),
                ("/zonedLeaderboard", Scramble("""{"leaderboard_name":"weekly_top_players","name":"x","totalWinnings":"50","zone":"Beginner","target":"rankUser"}""")),
                ("/zonedLeaderboard", Scramble("""{"leaderboard_name":"weekly_top_players","zone":"Beginner","target":"getRank"}""")),
                ("/globalLeaderboard", Scramble("""{"leaderboard_name":"alltime_top_players","target":"getTopUsers","page":1}""")),
            ];
            // The order matters: requests, gifts and challenges are listed before they are
            // deleted. The bodies have all been built by now, with the count of this round.
            foreach (var (path, data) in requests) await Send(path, data);
            return requests.Length;
        }

        /// <summary>
        /// The timer header and the signature must carry the same nonce, and the signature the same
        /// id as the headers. Empty data makes a GET without a body, as for /requestAwardStatus.
        /// </summary>
        private async Task Send(string path, string data)
        {
            var nonce = Stopwatch.GetTimestamp().ToString();
            using var request = new HttpRequestMessage(data.Length > 0 ? HttpMethod.Post : HttpMethod.Get, path);
            request.Headers.Add("Tolv-Timer", nonce);
            request.Headers.Add("Tolv-Secure", Signature.Compute(id, Secret, nonce));
            request.Headers.Add("Tolv-UUID", id);
            request.Headers.Add("Tolv-Key", id);
            // Escaping keeps characters such as &, + and = in JSON or Base64 from being read as
            // form syntax, and leaves nothing beyond ASCII.
            if (data.Length > 0) request.Content = new StringContent($"data={Uri.EscapeDataString(data)}", Encoding.ASCII, "application/x-www-form-urlencoded");
            using var reply = await http.SendAsync(request);
            var text = await reply.Content.ReadAsStringAsync();
            // Nobody may have asked who accepts: that is refused as in play.
            if (!text.Contains("\"code\":200") && !text.Contains("\"code\":508")) throw new InvalidOperationException($"the service refused {path}: {text}");
        }

        /// <summary>
        /// Uses the key that the service was started with; Base64 then turns the result into plain
        /// characters.
        /// </summary>
        private static string Scramble(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(Scrambling.Apply(text, ScrambleKey)));

        /// <summary>A player in the first city.</summary>
        private string MakeProfile() => new UserData
        {
            UUID = id,
            BuddyCode = id,
            Score = sent,
            CareerProgress = [.. Enumerable.Range(0, 20).Select(static i => new MatchInfo { highScore = 50_000, matchBalls = [true, true, false], matchID = i, index = i })],
        }.ToJson();
    }
}
