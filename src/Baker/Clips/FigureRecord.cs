/*
 * Records a figure's bones through a rig, one pose per frame, and turns the record into a clip's
 * tracks. Take must be called for the frames in rising order, since it compares a frame with the
 * one before; Finish then reads them all. The root's way becomes the clip's motion, the other
 * bones become tracks.
 */
namespace Ostrelle.Baker;

/// <summary>Writes down the bones of a figure frame by frame.</summary>
internal sealed class FigureRecord
{
    private readonly BodyRig rig;
    private readonly Quaternion[][] turns;
    private readonly Vector3[][] places;
    private readonly float[] headings;

    public FigureRecord(BodyRig rig, int frames)
    {
        this.rig = rig;
        turns = [.. rig.Bones.Select(_ => new Quaternion[frames])];
        places = [.. rig.Bones.Select(_ => new Vector3[frames])];
        headings = new float[frames];
    }

    public void Take(int frame, BodyPose pose)
    {
        rig.Apply(pose);
        for (var i = 0; i < turns.Length; i++)
        {
            var turn = rig.Bones[i].LocalRotation;
            // Neighbouring frames must take the short way round.
            turns[i][frame] = frame > 0 && Quaternion.Dot(turns[i][frame - 1], turn) < 0 ? -turn : turn;
            places[i][frame] = rig.Bones[i].LocalPosition;
        }
        headings[frame] = pose[BodyChannels.Root, 2];
    }

    /// <summary>The first bone is the root: its way is the clip's motion. What never changes is kept once.</summary>
    public void Finish(Clip clip, Skeleton skeleton, bool isOnTheSpot)
    {
        clip.Motion = isOnTheSpot ? new MotionTrack([Vector3.Zero], [0]) : new MotionTrack(Shrink(places[0], static (a, b) => (a - b).Length()), Shrink(headings, static (a, b) => MathF.Abs(a - b)));
        // Tracks that the clip has already are kept, and the bones follow them.
        var tracks = new List<BoneTrack>(clip.Bones);
        for (var i = 1; i < turns.Length; i++)
        {
            var moved = Shrink(places[i], static (a, b) => (a - b).Length());
            var turned = Shrink(turns[i], static (a, b) => (a - b).Length());
            var name = skeleton.Bones[i].Name;
            // Only these two bones keep their places; for others the empty list leaves the place
            // unwritten.
            tracks.Add(new BoneTrack(name, turned, name is "Bip001" or "Ball_root" ? moved : [], []));
        }
        clip.Bones = tracks;
    }

    /// <summary>
    /// Frames are compared with the first one, not with their neighbours, so a slow drift still
    /// counts as change. There must be at least one frame.
    /// </summary>
    private static T[] Shrink<T>(T[] frames, Func<T, T, float> difference) =>
        Array.TrueForAll(frames, f => difference(f, frames[0]) < 1e-5f) ? [frames[0]] : frames;
}
