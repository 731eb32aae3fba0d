namespace Ostrelle.Baker;

/// <summary>What the garments of a set have printed on them, each in its own place.</summary>
internal sealed class Print
{
    public required IReadOnlyList<Color> Palette { get; init; }

    /// <summary>Strewn all over, so large in metres.</summary>
    public Motif? Strewn { get; init; }
    public float Size { get; init; }

    /// <summary>From one to the next, in sizes: at 1 they touch and stand in order.</summary>
    public float Gap { get; init; }

    /// <summary>Rises from the lower edge, side by side.</summary>
    public Motif? Hem { get; init; }
    public float HemSize { get; init; }

    /// <summary>Once, on the chest.</summary>
    public Motif? Chest { get; init; }
    public float ChestSize { get; init; }

    /// <param name="free">Where nothing is strewn.</param>
    public void Cover(KitCanvas canvas, Panel panel, int seed = 1, Panel? free = null) => canvas.Within(panel.Left, panel.Bottom, panel.Right, panel.Top, () =>
    {
        if (Strewn is not null) Strew(canvas, panel, Strewn, new Random(seed), free);
        if (Hem is not null) Line(canvas, panel, Hem, new Random(seed));
    });

    public void OnChest(KitCanvas canvas, Vector2 place, Panel panel) =>
        Chest?.Draw(canvas, Palette, place, new Vector2(panel.MetreAcross, panel.MetreUp) * ChestSize);

    /// <summary>In rows that are shifted by half; the more room there is, the less order.</summary>
    private void Strew(KitCanvas canvas, Panel panel, Motif motif, Random chance, Panel? free)
    {
        var (across, up) = (Size * Gap * panel.MetreAcross, Size * Gap * 0.866f * panel.MetreUp);
        for (var row = 0; panel.Bottom + row * up < panel.Top + up; row++)
            for (var column = 0; panel.Left + column * across < panel.Right + across; column++)
            {
                var (x, y) = (column + (row & 1) * 0.5f + Swing(0.16f), row + Swing(0.16f));
                var (place, size, turn) = (new Vector2(panel.Left + x * across, panel.Bottom + y * up), Size * (1 + Swing(0.18f)), Swing(0.35f));
                if (free?.Touches(place, size * 0.4f * panel.MetreAcross) != true) Draw(canvas, motif, place, panel, size, turn);
            }

        float Swing(float by) => (chance.NextSingle() * 2 - 1) * by * MathF.Min(Gap - 1, 1);
    }

    private void Line(KitCanvas canvas, Panel panel, Motif motif, Random chance)
    {
        // The same number of them on every piece of cloth, so that they meet at the seams.
        var count = Math.Max((int)MathF.Round((panel.Right - panel.Left) / (HemSize * 0.62f * panel.MetreAcross)), 1);
        for (var i = 0; i <= count; i++)
        {
            var size = HemSize * (i % count == 0 ? 1 : 0.72f + 0.5f * chance.NextSingle());
            Draw(canvas, motif, new Vector2(Maths.Lerp(panel.Left, panel.Right, (float)i / count), panel.Bottom + size / 2 * panel.MetreUp), panel, size, 0);
        }
    }

    private void Draw(KitCanvas canvas, Motif motif, Vector2 middle, Panel panel, float size, float turn) =>
        motif.Draw(canvas, Palette, middle, new Vector2(panel.MetreAcross, panel.MetreUp) * size, turn);
}
