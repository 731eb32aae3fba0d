namespace Ostrelle.Engine;

/// <summary>Sampled sound, channels interleaved.</summary>
public sealed class SoundClip(short[] samples, int rate, int channels = 1) : Asset
{
    /// <summary>The same sound under another name; both share their samples.</summary>
    public SoundClip(SoundClip original) : this(original.Samples, original.Rate, original.Channels) => Original = original.Name;

    public short[] Samples { get; private set; } = samples;

    /// <summary>The name of the clip whose sound this one is; empty if it has its own.</summary>
    public string Original { get; } = "";

    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    /// <summary>The number of samples of one channel.</summary>
    public int Frames => Samples.Length / Channels;

    public float Length => (float)Frames / Rate;

    public override long SizeInBytes => Samples.Length * 2L;

    protected override void Release() => Samples = [];
}
