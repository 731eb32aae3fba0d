using Concentus;
using Concentus.Enums;

namespace Ostrelle.Engine;

/// <summary>
/// Sound in a tenth of its room, as packets of Opus. Its first moments are unpacked ahead or when it is first heard, and stay;
/// the rest follows while those are heard, and goes again when nobody plays it, or a little later if it is short.
/// </summary>
internal sealed class PackedSound
{
    private const int BitsPerSecond = 80_000;
    private const int LargestPacket = 1275;

    /// <summary>So much is ready at once: more than a buffer of the mixer.</summary>
    private const int PacketsAtOnce = 10;

    /// <summary>In samples: short sounds, such as those of a kick, come again and again.</summary>
    private const int Short = 1 << 19, RoomForShort = 3 << 20;

    /// <summary>What is unpacked leaves ten times its size to the collector. A stadium has many sounds: all at once they would stop each frame for it.</summary>
    private static readonly TimeSpan rest = TimeSpan.FromMilliseconds(80);

    private static readonly Queue<Unpacked> heardLately = new();
    private static int sizeOfLately;

    /// <summary>A library that this machine happens to have would make other data.</summary>
    static PackedSound() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public static void Write(BinaryWriter writer, SoundClip clip)
    {
        var encoder = OpusCodecFactory.CreateEncoder(PackingRate(clip.Rate), clip.Channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.Complexity, encoder.UseVBR) = (BitsPerSecond * clip.Channels, 10, true);
        // The packer needs some sound before the first that counts.
        var lead = PacketLength(clip.Rate) + encoder.Lookahead;
        var joint = clip.Rate / (clip.Loops ? 200 : 2500);
        var packets = (lead + clip.Frames + joint) / PacketLength(clip.Rate) + 1;
        writer.Write(clip.Frames);
        writer.Write(joint);
        writer.Write(lead);
        writer.Write(packets);
        var samples = new short[PacketLength(clip.Rate) * clip.Channels];
        var packet = new byte[LargestPacket];
        for (var i = 0; i < packets; i++)
        {
            for (var j = 0; j < samples.Length; j++)
                samples[j] = clip.SampleAt(i * samples.Length + j - (lead - encoder.Lookahead) * clip.Channels);
            var size = encoder.Encode(samples, PacketLength(clip.Rate), packet, packet.Length);
            writer.Write((short)size);
            writer.Write(packet, 0, size);
        }
    }

    private readonly Lock unpacking = new();
    private readonly WeakReference<Unpacked?> last = new(null);
    private readonly int rate, channels, joint, lead, packets;
    private readonly Func<Stream> read;
    private short[]? beginning;

    /// <param name="read">Gives the packets, which stay in the file: most sounds are never heard, and each only now and then.</param>
    public PackedSound(BinaryReader reader, int rate, int channels, Func<Stream> read)
    {
        (this.rate, this.channels) = (rate, channels);
        Length = reader.ReadInt32() * channels;
        joint = reader.ReadInt32() * channels;
        lead = reader.ReadInt32() * channels;
        packets = reader.ReadInt32();
        this.read = read;
    }

    /// <summary>The number of samples of all channels.</summary>
    public int Length { get; }

    public int SizeInBytes => (beginning?.Length ?? 0) * sizeof(short);

    /// <summary>Then nobody has to wait who plays it for the first time.</summary>
    public void Prepare()
    {
        lock (unpacking) beginning ??= UnpackBeginning();
    }

    /// <summary>All of the sound, of which the later samples may still be on their way: that is faster than they are played.</summary>
    /// <param name="isAwaited">Somebody waits for the last of them: no frame does meanwhile.</param>
    public Unpacked Unpack(bool isAwaited = false)
    {
        lock (unpacking)
        {
            if (last.TryGetTarget(out var known) && known is not null) return known;
            var samples = beginning ??= UnpackBeginning();
            var work = Task.CompletedTask;
            if (packets > PacketsAtOnce)
            {
                samples = new short[Length];
                beginning.CopyTo(samples, 0);
                var heard = new WeakReference<short[]>(samples);
                work = Task.Run(() => Unpack(heard, packets, isAwaited ? TimeSpan.Zero : rest));
            }
            known = new Unpacked(samples, work);
            last.SetTarget(known);
            if (samples.Length < Short) Remember(known);
            return known;
        }
    }

    private static void Remember(Unpacked sound)
    {
        lock (heardLately)
        {
            heardLately.Enqueue(sound);
            for (sizeOfLately += sound.Samples.Length; sizeOfLately > RoomForShort;) sizeOfLately -= heardLately.Dequeue().Samples.Length;
        }
    }

    private short[] UnpackBeginning()
    {
        var samples = new short[Math.Min(Length, PacketsAtOnce * PacketLength(rate) * channels)];
        Unpack(new WeakReference<short[]>(samples), PacketsAtOnce, TimeSpan.Zero).Wait();
        return samples;
    }

    /// <param name="heard">The samples to fill in, as long as somebody has them: the work ends with the last who hears them.</param>
    /// <param name="rest">Comes after each few packets.</param>
    private async Task Unpack(WeakReference<short[]> heard, int most, TimeSpan rest)
    {
        try
        {
            using var data = new BinaryReader(new BufferedStream(read()));
            var decoder = OpusCodecFactory.CreateDecoder(PackingRate(rate), channels);
            var (packet, unpacked) = (new byte[LargestPacket], new short[PacketLength(rate) * channels]);
            for (var (i, place) = (0, -lead); i < Math.Min(most, packets); i++, place += unpacked.Length)
            {
                if (i % PacketsAtOnce == PacketsAtOnce - 1) await Task.Delay(rest);
                var size = data.ReadInt16();
                data.BaseStream.ReadExactly(packet, 0, size);
                decoder.Decode(packet.AsSpan(0, size), unpacked, PacketLength(rate));
                if (!Place(unpacked, heard, place)) return;
            }
        }
        catch (IOException e)
        {
            Log.Error($"A sound can't be read: {e.Message}");
        }
    }

    /// <summary>False if nobody hears the samples any more. They are asked for here, so that the pauses of the work don't hold them.</summary>
    private bool Place(short[] unpacked, WeakReference<short[]> heard, int place)
    {
        if (!heard.TryGetTarget(out var samples)) return false;
        var (skipped, end) = (Math.Max(-place, 0), Math.Min(samples.Length - place, unpacked.Length));
        if (end > skipped) unpacked.AsSpan(skipped..end).CopyTo(samples.AsSpan(place + skipped));
        for (var j = Math.Max(end, 0); samples.Length == Length && j < unpacked.Length; j++) Join(samples, place + j - Length, unpacked[j]);
        return true;
    }

    /// <summary>What follows the end glides into the beginning: a loop has no seam, and nothing begins with a click.</summary>
    private void Join(short[] samples, int at, short sample)
    {
        if (at < joint && at < samples.Length) samples[at] = (short)(sample + (samples[at] - sample) * at / joint);
    }

    /// <summary>Opus knows few rates. Sound of a rate near one of them passes as a little higher than it is.</summary>
    private static int PackingRate(int rate) => rate > 24000 ? 48000 : 24000;

    private static int PacketLength(int rate) => PackingRate(rate) / 50;

    /// <summary>It lives as long as somebody plays it.</summary>
    public sealed record Unpacked(short[] Samples, Task Work)
    {
        public static readonly Unpacked None = new([], Task.CompletedTask);
    }
}
