namespace Ostrelle.Baker;

/// <summary>
/// One channel of a layer while its blocks work on it. A stereo sound runs every block once for each side: what is
/// made by chance, noise and rooms, differs between them and sounds wide; all else stands in the middle.
/// </summary>
public sealed class Track(Piece piece, int length, int channel, int seed)
{
    /// <summary>Longer than any echo, in seconds.</summary>
    private const int LongestMemory = 5;

    /// <summary>How many samples of a loop's end stand before its beginning just now.</summary>
    private int lead;

    public Piece Piece { get; } = piece;

    public float[] Samples { get; private set; } = new float[length];

    public int Rate => Piece.Rate;

    /// <summary>0 is the left side or the only one.</summary>
    public int Channel { get; } = channel;

    /// <summary>The end goes over into the beginning.</summary>
    public bool Loops { get; init; }

    /// <summary>The pitch that an instrument is asked for, in hertz.</summary>
    public float Note { get; init; } = 440;

    /// <summary>How long an instrument's note is held, in seconds.</summary>
    public float Hold { get; init; }

    /// <summary>Different on each side.</summary>
    public Random Chance { get; } = new(seed * 2 + channel);

    /// <summary>The same on both sides.</summary>
    public Random SharedChance { get; } = new(seed * 2);

    public float Seconds => (float)(Samples.Length - lead) / Rate;

    public int ToSamples(float seconds) => (int)MathF.Round(seconds * Rate);

    /// <summary>The values of a glide for all samples.</summary>
    public float[] Values(Glide glide) => WithLead(glide.Over(this, Samples.Length - lead));

    /// <summary>The way of an oscillator in whole turns. In a loop it ends where it began.</summary>
    public double[] Turns(Glide frequency, double start = 0)
    {
        var values = frequency.Over(this, Samples.Length - lead);
        var pace = 1.0 / Rate;
        if (Loops)
        {
            var all = 0.0;
            foreach (var value in values) all += value;
            if (all > 0) pace = Math.Max(1, Math.Round(all / Rate)) / all;
        }
        var turns = new double[values.Length];
        for (var i = 0; i < turns.Length; i++)
        {
            turns[i] = start;
            start += values[i] * pace;
            start -= Math.Floor(start);
        }
        return WithLead(turns);
    }

    /// <summary>Adds samples from a place on; a loop takes what lies beyond its end at its beginning.</summary>
    public void Add(ReadOnlySpan<float> samples, int start, float gain = 1)
    {
        var target = Samples;
        if (Loops) start = (start % target.Length + target.Length) % target.Length;
        for (var i = Math.Max(0, -start); i < samples.Length; i++)
        {
            var at = start + i;
            if (at >= target.Length)
            {
                if (!Loops) return;
                at %= target.Length;
            }
            target[at] += samples[i] * gain;
        }
    }

    /// <summary>
    /// Runs an effect that remembers. In a loop it hears the end first, so that the beginning goes on from its echoes as
    /// the loop will.
    /// </summary>
    public void WorkWithMemory(Action effect)
    {
        if (!Loops)
        {
            effect();
            return;
        }
        lead = Math.Min(Samples.Length, LongestMemory * Rate);
        Samples = WithLead(Samples);
        effect();
        Samples = Samples[lead..];
        lead = 0;
    }

    private T[] WithLead<T>(T[] values) => lead == 0 ? values : [.. values[^lead..], .. values];
}
