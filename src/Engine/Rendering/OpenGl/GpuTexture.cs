using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>A texture in the memory of the graphics card: bottom row first, colours multiplied by alpha.</summary>
internal sealed class GpuTexture
{
    /// <summary>A side of 512 pixels or more.</summary>
    public const int LevelsOfLarge = 10;

    private const int LargestStrip = 1 << 16;

    private readonly GpuTrash trash;
    private readonly bool hasMips;

    /// <param name="isWhole">Things in the world are hardly ever as near as their largest copy is made for: it takes three quarters of the room.</param>
    public GpuTexture(GL gl, GpuTrash trash, Texture source, bool isWhole)
    {
        this.trash = trash;
        IsMask = source.BytesPerPixel == 1;
        hasMips = source.HasMips && !IsMask;
        var picture = source.TakeReady(isWhole);
        var isHalf = picture is not null && picture.Width < source.Width;
        var first = isWhole || isHalf || picture is null || picture.Levels < LevelsOfLarge ? 0 : 1;
        IsWhole = first == 0 && !isHalf;
        var (width, height) = picture?.SizeOf(first) ?? (source.Width, source.Height);
        // A third more for the smaller copies, and a little for each to begin where the driver wants it to.
        using var room = LibraryMemory.Lay(width * height * source.BytesPerPixel * (hasMips ? 4L : 3) / 3 + (16 << 10));
        Id = gl.NewTexture(width, height, IsMask ? InternalFormat.R8 : GlTextures.Colors,
            hasMips ? GLEnum.LinearMipmapLinear : GLEnum.Linear,
            source.Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        if (hasMips) gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, -0.5f);
        if (IsMask)
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleRgba, [(int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red]);
        if (picture is not null)
        {
            Upload(gl, picture, first);
            // The system takes milliseconds to clear up after a large one.
            Task.Run(picture.Dispose);
        }
        else if (source.Pixels is not null) Upload(gl, source, 0, source.Height);
    }

    ~GpuTexture() => trash.Add(GpuKind.Texture, Id);

    public uint Id { get; }

    /// <summary>One value a pixel. Only a mask takes some rows alone.</summary>
    public bool IsMask { get; }

    /// <summary>Whether its largest copy is there, too.</summary>
    public bool IsWhole { get; }

    /// <summary>When it was last drawn, in milliseconds.</summary>
    public long LastUse { get; set; }

    /// <summary>Frees its room on the card, where things have been drawn without it since.</summary>
    public void Delete()
    {
        GC.SuppressFinalize(this);
        trash.Add(GpuKind.Texture, Id);
    }

    /// <summary>Keeps ground sharp at a flat angle.</summary>
    public void Filter(GL gl, int anisotropy)
    {
        if (hasMips) gl.TexParameter(TextureTarget.Texture2D, (TextureParameterName)GLEnum.TextureMaxAnisotropy, (float)anisotropy);
        Anisotropy = anisotropy;
    }

    public int Anisotropy { get; private set; }

    private static unsafe void Upload(GL gl, ReadyPicture picture, int first)
    {
        for (var level = first; level < picture.Levels; level++)
        {
            var (width, height) = picture.SizeOf(level);
            gl.TexImage2D(TextureTarget.Texture2D, level - first, GlTextures.Colors, (uint)width, (uint)height, 0, PixelFormat.Bgra, PixelType.UnsignedByte, picture.PixelsOf(level));
        }
    }

    /// <summary>Sends some of a mask's rows, counted from the top, a few at a time: a copy of them all would stay with the collector.</summary>
    public void Upload(GL gl, Texture mask, int from, int to)
    {
        var width = mask.Width;
        var strip = GC.AllocateUninitializedArray<byte>(Math.Min(to - from, Math.Max(LargestStrip / width, 1)) * width);
        gl.BindTexture(TextureTarget.Texture2D, Id);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        for (int height; from < to; from += height)
        {
            height = Math.Min(to - from, strip.Length / width);
            for (var y = 0; y < height; y++) mask.Pixels.AsSpan((from + y) * width, width).CopyTo(strip.AsSpan((height - 1 - y) * width));
            gl.TexSubImage2D<byte>(TextureTarget.Texture2D, 0, 0, mask.Height - from - height, (uint)width, (uint)height, PixelFormat.Red, PixelType.UnsignedByte, strip);
        }
    }
}
