namespace Ostrelle.Baker;

/// <summary>Rooms, machines and whatever else a sound goes through.</summary>
[SoundBlocks(Remember = true)]
internal static class Spaces
{
    private static readonly float[] ways = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0503f, 0.0571f, 0.0643f, 0.0719f];

    /// <summary>Overdrive: bends the loudest moments. 0.5 is hardly heard, 2 is warm, 10 is a torn loudspeaker.</summary>
    public static void Drive(Track track, float amount)
    {
        var scale = amount / (track.Samples.Max(MathF.Abs) + 1e-9f);
        var whole = MathF.Tanh(amount) * scale / amount;
        foreach (ref var sample in track.Samples.AsSpan()) sample = MathF.Tanh(sample * scale) / whole;
    }

    public static void Echo(Track track, float seconds, float feedback, float amount = 0.5f)
    {
        var way = new float[track.ToSamples(seconds * (1 + 0.03f * track.Channel))];
        var smooth = 0f;
        for (var i = 0; i < track.Samples.Length; i++)
        {
            ref var place = ref way[i % way.Length];
            smooth += 0.45f * (place - smooth);
            var echo = smooth;
            place = track.Samples[i] + echo * feedback;
            track.Samples[i] += echo * amount;
        }
    }

    /// <summary>Reverberation: eight ways between the walls that feed each other.</summary>
    /// <param name="seconds">The time in which it falls by 60 dB.</param>
    /// <param name="amount">Its loudness against the sound itself.</param>
    /// <param name="size">1 is a hall, 0.3 a bathroom, 3 a stadium.</param>
    public static void Room(Track track, float seconds, float amount, float size = 1)
    {
        var lines = ways.Select((way, i) => new float[track.ToSamples(way * size * (1 + 0.013f * track.Channel * (i % 3 + 1))) + 1]).ToArray();
        var falls = lines.Select(line => MathF.Pow(0.001f, line.Length / (seconds * track.Rate))).ToArray();
        var dark = 1 - MathF.Exp(-MathF.Tau * 5000 / track.Rate);
        Span<float> heard = stackalloc float[ways.Length];
        Span<float> smooth = stackalloc float[ways.Length];
        Span<int> places = stackalloc int[ways.Length];
        var scale = amount * 0.5f;
        for (var i = 0; i < track.Samples.Length; i++)
        {
            var sum = 0f;
            for (var n = 0; n < lines.Length; n++)
            {
                smooth[n] += dark * (lines[n][places[n]] - smooth[n]);
                heard[n] = smooth[n] * falls[n];
                sum += heard[n];
            }
            var input = track.Samples[i];
            var output = 0f;
            for (var n = 0; n < lines.Length; n++)
            {
                output += n % 2 == 0 ? heard[n] : -heard[n];
                lines[n][places[n]] = heard[n] - sum * 0.25f + input;
                if (++places[n] == lines[n].Length) places[n] = 0;
            }
            track.Samples[i] = input + output * scale;
        }
    }

    /// <summary>A stadium's loudspeakers, heard from the pitch: horns without depth or brilliance, the far ones late, and the stands that answer.</summary>
    public static void Loudspeakers(Track track)
    {
        Filters.High(track, 420);
        Filters.Low(track, 3000);
        Drive(track, 1.6f);
        Filters.High(track, 300);
        Filters.Tone(track, 1400, 4);
        Echo(track, 0.13f, 0.15f, 0.45f);
        Echo(track, 0.29f, 0.3f, 0.35f);
        Filters.Low(track, 2600);
        Room(track, 1.6f, 0.3f, 3);
    }

    /// <summary>A second player, never quite in time or tune: wide and soft.</summary>
    public static void Chorus(Track track, float rate = 0.7f, float amount = 0.5f) =>
        Swing(track, rate, 0.012f, 0.003f, amount, 1);

    /// <summary>The pitch swings up and down.</summary>
    public static void Vibrato(Track track, float rate, float cents)
    {
        var depth = (MathF.Pow(2, cents / 1200) - 1) / (MathF.Tau * rate);
        Swing(track, rate, depth + 0.0001f, depth, 1, 0);
    }

    private static void Swing(Track track, float rate, float delay, float depth, float amount, float own)
    {
        var turns = track.Turns(rate, track.Channel * 0.25 * own);
        var source = track.Samples.ToArray();
        for (var i = 0; i < source.Length; i++)
        {
            var place = i - (delay + depth * (float)Math.Sin(Math.Tau * turns[i])) * track.Rate;
            var at = (int)MathF.Floor(place);
            var late = at < 0 ? 0 : source[at] + (source[at + 1 < source.Length ? at + 1 : at] - source[at]) * (place - at);
            track.Samples[i] = source[i] * own + late * amount;
        }
    }
}
