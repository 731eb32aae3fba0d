namespace Ostrelle.Engine;

internal sealed class SoundClipFormat : AssetFormat<SoundClip>
{
    internal override bool StandsAlone => true;

    public override void Write(BinaryWriter writer, SoundClip clip)
    {
        writer.Write(clip.Original);
        if (clip.Original.Length > 0) return;
        writer.Write(clip.Rate);
        writer.Write(clip.Channels);
        PackedSound.Write(writer, clip);
    }

    public override SoundClip? Read(AssetReader reader)
    {
        if (reader.ReadString() is { Length: > 0 } original)
            return reader.Find(typeof(SoundClip), original) is SoundClip clip ? new SoundClip(clip) : null;
        var (rate, channels) = (reader.ReadInt32(), reader.ReadInt32());
        return new SoundClip(reader, rate, channels);
    }
}
