namespace Ostrelle.Engine;

public sealed partial class ClipMachine
{
    private readonly PoseFade fade = new();
    private BoundClip?[][] bound = [];
    private float[] shares = [];

    /// <summary>Whether the clips' way over the ground moves this object.</summary>
    public bool AppliesRootMotion { get; set; } = true;

    /// <summary>Moves the object in place of the engine: gets the way in the object's own axes and the turn in degrees.</summary>
    [Runtime] public Action<Vector3, float>? Moving { get; set; }

    private void Unbind() => (bound, shares) = ([], []);

    /// <summary>How much of each clip of a state shows, by its blend parameters.</summary>
    private void MixClips(GraphState playing)
    {
        var clips = playing.Clips;
        if (shares.Length < clips.Count) shares = new float[clips.Count];
        if (clips.Count == 1) shares[0] = 1;
        else if (clips.Count > 1) BlendPoints.Mix(clips, new Vector2(Value(playing.BlendXNumber), Value(playing.BlendYNumber)), shares);

        float Value(int number) => number < 0 ? 0 : Values[number];
    }

    private bool Travel(GraphState playing, float from, float to)
    {
        if (!AppliesRootMotion) return false;
        var (way, turn) = (Vector3.Zero, 0f);
        for (var i = 0; i < playing.Clips.Count; i++)
        {
            if (shares[i] == 0 || playing.Clips[i].Clip.Motion is not { Moves: true } motion) continue;
            var (clipWay, clipTurn) = motion.Travel(from, to, playing.Loops);
            way += clipWay * shares[i];
            turn += clipTurn * shares[i];
        }
        if (way == Vector3.Zero && turn == 0) return false;
        if (Moving is { } moving) moving(way, turn);
        else
        {
            Transform.LocalPosition += Vector3.Transform(way, Transform.LocalRotation);
            Transform.LocalRotation *= Maths.FromEuler(0, turn, 0);
        }
        return true;
    }

    private void Pose(float delta)
    {
        var playing = graph!.States[state];
        var phase = playing.Loops ? time - MathF.Floor(time) : Math.Clamp(time, 0, 1);
        var total = 0f;
        for (var i = 0; i < playing.Clips.Count; i++)
            if (shares[i] > 0) Bound(i).Apply(phase, shares[i] / (total += shares[i]));
        fade.Apply(Limbs, delta);
    }

    private BoundClip Bound(int clip)
    {
        if (bound.Length == 0) bound = new BoundClip?[graph!.States.Count][];
        var clips = bound[state] ??= new BoundClip?[graph!.States[state].Clips.Count];
        return clips[clip] ??= new BoundClip(graph!.States[state].Clips[clip].Clip, Limbs);
    }

    /// <summary>Mixed clips run in step, so the first one's events stand for all.</summary>
    private static IReadOnlyList<ClipEvent> EventsOf(GraphState playing) => playing.Clips.Count > 0 ? playing.Clips[0].Clip.Events : [];
}
