using Concentus;
using Concentus.Enums;

namespace Ostrelle.Engine;

/// <summary>Sound in a tenth of its room, as packets of Opus. It can be heard while the rest is still unpacked.</summary>
internal static class PackedSound
{
    private const int BitsPerSecond = 80_000;
    private const int LargestPacket = 1275;

    /// <summary>So much is ready at once: more than a buffer of the mixer.</summary>
    private const int PacketsAtOnce = 10;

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

    /// <returns>The samples, and the work that goes on filling them.</returns>
    public static (short[] Samples, Task Unpacking) Read(BinaryReader reader, int rate, int channels)
    {
        var samples = new short[reader.ReadInt32() * channels];
        var joint = reader.ReadInt32() * channels;
        var place = -reader.ReadInt32() * channels;
        var packets = new byte[reader.ReadInt32()][];
        for (var i = 0; i < packets.Length; i++) packets[i] = reader.ReadBytes(reader.ReadInt16());
        var decoder = OpusCodecFactory.CreateDecoder(PackingRate(rate), channels);
        var unpacked = new short[PacketLength(rate) * channels];
        Unpack(0, Math.Min(PacketsAtOnce, packets.Length));
        return (samples, packets.Length <= PacketsAtOnce ? Task.CompletedTask : Task.Run(() => Unpack(PacketsAtOnce, packets.Length)));

        void Unpack(int from, int to)
        {
            for (var i = from; i < to; i++, place += unpacked.Length)
            {
                decoder.Decode(packets[i], unpacked, PacketLength(rate));
                var (skipped, end) = (Math.Max(-place, 0), Math.Min(samples.Length - place, unpacked.Length));
                if (end > skipped) unpacked.AsSpan(skipped..end).CopyTo(samples.AsSpan(place + skipped));
                for (var j = Math.Max(end, 0); j < unpacked.Length; j++) Join(place + j - samples.Length, unpacked[j]);
            }
        }

        // What follows the end glides into the beginning: a loop has no seam, and nothing begins with a click.
        void Join(int at, short sample)
        {
            if (at < joint && at < samples.Length) samples[at] = (short)(sample + (samples[at] - sample) * at / joint);
        }
    }

    /// <summary>Opus knows few rates. Sound of a rate near one of them passes as a little higher than it is.</summary>
    private static int PackingRate(int rate) => rate > 24000 ? 48000 : 24000;

    private static int PacketLength(int rate) => PackingRate(rate) / 50;
}
