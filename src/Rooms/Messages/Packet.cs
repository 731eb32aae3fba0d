namespace Ostrelle.Rooms;

/// <summary>One message of the server, which may go to many clients.</summary>
public sealed class Packet(byte[] bytes)
{
    public byte[] Bytes { get; } = bytes;

    /// <summary>What the line made of it for the first receiver, and can use for the others.</summary>
    public object? Framed { get; set; }
}
