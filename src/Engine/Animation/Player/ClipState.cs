namespace Ostrelle.Engine;

/// <summary>A clip within a player: its clock, weight and switch. Code may set them by hand.</summary>
public sealed class ClipState
{
    /// <summary>Changes whenever somebody sets the clock, so that a clip started again inside an event is not run twice.</summary>
    internal int Run;

    [Authored] private Clip clip = null!;
    [Authored] private string name = "";
    private float time;
    private List<ClipEvent>? events;
    private BoundClip? bound;

    /// <summary>For clones.</summary>
    public ClipState()
    {
    }

    internal ClipState(Clip clip, string name)
    {
        this.clip = clip;
        this.name = name;
        Wrap = clip.Wrap;
    }

    public Clip Clip => clip;

    public string Name => name;

    public float Length => clip.Length;

    public WrapMode Wrap { get; set; }

    public float Speed { get; set; } = 1;

    [Runtime] public float Weight { get; set; }

    /// <summary>Whether the clip runs and counts for the pose.</summary>
    [Runtime] public bool Enabled { get; set; }

    /// <summary>Seconds into the clip; a loop starts over at its length.</summary>
    [Runtime]
    public float Time
    {
        get => time;
        set
        {
            time = value;
            Run++;
        }
    }

    [Runtime]
    public float NormalizedTime
    {
        get => Length > 0 ? Time / Length : 0;
        set => Time = value * Length;
    }

    internal IReadOnlyList<ClipEvent> Events => events ??= [.. clip.Events];

    internal bool IsDue { get; set; }

    internal bool Loops => Wrap == WrapMode.Loop;

    /// <summary>Adds an event for this player alone; other figures that share the clip don't get it.</summary>
    public void AddEvent(float at, string method, object? argument = null)
    {
        var list = (List<ClipEvent>)Events;
        var place = list.FindIndex(e => e.Time > at);
        list.Insert(place < 0 ? list.Count : place, new ClipEvent(at, method, argument));
    }

    /// <summary>Moves the clock on without it counting as a change from outside.</summary>
    internal void AdvanceTo(float newTime) => time = newTime;

    internal void Pose(Limbs limbs, Transform? root, float share)
    {
        bound ??= new BoundClip(clip, limbs);
        var phase = clip.PhaseAt(time, Loops);
        bound.Apply(phase, share);
        if (clip.Motion is not { } motion || !root) return;
        var (place, heading) = motion.At(phase);
        root.LocalPosition = Vector3.Lerp(root.LocalPosition, place, share);
        root.LocalRotation = Quaternion.Lerp(root.LocalRotation, Maths.FromEuler(0, heading, 0), share);
    }
}
