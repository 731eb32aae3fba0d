/*
 * Packs by keeping, for each column of the sheet, the height down to which it is filled, and
 * putting each rectangle where it can lie highest.
 */
namespace Ostrelle.Baker;

/// <summary>Places rectangles into a sheet that is about square, the tallest first, each as high up as it fits.</summary>
public static class Packing
{
    public static (int Width, int Height, (int X, int Y)[] Places) Pack((int Width, int Height)[] sizes)
    {
        var area = sizes.Sum(s => (long)s.Width * s.Height);
        var width = Math.Max(sizes.Max(s => s.Width), (int)Math.Ceiling(Math.Sqrt(area * 1.05)));
        // Rounds up to a multiple of 32: 100 becomes 128.
        width = (width + 31) / 32 * 32;
        var places = new (int X, int Y)[sizes.Length];
        var filled = new int[width];
        foreach (var i in Enumerable.Range(0, sizes.Length).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width))
        {
            places[i] = FindPlace(filled, sizes[i].Width);
            Array.Fill(filled, places[i].Y + sizes[i].Height, places[i].X, sizes[i].Width);
        }
        return (width, (filled.Max() + 31) / 32 * 32, places);
    }

    private static (int X, int Y) FindPlace(int[] filled, int width)
    {
        var best = (X: 0, Y: int.MaxValue);
        for (var x = 0; x + width <= filled.Length; x++)
        {
            var y = 0;
            // Rests on the lowest-reaching column beneath it, and gives up once it can't beat the
            // best; ties stay with the leftmost place.
            for (var i = x; i < x + width && y < best.Y; i++) y = Math.Max(y, filled[i]);
            if (y < best.Y) best = (x, y);
        }
        return best;
    }
}
