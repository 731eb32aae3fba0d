/*
 * Draws a seamless relief texture, 64 pixels to the metre, from the counts in a recipe. Import
 * owns the bitmap and one random source with a fixed seed, and hands both to the drawing methods
 * in turn, later marks lying over earlier ones. Each mark takes its random numbers first and then
 * goes through Tiled, which repeats it across the edges. The order of the random draws is part of
 * the result: one more or one fewer changes all that follows.
 */
using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>
/// Paints sixteen metres of beaten earth that can be laid side by side: prints of boots, skids, a broom's strokes and
/// pebbles as light and shade in red, grains of sand in green, soft patches in blue.
/// </summary>
[Imports(".clay", With = "Templates Solids Figures/Modelling")]
public sealed class ClayImporter : Importer
{
    private const int Size = 1024;
    private const float PixelsPerMetre = Size / 16f;

    /// <summary>
    /// Red 128 is level ground, so these two stand 46 below and 48 above it. Drawn with less alpha,
    /// they come nearer to level.
    /// </summary>
    private static readonly SKColor hollow = new(82, 0, 0);
    private static readonly SKColor ridge = new(176, 0, 0);

    public override void Import(Source source)
    {
        var style = Recipe.Read<ClayStyle>(source);
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(new SKColor(128, 0, 0));
        // The fixed seed gives the same picture for the same recipe at each bake.
        var chance = new Random(5);
        Repeat(style.Sweeps, () => Sweep(canvas, chance));
        // Broom strokes come before this, so that skids, prints and pebbles lie on swept ground
        // and are not brushed over.
        Repeat(style.Skids, () => Skid(canvas, chance, isFlat: style.Hard > 0));
        Repeat(style.Steps, () => Walk(canvas, chance));
        Repeat(style.Pebbles, () => Pebble(canvas, chance));
        canvas.Flush();
        var texture = Pictures.ToTexture(bitmap);
        Patches.Paint(texture);
        // Starts at byte 1 and goes by fours, so only green is written. It comes after the
        // patches, so nothing painted later can disturb the grain.
        for (var grain = 1; grain < texture.Pixels!.Length; grain += 4) texture.Pixels[grain] = (byte)chance.Next(256);
        source.Add(texture);
    }

    private static void Repeat(float times, Action draw)
    {
        // A fraction counts as one more: 2.5 draws three times, while zero or less draws nothing.
        for (var i = 0; i < times; i++) draw();
    }

    /// <summary>What leaves the square comes in on the other side.</summary>
    private static void Tiled(SKCanvas canvas, float x, float y, float turn, Action draw)
    {
        // The action runs once for each copy that is kept, up to four times near a corner. It must
        // therefore paint the same each time and take nothing from the shared random source.
        for (var dx = -Size; dx <= Size; dx += Size)
            for (var dy = -Size; dy <= Size; dy += Size)
            {
                // Drops copies whose origin lies more than a quarter of the square, 4 m, outside
                // it. At x = 1000 the copies at 1000 and -24 stay and the one at 2024 goes. A mark
                // must reach no further than 4 m from its origin, or it would be cut at the seam;
                // the longest, a sweep, is 3 m.
                if (MathF.Abs(x + dx - Size / 2f) > Size * 0.75f || MathF.Abs(y + dy - Size / 2f) > Size * 0.75f) continue;
                using var _ = new SKAutoCanvasRestore(canvas);
                // Moved, then turned, then scaled: the actions draw in metres about their own
                // origin, with y pointing down.
                canvas.Translate(x + dx, y + dy);
                canvas.RotateDegrees(turn);
                canvas.Scale(PixelsPerMetre);
                draw();
            }
    }

    /// <summary>A man's way over the court: left, right, left, each print a hollow with a ridge on its lee.</summary>
    private static void Walk(SKCanvas canvas, Random chance)
    {
        var (x, y, turn) = (chance.NextSingle() * Size, chance.NextSingle() * Size, chance.NextSingle() * 360);
        // Three to nine prints, equally deep throughout one walk.
        var (length, depth) = (3 + chance.Next(7), 0.5f + 0.5f * chance.NextSingle());
        for (var step = 0; step < length; step++)
        {
            // The way ahead is the print's own upward direction, (sin, -cos), so the toes point
            // along the walk. A step is 0.72 m, about 46 pixels.
            var (sin, cos) = MathF.SinCos(turn * Maths.DegreesToRadians);
            (x, y) = (x - sin * -0.72f * PixelsPerMetre, y + cos * -0.72f * PixelsPerMetre);
            turn += (chance.NextSingle() - 0.5f) * 16;
            var side = step % 2 == 0 ? -0.11f : 0.11f;
            // Walks may leave the square, and % keeps the sign, so Size is added before the second
            // one: -24 becomes 1000. Tiled needs a place within the square.
            Tiled(canvas, (x % Size + Size) % Size, (y % Size + Size) % Size, turn, () => Print(canvas, side, depth));
        }
    }

