namespace Ostrelle.Engine;

/// <summary>
/// Keeps the mix below full scale. It turns down shortly ahead of a peak and slowly up again, so that loud moments
/// stay as clean as quiet ones.
/// </summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.98f;
    private const float FallPerFrame = 1 / (0.002f * SoundSystem.Rate);
    private const float RisePerFrame = 1 / (0.6f * SoundSystem.Rate);

    private float gain = 1;
    private float[] allowed = [];

    public void Apply(Span<float> stereo)
    {
        var frames = stereo.Length / 2;
        if (allowed.Length < frames) allowed = new float[frames];
        var next = 1f;
        for (var i = frames - 1; i >= 0; i--)
        {
            var peak = MathF.Max(MathF.Abs(stereo[2 * i]), MathF.Abs(stereo[2 * i + 1]));
            next = MathF.Min(next + FallPerFrame, 1);
            if (peak * next > Ceiling) next = Ceiling / peak;
            allowed[i] = next;
        }
        for (var i = 0; i < frames; i++)
        {
            gain = MathF.Min(gain + RisePerFrame, allowed[i]);
            stereo[2 * i] *= gain;
            stereo[2 * i + 1] *= gain;
        }
    }
}
