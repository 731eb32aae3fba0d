namespace Ostrelle.Engine;

/// <summary>Sampled sound, channels interleaved.</summary>
public sealed class SoundClip(short[] samples, int rate, int channels = 1) : Asset
{
    private PackedSound.Unpacked own = new(samples, Task.CompletedTask);
    private PackedSound? packed;

    /// <summary>The same sound under another name; both share their samples.</summary>
    public SoundClip(SoundClip original) : this([], original.Rate, original.Channels) =>
        (Original, own, packed) = (original.Name, original.own, original.packed);

    internal SoundClip(PackedSound packed, int rate, int channels) : this([], rate, channels) => this.packed = packed;

    /// <summary>All at once, for who can wait: what is played comes by <see cref="Open"/>.</summary>
    public short[] Samples
    {
        get
        {
            var unpacked = packed?.Unpack(isAwaited: true) ?? own;
            unpacked.Work.Wait();
            return unpacked.Samples;
        }
    }

    /// <summary>It ends as it begins.</summary>
    public bool Loops { get; init; }

    /// <summary>The name of the clip whose sound this one is; empty if it has its own.</summary>
    public string Original { get; } = "";

    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    /// <summary>The number of samples of one channel.</summary>
    public int Frames => (packed?.Length ?? own.Samples.Length) / Channels;

    public float Length => (float)Frames / Rate;

    public override long SizeInBytes => packed?.SizeInBytes ?? own.Samples.Length * 2L;

    /// <summary>Unpacks its first moments, from any thread, if anybody is to hear them.</summary>
    public void Prepare()
    {
        if (SoundSystem.HasDevice) packed?.Prepare();
    }

    /// <summary>The sound to be heard. Packed, it stays unpacked as long as somebody keeps what he got here.</summary>
    internal PackedSound.Unpacked Open(bool isAwaited = false) => packed?.Unpack(isAwaited) ?? own;

    /// <summary>Beyond its ends a loop goes on, and others are silent.</summary>
    internal short SampleAt(int index)
    {
        var heard = own.Samples;
        if (Loops) index = (index % heard.Length + heard.Length) % heard.Length;
        return index >= 0 && index < heard.Length ? heard[index] : (short)0;
    }

    protected override void Release() => (own, packed) = (new([], Task.CompletedTask), null);
}
