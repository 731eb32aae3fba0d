namespace Ostrelle.Baker;

/// <summary>Soft patches that repeat with their texture, in its blue channel: where a ground is dry, damp or thin.</summary>
internal static class Patches
{
    private const int Cells = 8;

    public static void Paint(Texture texture)
    {
        var (pixels, size) = (texture.Pixels!, texture.Width);
        Parallel.For(0, size, y =>
        {
            for (var x = 0; x < size; x++)
            {
                var (u, v) = ((float)x / size, (float)y / size);
                var sum = 0f;
                for (var layer = 0; layer < 3; layer++)
                {
                    var scale = Cells << layer;
                    sum += Wrapped(u * scale, v * scale, scale, layer) / (1 << layer);
                }
                pixels[(y * size + x) * 4 + 2] = (byte)Math.Clamp(128 + sum * 90, 0, 255);
            }
        });
    }

    /// <summary>Noise that repeats after a number of cells.</summary>
    private static float Wrapped(float x, float y, int cells, int layer)
    {
        var (tx, ty) = (x / cells, y / cells);
        float At(float px, float py) => Noise.At(new Vector3(px, py, layer * 7.3f));
        var low = At(x, y) * (1 - tx) + At(x - cells, y) * tx;
        var high = At(x, y - cells) * (1 - tx) + At(x - cells, y - cells) * tx;
        return low * (1 - ty) + high * ty;
    }
}
