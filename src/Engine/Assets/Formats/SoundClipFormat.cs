namespace Ostrelle.Engine;

internal sealed class SoundClipFormat : AssetFormat<SoundClip>
{
    public override void Write(BinaryWriter writer, SoundClip clip)
    {
        writer.Write(clip.Rate);
        writer.Write(clip.Channels);
        writer.WriteArray(clip.Samples);
    }

    public override SoundClip Read(AssetReader reader)
    {
        var (rate, channels) = (reader.ReadInt32(), reader.ReadInt32());
        return new SoundClip(reader.ReadArray<short>(), rate, channels);
    }
}
