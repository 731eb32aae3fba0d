using System.Diagnostics;
using System.Text.Json.Nodes;
using Ostrelle.Backend.Tests;
using Ostrelle.Rooms;

namespace Ostrelle.Cluster.Tests.Simulation;

/// <summary>
/// Plays as a game does, as far as the service is concerned: searches, meets others in a room, writes scores, comes back when his line
/// breaks, saves what he has. Whoever scores most wins all stakes.
/// </summary>
internal sealed class SimulatedPlayer(ServiceCluster cluster, string name)
{
    public const int Cash = 1000, Stake = 10;

    private const string Begin = "begin";
    private const int Shots = 5;
    private static readonly TimeSpan seatTime = TimeSpan.FromSeconds(25);
    private static readonly TimeSpan longestSearch = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan longestMatch = TimeSpan.FromSeconds(40);
    private static readonly HttpClient http = new();

    private readonly RoomClient client = new(TimeProvider.System);
    private readonly Random chance = new(name.GetHashCode());
    private string doing = "";

    public string Name => name;

    /// <summary>What he should have, by the matches that he knows of.</summary>
    public int Balance { get; private set; } = Cash;

    /// <summary>What the service has said that it keeps.</summary>
    public int Saved { get; private set; }

    /// <summary>By the room's name: what each match has brought him beside his stake, or none if it was cancelled.</summary>
    public Dictionary<string, int?> Matches { get; } = [];

    /// <summary>From the search until there was an opponent.</summary>
    public List<TimeSpan> Searches { get; } = [];

    /// <summary>From the break of his line until he knew that his match was cancelled.</summary>
    public List<TimeSpan> Cancellations { get; } = [];

    /// <summary>The server on which he plays for his stake now.</summary>
    public string? Server { get; private set; }

    public async Task JoinAsync()
    {
        await SaveAsync("/initGuest");
        await ConnectAsync();
        client.JoinLobby();
    }

    public Task PlayAsync(int seats) => PlayAsync($"a match for {seats}", async () =>
    {
        var wanted = new Dictionary<string, object?> { ["SI"] = seats };
        client.JoinRandom(seats, wanted);
        await Until(() => !client.IsJoining || !client.IsConnected);
        if (client.Room is null) client.JoinOrCreate("", Options(seats, wanted));
    }, seats);

    /// <summary>The host opens a room for both, and the friend comes when he hears of it.</summary>
    public Task PlayAsync(SimulatedPlayer friend, bool isHost, string match) => PlayAsync($"a match with {friend.Name}", async () =>
    {
        var room = $"{(isHost ? name : friend.Name)};{(isHost ? friend.Name : name)};{match}";
        // His friend may have had a match that was cancelled, and doesn't come again.
        var start = Stopwatch.GetTimestamp();
        if (!isHost) await Until(() => !client.IsConnected || client.Rooms.Any(other => other.Name == room) || Stopwatch.GetElapsedTime(start) > longestSearch);
        var circle = string.Join(';', new[] { name, friend.Name }.Order(StringComparer.Ordinal));
        if (isHost) client.JoinOrCreate(room, Options(2, new() { [RoomKeys.Circle] = circle }));
        else client.Join(room);
    }, 2);

    /// <summary>Both see the challenge and its answer, whichever process they ask.</summary>
    public async Task ChallengeAsync(SimulatedPlayer friend, string id)
    {
        await SendAsync(name, "/sendChallenge", Challenge(name, friend.Name, "Waiting"));
        Expect((await SendAsync(friend.Name, "/getChallenge", "{}"))!.AsArray().Any(copy => (string)copy!["ChallengeID"]! == id), "a challenge got lost");
        await SendAsync(friend.Name, "/sendChallenge", Challenge(friend.Name, name, "Completed"));
        Expect((await SendAsync(name, "/getChallenge", "{}"))!.AsArray().Any(copy => (string)copy!["ChallengeID"]! == id && (string)copy["State"]! == "Completed"), "an answer got lost");

        string Challenge(string sender, string receiver, string state) => $$"""
            {"Challenger":"{{sender}}","ChallengeOwnerUUID":"{{name}}","ChallengeID":"{{id}}","Receivers":["{{receiver}}"],"ExpiryTime":1440,"BetAmount":10,"RewardAmount":18,
            "MatchData":{"_Stage":0,"_Scenarios":[{"MatchID":1}]},"State":"{{state}}"}
            """;
    }

    /// <summary>What the service keeps for him, whichever process answers.</summary>
    public async Task<int> FindKeptAsync() => (int)(await SendAsync(name, "/getUserByUUID", name))!["SoftCurrency"]!;

    /// <summary>In the lobby, where his game goes on.</summary>
    public Task WaitAsync(Task other) => Until(() => other.IsCompleted);

    public void Leave() => client.Disconnect();

    public override string ToString() => $"{name}: {doing}, {client.State}{(client.Room is { } room ? $" '{room.Name}' on {room.Server} with {string.Join(", ", room.Players)}" : "")}";

    private static RoomOptions Options(int seats, Dictionary<string, object?> properties) => new()
    {
        MaxPlayers = seats, PlayerTime = seatTime, EmptyTime = TimeSpan.FromSeconds(20), OrSimilar = true, Properties = properties, Listed = [.. properties.Keys],
    };