    private static void Print(SKCanvas canvas, float side, float depth)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // The ridge goes first, 1.4 cm aside; the hollow then covers all but its rim. In the other
        // order the ridge would lie across the print.
        foreach (var (shift, color) in new[] { (0.014f, ridge), (0f, hollow) })
        {
            paint.Color = color.WithAlpha((byte)(255 * depth * (shift > 0 ? 0.6f : 1)));
            // The ball of the foot lies ahead, at negative y, and the smaller heel behind it.
            canvas.DrawOval(side + shift, shift - 0.057f, 0.047f, 0.092f, paint);
            canvas.DrawOval(side + shift, shift + 0.09f, 0.035f, 0.045f, paint);
        }
        paint.Color = ridge.WithAlpha((byte)(110 * depth));
        // Five bars of tread across the sole, from -0.11 to 0.018.
        for (var bar = -0.11f; bar < 0.03f; bar += 0.032f) canvas.DrawRect(side - 0.036f, bar, 0.072f, 0.009f, paint);
    }

    /// <summary>Where somebody slid into the ball.</summary>
    /// <param name="isFlat">A soft dark streak, without the ridge that earth would have.</param>
    private static void Skid(SKCanvas canvas, Random chance, bool isFlat)
    {
        var (length, width, bend, depth) = (0.5f + chance.NextSingle() * 1.6f, 0.05f + chance.NextSingle() * 0.09f, (chance.NextSingle() - 0.5f) * 0.5f, 0.25f + 0.4f * chance.NextSingle());
        Tiled(canvas, chance.NextSingle() * Size, chance.NextSingle() * Size, chance.NextSingle() * 360, () =>
        {
            // Null on earth, which using and the paint both accept.
            using var soft = isFlat ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, width * 0.3f) : null;
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round, MaskFilter = soft };
            // Skipping the first entry leaves out the ridge, so a flat skid is the hollow alone.
            foreach (var (shift, wide, color) in new[] { (0.016f, 1.1f, ridge), (0f, 1f, hollow) }.Skip(isFlat ? 1 : 0))
            {
                (paint.StrokeWidth, paint.Color) = (width * wide, color.WithAlpha((byte)(200 * depth)));
                Bow(canvas, new SKPoint(shift, shift), new SKPoint(length / 2, bend + shift), new SKPoint(length, shift), paint);
            }
        });
    }

    /// <summary>One stroke of a broom: many fine lines that run together.</summary>
    private static void Sweep(SKCanvas canvas, Random chance)
    {
        var (length, bend) = (1.6f + chance.NextSingle() * 1.4f, 0.5f + chance.NextSingle() * 0.5f);
        Tiled(canvas, chance.NextSingle() * Size, chance.NextSingle() * Size, chance.Next(4) * 90 + chance.NextSingle() * 30, () =>
        {
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke };
            // Seeded anew for each copy, so that the bristles meet where a stroke crosses the
            // edge. Strokes thus share one pattern and differ in length, bend, place and turn.
            var bristles = new Random(3);
            // Gives 44 lines, 1.6 cm apart.
            for (var at = 0f; at < 0.7f; at += 0.016f)
            {
                (paint.StrokeWidth, paint.Color) = (0.006f + 0.008f * bristles.NextSingle(), (bristles.Next(2) == 0 ? hollow : ridge).WithAlpha((byte)(14 + bristles.Next(34))));
                Bow(canvas, new SKPoint(bristles.NextSingle() * 0.2f, at), new SKPoint(length / 2, at + bend), new SKPoint(length - bristles.NextSingle() * 0.2f, at), paint);
            }
        });
    }

    private static void Bow(SKCanvas canvas, SKPoint from, SKPoint pull, SKPoint to, SKPaint paint)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(from);
        // The curve goes only half way to the pull: a bend of 0.5 m bulges by 0.25 m.
        path.QuadTo(pull, to);
        using var bow = path.Detach();
        canvas.DrawPath(bow, paint);
    }

    private static void Pebble(SKCanvas canvas, Random chance)
    {
        // The product of two random numbers favours small ones, so large pebbles are rare. The
        // radius runs from 0.8 to 3 cm, about half a pixel to two.
        var size = 0.008f + 0.022f * chance.NextSingle() * chance.NextSingle();
        Tiled(canvas, chance.NextSingle() * Size, chance.NextSingle() * Size, 0, () =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = hollow.WithAlpha(150) };
            // The shadow is drawn before the stone that covers part of it. With a turn of 0, the
            // shadows all fall to the lower left.
            canvas.DrawCircle(-size * 0.6f, size * 0.6f, size, paint);
            paint.Color = ridge.WithAlpha(200);
            canvas.DrawCircle(0, 0, size, paint);
        });
    }

    /// <summary>What a ".clay" file can set: how many of each there are.</summary>
    private sealed class ClayStyle
    {
        /// <summary>1 for a floor, on which soles leave marks but no prints.</summary>
        public float Hard { get; set; }

        /// <summary>
        /// Counts walks, not prints: 60 make between 180 and 540 prints.
        /// </summary>
        public float Steps { get; set; } = 60;

        public float Skids { get; set; } = 70;

        public float Sweeps { get; set; } = 50;

        public float Pebbles { get; set; } = 2600;
    }
}
