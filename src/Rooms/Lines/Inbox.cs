namespace Ostrelle.Rooms;

/// <summary>What a line has brought, from any thread, and the client has not read yet.</summary>
public sealed class Inbox
{
    private readonly Lock gate = new();
    private List<byte[]> waiting = [];
    private List<byte[]> taken = [];
    private string? end;

    public void Add(byte[] message)
    {
        lock (gate)
            if (end is null) waiting.Add(message);
    }

    /// <summary>Nothing comes after this.</summary>
    public void Close(string cause)
    {
        lock (gate) end ??= cause;
    }

    /// <param name="end">Why the connection has ended, if it has.</param>
    internal List<byte[]> Take(out string? end)
    {
        lock (gate)
        {
            taken.Clear();
            (waiting, taken) = (taken, waiting);
            end = this.end;
            return taken;
        }
    }
}
