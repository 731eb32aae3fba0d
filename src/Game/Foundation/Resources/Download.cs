namespace Ostrelle.Game;

/// <summary>
/// What a resource waits for: a transfer, or the opening of a shipped bundle, which is read in place and not copied
/// into memory.
/// </summary>
internal sealed class Download
{
    private readonly Transfer transfer;
    private readonly Task opening;
    private readonly int startedIn = Clock.Frame;
    private Bundle bundle;
    private Texture texture;
    private string error = "";

    private Download(string address, bool isBundle, int limit)
    {
        Address = address;
        if (!isBundle || Transfer.IsWeb(address)) transfer = Transfer.Get(address, limit: limit);
        else opening = Transfer.ReadsInPlace ? OpenInPlace() : Task.Run(Open);
    }

    /// <param name="limit">See <see cref="AnswerLimit"/>.</param>
    public static Download Of(string address, int limit) => new(address, isBundle: false, limit);

    public static Download OfBundle(string address) => new(address, isBundle: true, AnswerLimit.Bundle);

    public string Address { get; }

    /// <summary>Never in the frame that started it.</summary>
    public bool IsDone => transfer is not null ? transfer.IsDone : opening.IsCompleted && Clock.Frame > startedIn;

    public float Progress => transfer?.Progress ?? (IsDone ? 1 : 0);

    public string Error => transfer?.Error ?? error;

    public string Text => transfer?.Text ?? "";

    /// <summary>Those of a shipped bundle are read from its file anew.</summary>
    public byte[] Bytes => transfer?.Bytes ?? File.ReadAllBytes(Address);

    /// <summary>None when what came is no bundle.</summary>
    public Bundle Bundle
    {
        get
        {
            if (!bundle && transfer is not null) bundle = Bundle.Read(Path.GetFileName(Address), transfer.Bytes, out _);
            return bundle;
        }
    }

    /// <summary>None when what came is no picture, or a larger one than players have.</summary>
    public Texture Texture => texture ? texture : texture = Picture.Decode(Bytes, PlayerPicture.Largest);

    private Task OpenInPlace()
    {
        Open();
        return Task.CompletedTask;
    }

    private void Open() => bundle = Bundle.Open(Address, out error);
}
