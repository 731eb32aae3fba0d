namespace Ostrelle.Rooms;

/// <summary>The server's end of a connection. Its methods are called inside locks and must not wait.</summary>
public interface IClientLine
{
    void Send(Packet packet);

    void Close();
}
