using static Ostrelle.Baker.BodyChannels;

namespace Ostrelle.Baker;

/// <summary>
/// Walks a figure along the way of its clip's root: puts the feet down at given times, rolls them from heel to
/// toe, and lets hips, trunk and arms go with them. Values that the author keys are added on top.
/// </summary>
internal sealed class Steps
{
    /// <summary>Seconds at which a foot comes down, in turn; in a loop they repeat with it.</summary>
    public List<float> Times { get; } = [];

    /// <summary>The side of the first step, -1 for left.</summary>
    public int First { get; set; } = -1;

    /// <summary>The part of a stride that a foot stands; below a half the figure runs.</summary>
    public float Stance { get; set; } = 0.6f;

    /// <summary>Metres from the middle of the way to each foot.</summary>
    public float Width { get; set; } = 0.09f;

    /// <summary>Metres by which a foot lifts on its way.</summary>
    public float Lift { get; set; } = 0.08f;

    /// <summary>Degrees by which the heel lifts before the foot leaves, and the toes before it comes down.</summary>
    public float Heel { get; set; } = 40;

    public float Toes { get; set; } = 15;

    /// <summary>Metres by which the hips rise and fall, and swing to the sides.</summary>
    public float Bounce { get; set; } = 0.015f;

    public float Sway { get; set; } = 0.015f;

    /// <summary>Degrees by which the hips turn with the leading leg; the trunk turns back by more.</summary>
    public float Twist { get; set; } = 6;

    /// <summary>Degrees by which the arms swing, and the elbows bend in the forward swing.</summary>
    public float Arms { get; set; } = 22;

    public float Elbows { get; set; } = 14;

    /// <summary>Degrees by which the toes point out.</summary>
    public float Out { get; set; } = 7;

    private ClipScript script = null!;
    private BodyPose start = null!;
    private BodyPose? end;
    private Curve stride = null!;
    private float topSpeed;

    /// <param name="last">The pose in which the clip ends, if it has one.</param>
    public void Join(ClipScript clip, BodyPose first, BodyPose? last)
    {
        (script, start, end) = (clip, first, last);
        var value = new KeyedValue();
        // The stride counts 1 for both feet together; a left foot comes down at whole numbers.
        for (var i = -2; i < Times.Count + 2; i++) value.Add(new(TimeOf(i), (i + (First < 0 ? 0 : 1)) * 0.5f, IsThrough: true));
        stride = value.ToCurve(loops: false);
        for (var t = 0f; t < clip.Length; t += 1 / 60f) topSpeed = Math.Max(topSpeed, SpeedAt(t));
    }

    public void Apply(float time, BodyPose pose)
    {
        PlaceFoot(-1, time, pose);
        PlaceFoot(1, time, pose);
        var effort = topSpeed > 0 ? Math.Min(SpeedAt(time) / topSpeed * 1.2f, 1) : 1;
        var angle = stride.At(time) * 2 * MathF.PI;
        var (along, across) = (MathF.Cos(angle) * effort, MathF.Sin(angle) * effort);
        // A walker is lowest with both feet down, a runner in the middle of a foot's stance.
        var lowest = Stance >= 0.5f ? 0.1f : Stance;
        pose.Add(Hips, -across * Sway, -MathF.Cos(2 * angle - lowest * 2 * MathF.PI) * Bounce * effort, 0);
        pose.Add(Pelvis, 0, along * Twist, -across * Twist * 0.5f);
        pose.Add(Spine, 0, -along * Twist * 2.2f, across * Twist * 0.5f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var swing = side * MathF.Cos(angle - 0.25f) * effort;
            pose[Arm[side]] += swing * Arms;
            pose[Elbow[side]] += (0.5f + 0.5f * swing) * Elbows * effort;
        }
    }

