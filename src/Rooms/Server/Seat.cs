namespace Ostrelle.Rooms;

/// <summary>A user's place in a room. It outlasts his connection for a while.</summary>
internal sealed class Seat
{
    private readonly Ration ration;

    public Seat(int actor, Caller caller, Ration ration)
    {
        (Actor, Caller, this.ration) = (actor, caller, ration);
        ration.TakePlace();
    }

    public int Actor { get; }

    public Caller Caller { get; }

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

    public void GiveUp() => ration.ReturnPlace();

    public void WriteTo(MessageWriter writer)
    {
        writer.Int(Actor).Text(Caller.User).Text(Caller.Name).Bool(IsAway);
        Properties.WriteTo(writer);
    }
}
