namespace Ostrelle.Engine;

/// <summary>Sampled sound, channels interleaved.</summary>
public sealed class SoundClip(short[] samples, int rate, int channels = 1) : Asset
{
    private Task unpacking = Task.CompletedTask;

    /// <summary>The same sound under another name; both share their samples.</summary>
    public SoundClip(SoundClip original) : this(original.Heard, original.Rate, original.Channels) =>
        (Original, unpacking) = (original.Name, original.unpacking);

    internal SoundClip(BinaryReader packed, int rate, int channels) : this([], rate, channels) =>
        (Heard, unpacking) = PackedSound.Read(packed, rate, channels);

    public short[] Samples
    {
        get
        {
            unpacking.Wait();
            return Heard;
        }
    }

    /// <summary>It ends as it begins.</summary>
    public bool Loops { get; init; }

    /// <summary>The samples, of which the later ones may still be unpacked: that is faster than they are played.</summary>
    internal short[] Heard { get; private set; } = samples;

    /// <summary>The name of the clip whose sound this one is; empty if it has its own.</summary>
    public string Original { get; } = "";

    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    /// <summary>The number of samples of one channel.</summary>
    public int Frames => Heard.Length / Channels;

    public float Length => (float)Frames / Rate;

    public override long SizeInBytes => Heard.Length * 2L;

    /// <summary>Beyond its ends a loop goes on, and others are silent.</summary>
    internal short SampleAt(int index)
    {
        if (Loops) index = (index % Heard.Length + Heard.Length) % Heard.Length;
        return index >= 0 && index < Heard.Length ? Heard[index] : (short)0;
    }

    protected override void Release() => Heard = [];
}
