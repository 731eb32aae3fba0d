using System.Net;
using System.Net.Sockets;
using System.Text;
using Ostrelle.Rooms;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Tests;

/// <summary>Ann and Eve sit behind one address, and it may not ask for much.</summary>
public sealed class RationTests : ServiceTest
{
    protected override ServiceOptions Options => base.Options with { RequestsPerPlayer = 120, RequestsPerAddress = 150, NewPlayersPerAddress = 3 };

    [Theory]
    [InlineData(null)]
    [InlineData("ann")]
    [InlineData("nobody")]
    public async Task Who_is_known_is_heard_however_much_others_ask_for_behind_her_address(string? flooding)
    {
        await GameRequest.JoinAsync(Address, "ann", Secret);
        await RestartAsync();
        using var end = new CancellationTokenSource();
        var floods = Enumerable.Range(0, 4).Select(_ => FloodAsync()).ToArray();
        while (await AskAsync() != 429) { }
        for (var i = 0; i < 10; i++) Assert.Equal(200, (int)(await Post("/save", "ann", $$"""{"UUID":"ann","BuddyCode":"ann","SessionCount":{{i}}}"""))["code"]!);
        Assert.True(await EnterAsync());
        await end.CancelAsync();
        await Task.WhenAll(floods);

        async Task FloodAsync()
        {
            while (!end.IsCancellationRequested) await AskAsync();
        }

        async Task<int> AskAsync()
        {
            if (flooding is not null) return (int)(await Post("/getBuddyRequests", flooding, key: Guid.NewGuid().ToString()))["code"]!;
            using var reply = await Http.GetAsync(Address);
            return (int)reply.StatusCode;
        }
    }

    /// <summary>A database on another machine takes some requests at once.</summary>
    [Fact]
    public async Task Slow_senders_hold_up_nobody_and_who_waits_pays_once()
    {
        await GameRequest.JoinAsync(Address, "ann", Secret);
        await GameRequest.JoinAsync(Address, "eve", Secret);
        var slow = new List<TcpClient>();
        for (var i = 0; i < 25; i++)
        {
            slow.Add(new TcpClient("127.0.0.1", new Uri(Address).Port));
            await slow[^1].GetStream().WriteAsync(Encoding.ASCII.GetBytes(
                $"POST /save HTTP/1.1\r\nHost: x\r\n{Signature.PlayerHeader}: eve\r\n{Signature.NonceHeader}: {i}\r\n{Signature.DigestHeader}: {Signature.Compute("eve", Secret, $"{i}")}\r\n"
                + $"{Signature.KeyHeader}: the key of eve\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 90000\r\n\r\ndata="));
        }
        var answers = await Task.WhenAll(Enumerable.Range(0, 100).Select(_ => Post("/getBuddyRequests", "ann"))).WaitAsync(TimeSpan.FromSeconds(20));
        Assert.All(answers, static answer => Assert.Equal(200, (int)answer["code"]!));
        slow.ForEach(static sender => sender.Dispose());
    }

    /// <summary>A home has a network of 56 bits, and 256 smaller ones in it.</summary>
    [Fact]
    public async Task All_networks_of_a_home_begin_with_as_many_new_players_as_one()
    {
        foreach (var (end, expected) in ((string, int)[])[("1::1", 200), ("2::1", 200), ("ff::1", 200), ("80::1", 429), ("100::1", 200)]) Assert.Equal(expected, await JoinAsync(end));

        async Task<int> JoinAsync(string end)
        {
            Http.DefaultRequestHeaders.Remove("X-Forwarded-For");
            Http.DefaultRequestHeaders.Add("X-Forwarded-For", "2001:db8:0:" + end);
            return (int)(await Post("/startup", end))["code"]!;
        }
    }

    private async Task<bool> EnterAsync()
    {
        var client = new RoomClient(TimeProvider.System);
        client.Connect(new SignalRRoute(Address), new Caller("ann", "ann", "1", "ann", "the key of ann"));
        while (client.IsConnecting)
        {
            await Task.Delay(10);
            client.Deliver();
        }
        return client.IsConnected;
    }
}
