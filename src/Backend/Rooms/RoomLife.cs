using System.Data.Common;
using System.Diagnostics;
using Ostrelle.Backend.Storage;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>
/// Writes down how long the server of the rooms lives, for nobody can when it breaks down: players whose match has gone with it
/// get their stakes back.
/// </summary>
internal sealed class RoomLife : IAsyncDisposable
{
    /// <summary>Players come back within days, and not even a service that breaks down again and again begins so often.</summary>
    private const int Remembered = 30;

    private static readonly TimeSpan betweenNotes = TimeSpan.FromSeconds(3);

    /// <summary>After so long without an answer players have given their matches up.</summary>
    private static readonly TimeSpan longestStandstill = TimeSpan.FromSeconds(25);

    private readonly IDatabase database;
    private readonly RoomServer server;
    private readonly Timer notes;

    /// <summary>When the server last had players: one that nobody reaches is as good as dead to them, also if it is ended only later.</summary>
    private double life;
    private long notedAt = Stopwatch.GetTimestamp();

    public RoomLife(IDatabase database, RoomServer server)
    {
        (this.database, this.server) = (database, server);
        life = server.Now;
        notes = new Timer(_ => NoteAsync(), null, TimeSpan.Zero, betweenNotes);
    }

    /// <summary>The last ones come first.</summary>
    public static List<EarlierServer> ReadEarlier(IDatabase database) =>
        database.ReadAll("SELECT id, life FROM room_servers ORDER BY number DESC LIMIT $0", static row => new EarlierServer(row.GetString(0), row.GetDouble(1)), Remembered);

    /// <summary>Of one that has ended; 0 if it never got so far as to write it down.</summary>
    public static double ReadLife(IDatabase database, string server) =>
        database.ReadAll("SELECT life FROM room_servers WHERE id = $0", static row => row.GetDouble(0), server).FirstOrDefault();

    public async ValueTask DisposeAsync()
    {
        await notes.DisposeAsync();
        try
        {
            await NoteAsync();
        }
        catch (DbException)
        {
            // The last note is some seconds old, as of one that breaks down; the rest of the service ends in order.
        }
    }

    private Task NoteAsync()
    {
        // The machine has slept, or was too busy. In a cluster the others notice, and end it.
        if (Stopwatch.GetElapsedTime(notedAt) > longestStandstill && server.Neighbours is null) server.CallOffAll(life);
        notedAt = Stopwatch.GetTimestamp();
        if (server.PlayerCount > 0) life = server.Now;
        return database.WriteAsync("INSERT INTO room_servers (id, life) VALUES ($0, $1) ON CONFLICT (id) DO UPDATE SET life = excluded.life", server.Id, life);
    }
}
