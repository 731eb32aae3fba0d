/*
 * Samples the keys of named objects and blend shapes into evenly spaced frames. Add replaces the
 * clip's bones and shapes, so tracks from elsewhere have to be added after it.
 */
namespace Ostrelle.Baker;

/// <summary>The tracks of named objects and blend shapes in a clip.</summary>
internal static class ObjectTracks
{
    private const int FramesPerSecond = 30;

    public static void Add(Clip clip, ClipScript script)
    {
        clip.Bones = [.. script.Objects.Where(o => o.Property != "shape").GroupBy(o => o.Target).Select(g => ToBone(script, g.Key, g))];
        clip.Shapes =
        [
            .. from o in script.Objects
               where o.Property == "shape"
               select new ShapeTrack("", o.Target, Frames(script, o, static v => v.X)),
        ];
    }

    private static BoneTrack ToBone(ClipScript script, string target, IEnumerable<ObjectKeys> keys)
    {
        return new BoneTrack(target, Of("turn", Maths.FromEuler), Of("place", static v => v), Of("size", static v => v));

        // A property without keys gives an empty track rather than frames of a default value.
        T[] Of<T>(string property, Func<Vector3, T> convert) =>
            keys.FirstOrDefault(k => k.Property == property) is { } found ? Frames(script, found, convert) : [];
    }

    private static T[] Frames<T>(ClipScript script, ObjectKeys keys, Func<Vector3, T> convert)
    {
        // A loop must end where it begins, so the first key is repeated at the end before the
        // curves are made.
        foreach (var value in keys.Values)
            if (script.Loops && value.Keys[^1].Time < script.Length) value.Add(value.Keys[0] with { Time = script.Length });
        var curves = keys.Values.Select(v => v.ToCurve(script.Loops)).ToArray();
        // A clip of 0.25 seconds gives 7.5, rounded up to 8 steps and so 9 frames, 0.03125 seconds
        // apart; the last one falls on the clip's end.
        var frames = new T[(int)MathF.Ceiling(script.Length * FramesPerSecond) + 1];
        for (var i = 0; i < frames.Length; i++)
        {
            var time = script.Length * i / (frames.Length - 1);
            frames[i] = convert(new Vector3(curves[0].At(time), curves.Length > 1 ? curves[1].At(time) : 0, curves.Length > 2 ? curves[2].At(time) : 0));
        }
        return frames;
    }
}
