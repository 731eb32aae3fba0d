using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>
/// Paints two metres of grass that can be laid side by side: the light on the blades in red, their dryness in green,
/// soft patches in blue.
/// </summary>
[Imports(".turf", With = "Templates Solids Figures/Modelling")]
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
        Patches.Paint(texture);
        source.Add(texture);
    }
}

/// <summary>What a ".turf" file can set.</summary>
internal sealed class TurfStyle
{
    public float Blades { get; set; } = 26000;
}
