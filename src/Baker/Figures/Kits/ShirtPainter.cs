/*
 * Paints a shirt's texture in layers, each over the one before, so the order in Paint decides what
 * stays visible. Front and back lie above PanelFloor, the sleeves below 0.335, and the
 * trim-coloured collar strip between them. The ground is the base colour, on which Pattern puts
 * the second colour; sleeves, prints and weave follow, then collar, crest and lettering. Marks on
 * the chest are placed from the shared height in chest, so they move together.
 */
namespace Ostrelle.Baker;

/// <summary>Draws a shirt's panels as <see cref="ShirtLayout"/> places them.</summary>
internal static class ShirtPainter
{
    /// <summary>
    /// Turns metres into texture units; as a constant it can also be used for the cuff's constant
    /// height.
    /// </summary>
    private const float Metre = ShirtLayout.Scale;
    private const float PanelFloor = 0.405f;

    /// <summary>The back's field for name and number: they would drown in most patterns.</summary>
    private static readonly Panel lettering = new(ShirtLayout.BackMiddle - 0.108f, 0.602f, ShirtLayout.BackMiddle + 0.108f, 0.868f, Metre, Metre);

    private static readonly float chest = ShirtLayout.Height(1.335f);

    public static Texture Paint(string name, ShirtStyle style)
    {
        using var canvas = new KitCanvas(1024, 1024, style.Base);
        // The clip lets Pattern draw past a panel's edges without staining its neighbours. The
        // front is told by its middle being below 0.5.
        foreach (var middle in new[] { ShirtLayout.FrontMiddle, ShirtLayout.BackMiddle })
            canvas.Within(middle - 0.25f, PanelFloor, middle + 0.25f, 1, () => Pattern(canvas, style, middle, middle < 0.5f));
        // Comes after the pattern, to cover it, and before the prints, which get the same field to
        // keep strewn motifs out of.
        if (style.IsBusy) canvas.Box(lettering.Left, lettering.Bottom, lettering.Right, lettering.Top, style.Base, 0.02f);
        Sleeves(canvas, style);
        if (style.Print is { } print) Print(canvas, print);
        // Collar, crest and lettering come after the weave and stay free of it.
        Knit(canvas);
        // Also covers what the sleeves' hoops paint above 0.335.
        canvas.Box(0, 0.335f, 1, PanelFloor, style.Trim);
        canvas.Box(0, ShirtLayout.CollarMiddle - 0.002f, 1, ShirtLayout.CollarMiddle + 0.002f, Darker(style.Trim));
        Crest(canvas, style);
        canvas.Text(style.Sponsor, ShirtLayout.FrontMiddle, chest - 0.070f, 0.027f, style.Letters, Color.Clear, 0.9f);
        // Takes the place of the maker's strokes, which Crest leaves out when there is a number.
        // An empty text draws nothing.
        canvas.Text(style.Number, ShirtLayout.FrontMiddle - 0.07f, chest + 0.010f, 0.040f, style.Letters, Color.Clear);
        return canvas.ToTexture(name);
    }

