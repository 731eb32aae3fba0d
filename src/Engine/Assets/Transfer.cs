namespace Ostrelle.Engine;

/// <summary>
/// A download from the network or a file, polled by the game. It is never done inside the call that starts it and
/// never throws into the caller.
/// </summary>
public sealed class Transfer
{
    private Transfer(string address) => Address = address;

    public string Address { get; }

    public bool IsDone { get; private set; }

    public float Progress { get; private set; }

    /// <summary>Empty means success.</summary>
    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];

    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);

    public static Transfer Get(string address, IReadOnlyList<(string Name, string Value)>? headers = null) => throw new NotImplementedException();

    /// <summary>Posts a form whose fields keep their order.</summary>
    public static Transfer Post(string address, IReadOnlyList<(string Name, string Value)> headers, IReadOnlyList<(string Name, string Value)> form) =>
        throw new NotImplementedException();
}
