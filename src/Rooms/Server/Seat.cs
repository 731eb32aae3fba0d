namespace Ostrelle.Rooms;

/// <summary>A user's place in a room. It outlasts his connection for a while, and nobody else gets it.</summary>
/// <param name="ration">That of his key.</param>
internal sealed class Seat(Room room, int actor, Caller caller, Ration ration)
{
    private double finalAt = double.NegativeInfinity;

    public Room Room => room;

    public int Actor => actor;

    public Caller Caller => caller;

    public Ration Ration => ration;

    /// <summary>None while he is away.</summary>
    public Session? Session { get; set; }

    public double AwaySince { get; set; }

    /// <summary>The last event that he is known to have.</summary>
    public int Seen { get; set; }

    /// <summary>How many of his actions have arrived.</summary>
    public int Received { get; set; }

    /// <summary>What the room keeps because of him, in bytes.</summary>
    public int Kept { get; set; }

    public PropertyTable Properties { get; } = new();

    public bool IsAway => Session is null;

    /// <summary>
    /// False when it can't be another one than the last. So a host who writes it again and again uses up nothing that the player has saved for
    /// his next matches.
    /// </summary>
    public bool EnterFinal(int players, double now)
    {
        if (now - finalAt < Ration.SecondsOf(players)) return false;
        finalAt = now;
        return ration.EnterFinal(players, now);
    }

    public void GiveUp()
    {
        if (ration.Seat == this) ration.Seat = null;
    }

    public void WriteTo(MessageWriter writer)
    {
        writer.Int(Actor).Text(Caller.User).Text(Caller.Name).Bool(IsAway);
        Properties.WriteTo(writer);
    }
}
