namespace Ostrelle.Baker;

/// <summary>The fans' banners, four times as wide as high, over the front wall of the stands and on the walls of a hall.</summary>
internal static class BannerBuilder
{
    private const int Pictures = 8;

    /// <param name="top">The height of their upper edge.</param>
    /// <param name="apart">From the middle of one to the next.</param>
    /// <param name="free">How far to both sides of the goal nothing draws the eye from ball and keeper.</param>
    /// <param name="first">Where in their series the row begins, so that one above another says something else.</param>
    public static void AddRow(Builder banners, Footprint footprint, float outward, float top, float width, float apart, float free, int first = 0)
    {
        var chance = new Random(3);
        var (next, height) = (first, width / 4);
        foreach (var stretch in footprint.All)
        {
            if (stretch.IsRound) continue;
            var count = (int)(stretch.Length / apart);
            for (var i = 0; i < count; i++)
            {
                var middle = (i + 0.5f + (chance.NextSingle() - 0.5f) * 0.15f) / count;
                var (from, to) = (middle - width / 2 / stretch.Length, middle + width / 2 / stretch.Length);
                if (stretch == footprint.End && MathF.Abs(stretch.At(middle, 0).X) < free) continue;
                var slant = (chance.NextSingle() - 0.5f) * 0.05f * height;
                var picture = next++ * 5 % Pictures;
                banners.Quad(stretch.At(from, outward - 0.04f, top - height), stretch.At(from, outward - 0.03f, top + slant), stretch.At(to, outward - 0.03f, top - slant), stretch.At(to, outward - 0.04f, top - height),
                    Color.White, new Rect(picture % 2 * 0.5f, 0.75f - picture / 2 * 0.25f, 0.5f, 0.25f));
            }
        }
    }
}
