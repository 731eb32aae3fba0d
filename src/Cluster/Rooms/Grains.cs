using Orleans.Placement;
using Ostrelle.Rooms;

namespace Ostrelle.Cluster.Rooms;

/// <summary>The cluster's one <see cref="WaitingList"/>. It begins anew on another member when its own one dies.</summary>
internal interface IMeetingPoint : IGrainWithIntegerKey
{
    Task<string?> SeekAsync(string kind, string asking, int seats);

    Task<Invitation[]> ExchangeAsync(string server, FreeSeats[] free, Invitation[] rooms);
}

internal sealed class MeetingPoint : Grain, IMeetingPoint
{
    private readonly WaitingList waiting = new(TimeProvider.System);

    public Task<string?> SeekAsync(string kind, string asking, int seats) => Task.FromResult(waiting.Seek(kind, asking, seats));

    public Task<Invitation[]> ExchangeAsync(string server, FreeSeats[] free, Invitation[] rooms) =>
        Task.FromResult(waiting.Exchange(server, free, rooms));
}

/// <summary>The way to one server of rooms: it lives where that does, and its key is the server's id.</summary>
internal interface IServerDoor : IGrainWithStringKey
{
    /// <summary>None if that server has ended: then the grain has begun anew somewhere else.</summary>
    /// <param name="asking">Nobody reads it any more. During an update older services ask with it, and are asked.</param>
    Task<Friend[]?> FindPresentAsync(string[] users, string asking);

    /// <summary>False if that server has ended.</summary>
    Task<bool> ReleaseAsync(string owner);

    /// <summary>False if that server has ended.</summary>
    Task<bool> TurnAwayAsync(string roomVersion, string room, string user, string version);

    /// <summary>As <see cref="RoomServer.FindCalledOff"/> has it.</summary>
    Task<EarlierServer?> FindCalledOffAsync(string owner);

    /// <summary>The server's id, if somebody waits there for a player who avoids these; and it expects him then.</summary>
    Task<string?> ExpectAsync(string kind, string user, Avoided[] avoided);
}

[PreferLocalPlacement, KeepAlive]
internal sealed class ServerDoor(RoomServer server) : Grain, IServerDoor
{
    public Task<Friend[]?> FindPresentAsync(string[] users, string asking) => Task.FromResult(IsThere() ? server.FindPresent(users) : null);

    public Task<bool> ReleaseAsync(string owner)
    {
        var isThere = IsThere();
        if (isThere) server.Release(owner);
        return Task.FromResult(isThere);
    }

    public Task<bool> TurnAwayAsync(string roomVersion, string room, string user, string version)
    {
        var isThere = IsThere();
        if (isThere) server.TurnAway(roomVersion, room, user, version);
        return Task.FromResult(isThere);
    }

    public Task<string?> ExpectAsync(string kind, string user, Avoided[] avoided) => Task.FromResult(IsThere() ? server.Expect(kind, user, avoided) : null);

    public Task<EarlierServer?> FindCalledOffAsync(string owner) => Task.FromResult(IsThere() ? server.FindCalledOff(owner) : null);

    private bool IsThere()
    {
        var isThere = this.GetPrimaryKeyString() == server.Id;
        if (!isThere) DeactivateOnIdle();
        return isThere;
    }
}
