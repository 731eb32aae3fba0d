namespace Ostrelle.Baker;

/// <summary>How loud a sound seems: the power of its loudest fifth of a second, weighted as the ear does it.</summary>
public static class Loudness
{
    private const float Window = 0.2f;

    /// <summary>In decibels below full scale.</summary>
    public static float Of(float[][] sides, int rate)
    {
        var power = new float[sides[0].Length];
        foreach (var side in sides)
        {
            var heard = Weigh(side, rate);
            for (var i = 0; i < power.Length; i++) power[i] += heard[i] * heard[i];
        }
        var window = (int)(Window * rate);
        var (sum, loudest) = (0.0, 0.0);
        for (var i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            loudest = Math.Max(loudest, sum);
        }
        return 10 * MathF.Log10((float)(loudest / window) + 1e-12f);
    }

    /// <summary>The ear is deaf to what is low, and sharpest around three kilohertz.</summary>
    private static float[] Weigh(float[] samples, int rate)
    {
        var heard = new float[samples.Length];
        var low = 1 - MathF.Exp(-MathF.Tau * 120 / rate);
        var high = 1 - MathF.Exp(-MathF.Tau * 1500 / rate);
        var (below, dull) = (0f, 0f);
        for (var i = 0; i < samples.Length; i++)
        {
            below += low * (samples[i] - below);
            var middle = samples[i] - below;
            dull += high * (middle - dull);
            heard[i] = dull + 1.6f * (middle - dull);
        }
        return heard;
    }
}
