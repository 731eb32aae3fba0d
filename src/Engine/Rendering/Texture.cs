namespace Ostrelle.Engine;

/// <summary>A picture of RGBA bytes, top row first; the graphics card gets it when it is first drawn.</summary>
public class Texture : Asset
{
    public Texture(int width, int height, byte[]? pixels = null)
    {
        Width = width;
        Height = height;
        Pixels = pixels;
    }

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    /// <summary>None when the picture lives on the graphics card only.</summary>
    public byte[]? Pixels { get; protected set; }

    public override long SizeInBytes => (long)Width * Height * 4;
}

/// <summary>A texture that cameras draw into; it keeps its last picture.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height);