    /// <summary>
    /// Draws the second colour and leaves the base showing between. A pattern without a matching
    /// case, such as Plain or the back of a Sash, adds nothing.
    /// </summary>
    private static void Pattern(KitCanvas canvas, ShirtStyle style, float middle, bool front)
    {
        var (left, right, second) = (middle - 0.25f, middle + 0.25f, style.Second);
        switch (style.Pattern)
        {
            case ShirtPattern.Stripes:
                // Stripes and gaps are both 0.036 wide: stripe 0 runs from -0.018 to 0.018 about
                // the middle, stripe 1 from 0.054 to 0.090.
                for (var i = -3; i <= 3; i++) canvas.Box(middle + (i * 2 - 0.5f) * 0.036f, 0, middle + (i * 2 + 0.5f) * 0.036f, 1, second);
                break;
            case ShirtPattern.Pinstripes:
                for (var i = -8; i <= 8; i++) canvas.Box(middle + i * 0.028f - 0.0018f, 0, middle + i * 0.028f + 0.0018f, 1, second);
                break;
            case ShirtPattern.Hoops:
                // Hoop 0 is centred on the chest; hoops and gaps are 0.039 high, the same measure
                // as on the sleeves.
                for (var i = -6; i <= 4; i++) canvas.Box(left, chest + (i * 2 - 0.5f) * 0.039f, right, chest + (i * 2 + 0.5f) * 0.039f, second);
                break;
            case ShirtPattern.Band:
                canvas.Box(left, chest - 0.105f, right, chest - 0.005f, second);
                break;
            case ShirtPattern.Sash when front:
                // From the seam on the shoulder to the other hip.
                canvas.Shape(second, (left + 0.075f, 1), (left + 0.175f, 1), (left + 0.485f, PanelFloor), (left + 0.385f, PanelFloor));
                break;
            case ShirtPattern.Halves:
                // Front and back take opposite halves of their panels, so that the colour stays on
                // one side of the body.
                canvas.Box(front ? middle : left, 0, front ? right : middle, 1, second);
                break;
            case ShirtPattern.Quarters:
                canvas.Box(front ? middle : left, chest - 0.08f, front ? right : middle, 1, second);
                canvas.Box(front ? left : middle, 0, front ? middle : right, chest - 0.08f, second);
                break;
            case ShirtPattern.Chevron:
                // The point hangs 0.19 below the ends, and the band is 0.09 high throughout.
                canvas.Shape(second, (left, chest + 0.10f), (middle, chest - 0.09f), (right, chest + 0.10f), (right, chest + 0.01f), (middle, chest - 0.18f), (left, chest + 0.01f));
                break;
            case ShirtPattern.Checks:
                // Odd rows start one square later, at -3 instead of -4, which makes the board. Ten
                // rows reach 1.025, and the clip cuts the rest.
                for (var y = 0; y < 10; y++)
                    for (var x = -4 + (y & 1); x < 5; x += 2)
                        canvas.Box(middle + (x - 0.5f) * 0.062f, PanelFloor + y * 0.062f, middle + (x + 0.5f) * 0.062f, PanelFloor + (y + 1) * 0.062f, second);
                break;
            case ShirtPattern.Diamonds:
                // Odd rows shift by half a step. Neighbours in a row touch, as 0.066 is twice the
                // half width of 0.033.
                for (var y = 0; y < 8; y++)
                    for (var x = -4; x <= 4; x++)
                        Diamond(middle + (x + (y & 1) * 0.5f) * 0.066f, PanelFloor + y * 0.082f);
                break;
            case ShirtPattern.Tartan:
                for (var i = -5; i <= 5; i++)
                {
                    // At 0.55 opacity the cloth shows through; where two bands cross, about 0.8 of
                    // the colour is the second, as 1 - 0.45 * 0.45.
                    canvas.Box(middle + i * 0.074f - 0.014f, 0, middle + i * 0.074f + 0.014f, 1, second.WithAlpha(0.55f));
                    canvas.Box(left, chest + i * 0.074f - 0.014f, right, chest + i * 0.074f + 0.014f, second.WithAlpha(0.55f));
                    canvas.Box(middle + i * 0.074f + 0.024f, 0, middle + i * 0.074f + 0.028f, 1, style.Trim);
                    canvas.Box(left, chest + i * 0.074f + 0.024f, right, chest + i * 0.074f + 0.028f, style.Trim);
                }
                break;
            case ShirtPattern.Waves:
                // Each segment ends where the next begins, and the round caps close the bends. 24
                // steps of 0.0209 span the panel with three full waves, so a line has the same
                // height at both sides.
                for (var i = 0; i < 7; i++)
                    for (var x = 0; x < 24; x++)
                        canvas.Line(second, 0.022f, left + x * 0.0209f, Wave(i, x), left + (x + 1) * 0.0209f, Wave(i, x + 1));
                break;
            case ShirtPattern.Fade:
                // Ends in the base colour at the chest, so there is no edge against the ground
                // above.
                canvas.Fade(left, PanelFloor, right, chest, second, style.Base);
                break;
        }

        void Diamond(float x, float y) => canvas.Shape(second, (x - 0.033f, y), (x, y + 0.041f), (x + 0.033f, y), (x, y - 0.041f));

        static float Wave(int row, int x) => PanelFloor + row * 0.085f + 0.016f * MathF.Sin(x * MathF.Tau / 8);
    }

