namespace Ostrelle.Baker;

/// <summary>Loudness in the course of time.</summary>
[SoundBlocks]
internal static class Shapes
{
    private const float Sixty = 6.9078f;

    public static void Gain(Track track, Glide decibels) => Scale(track, decibels, static value => MathF.Pow(10, value / 20));

    /// <summary>Dies away: after this time, by 60 dB.</summary>
    public static void Decay(Track track, float seconds)
    {
        var fall = MathF.Exp(-Sixty / (seconds * track.Rate));
        var level = 1f;
        foreach (ref var sample in track.Samples.AsSpan())
        {
            sample *= level;
            level *= fall;
        }
    }

    /// <summary>Rises from nothing.</summary>
    public static void Rise(Track track, float seconds)
    {
        var count = Math.Min(track.ToSamples(seconds), track.Samples.Length);
        for (var i = 0; i < count; i++) track.Samples[i] *= Ease((float)i / count);
    }

    /// <summary>Goes to nothing at the end.</summary>
    public static void Fade(Track track, float seconds)
    {
        var count = Math.Min(track.ToSamples(seconds), track.Samples.Length);
        for (var i = 0; i < count; i++) track.Samples[^(i + 1)] *= Ease((float)i / count);
    }

    /// <summary>Follows a curve: 0 is silence, 1 is full.</summary>
    public static void Shape(Track track, Glide amount) => Scale(track, amount, static value => value);

    /// <summary>The note of an instrument: rises, falls to what it is held at, and dies away when it is let go.</summary>
    public static void Held(Track track, float attack, float fall, float level, float release)
    {
        var value = 0f;
        for (var i = 0; i < track.Samples.Length; i++)
        {
            var time = (float)i / track.Rate;
            if (time >= track.Hold) value *= MathF.Exp(-Sixty / (release * track.Rate));
            else value = time < attack ? time / attack : level + (1 - level) * MathF.Exp(-4 * (time - attack) / fall);
            track.Samples[i] *= value;
        }
    }

    /// <summary>Swells and fades again and again.</summary>
    /// <param name="depth">1 goes down to silence.</param>
    public static void Tremble(Track track, Glide rate, float depth)
    {
        var turns = track.Turns(rate);
        for (var i = 0; i < turns.Length; i++) track.Samples[i] *= 1 - depth * (0.5f - 0.5f * (float)Math.Cos(Math.Tau * turns[i]));
    }

    /// <summary>Comes later; several times give as many copies.</summary>
    public static void At(Track track, float[] seconds)
    {
        var once = track.Samples.ToArray();
        Array.Clear(track.Samples);
        foreach (var time in seconds) track.Add(once, track.ToSamples(time));
    }

    /// <summary>Moves to one side: -1 is left, 1 is right.</summary>
    public static void Pan(Track track, Glide place)
    {
        if (!track.Piece.IsStereo) return;
        Scale(track, place, value =>
        {
            var angle = (Math.Clamp(value, -1, 1) + 1) * MathF.PI / 4;
            return MathF.Sqrt(2) * (track.Channel == 0 ? MathF.Cos(angle) : MathF.Sin(angle));
        });
    }

    private static void Scale(Track track, Glide glide, Func<float, float> gainOf)
    {
        var values = track.Values(glide);
        var (last, gain) = (float.NaN, 1f);
        for (var i = 0; i < values.Length; i++)
        {
            if (values[i] != last) gain = gainOf(last = values[i]);
            track.Samples[i] *= gain;
        }
    }

    private static float Ease(float share) => 0.5f - 0.5f * MathF.Cos(MathF.PI * share);
}
