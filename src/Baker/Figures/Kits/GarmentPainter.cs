/*
 * Paints the textures of shorts, socks, gloves and boots, with an overload of Paint for each
 * style. Places are fractions of the canvas and match how each mesh is unwrapped, so they change
 * only together with it. Later strokes cover earlier ones: the print comes right after the base
 * colour, and trims, soles and marks go over it.
 */
namespace Ostrelle.Baker;

/// <summary>Draws shorts, socks and boots on their flattened meshes.</summary>
internal static class GarmentPainter
{
    public static Texture Paint(string name, ShortsStyle style)
    {
        // The legs lie side by side with the outer seam in their middle; heights are stretched twice.
        using var canvas = new KitCanvas(1024, 512, style.Base);
        foreach (var side in new[] { 0.25f, 0.75f })
        {
            // The print starts at 0.29, a little under the trim that is later painted up to 0.300,
            // so no gap shows between them.
            if (style.Print is { } print) print.Cover(canvas, new Panel(side - 0.25f, 0.29f, side + 0.25f, 1, 0.84f, 1.68f), (int)(side * 4));
            canvas.Box(side - 0.017f, 0, side + 0.017f, 1, style.Trim);
            // Splits the trim's stripe into two, each 0.0115 wide, with the base colour between
            // them.
            canvas.Box(side - 0.0055f, 0, side + 0.0055f, 1, style.Base);
        }
        canvas.Box(0, 0, 1, 0.300f, style.Trim);
        // Stands on the first leg only, 0.095 beside the middle of its stripe.
        canvas.Text(style.Number, 0.25f + 0.095f, 0.42f, 0.10f, style.Trim, Color.Clear, 0.5f);
        return canvas.ToTexture(name);
    }

    public static Texture Paint(string name, SocksStyle style)
    {
        using var canvas = new KitCanvas(256, 512, style.Base);
        if (style.Print is { } print) print.Cover(canvas, new Panel(0, 0.1f, 1, 0.915f, 3.1f, 2.38f));
        canvas.Box(0, 0.915f, 1, 1, style.Top);
        // Hoops go down from the top in steps of 0.075: the first spans 0.835 to 0.870, the second
        // 0.760 to 0.795. Four of them stay clear of the slanted marks below; 0 draws none.
        for (var i = 0; i < style.Hoops; i++) canvas.Box(0, 0.835f - i * 0.075f, 1, 0.870f - i * 0.075f, style.Second);
        foreach (var x in new[] { 0.47f, 0.53f }) canvas.Shape(style.Second, (x - 0.035f, 0.56f), (x - 0.005f, 0.56f), (x + 0.035f, 0.595f), (x + 0.005f, 0.595f));
        // Faint ribs, one every four pixels, drawn last so that they darken the hoops and the top
        // as well.
        for (var i = 0; i < 64; i++) canvas.Line(Color.Black.WithAlpha(0.07f), 0.004f, i / 64f, 0, i / 64f, 1);
        return canvas.ToTexture(name);
    }

    public static Texture Paint(string name, GlovesStyle style)
    {
        // The palm is in the left half, the back of the hand in the right; fingers point down.
        using var canvas = new KitCanvas(256, 256, style.Base);
        canvas.Box(0, 0, 0.5f, 0.75f, style.Palm);
        canvas.Box(0, 0.74f, 1, 0.84f, style.Second);
        // The four lines draw together towards the wrist: the first goes from 0.665 to 0.682, the
        // last from 0.83 to 0.814.
        foreach (var x in new[] { 0.665f, 0.72f, 0.775f, 0.83f }) canvas.Line(style.Second, 0.012f, x, 0.16f, 0.75f + (x - 0.75f) * 0.8f, 0.42f);
        canvas.Shape(style.Second, (0.66f, 0.66f), (0.70f, 0.66f), (0.80f, 0.48f), (0.76f, 0.48f));
        canvas.Shape(style.Second, (0.73f, 0.66f), (0.77f, 0.66f), (0.87f, 0.48f), (0.83f, 0.48f));
        return canvas.ToTexture(name);
    }

    public static Texture Paint(string name, ShoesStyle style)
    {
        using var canvas = new KitCanvas(512, 512, style.Base);
        if (style.Print is { } print) print.Cover(canvas, new Panel(0, 0, 1, 1, 3.4f, 4));
        // The middle of the canvas runs along the laces, and each pass paints one flank. Y
        // measures away from that middle, so 0.30 means 0.80 on one side and 0.20 on the other.
        foreach (var up in new[] { 1f, -1f })
        {
            // The flanks: a flame from the sole to the laces, and the heel's cap.
            canvas.Shape(style.Second, (0.30f, Y(0.30f)), (0.44f, Y(0.30f)), (0.62f, Y(0.11f)), (0.54f, Y(0.11f)));
            canvas.Shape(style.Second, (0.47f, Y(0.30f)), (0.54f, Y(0.30f)), (0.70f, Y(0.12f)), (0.66f, Y(0.12f)));
            canvas.Shape(style.Second, (0, Y(0)), (0.05f, Y(0)), (0.12f, Y(0.34f)), (0, Y(0.34f)));

            float Y(float away) => 0.5f + up * away;
        }
        for (var i = 0; i < 6; i++)
        {
            var x = 0.43f + i * 0.043f;
            canvas.Line(style.Laces, 0.012f, x, 0.455f, x + 0.02f, 0.545f);
        }
        // The sole meets the flanks at both edges of the canvas, hence two strips, equally wide.
        canvas.Box(0, 0, 1, 0.155f, style.Sole);
        canvas.Box(0, 0.845f, 1, 1, style.Sole);
        return canvas.ToTexture(name);
    }
}
