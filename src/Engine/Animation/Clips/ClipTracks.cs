namespace Ostrelle.Engine;

/// <summary>
/// The local pose of one object, by name or path below the player, in evenly spaced frames over the whole clip.
/// One frame stands for all time; an empty list leaves that part of the pose alone.
/// </summary>
public sealed record BoneTrack(string Target, Quaternion[] Turns, Vector3[] Places, Vector3[] Sizes)
{
    /// <summary>Poses the object; a share below 1 mixes with the pose that it has.</summary>
    internal void Apply(Transform target, float phase, float share)
    {
        if (Turns.Length > 0)
        {
            var turn = Frames.Between(Turns, phase);
            target.LocalRotation = share >= 1 ? turn : Quaternion.Lerp(target.LocalRotation, turn, share);
        }
        if (Places.Length > 0)
        {
            var place = Frames.Between(Places, phase);
            target.LocalPosition = share >= 1 ? place : Vector3.Lerp(target.LocalPosition, place, share);
        }
        if (Sizes.Length > 0)
        {
            var size = Frames.Between(Sizes, phase);
            target.LocalScale = share >= 1 ? size : Vector3.Lerp(target.LocalScale, size, share);
        }
    }
}

/// <summary>The weight of one blend shape, 0 to 100, on the skinned mesh of the named object.</summary>
public sealed record ShapeTrack(string Target, string Shape, float[] Weights)
{
    internal void Apply(SkinnedRenderer target, int shape, float phase, float share)
    {
        var weight = Frames.Between(Weights, phase);
        target.SetShape(shape, share >= 1 ? weight : Maths.Lerp(target.GetShape(shape), weight, share));
    }
}

/// <summary>The way of the whole figure over the ground: places, and headings in degrees.</summary>
public sealed record MotionTrack(Vector3[] Places, float[] Headings)
{
    /// <summary>False for a figure that stays where it is.</summary>
    internal bool Moves => Places.Length > 1 || Headings.Length > 1;

    internal (Vector3 Place, float Heading) At(float phase) => (Frames.Between(Places, phase), Frames.Between(Headings, phase));

    /// <summary>
    /// The way between two normalised times that may lie in different passes of a loop, seen from where the figure
    /// stands at the first, and the turn in degrees.
    /// </summary>
    internal (Vector3 Way, float Turn) Travel(float from, float to, bool loops)
    {
        if (!loops) return Step(Math.Min(from, 1), Math.Min(to, 1));
        var pass = MathF.Floor(from);
        var (way, turn) = (Vector3.Zero, 0f);
        while (to > pass + 1)
        {
            Append(Step(from - pass, 1));
            from = pass += 1;
        }
        Append(Step(from - pass, to - pass));
        return (way, turn);

        void Append((Vector3 Way, float Turn) step)
        {
            way += Vector3.Transform(step.Way, Maths.FromEuler(0, turn, 0));
            turn += step.Turn;
        }
    }

    private (Vector3, float) Step(float from, float to)
    {
        var (start, heading) = At(from);
        var (end, newHeading) = At(to);
        return (Vector3.Transform(end - start, Maths.FromEuler(0, -heading, 0)), newHeading - heading);
    }
}

/// <summary>Reads evenly spaced frames at a phase from 0 to 1.</summary>
internal static class Frames
{
    public static Quaternion Between(Quaternion[] frames, float phase)
    {
        var (frame, rest) = Find(frames.Length, phase);
        return rest == 0 ? frames[frame] : Quaternion.Lerp(frames[frame], frames[frame + 1], rest);
    }

    public static Vector3 Between(Vector3[] frames, float phase)
    {
        var (frame, rest) = Find(frames.Length, phase);
        return rest == 0 ? frames[frame] : Vector3.Lerp(frames[frame], frames[frame + 1], rest);
    }

    public static float Between(float[] frames, float phase)
    {
        var (frame, rest) = Find(frames.Length, phase);
        return rest == 0 ? frames[frame] : frames[frame] + (frames[frame + 1] - frames[frame]) * rest;
    }

    private static (int Frame, float Part) Find(int count, float phase)
    {
        var at = phase * (count - 1);
        var frame = (int)at;
        return frame >= count - 1 ? (count - 1, 0) : (frame, at - frame);
    }
}
