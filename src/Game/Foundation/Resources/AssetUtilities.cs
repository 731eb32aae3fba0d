namespace Ostrelle.Game;

/// <summary>What textures take up in memory, for the developers' reports.</summary>
public static class AssetUtilities
{
    /// <summary>The picture with all its smaller copies.</summary>
    public static long CalculateTextureSizeBytes(Texture texture)
    {
        if (!texture) return 0;
        var (width, height, size) = (texture.Width, texture.Height, 0L);
        do
        {
            size += (long)width * height * texture.BytesPerPixel;
            (width, height) = (width / 2, height / 2);
        }
        while (texture.HasMips && width > 0 && height > 0);
        return size;
    }
}