    private void PlaceFoot(int side, float time, BodyPose pose)
    {
        var foot = Foot[side];
        var next = side == First ? 0 : 1;
        while (TimeOf(next) <= time && HasStep(next)) next += 2;
        while (HasStep(next - 2) && TimeOf(next - 2) > time) next -= 2;
        var (down, comes) = (TimeOf(next - 2), TimeOf(next));
        var leaves = HasStep(next) ? Leaves(down, comes) : float.PositiveInfinity;
        var print = PrintOf(next - 2, side);
        pose.Values[foot.HoldPlace] = 1;
        if (time < leaves)
        {
            var settle = HasStep(next - 2) ? Math.Clamp((time - down) / Math.Min(0.09f, (leaves - down) * 0.3f), 0, 1) : 1;
            var roll = HasStep(next) ? Math.Clamp(1 - (leaves - time) / Math.Min(0.2f, (comes - leaves) * 0.6f), 0, 1) : 0;
            Put(print, 0, Math.Max(Rest(next, time, down, side), -Toes * (1 - settle) + Heel * roll * roll));
            return;
        }
        var way = (time - leaves) / (comes - leaves);
        var to = PrintOf(next, side);
        var moved = way * way * (3 - 2 * way);
        var height = MathF.Sin(MathF.PI * MathF.Pow(way, 0.8f));
        var pitch = Heel * (1 - way) * (1 - way) * (1 + 3 * way) - Toes * way * way * way;
        Put(Vector3.Lerp(print, to, moved), Lift * height, pitch);

        void Put(Vector3 at, float up, float sole)
        {
            pose.Set(foot, new Vector3(at.X, up, at.Y));
            pose[foot, 3] = at.Z;
            pose[Sole[side]] = sole;
        }
    }

    /// <summary>The lift of a heel that stands so in the pose in which the clip begins or ends.</summary>
    private float Rest(int next, float time, float down, int side)
    {
        if (!HasStep(next - 2)) return start[Sole[side]];
        if (HasStep(next) || end is null) return float.MinValue;
        var done = Math.Clamp((time - down) / (script.Length - down), 0, 1);
        return end[Sole[side]] * done * done;
    }

    private float Leaves(float down, float comes) => comes - (comes - down) * (1 - Stance);

    /// <summary>Where a step stands, as x, z and heading: the hips pass over it a little before half its stance.</summary>
    private Vector3 PrintOf(int step, int side)
    {
        if (!script.Loops)
        {
            if (!HasStep(step)) return Print(start, side);
            if (!HasStep(step + 2) && end is not null) return Print(end, side);
        }
        var root = RootAt(Maths.Lerp(TimeOf(step), Leaves(TimeOf(step), TimeOf(step + 2)), 0.42f));
        var aside = Vector3.Transform(new Vector3(side * Width, 0, 0), Maths.FromEuler(0, root.Z, 0));
        return root + new Vector3(aside.X, aside.Z, side * Out);
    }

    private static Vector3 Print(BodyPose pose, int side) => new(pose[Foot[side]], pose[Foot[side], 2], pose[Foot[side], 3]);

    private bool HasStep(int step) => script.Loops || (step >= 0 && step < Times.Count);

    /// <summary>When a step comes down; steps before and after those given keep their rhythm.</summary>
    private float TimeOf(int step)
    {
        if (script.Loops)
        {
            var pass = (int)MathF.Floor((float)step / Times.Count);
            return Times[step - pass * Times.Count] + pass * script.Length;
        }
        var pace = Times.Count > 1 ? (Times[^1] - Times[0]) / (Times.Count - 1) : 0.4f;
        return step < 0 ? Times[0] + step * pace : step < Times.Count ? Times[step] : Times[^1] + (step - Times.Count + 1) * pace;
    }

    private float SpeedAt(float time)
    {
        const float moment = 0.02f;
        var way = RootAt(time + moment) - RootAt(time - moment);
        return new Vector2(way.X, way.Y).Length() / (2 * moment);
    }

    /// <summary>The root's x, z and heading.</summary>
    private Vector3 RootAt(float time) =>
        new(script.Read(time, Root.First), script.Read(time, Root.First + 1), script.Read(time, Root.First + 2));
}
