namespace Ostrelle.Rooms;

/// <summary>Something that happened in a room, as the members are told of it.</summary>
/// <param name="Number">Its place in the room's one order.</param>
/// <param name="Receiver">An actor for him alone, a negative one for all but him, 0 for everybody.</param>
internal readonly record struct RoomEvent(int Number, Packet Packet, int Receiver)
{
    /// <summary>What one takes beside its message, wherever it is kept.</summary>
    public const int Each = 64;

    public int Size => Packet.Bytes.Length + Each;

    public bool Concerns(int actor) => Receiver == 0 || Receiver == actor || (Receiver < 0 && Receiver != -actor);
}
