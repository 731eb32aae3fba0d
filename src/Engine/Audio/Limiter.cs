namespace Ostrelle.Engine;

/// <summary>
/// Keeps the mix below full scale. It turns down shortly ahead of a peak and slowly up again, so that loud moments
/// stay as clean as quiet ones. What it passes on is late by the time that it looks ahead.
/// </summary>
internal sealed class Limiter
{
    /// <summary>Frames in which it can turn down all the way: 2 ms.</summary>
    internal const int Ahead = SoundSystem.Rate / 500 + 1;

    /// <summary>Between two samples the wave swings up to 1 dB higher, and loudspeakers still need some room above that.</summary>
    private const float Ceiling = 0.79f;
    private const float FallPerFrame = 1f / Ahead;
    private const float RisePerFrame = 1 / (0.6f * SoundSystem.Rate);

    private float gain = 1;
    private float[] allowed = [];

    /// <summary>Begins with the frames that the last block has left.</summary>
    private float[] line = new float[2 * Ahead];

    public void Apply(Span<float> stereo)
    {
        Append(stereo);
        FindAllowed(stereo.Length / 2 + Ahead);
        for (var i = 0; i < stereo.Length; i += 2)
        {
            gain = MathF.Min(gain + RisePerFrame, allowed[i / 2]);
            stereo[i] = line[i] * gain;
            stereo[i + 1] = line[i + 1] * gain;
        }
        line.AsSpan(stereo.Length, 2 * Ahead).CopyTo(line);
    }

    private void Append(ReadOnlySpan<float> stereo)
    {
        var length = stereo.Length + 2 * Ahead;
        if (line.Length < length) (line, allowed) = ([.. line.AsSpan(0, 2 * Ahead), .. new float[stereo.Length]], new float[length / 2]);
        stereo.CopyTo(line.AsSpan(2 * Ahead));
    }

    private void FindAllowed(int frames)
    {
        var next = 1f;
        for (var i = frames - 1; i >= 0; i--)
        {
            var peak = MathF.Max(MathF.Abs(line[2 * i]), MathF.Abs(line[2 * i + 1]));
            next = MathF.Min(next + FallPerFrame, 1);
            if (peak * next > Ceiling) next = Ceiling / peak;
            allowed[i] = next;
        }
    }
}
