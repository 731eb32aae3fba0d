/*
 * Renders each channel of a piece on its own, in parallel, then measures them together and scales
 * them by one gain, so that the balance between the sides stays. Run mixes the layers into a fresh
 * track and filters it before the ends are shaped; Record interleaves the result as 16-bit
 * samples.
 */
namespace Ostrelle.Baker;

/// <summary>Records a piece and brings it to its level, without clicks at its ends and without what no ear hears.</summary>
internal static class Studio
{
    private const float Ceiling = 0.92f;

    public static SoundClip Record(Piece piece)
    {
        var channels = piece.IsStereo ? 2 : 1;
        var sides = new float[channels][];
        Parallel.For(0, channels, side => sides[side] = Run(piece, side));
        // The level is in decibels: 6 too quiet asks for a gain of about 2, but a peak of 0.8
        // allows only 1.15.
        var gain = Math.Min(MathF.Pow(10, (piece.Level - Loudness.Of(sides, piece.Rate)) / 20), Ceiling / Peak(sides));
        var samples = new short[sides[0].Length * channels];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)MathF.Round(Math.Clamp(sides[i % channels][i / channels] * gain, -1, 1) * 32767);
        return new SoundClip(samples, piece.Rate, channels) { Name = piece.Name, Loops = piece.Loops };
    }

    private static float[] Run(Piece piece, int side)
    {
        var seed = StableSeed(piece.Name);
        var samples = piece.Layers.Run(Begin);
        var clean = Begin(-1);
        clean.Add(samples, 0);
        clean.WorkWithMemory(() => Filters.High(clean, 24));
        // A loop faded at its ends would dip at every seam.
        if (!piece.Loops)
        {
            Shapes.Rise(clean, 0.0004f);
            Shapes.Fade(clean, Math.Min(0.012f, piece.Seconds / 6));
        }
        return clean.Samples;

        Track Begin(int layer) => new(piece, (int)MathF.Round(piece.Seconds * piece.Rate), side, seed + layer) { Loops = piece.Loops };
    }

    /// <summary>
    /// The tiny addend keeps silence from dividing by zero.
    /// </summary>
    private static float Peak(float[][] sides) => sides.Max(static side => side.Max(MathF.Abs)) + 1e-9f;

    /// <summary>A sound stays the same from bake to bake.</summary>
    private static int StableSeed(string name) => name.Aggregate(7, static (hash, letter) => (hash * 31 + letter) & 0xFFFFFF);
}
