using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>A texture in the memory of the graphics card: bottom row first, colours multiplied by alpha.</summary>
internal sealed class GpuTexture
{
    private readonly GpuTrash trash;
    private readonly bool isMask;
    private readonly bool hasMips;

    public GpuTexture(GL gl, GpuTrash trash, Texture source)
    {
        this.trash = trash;
        isMask = source.BytesPerPixel == 1;
        hasMips = source.HasMips;
        Id = gl.NewTexture(source.Width, source.Height, isMask ? InternalFormat.R8 : InternalFormat.Rgba8,
            source.HasMips ? GLEnum.LinearMipmapLinear : GLEnum.Linear,
            source.Wrap == TextureWrap.Repeat ? GLEnum.Repeat : GLEnum.ClampToEdge);
        if (hasMips) gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, -0.5f);
        if (isMask)
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleRgba, [(int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red]);
        using var picture = source.TakeReady();
        if (picture is not null) Upload(gl, picture);
        else if (source.Pixels is not null) Upload(gl, source, 0, source.Height);
    }

    ~GpuTexture() => trash.Add(GpuKind.Texture, Id);

    public uint Id { get; }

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

    private static unsafe void Upload(GL gl, ReadyPicture picture)
    {
        for (var level = 0; level < picture.Levels; level++)
        {
            var (width, height) = picture.SizeOf(level);
            gl.TexImage2D(TextureTarget.Texture2D, level, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, picture.PixelsOf(level));
        }
    }

    /// <summary>Sends some rows, counted from the top.</summary>
    public void Upload(GL gl, Texture source, int from, int to)
    {
        var bytes = source.BytesPerPixel;
        var stride = source.Width * bytes;
        var rows = GC.AllocateUninitializedArray<byte>((to - from) * stride);
        for (var y = from; y < to; y++)
        {
            var target = rows.AsSpan((to - 1 - y) * stride, stride);
            source.Pixels.AsSpan(y * stride, stride).CopyTo(target);
            if (!isMask) MultiplyByAlpha(target);
        }
        gl.BindTexture(TextureTarget.Texture2D, Id);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.TexSubImage2D<byte>(TextureTarget.Texture2D, 0, 0, source.Height - to, (uint)source.Width, (uint)(to - from),
            isMask ? PixelFormat.Red : PixelFormat.Rgba, PixelType.UnsignedByte, rows);
        if (source.HasMips) gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    /// <summary>The first pictures have a million pixels, before the compiler would come back to improve the loop.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void MultiplyByAlpha(Span<byte> row)
    {
        for (var i = 0; i < row.Length; i += 4)
        {
            var alpha = row[i + 3];
            if (alpha == 255) continue;
            for (var k = 0; k < 3; k++) row[i + k] = (byte)((row[i + k] * alpha + 127) / 255);
        }
    }
}
