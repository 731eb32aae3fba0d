namespace Ostrelle.Rooms;

/// <summary>A way to a server of rooms.</summary>
public interface IRoute
{
    const string Anywhere = "any";

    /// <summary>Begins a connection. Whatever comes of it, even that there is none, lands in the inbox.</summary>
    /// <param name="place">Which of several servers it has to be, as one of them has named it.</param>
    ILine Open(Caller caller, Inbox inbox, string place = Anywhere);
}

/// <summary>The client's end of a connection.</summary>
public interface ILine
{
    void Send(byte[] message);

    /// <summary>Hangs up; what was sent before still arrives.</summary>
    void Close();

    /// <summary>Once a frame.</summary>
    void Step() { }
}
