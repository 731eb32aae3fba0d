namespace Ostrelle.Baker;

/// <summary>Taking away and stressing parts of the spectrum.</summary>
[SoundBlocks(Remember = true)]
internal static class Filters
{
    /// <summary>Keeps what is below; a sharpness above 1 stresses the edge.</summary>
    public static void Low(Track track, Glide frequency, float sharpness = 0.7f) =>
        Run(track, frequency, sharpness, 0, 0, 1);

    public static void High(Track track, Glide frequency, float sharpness = 0.7f) =>
        Run(track, frequency, sharpness, 1, -1, -1);

    /// <summary>Keeps what is around a frequency, the less the sharper.</summary>
    public static void Band(Track track, Glide frequency, float sharpness = 1) =>
        Run(track, frequency, sharpness, 0, 1, 0);

    /// <summary>Lifts or lowers what is around a frequency.</summary>
    public static void Tone(Track track, Glide frequency, float decibels, float sharpness = 1) =>
        Run(track, frequency, sharpness, 1, MathF.Pow(10, decibels / 20) - 1, 0);

    /// <summary>Splits the sound and puts it together again from so much of the whole, of the band and of what is below.</summary>
    private static void Run(Track track, Glide frequency, float sharpness, float whole, float ofBand, float ofLow)
    {
        const int stride = 16;
        var frequencies = track.Values(frequency);
        var samples = track.Samples;
        var damping = 1 / sharpness;
        var (last, first, second, slope, a, b, c) = (float.NaN, 0f, 0f, 0f, 0f, 0f, 0f);
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % stride == 0 && frequencies[i] != last)
            {
                last = frequencies[i];
                slope = MathF.Tan(MathF.PI * Math.Clamp(frequencies[i] / track.Rate, 0.0002f, 0.49f));
                a = 1 / (1 + slope * (slope + damping));
                b = slope * a;
                c = slope * b;
            }
            var rest = samples[i] - second;
            var band = a * first + b * rest;
            var low = second + b * first + c * rest;
            (first, second) = (2 * band - first, 2 * low - second);
            samples[i] = whole * samples[i] + ofBand * damping * band + ofLow * low;
        }
    }
}
