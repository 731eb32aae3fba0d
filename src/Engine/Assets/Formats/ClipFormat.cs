/*
 * Writes a clip's values one after another in binary and reads them back in the same order.
 * Nothing in the data names a value, so Write and Read must change together, and BundleFile.Mark
 * with them. A list has its count in front, which Repeat reads, and an optional value has a
 * boolean.
 */
namespace Ostrelle.Engine;

internal sealed class ClipFormat : AssetFormat<Clip>
{
    public override void Write(BinaryWriter writer, Clip clip)
    {
        writer.Write(clip.Length);
        writer.Write((byte)clip.Wrap);
        writer.Write(clip.Events.Count);
        foreach (var passed in clip.Events)
        {
            writer.Write(passed.Time);
            writer.Write(passed.Method);
            // The flag keeps null apart from an empty text: null is false alone, an empty text is
            // true and a string of length 0.
            writer.Write(passed.Argument is not null);
            if (passed.Argument is not null) writer.Write((string)passed.Argument);
        }
        writer.Write(clip.Bones.Count);
        foreach (var bone in clip.Bones)
        {
            writer.Write(bone.Target);
            writer.WriteArray(bone.Turns);
            writer.WriteArray(bone.Places);
            writer.WriteArray(bone.Sizes);
        }
        writer.Write(clip.Shapes.Count);
        foreach (var shape in clip.Shapes)
        {
            writer.Write(shape.Target);
            writer.Write(shape.Shape);
            writer.WriteArray(shape.Weights);
        }
        writer.Write(clip.Motion is not null);
        if (clip.Motion is not { } motion) return;
        writer.WriteArray(motion.Places);
        writer.WriteArray(motion.Headings);
    }

    /// <summary>
    /// Initialisers run from top to bottom and each moves the reader on, so their order must stay
    /// that of Write.
    /// </summary>
    public override Clip Read(AssetReader reader) => new()
    {
        Length = reader.ReadSingle(),
        Wrap = (WrapMode)reader.ReadByte(),
        Events = Repeat(reader, r => new ClipEvent(r.ReadSingle(), r.ReadString(), r.ReadBoolean() ? r.ReadString() : null)),
        Bones = Repeat(reader, r => new BoneTrack(r.ReadString(), r.ReadArray<Quaternion>(), r.ReadArray<Vector3>(), r.ReadArray<Vector3>())),
        Shapes = Repeat(reader, r => new ShapeTrack(r.ReadString(), r.ReadString(), r.ReadArray<float>())),
        Motion = reader.ReadBoolean() ? new MotionTrack(reader.ReadArray<Vector3>(), reader.ReadArray<float>()) : null,
    };

    private static T[] Repeat<T>(AssetReader reader, Func<AssetReader, T> read)
    {
        var items = new T[reader.ReadInt32()];
        for (var i = 0; i < items.Length; i++) items[i] = read(reader);
        return items;
    }
}