    private async Task PlayAsync(string match, Func<Task> search, int seats)
    {
        doing = match;
        var start = Stopwatch.GetTimestamp();
        do
        {
            // A line that breaks takes the search with it, until there is an opponent.
            await ConnectAsync();
            if (!client.IsInLobby) client.JoinLobby();
            await search();
            await Until(() => client.Room is not null || !client.IsConnected || !client.IsJoining);
            if (Stopwatch.GetElapsedTime(start) > longestSearch && client is { Room: null, IsConnected: true }) return;
        }
        while (!await WaitForBeginAsync(seats));
        Searches.Add(Stopwatch.GetElapsedTime(start));
        (var room, Server) = (client.Room!.Name, client.Room.Server);
        Balance -= Stake;
        var prize = await FinishAsync();
        Balance += prize ?? Stake;
        Matches.Add(room, prize - Stake);
        Server = null;
        client.Leave();
        await SaveAsync("/save");
    }

    /// <summary>The master begins when all are there, or after a while with those who are. False if there is no room any more.</summary>
    private async Task<bool> WaitForBeginAsync(int seats)
    {
        var start = Stopwatch.GetTimestamp();
        await Until(() =>
        {
            if (client.Room is not { } room) return true;
            if (client.IsMaster && !room.Properties.ContainsKey(Begin) && (room.Players.Count == seats || Stopwatch.GetElapsedTime(start) > longestSearch))
            {
                client.SetRoomOptions(seats, isOpen: false, isVisible: false);
                client.SetRoomProperties(new() { [Begin] = true });
            }
            return room.Properties.ContainsKey(Begin);
        });
        return client.Room is not null;
    }

    /// <summary>What he wins; none if the match has gone with its server.</summary>
    private async Task<int?> FinishAsync()
    {
        var (total, next, lostAt) = (0, Stopwatch.GetTimestamp(), 0L);
        int? prize = null;
        // Who sees the end first leaves, and on a busy machine the others see both at once.
        RoomPlayer[] all = [.. client.Room!.Players];
        await Until(() =>
        {
            if (client.Room is not { } room)
            {
                if (lostAt == 0) lostAt = Stopwatch.GetTimestamp();
                return HasLostServer();
            }
            lostAt = 0;
            if (total < Shots && Stopwatch.GetTimestamp() >= next)
            {
                next = Stopwatch.GetTimestamp() + Stopwatch.Frequency / 4;
                client.SetRoomProperties(new() { [Key(room.Local, "shots")] = ++total, [Key(room.Local, "scr")] = chance.Next(100) });
            }
            if (!all.All(player => room.Properties.GetValueOrDefault(Key(player, "shots")) is Shots)) return false;
            var winner = all.MaxBy(player => ((int)room.Properties[Key(player, "scr")]!, player.Actor))!;
            prize = winner.IsLocal ? Stake * all.Length : 0;
            return true;
        });
        if (prize is null) Cancellations.Add(Stopwatch.GetElapsedTime(lostAt));
        return prize;

        static string Key(RoomPlayer player, string key) => $"{RoomKeys.Player}{player.Actor}001{key}";
    }

    /// <summary>Goes back into the room unless its server has ended.</summary>
    private bool HasLostServer()
    {
        if (!IsConnected() || client.IsJoining) return false;
        var room = client.LostRoom!;
        if (client.HadEnded(room.Server, room.LostAt + seatTime.TotalSeconds)) return true;
        client.Rejoin(room.Name);
        return false;
    }

    private Task ConnectAsync() => Until(() => IsConnected() && !client.IsLeaving);

    private bool IsConnected()
    {
        if (client is { IsConnected: false, IsConnecting: false }) client.Connect(cluster, new Caller(name, name, "1", name, "the key of " + name));
        return client.IsConnected;
    }

    private async Task SaveAsync(string path)
    {
        var balance = Balance;
        var answer = await SendAsync(name, path, $$"""{"UUID":"{{name}}","BuddyCode":"{{name}}","SoftCurrency":{{balance}}}""");
        Expect(answer!.ToJsonString() == "true", "a profile wasn't kept");
        Saved = balance;
    }

    /// <summary>As the game does, again if nobody answers.</summary>
    private async Task<JsonNode?> SendAsync(string caller, string path, string data)
    {
        for (var attempt = 1; ; attempt++)
            try
            {
                using var request = GameRequest.Make(cluster.Address + path, caller, data, ServiceCluster.Secret);
                using var reply = (await http.SendAsync(request)).EnsureSuccessStatusCode();
                var answer = JsonNode.Parse(await reply.Content.ReadAsStringAsync())!;
                Expect((int)answer["code"]! == 200, $"{path} was refused: {answer}");
                return answer["data"];
            }
            catch (HttpRequestException) when (attempt < 5)
            {
            }
    }

    private async Task Until(Func<bool> condition)
    {
        for (var start = Stopwatch.GetTimestamp(); !condition(); client.Deliver())
        {
            Expect(Stopwatch.GetElapsedTime(start) < longestMatch, "he hangs");
            await Task.Delay(15);
        }
    }

    private void Expect(bool holds, string otherwise)
    {
        if (!holds) throw new InvalidOperationException($"{otherwise}; {this}");
    }
}
