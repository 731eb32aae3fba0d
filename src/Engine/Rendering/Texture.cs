namespace Ostrelle.Engine;

public enum TextureWrap
{
    Repeat, Clamp,
}

/// <summary>
/// A picture, top row first, with four bytes a pixel (red, green, blue, alpha) or one (alpha only, for glyphs and
/// masks). The graphics card gets it when it is first drawn. Its coordinates run from 0 to 1 from the lower left corner.
/// </summary>
public class Texture : Asset
{
    private static Texture? white, clear, dot;

    private readonly Lock preparing = new();
    private byte[]? pixels;
    private Action<Span<byte>>? unpack;
    private Lazy<ReadyPicture>? ready;
    private bool isHalfReady;

    public Texture(int width, int height, byte[]? pixels = null)
    {
        Width = width;
        Height = height;
        Pixels = pixels;
    }

    /// <summary>A coloured picture that stays packed until somebody draws it or wants its pixels.</summary>
    /// <param name="unpack">Fills the room for four bytes a pixel, which is clear before.</param>
    internal Texture(int width, int height, Action<Span<byte>> unpack) : this(width, height) => this.unpack = unpack;

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    /// <summary>None when the picture lives on the graphics card only. After writing into it call <see cref="Update"/>.</summary>
    public byte[]? Pixels
    {
        get => pixels ??= Unpack();
        protected set => (pixels, unpack) = (value, null);
    }

    public TextureWrap Wrap { get; set; } = TextureWrap.Repeat;

    /// <summary>Smaller copies for distant surfaces; switch off for atlases drawn at their own size. Masks have none.</summary>
    public bool HasMips { get; set; } = true;

    public int BytesPerPixel => pixels is null ? 4 : pixels.Length / (Width * Height);

    /// <summary>As the memory pages name it.</summary>
    public string Format => BytesPerPixel == 1 ? "Alpha8" : "RGBA32";

    public override long SizeInBytes => (long)Width * Height * BytesPerPixel;

    /// <summary>Whether its pixels can be unpacked at any time: then nobody else needs to keep them.</summary>
    internal bool IsPacked => unpack is not null;

    /// <summary>A sheet of small pictures that are drawn flat.</summary>
    public bool IsForWidgets { get; init; }

    /// <summary>Fills the room for a picture of half the sides, in the order and colours of a <see cref="ReadyPicture"/>.</summary>
    internal Action<Span<byte>>? UnpackHalf { get; init; }

    /// <summary>Some material shows it on things in the world, which are hardly ever as near as the whole picture is made for.</summary>
    internal bool IsOfWorld { get; set; }

    /// <summary>What the drawing code keeps for this texture.</summary>
    internal object? Gpu { get; set; }

    /// <summary>The rows that have changed since the last upload, from the top; empty when the lower is not above 0.</summary>
    internal (int From, int To) ChangedRows { get; set; }

    /// <summary>Tells that rows of <see cref="Pixels"/> have been written anew.</summary>
    public void Update(int fromRow = 0, int toRow = int.MaxValue)
    {
        // What has been written can't be unpacked again.
        unpack = null;
        toRow = Math.Min(toRow, Height);
        ChangedRows = ChangedRows.To > 0
            ? (Math.Min(ChangedRows.From, fromRow), Math.Max(ChangedRows.To, toRow))
            : (fromRow, toRow);
    }

    /// <summary>
    /// Has a packed picture made ready for the graphics card beside the frames; whoever needs it before somebody has come to it does the
    /// work himself. What isn't drawn soon is forgotten again, see <see cref="PictureStock"/>.
    /// </summary>
    /// <param name="isWhole">Half of it won't do, as it does for the world where the processor draws.</param>
    internal Lazy<ReadyPicture>? Prepare(bool isWhole = false)
    {
        if (unpack is not { } source || Gpu is not null || !Rendering.IsOn) return null;
        lock (preparing)
        {
            if (isWhole && isHalfReady) ForgetReady();
            return ready ??= MakeReady(source, isHalf: !isWhole && IsOfWorld && UnpackHalf is not null && Quality.IsHurried);
        }
    }

    /// <summary>The picture as the graphics card takes it, which belongs to the caller from now on; none of a mask or without pixels.</summary>
    internal ReadyPicture? TakeReady(bool isWhole)
    {
        if (Prepare(isWhole) is { } picture)
        {
            // Whoever has looked at the pixels may do so again: they are unpacked once more then.
            lock (preparing) (ready, isHalfReady, pixels) = (null, false, null);
            return picture.Value;
        }
        return Pixels is { } own && BytesPerPixel == 4 ? new ReadyPicture(room => own.CopyTo(room), Width, Height, HasMips) : null;
    }

    /// <summary>Nobody has drawn it so far.</summary>
    internal void ForgetReady()
    {
        lock (preparing)
        {
            if (ready is { IsValueCreated: true }) ready.Value.Dispose();
            (ready, isHalfReady) = (null, false);
        }
    }

    private byte[]? Unpack()
    {
        if (unpack is null) return null;
        var unpacked = new byte[Width * Height * 4];
        unpack(unpacked);
        return unpacked;
    }

    private Lazy<ReadyPicture> MakeReady(Action<Span<byte>> source, bool isHalf)
    {
        PictureStock.Add(this);
        isHalfReady = isHalf;
        var picture = new Lazy<ReadyPicture>(() => isHalf ? new ReadyPicture(UnpackHalf!, Width >> 1, Height >> 1, HasMips, isTurned: true) : new ReadyPicture(source, Width, Height, HasMips));
        Task.Run(() => picture.Value);
        return picture;
    }

    /// <summary>What a shader reads where a material has no texture: "white", "clear" or a soft white "dot".</summary>
    internal static Texture Default(string name) => name switch
    {
        "clear" => clear ??= MakePlain(0),
        "dot" => dot ??= MakeDot(),
        _ => white ??= MakePlain(255),
    };

    protected override void Release() => Pixels = null;

    /// <summary>With a smaller copy, as pictures have: for one without, a processor that draws would compile the shader once more.</summary>
    private static Texture MakePlain(byte value)
    {
        var pixels = new byte[2 * 2 * 4];
        pixels.AsSpan().Fill(value);
        return new Texture(2, 2, pixels);
    }

    private static Texture MakeDot()
    {
        const int size = 64;
        var pixels = new byte[size * size * 4];
        pixels.AsSpan().Fill(255);
        for (var i = 0; i < size * size; i++)
        {
            var place = new Vector2(i % size + 0.5f, i / size + 0.5f) * 2 / size - Vector2.One;
            var height = MathF.Max(1 - place.Length(), 0);
            pixels[i * 4 + 3] = (byte)(height * height * (3 - 2 * height) * 255);
        }
        return new Texture(size, size, pixels) { Wrap = TextureWrap.Clamp };
    }
}

/// <summary>A texture that cameras draw into; it keeps its last picture.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height) : base(width, height)
    {
        Wrap = TextureWrap.Clamp;
        HasMips = false;
    }

    /// <summary>Bits a pixel for depths; none for flat pictures, which are drawn with smooth edges as they are.</summary>
    public int DepthBits { get; set; } = 24;

    /// <summary>A copy of the last picture with pixels to read and to save; clear without a window.</summary>
    public Texture ReadBack() => Rendering.ReadTarget?.Invoke(this) ?? new Texture(Width, Height, new byte[Width * Height * 4]);
}
