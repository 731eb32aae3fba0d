using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>
/// Paints two metres of grass that can be laid side by side: the light on the blades in red, their dryness in green,
/// soft patches in blue.
/// </summary>
[Imports(".turf")]
public sealed class TurfImporter : Importer
{
    private const int Size = 1024;

    public override void Import(Source source)
    {
        var style = Recipe.Read<TurfStyle>(source);
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(new SKColor(60, 110, 128));
        var chance = new Random(7);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < style.Blades; i++)
        {
            var depth = i / style.Blades;
            var light = (byte)(50 + 130 * depth + chance.Next(70));
            paint.Color = new SKColor(light, (byte)(60 + chance.Next(130)), 128);
            paint.StrokeWidth = 2.2f + (float)chance.NextDouble() * 2.2f;
            var (x, y) = (chance.NextSingle() * Size, chance.NextSingle() * Size);
            var (dx, dy) = ((chance.NextSingle() - 0.5f) * 22, 8 + chance.NextSingle() * 26);
            // What leaves the square comes in on the other side.
            foreach (var (sx, sy) in new[] { (0, 0), (-Size, 0), (Size, 0), (0, -Size), (0, Size) })
                canvas.DrawLine(x + sx, y + sy, x + sx + dx, y + sy + dy, paint);
        }
        canvas.Flush();
        var texture = Pictures.ToTexture(bitmap);
        AddPatches(texture.Pixels!);
        source.Add(texture);
    }

    private static void AddPatches(byte[] pixels)
    {
        const int cells = 8;
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var (u, v) = ((float)x / Size, (float)y / Size);
                var sum = 0f;
                for (var layer = 0; layer < 3; layer++)
                {
                    var scale = cells << layer;
                    sum += Wrapped(u * scale, v * scale, scale, layer) / (1 << layer);
                }
                pixels[(y * Size + x) * 4 + 2] = (byte)Math.Clamp(128 + sum * 90, 0, 255);
            }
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

/// <summary>What a ".turf" file can set.</summary>
internal sealed class TurfStyle
{
    public float Blades { get; set; } = 26000;
}
