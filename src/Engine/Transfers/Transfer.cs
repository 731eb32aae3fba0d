using System.Text;

namespace Ostrelle.Engine;

/// <summary>
/// A request to the network or for a local file, polled by the game or waited for in a routine. It is never done in
/// the frame that starts it, and what goes wrong is told by <see cref="Error"/>, never thrown.
/// </summary>
public sealed class Transfer : Wait
{
    /// <summary>So long a run that must repeat exactly stands still for an answer.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    private readonly int startedIn = Clock.Frame;
    private readonly int delay;
    private volatile bool finished;
    private string? text;

    private Transfer(TransferRequest request)
    {
        Address = request.Address ?? "";
        if (Script?.Invoke(request) is { } reply)
        {
            delay = reply.Frames - 1;
            Finish(reply.Bytes, reply.Error);
        }
        else if (IsWeb(Address))
        {
            var sending = Task.Run(() => HttpSender.Send(request, this));
            if (ReadsInPlace) sending.Wait(patience);
        }
        else if (ReadsInPlace) ReadFile();
        else Task.Run(ReadFile);
    }

    /// <summary>Tests answer requests here; those that it answers with none take their normal way.</summary>
    public static Func<TransferRequest, TransferReply?>? Script { get; set; }

    /// <summary>
    /// Reads local files inside the start call, so that a run without a window repeats exactly. Its clock may go faster than the one on the
    /// wall: so it waits for a service that answers.
    /// </summary>
    public static bool ReadsInPlace { get; set; }

    public string Address { get; }

    public bool IsDone => finished && Clock.Frame > startedIn + delay;

    public override bool IsOver => IsDone;

    /// <summary>From 0 to 1.</summary>
    public float Progress { get => IsDone ? 1 : field; internal set; }

    /// <summary>Empty means success.</summary>
    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];

    /// <summary>The bytes read as UTF-8, without a byte-order mark.</summary>
    public string Text => text ??= Encoding.UTF8.GetString(Bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? Bytes.AsSpan(3) : Bytes);

    /// <summary>
    /// Fetches a web address, or a file by "file://" or by its plain path in the shipped data or the player's folder.
    /// </summary>
    public static Transfer Get(string address, IReadOnlyList<(string Name, string Value)>? headers = null, int limit = AnswerLimit.Record) =>
        new(new TransferRequest("GET", address, headers ?? [], null, limit));

    /// <summary>Posts a form whose fields keep their order.</summary>
    public static Transfer Post(string address, IReadOnlyList<(string Name, string Value)> headers, IReadOnlyList<(string Name, string Value)> form) =>
        new(new TransferRequest("POST", address, headers, HttpSender.Encode(form)));

    /// <summary>Sends any method with any body.</summary>
    public static Transfer Send(string method, string address, IReadOnlyList<(string Name, string Value)> headers, byte[]? body) =>
        new(new TransferRequest(method, address, headers, body));

    /// <summary>Whether an address leads to the network: all that addresses from outside may do.</summary>
    public static bool IsWeb(string address) =>
        address.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || address.StartsWith("https://", StringComparison.OrdinalIgnoreCase);

    /// <summary>May come from any thread: the result is in place before the transfer counts as done.</summary>
    internal void Finish(byte[] bytes, string error = "")
    {
        Bytes = bytes;
        Error = error;
        finished = true;
    }

    private void ReadFile()
    {
        try
        {
            if (LocateFile() is { } file) Finish(File.ReadAllBytes(file));
            else Finish([], $"There is no file '{Address}'.");
        }
        catch (Exception e)
        {
            Finish([], e.Message);
        }
    }

    /// <summary>Game code puts "file://" or "file:///" before absolute and relative paths alike.</summary>
    private string? LocateFile()
    {
        var path = Address.StartsWith("file://", StringComparison.OrdinalIgnoreCase) ? Address[7..] : Address;
        ReadOnlySpan<string> readings =
        [
            Path.GetFullPath(path, ShippedData.Folder), Path.GetFullPath(path),
            Path.GetFullPath(path.TrimStart('/'), ShippedData.Folder), Path.GetFullPath(path.TrimStart('/')),
        ];
        foreach (var file in readings)
            if ((Files.IsInside(file, ShippedData.Folder) || Files.IsInside(file, Files.Data)) && File.Exists(file))
                return file;
        return null;
    }
}
