using System.Runtime.InteropServices;
using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>The pixels of an atlas while it is being filled: RGBA with straight alpha.</summary>
public sealed class Sheet(int width, int height)
{
    private readonly uint[] pixels = new uint[width * height];

    /// <summary>Draws at a place and repeats the drawing's edge round it, so that filtering finds no foreign colour.</summary>
    public void Draw(Drawing drawing, int scale, int left, int top, int bleed)
    {
        using var bitmap = drawing.Render(scale);
        var picture = MemoryMarshal.Cast<byte, uint>(Pictures.ToTexture(bitmap).Pixels).ToArray();
        for (var y = -bleed; y < bitmap.Height + bleed; y++)
        {
            var row = Math.Clamp(y, 0, bitmap.Height - 1) * bitmap.Width;
            for (var x = -bleed; x < bitmap.Width + bleed; x++)
                pixels[(top + y) * width + left + x] = picture[row + Math.Clamp(x, 0, bitmap.Width - 1)];
        }
    }

    public Texture ToTexture(string name)
    {
        SpreadColors();
        return new Texture(width, height, MemoryMarshal.AsBytes<uint>(pixels).ToArray()) { Name = name };
    }

    /// <summary>
    /// Gives clear pixels the colour of their neighbours, step by step: filtering and smaller mips would else mix in
    /// black at the edges.
    /// </summary>
    private void SpreadColors()
    {
        const uint alpha = 0xFF000000;
        var reached = new bool[pixels.Length];
        var edge = new List<int>();
        for (var i = 0; i < pixels.Length; i++)
            if ((pixels[i] & alpha) != 0)
            {
                reached[i] = true;
                edge.Add(i);
            }
        for (var step = 0; step < 16 && edge.Count > 0; step++)
        {
            var next = new List<int>();
            foreach (var i in edge)
            {
                var x = i % width;
                if (x > 0) Reach(i, i - 1, next);
                if (x < width - 1) Reach(i, i + 1, next);
                if (i >= width) Reach(i, i - width, next);
                if (i < pixels.Length - width) Reach(i, i + width, next);
            }
            edge = next;
        }

        void Reach(int from, int to, List<int> next)
        {
            if (reached[to]) return;
            reached[to] = true;
            pixels[to] = pixels[from] & ~alpha;
            next.Add(to);
        }
    }
}
