namespace Ostrelle.Engine;

/// <summary>Sampled sound, channels interleaved.</summary>
public sealed class SoundClip(short[] samples, int rate, int channels = 1) : Asset
{
    public short[] Samples { get; private set; } = samples;

    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    /// <summary>The number of samples of one channel.</summary>
    public int Frames => Samples.Length / Channels;

    public float Length => (float)Frames / Rate;

    public override long SizeInBytes => Samples.Length * 2L;

    protected override void Release() => Samples = [];
}
