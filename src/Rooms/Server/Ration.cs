namespace Ostrelle.Rooms;

/// <summary>What a user has taken of the server. It outlasts his connections, or he would only have to come anew.</summary>
internal sealed class Ration(RoomLimits limits)
{
    /// <summary>What a message costs beside its bytes.</summary>
    private const int EachMessage = 32;

    private readonly Allowance sent = new(limits.BytesAtOnce, limits.BytesPerSecond);
    private readonly Allowance corrections = new(limits.BytesAtOnce, limits.BytesPerSecond);
    private readonly Allowance entries = new(limits.EntriesPerMinute, limits.EntriesPerMinute / 60.0);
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
    public bool Spend(int bytes, double now) => sent.Take(bytes + EachMessage, now);

    /// <summary>False when he has been told too often what holds in place of what he may not write.</summary>
    public bool MayBeCorrected(int bytes, double now) => corrections.Take(bytes, now);

    /// <summary>Whoever enters a room is told all that is in it.</summary>
    public bool MayEnter(double now) => entries.IsLeft(now);

    public void NoteEntry(double now) => entries.Take(1, now);

    /// <summary>Nothing of it need be remembered.</summary>
    public bool IsUnused(double now) => Session is null && Seat is null && places == 0 && sent.IsUntouched(now) && corrections.IsUntouched(now) && entries.IsUntouched(now);
}
