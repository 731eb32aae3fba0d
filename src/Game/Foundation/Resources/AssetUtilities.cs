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

    /// <summary>By the number of the format, as content files have it; 0 for one whose size isn't known.</summary>
    public static int GetBitsPerPixel(int format) => format switch
    {
        30 or 31 => 2,
        10 or 32 or 33 or 34 => 4,
        1 or 12 => 8,
        2 or 7 or 13 => 16,
        3 => 24,
        4 or 5 or 14 => 32,
        _ => 0,
    };
}
