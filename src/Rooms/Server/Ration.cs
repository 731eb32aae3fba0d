namespace Ostrelle.Rooms;

/// <summary>What a user has taken of the server. It outlasts his connections, or he would only have to come anew.</summary>
internal sealed class Ration(RoomLimits limits)
{
    /// <summary>What a message costs beside its bytes.</summary>
    private const int EachMessage = 32;

    private readonly Lock gate = new();
    private double sent;
    private double sentAt;
    private int places;

    /// <summary>His one connection.</summary>
    public Session? Session { get; set; }

    /// <summary>His one seat.</summary>
    public Seat? Seat { get; set; }

    /// <summary>The one that he has opened last.</summary>
    public Room? LastRoom { get; set; }

    public bool HasPlace => Volatile.Read(ref places) < limits.PlacesPerPlayer;

    public void TakePlace() => Interlocked.Increment(ref places);

    public void ReturnPlace() => Interlocked.Decrement(ref places);

    /// <summary>False when he sends more than anybody may.</summary>
    public bool Spend(int bytes, double now)
    {
        lock (gate)
        {
            sent = Math.Max(0, sent - (now - sentAt) * limits.BytesPerSecond) + bytes + EachMessage;
            sentAt = now;
            return sent <= limits.BytesAtOnce;
        }
    }

    /// <summary>Nothing of it need be remembered.</summary>
    public bool IsUnused(double now) => Session is null && Seat is null && places == 0 && (now - sentAt) * limits.BytesPerSecond >= sent;
}
