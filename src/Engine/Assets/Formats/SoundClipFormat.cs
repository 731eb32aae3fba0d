/*
 * Stores a sound as its rate, channels and packed data, or as the name of the clip that it sounds
 * like. Read tells them apart by the rate, which is 0 in the second case.
 */
namespace Ostrelle.Engine;

internal sealed class SoundClipFormat : AssetFormat<SoundClip>
{
    internal override bool StandsAlone => true;

    /// <summary>Six numbers; a clip that sounds like another has none, and its name behind them.</summary>
    internal override int Head => 6 * sizeof(int);

    public override void Write(BinaryWriter writer, SoundClip clip)
    {
        if (clip.Original.Length > 0)
        {
            // These 24 zero bytes fill the head, so that the name begins exactly where Rest does.
            writer.Write(new byte[Head]);
            writer.Write(clip.Original);
            return;
        }
        writer.Write(clip.Rate);
        writer.Write(clip.Channels);
        PackedSound.Write(writer, clip);
    }

    public override SoundClip? Read(AssetReader reader)
    {
        var (rate, channels) = (reader.ReadInt32(), reader.ReadInt32());
        if (rate > 0) return new SoundClip(new PackedSound(reader, rate, channels, reader.Rest), rate, channels);
        using var name = new BinaryReader(reader.Rest());
        // No clip is made when the original isn't found.
        return reader.Find(typeof(SoundClip), name.ReadString()) is SoundClip original ? new SoundClip(original) : null;
    }
}
