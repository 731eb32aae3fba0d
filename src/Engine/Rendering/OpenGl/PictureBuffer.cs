using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>A picture that things are drawn into: smoothed edges where wanted, then one plain texture.</summary>
internal sealed class PictureBuffer : IDisposable
{
    private readonly GL gl;
    private readonly GpuTrash trash;
    private readonly PictureBuffers siblings;
    private readonly uint plain;
    private readonly int fineness;
    private uint drawn;
    private uint color;

    /// <param name="fineness">How many times as wide and high things are drawn: smooth edges for who has one sample.</param>
    public PictureBuffer(GL gl, GpuTrash trash, PictureBuffers siblings, int width, int height, int samples, int fineness = 1)
    {
        this.fineness = fineness;
        this.gl = gl;
        this.trash = trash;
        this.siblings = siblings;
        (Width, Height, Samples) = (width, height, samples);
        Texture = gl.NewTexture(width, height, GlTextures.Colors);
        plain = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, plain);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture, 0);
        Bind(isFlat: true);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    ~PictureBuffer() => Discard();

    public int Width { get; }

    public int Height { get; }

    public int Samples { get; }

    /// <summary>With how many of its pixels a side is drawn, as a part of all: those in the lower left corner. To have fewer takes no time.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>The part of the texture that isn't drawn, at its right and upper side; half a pixel more, or it would shine in.</summary>
    public Vector2 Spare => Scale < 1 ? Vector2.One - (new Vector2(DrawnWidth, DrawnHeight) - new Vector2(0.5f)) / new Vector2(Width, Height) : Vector2.Zero;

    public int DrawnWidth => (int)(Width * Scale);

    public int DrawnHeight => (int)(Height * Scale);

    /// <summary>The finished picture, bottom row first.</summary>
    public uint Texture { get; }

    private bool IsDrawnApart => Samples > 1 || fineness > 1;

    /// <param name="isFlat">Nothing has a depth: then a processor draws upright pictures several times as quickly.</param>
    public void Bind(bool isFlat = false)
    {
        isFlat &= !IsDrawnApart;
        if (!isFlat && drawn == 0) Equip();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, isFlat ? plain : drawn);
        gl.Viewport(0, 0, (uint)(DrawnWidth * fineness), (uint)(DrawnHeight * fineness));
    }

    /// <summary>Brings what was drawn into the texture.</summary>
    public void Finish()
    {
        if (!IsDrawnApart) return;
        if (fineness == 1)
        {
            Copy(drawn, plain, 0, 0, Width, Height, GLEnum.Nearest);
            return;
        }
        // Each pixel becomes the mean of several. The driver's own way would be compiled anew in each run.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, plain);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
        siblings.PassOf(color).Draw();
    }

    /// <summary>Keeps the finished picture only, until it is drawn anew.</summary>
    public void Rest()
    {
        if (drawn == 0) return;
        trash.Add(GpuKind.Framebuffer, drawn);
        trash.Add(fineness > 1 ? GpuKind.Texture : GpuKind.Renderbuffer, color);
        siblings.GiveBackDepths(Width * fineness, Height * fineness, Samples);
        drawn = color = 0;
    }

    public void CopyToWindow(int x, int y, int width, int height) => Copy(plain, 0, x, y, width, height, GLEnum.Linear);

    /// <summary>A copy of the finished picture whose pixels can be read.</summary>
    public Texture Read()
    {
        var drawnPixels = new byte[Width * Height * 4];
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, plain);
        gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, drawnPixels.AsSpan());
        var pixels = new byte[drawnPixels.Length];
        var stride = Width * 4;
        for (var y = 0; y < Height; y++)
        {
            var row = pixels.AsSpan(y * stride, stride);
            drawnPixels.AsSpan((Height - 1 - y) * stride, stride).CopyTo(row);
            DivideByAlpha(row);
        }
        return new Texture(Width, Height, pixels);
    }

    /// <summary>Drawn colours are multiplied by alpha, those of textures are not.</summary>
    private static void DivideByAlpha(Span<byte> row)
    {
        for (var i = 0; i < row.Length; i += 4)
        {
            var alpha = row[i + 3];
            if (alpha is 0 or 255) continue;
            for (var k = 0; k < 3; k++) row[i + k] = (byte)Math.Min((row[i + k] * 255 + alpha / 2) / alpha, 255);
        }
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        Discard();
    }

    private void Discard()
    {
        Rest();
        trash.Add(GpuKind.Texture, Texture);
        trash.Add(GpuKind.Framebuffer, plain);
    }

    private void Equip()
    {
        drawn = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, drawn);
        if (Samples > 1 && fineness == 1)
        {
            color = gl.NewRenderbuffer(Width, Height, Samples, InternalFormat.Rgba8);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, color);
        }
        else
        {
            if (fineness > 1) color = gl.NewTexture(Width * fineness, Height * fineness, GlTextures.Colors);
            var texture = fineness > 1 ? color : Texture;
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        }
        var depths = siblings.TakeDepths(Width * fineness, Height * fineness, Samples);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depths);
    }

    private void Copy(uint from, uint to, int x, int y, int width, int height, GLEnum filter)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, Width, Height, x, y, x + width, y + height, ClearBufferMask.ColorBufferBit, (BlitFramebufferFilter)filter);
    }
}
