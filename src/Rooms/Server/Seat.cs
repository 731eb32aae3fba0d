namespace Ostrelle.Rooms;

/// <summary>A user's place in a room. It outlasts his connection for a while.</summary>
internal sealed class Seat(int actor, Caller caller)
{
    public int Actor { get; } = actor;

    public Caller Caller { get; } = caller;

    /// <summary>None while he is away.</summary>
    public Session? Session { get; set; }

    public double AwaySince { get; set; }

    /// <summary>The last event that he is known to have.</summary>
    public int Seen { get; set; }

    /// <summary>How many of his actions have arrived.</summary>
    public int Received { get; set; }

    public PropertyTable Properties { get; } = new();

    public bool IsAway => Session is null;

    public void WriteTo(MessageWriter writer)
    {
        writer.Int(Actor).Text(Caller.User).Text(Caller.Name).Bool(IsAway);
        Properties.WriteTo(writer);
    }
}
