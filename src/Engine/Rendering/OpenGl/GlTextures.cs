using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

internal static class GlTextures
{
    /// <summary>
    /// With no more said than this, and blue first, the driver that draws with the processor keeps pictures in the one order for which it has a
    /// quick way.
    /// </summary>
    public const InternalFormat Colors = InternalFormat.Rgba;

    /// <summary>Makes an empty texture, bound to the active unit.</summary>
    public static unsafe uint NewTexture(this GL gl, int width, int height, InternalFormat format, GLEnum filter = GLEnum.Linear, GLEnum wrap = GLEnum.ClampToEdge)
    {
        var id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);
        var (outer, type) = format switch
        {
            InternalFormat.R8 => (PixelFormat.Red, PixelType.UnsignedByte),
            InternalFormat.DepthComponent24 => (PixelFormat.DepthComponent, PixelType.UnsignedInt),
            _ => (PixelFormat.Bgra, PixelType.UnsignedByte),
        };
        // The filter first: by it the driver makes room for smaller copies, or none.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
        gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, outer, type, null);
        return id;
    }

    /// <summary>Makes room to draw into that nobody reads as a texture.</summary>
    public static uint NewRenderbuffer(this GL gl, int width, int height, int samples, InternalFormat format)
    {
        var id = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, id);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples > 1 ? (uint)samples : 0, format, (uint)width, (uint)height);
        return id;
    }
}
