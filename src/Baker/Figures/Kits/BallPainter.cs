/*
 * Computes a ball's texture pixel by pixel: Paint turns each pixel into a direction, and ColorAt
 * turns that into a colour. Patterns follow either the direction itself, through noise, or its
 * turn round the axis and its tilt from pole to pole. Nothing is shared but the style, which is
 * only read.
 */
namespace Ostrelle.Baker;

/// <summary>Paints what is printed on a ball by the direction from its middle, so that nothing is squeezed at the poles.</summary>
internal static class BallPainter
{
    private const int Width = 512;
    private const int Height = 256;

    public static Texture Paint(string name, BallStyle style)
    {
        var pixels = new byte[Width * Height * 4];
        // Each row writes only its own bytes, so rows can run side by side without a lock.
        Parallel.For(0, Height, y =>
        {
            for (var x = 0; x < Width; x++)
                BitConverter.TryWriteBytes(pixels.AsSpan((y * Width + x) * 4), ColorAt(style, Direction((x + 0.5f) / Width, 1 - (y + 0.5f) / Height)).ToRgba());
        });
        return new Texture(Width, Height, pixels) { Name = name };
    }

    private static Vector3 Direction(float u, float v)
    {
        var (sin, cos) = MathF.SinCos((v - 0.5f) * MathF.PI);
        return new Vector3(cos * MathF.Cos(u * MathF.Tau), sin, cos * MathF.Sin(u * MathF.Tau));
    }

    private static Color ColorAt(BallStyle style, Vector3 n)
    {
        var turn = MathF.Atan2(n.Z, n.X) / MathF.Tau;
        // Rounding may push Y just past 1, where Asin gives no number. Tilt runs from 0 at the
        // lower pole to 1 at the upper.
        var tilt = MathF.Asin(Math.Clamp(n.Y, -1, 1)) / MathF.PI + 0.5f;
        // Turn jumps from 0.5 to -0.5 at the back, so its factors are chosen to repeat there: 5
        // for the swirl, 6 for the bolts. Second and third are weights from 0 to 1.
        var (second, third) = style.Print switch
        {
            BallPrint.Swirl => (Edge(Wave(turn * 5 + tilt * 1.6f), 0.80f), Edge(Wave(turn * 5 + tilt * 1.6f + 0.30f), 0.90f)),
            BallPrint.Rings => (Edge(Wave(tilt * 5), 0.72f), Edge(Wave(tilt * 5 + 0.28f), 0.93f)),
            BallPrint.Splash => (Edge(Noise.Rough(n * 2.6f), 0.12f), Edge(Noise.Rough(n * 2.6f + new Vector3(9)), 0.22f)),
            BallPrint.Dots => (Edge(Noise.Humps(n * 3.1f), 0.90f), Edge(Noise.Humps(n * 3.1f + new Vector3(5.5f)), 0.92f)),
            BallPrint.Flames => (Edge(Flame(n, turn) - tilt, 0), Edge(Flame(n, turn) - tilt, 0.20f)),
            BallPrint.Bolts => (Edge(Bolt(turn, tilt), 0.83f), Edge(Bolt(turn + 0.5f / 6, tilt), 0.94f)),
            BallPrint.Marble => (0.5f + 0.5f * MathF.Sin(n.Y * 7 + 5 * Noise.Rough(n * 1.7f)), Edge(MathF.Sin(n.X * 9 + 7 * Noise.Rough(n * 2.1f)), 0.94f)),
            _ => (0, 0),
        };
        // The third colour lies over the second where both are printed.
        return Color.Lerp(Color.Lerp(style.Base, style.Second, second), style.Third, third);
    }

    private static float Wave(float x) => 0.5f + 0.5f * MathF.Cos(x * MathF.Tau);

    /// <summary>
    /// A soft step: with a threshold of 0.80 it is 0 up to 0.78 and 1 from 0.82.
    /// </summary>
    private static float Edge(float value, float at) => Shape.Fade(at - 0.02f, at + 0.02f, value);

    /// <summary>How high the flames stand there.</summary>
    private static float Flame(Vector3 n, float turn) => 0.52f + 0.20f * MathF.Abs(MathF.Sin(turn * MathF.PI * 9)) + 0.10f * Noise.At(n * 6);

    private static float Bolt(float turn, float tilt) => Wave(turn * 6 + 0.55f * MathF.Abs((tilt * 3.5f + 100) % 1 - 0.5f));
}
