namespace Ostrelle.Baker;

/// <summary>The fans' banners over the front wall of the stands.</summary>
internal static class BannerBuilder
{
    private const float Width = 4;
    private const float Gap = 5.6f;
    private const int Pictures = 8;

    public static Builder Build(Footprint footprint)
    {
        var banners = new Builder();
        var chance = new Random(3);
        var next = 0;
        foreach (var stretch in footprint.All)
        {
            if (stretch.IsRound) continue;
            var count = (int)(stretch.Length / Gap);
            for (var i = 0; i < count; i++)
            {
                var middle = (i + 0.5f + (chance.NextSingle() - 0.5f) * 0.15f) / count;
                var (from, to) = (middle - Width / 2 / stretch.Length, middle + Width / 2 / stretch.Length);
                var (top, slant) = (2.06f, (chance.NextSingle() - 0.5f) * 0.05f);
                var picture = next++ * 5 % Pictures;
                banners.Quad(stretch.At(from, -0.04f, top - 1), stretch.At(from, -0.03f, top + slant), stretch.At(to, -0.03f, top - slant), stretch.At(to, -0.04f, top - 1),
                    Color.White, new Rect(picture % 2 * 0.5f, 0.75f - picture / 2 * 0.25f, 0.5f, 0.25f));
            }
        }
        return banners;
    }
}
