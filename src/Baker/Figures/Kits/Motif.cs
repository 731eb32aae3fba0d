using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>A small drawing to be printed on cloth. It fills a box of 100 by 100; its colours are places in a palette.</summary>
internal sealed record Motif(IReadOnlyList<(int Color, string Path)> Layers)
{
    /// <summary>Draws it about a place of the texture, as high as given there.</summary>
    public void Draw(KitCanvas canvas, IReadOnlyList<Color> palette, Vector2 middle, Vector2 size, float turn = 0)
    {
        foreach (var (color, text) in Layers)
        {
            using var path = SKPath.ParseSvgPathData(text) ?? throw new FormatException($"'{text}' is no path.");
            canvas.Print(palette[color - 1], path, middle, size / 100, turn);
        }
    }
}
