/*
 * Models trees, firs, palms, rocks and mountains from simple solids, and scatters the middles of
 * clouds. Put calls one builder for a cell, and the shapes go into clay, the slice that Build has
 * just chosen. Sizes and tints are drawn from chance, which Build seeds anew for each cell, so an
 * extra draw here changes only what is drawn later in the same cell.
 */
namespace Ostrelle.Baker;

internal sealed partial class Scenery
{
    private static readonly Color bark = Color.Parse("#8A5E3C");
    private static readonly Color rock = Color.Parse("#A8A39B");

    private void AddTree(Vector3 foot)
    {
        var size = Range(0.85f, 1.25f);
        var color = Pick(leaves);
        clay.Drum(foot, 0.28f * size, 0.2f * size, 1.2f * size, 5, bark);
        clay.Lump(foot + new Vector3(0, 2.3f * size, 0), new Vector3(1.55f, 1.4f, 1.55f) * size, color, foot.X);
        clay.Lump(foot + new Vector3(Range(-0.5f, 0.5f), 3.4f * size, Range(-0.3f, 0.3f)), new Vector3(1.05f, 0.95f, 1.05f) * size, color * 1.07f, foot.Z);
    }

    private void AddFir(Vector3 foot)
    {
        var size = Range(0.9f, 1.35f);
        var color = Pick(leaves);
        clay.Drum(foot, 0.25f, 0.2f, 0.8f, 5, bark);
        // The skirts start 1.15 apart but are 1.75 tall, both times size, so each reaches 0.6 into
        // the next and no gap opens between them.
        for (var i = 0; i < 3; i++) clay.Drum(foot + Vector3.UnitY * (0.7f + i * 1.15f) * size, (1.5f - i * 0.36f) * size, 0.12f, 1.75f * size, 7, color * (1 + i * 0.05f));
    }

    private void AddPalm(Vector3 foot)
    {
        var (lean, height) = (Clay.Axes(Range(0, 360)).X * Range(0.3f, 0.9f), Range(3.4f, 4.8f));
        // Squaring i bends the trunk: its pieces start at 0, 1/9 and 4/9 of the lean, and the
        // crown sits at the whole of it. The extra 0.1 makes each piece overlap the next.
        for (var i = 0; i < 3; i++) clay.Drum(foot + lean * (i * i / 9f) + Vector3.UnitY * (height * i / 3), 0.26f - i * 0.04f, 0.2f - i * 0.02f, height / 3 + 0.1f, 5, bark * 1.25f);
        var (top, color) = (foot + lean + Vector3.UnitY * height, Pick(leaves));
        for (var i = 0; i < 7; i++)
        {
            // Seven steps of 51.4 degrees come to 359.8, a full round. The position turns the
            // crown without a draw from chance.
            var (out1, side) = Clay.Axes(i * 51.4f + foot.X * 40);
            var (a, b, c) = (top, top + out1 * 1.2f + Vector3.UnitY * 0.35f, top + out1 * 2.4f - Vector3.UnitY * 0.55f);
            Leaf(a, b, side * 0.45f, color);
            Leaf(b, c, side * 0.4f, color * 0.93f);
        }
    }

    /// <summary>Seen from above, whichever way it points.</summary>
    private void Leaf(Vector3 from, Vector3 to, Vector3 side, Color color) =>
        clay.Face(color, false, from - side, from + side, to + side * 0.7f, to - side * 0.7f);

    private void AddRocks(Vector3 foot)
    {
        for (var i = 0; i < 3; i++)
            clay.Lump(foot + new Vector3(Range(-1.2f, 1.2f), 0.2f, Range(-1, 1)), new Vector3(Range(0.6f, 1.2f), Range(0.4f, 1), Range(0.6f, 1)), rock * Range(0.9f, 1.1f), foot.X + i, 0.3f);
    }

    private void AddMountain(Vector3 foot)
    {
        var size = new Vector3(Range(6, 9), Range(5, 7.5f), Range(5, 7));
        clay.Lump(foot, size, Color.Lerp(Pick(leaves), land.Style.SkyLow, 0.25f), foot.X, 0.22f);
    }

    private void AddClouds()
    {
        // Replaces the last cell's generator, so the clouds depend on the style alone and not on
        // the plan.
        chance = new Random(land.Style.Roofs.Length + land.Style.Walls.Length);
        for (var x = -58; x < 60; x += 29) Clouds.Add(new Vector3(x + Range(-5, 5), Range(2, 6), Range(54, 62)));
    }
}
