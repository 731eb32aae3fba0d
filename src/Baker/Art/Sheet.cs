using System.Runtime.InteropServices;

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
        SpreadColors(picture, bitmap.Width);
        for (var y = -bleed; y < bitmap.Height + bleed; y++)
        {
            var row = Math.Clamp(y, 0, bitmap.Height - 1) * bitmap.Width;
            for (var x = -bleed; x < bitmap.Width + bleed; x++)
                pixels[(top + y) * width + left + x] = picture[row + Math.Clamp(x, 0, bitmap.Width - 1)];
        }
    }

    public Texture ToTexture(string name) => new(width, height, MemoryMarshal.AsBytes<uint>(pixels).ToArray()) { Name = name, IsForWidgets = true };

    /// <summary>
    /// Gives clear pixels the colour of their neighbours, step by step: filtering and smaller mips would else mix in
    /// black at the edges.
    /// </summary>
    private static void SpreadColors(uint[] picture, int width)
    {
        const uint alpha = 0xFF000000;
        var reached = new bool[picture.Length];
        for (var i = 0; i < picture.Length; i++) reached[i] = (picture[i] & alpha) != 0;
        var edge = new List<int>();
        for (var i = 0; i < picture.Length; i++)
            if (reached[i]) Spread(i, edge);
        for (var step = 1; step < 16 && edge.Count > 0; step++)
        {
            var next = new List<int>();
            foreach (var i in edge) Spread(i, next);
            edge = next;
        }

        void Spread(int from, List<int> next)
        {
            var x = from % width;
            if (x > 0) Color(from, from - 1, next);
            if (x < width - 1) Color(from, from + 1, next);
            if (from >= width) Color(from, from - width, next);
            if (from < picture.Length - width) Color(from, from + width, next);
        }

        void Color(int from, int to, List<int> next)
        {
            if (reached[to]) return;
            reached[to] = true;
            picture[to] = picture[from] & ~alpha;
            next.Add(to);
        }
    }
}
