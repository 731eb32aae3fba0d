namespace Ostrelle.Rooms;

/// <summary>
/// The other servers of a cluster, as one of them knows them. Matches run on one server each, and players go to the right one: here it
/// learns which. What can't be found out counts as not there, and the server does what it can by itself.
/// </summary>
public interface INeighbours
{
    /// <summary>Friends who wait on other servers for players of this one.</summary>
    Invitation[] Invitations { get; }

    /// <summary>A server where somebody waits for such a match. None: he waits here from now on, and others are sent to him.</summary>
    /// <param name="kind">Those who ask for the same can play together.</param>
    /// <param name="seats">For how many others there is room.</param>
    Task<string?> SeekAsync(string kind, int seats);

    /// <summary>The same for who doesn't go to everybody: a server where one of the others waits. It expects him from now on.</summary>
    Task<string?> SeekAsync(string kind, string user, Avoided[] avoided);

    /// <summary>What has become of a server. Who asks has lost his line to it, so this is looked into.</summary>
    Task<EarlierServer> FindEndAsync(string server);

    /// <summary>To <see cref="RoomServer.FindCalledOff"/> on another server; that one itself, uncertain, if it is silent.</summary>
    Task<EarlierServer?> FindCalledOffAsync(string server, string owner);

    /// <summary>Those of the users who are on other servers.</summary>
    Task<Friend[]> FindFriendsAsync(string[] users);

    /// <summary>To <see cref="RoomServer.TurnAway"/> on another server.</summary>
    Task TurnAwayAsync(string server, string roomVersion, string room, string user, string version);

    /// <summary>A player takes a seat here. Done when he has none on the others any more, so that no late word takes him a newer one.</summary>
    /// <param name="owner">As <see cref="Caller.Owner"/> has it.</param>
    Task ReleaseAsync(string owner);
}

/// <summary>Somebody waits in a private room.</summary>
/// <param name="Listing">The room as the lobby shows it.</param>
public sealed record Invitation(string Server, string Version, string Room, IReadOnlyList<string> Users, byte[] Listing);

/// <summary>Rooms of a kind that take players.</summary>
public readonly record struct FreeSeats(string Kind, int Count);