    private static void Print(KitCanvas canvas, Print print)
    {
        foreach (var middle in new[] { ShirtLayout.FrontMiddle, ShirtLayout.BackMiddle })
            print.Cover(canvas, new Panel(middle - 0.25f, PanelFloor, middle + 0.25f, 1, Metre, Metre), (int)(middle * 4), free: lettering);
        print.Cover(canvas, new Panel(0, ShirtLayout.SleeveEnd, 0.5f, 0.335f, Metre, Metre), 5);
        print.Cover(canvas, new Panel(0.5f, ShirtLayout.SleeveEnd, 1, 0.335f, Metre, Metre), 6);
        // OnChest reads the two scales of this panel and not its edges.
        print.OnChest(canvas, new Vector2(ShirtLayout.FrontMiddle, chest - 0.055f), new Panel(0, 0, 1, 1, Metre, Metre));
    }

    private static void Sleeves(KitCanvas canvas, ShirtStyle style)
    {
        const float cuff = ShirtLayout.SleeveEnd + 0.018f * Metre;
        // An alpha of 0 means that no sleeve colour was given; then the sleeves follow the base,
        // and below also halves and hoops.
        var color = style.Sleeves.A > 0 ? style.Sleeves : style.Base;
        canvas.Box(0, 0, 0.5f, 0.335f, color);
        canvas.Box(0.5f, 0, 1, 0.335f, style.Pattern == ShirtPattern.Halves && style.Sleeves.A == 0 ? style.Second : color);
        if (style.Pattern == ShirtPattern.Hoops && style.Sleeves.A == 0)
            for (var i = 0; i < 4; i++) canvas.Box(0, 0.075f + i * 0.078f, 1, 0.114f + i * 0.078f, style.Second);
        // Painted last, so that the hoops end at the cuff.
        canvas.Box(0, 0, 1, cuff, style.Trim);
    }

    /// <summary>A fine weave, just strong enough to be felt from near.</summary>
    private static void Knit(KitCanvas canvas)
    {
        // At 1024 pixels the threads are 8 pixels apart and about 1.6 wide, with an alpha of 5 out
        // of 255.
        for (var i = 0; i < 128; i++)
        {
            canvas.Line(Color.White.WithAlpha(0.02f), 0.0016f, i / 128f, 0, i / 128f, 1);
            canvas.Line(Color.Black.WithAlpha(0.02f), 0.0016f, 0, i / 128f, 1, i / 128f);
        }
    }

    /// <summary>A small shield over the heart with a ball in it, and the maker's two strokes on the other side.</summary>
    private static void Crest(KitCanvas canvas, ShirtStyle style)
    {
        var (x, y, w) = (ShirtLayout.FrontMiddle + 0.073f, chest + 0.034f, 0.0175f);
        // The larger, darker shield goes first and remains as a rim round the next one.
        Shield(w * 1.16f, Darker(style.Crest));
        Shield(w, style.Crest);
        // This bar and the next cross on the shield, in a darker base colour.
        canvas.Box(x - w * 0.16f, y - w * 0.95f, x + w * 0.16f, y + w, style.Base * 0.75f);
        canvas.Box(x - w, y + w * 0.28f, x + w, y + w * 0.52f, style.Base * 0.75f);
        if (style.Number.Length > 0) return;
        // On a sash they have the colour of the cloth beside it.
        var (aside, strokes) = style.Pattern == ShirtPattern.Sash ? (0.042f, style.Base) : (0.075f, style.Letters);
        var (mx, my) = (ShirtLayout.FrontMiddle - aside, chest + 0.032f);
        canvas.Shape(strokes, (mx - 0.020f, my - 0.012f), (mx - 0.012f, my - 0.012f), (mx + 0.004f, my + 0.012f), (mx - 0.004f, my + 0.012f));
        // The first stroke moved right by 0.016; each is 0.008 wide and leans right as it rises.
        canvas.Shape(strokes, (mx - 0.004f, my - 0.012f), (mx + 0.004f, my - 0.012f), (mx + 0.020f, my + 0.012f), (mx + 0.012f, my + 0.012f));

        // Here r is half the width; the outline reaches 1.15 r above the centre and 1.4 r below
        // it.
        void Shield(float r, Color color) => canvas.Shape(color,
            (x - r, y + r), (x, y + r * 1.15f), (x + r, y + r), (x + r * 0.95f, y - r * 0.25f), (x + r * 0.55f, y - r * 0.95f), (x, y - r * 1.4f), (x - r * 0.55f, y - r * 0.95f), (x - r * 0.95f, y - r * 0.25f));
    }

    /// <summary>
    /// Alpha is set after the multiplication, so the result is opaque even for a see-through
    /// colour.
    /// </summary>
    private static Color Darker(Color c) => (c * 0.72f).WithAlpha(1);
}
