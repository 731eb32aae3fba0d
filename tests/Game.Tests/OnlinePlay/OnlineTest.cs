using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>Several games and a server of rooms, stepped by hand on one clock.</summary>
[Collection(TestQueue.Long)]
public abstract class OnlineTest
{
    protected virtual float FrameTime => 1f / 30;

    private protected readonly HandClock clock = new();

    protected OnlineTest() => Server = new RoomServer(clock);

    protected RoomServer Server { get; set; }

    private protected List<GameClient> Clients { get; } = [];

    /// <summary>Starts one more game, which connects and goes to the lobby.</summary>
    private protected GameClient Start()
    {
        var client = GameClient.Start(Clients.Count, Server, clock);
        Clients.Add(client);
        Lead(client);
        client.Do(static () => ZVMultiplayerManager.Init(connectToServerOnInit: true));
        Until(() => client.Do(static () => ZVMultiplayerManager.mIsInLobby));
        return client;
    }

    /// <summary>For tests with other ways than that to the one server.</summary>
    private protected virtual void Lead(GameClient client) { }

    /// <summary>The one server has its time from the lines to it.</summary>
    private protected virtual void StepServers() { }

    /// <summary>Starts one more game and brings it into the room for two where the others are.</summary>
    private protected GameClient Enter()
    {
        var client = Start();
        Join(client);
        return client;
    }

    private protected void Join(GameClient client)
    {
        client.Do(static () => ZVMultiplayerManager.JoinOrCreateRoom(new() { ["MNSL"] = 0, ["SI"] = 2 }, 2, isOpen: true, isVisible: true));
        Until(() => client.Do(static () => ZVMultiplayerManager.pIsInRoom));
        Step(0.1f);
    }

    /// <summary>The server breaks down, and only after a while there is another one.</summary>
    protected void Restart(float seconds)
    {
        Server = new RoomServer(clock, [new(Server.Id, Server.Now)]);
        foreach (var client in Clients)
        {
            client.Turn(Server);
            client.Line.IsRefused = true;
            client.Do(static () => RoomNetwork.Client.Disconnect());
        }
        Step(seconds);
        foreach (var client in Clients) client.Line.IsRefused = false;
    }

    /// <summary>Lets time pass for the server and all games.</summary>
    protected void Step(float seconds)
    {
        for (var rest = seconds; rest > 0; rest -= FrameTime)
        {
            clock.Now += TimeSpan.FromSeconds(FrameTime);
            StepServers();
            foreach (var client in Clients) client.Step(FrameTime);
        }
    }

    protected void Until(Func<bool> condition, float seconds = 10)
    {
        for (var rest = seconds; rest > 0 && !condition(); rest -= FrameTime) Step(FrameTime);
        Assert.True(condition());
    }
}
