using System.Diagnostics;
using Ostrelle.Rooms;
using Ostrelle.Tests;

namespace Ostrelle.Bench;

/// <summary>
/// A step of a server with 20,000 rooms and 2,000 players, for so long everybody waits. Half of them sit in private rooms and await 31 of the others
/// each, and a quarter of those keep hiding and showing theirs, so that all who are invited have to hear of it.
/// </summary>
internal sealed class RoomStepMs : Figure
{
    private const int Rooms = 20_000;
    private const int Hosts = 1000;
    private const int Guests = 31;
    private const int Runs = 20;

    private readonly HandClock clock = new();

    public override string Name => "room-step-ms";

    public override double Aim => 10;

    public override double Measure()
    {
        var server = new RoomServer(clock);
        for (var i = Hosts; i < Rooms; i++) Open(server, i).Disconnect();
        RoomClient[] hosts = [.. Enumerable.Range(0, Hosts).Select(i => Open(server, i))];
        RoomClient[] guests = [.. Enumerable.Range(0, Hosts).Select(i => Connect(server, NameGuest(i)))];
        foreach (var guest in guests) guest.JoinLobby();
        var best = double.MaxValue;
        for (var run = 0; run < Runs; run++)
        {
            foreach (var host in hosts.Take(Hosts / 4)) host.SetRoomOptions(Guests + 1, isOpen: true, isVisible: !host.Room!.IsVisible);
            clock.Now += TimeSpan.FromSeconds(1);
            var start = Stopwatch.GetTimestamp();
            server.Step();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            foreach (var client in hosts.Concat(guests)) client.Deliver();
        }
        return server.RoomCount == Rooms && Array.TrueForAll(guests, static guest => guest.Rooms.Count > 0) ? best : throw new InvalidOperationException("Nobody has been invited.");
    }

    private static string NameGuest(int number) => $"guest{number % Hosts}";

    private RoomClient Open(RoomServer server, int number)
    {
        var host = $"host{number}";
        var client = Connect(server, host);
        var circle = string.Join(';', Enumerable.Range(number, Guests).Select(NameGuest).Append(host));
        var stay = server.Limits.LongestStay;
        client.Create(host + ";guest", new RoomOptions { MaxPlayers = Guests + 1, PlayerTime = stay, EmptyTime = stay, Properties = new() { [RoomKeys.Circle] = circle } });
        client.Deliver();
        return client;
    }

    private RoomClient Connect(RoomServer server, string user)
    {
        var client = new RoomClient(clock);
        client.Connect(new DirectRoute(server), new Caller(user, user, "1"));
        client.Deliver();
        return client;
    }
}
