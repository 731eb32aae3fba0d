namespace Ostrelle.Engine;

/// <summary>
/// Plays named clips on the objects below it. <see cref="Play(string)"/> cuts from one clip to the next,
/// <see cref="FadeTo"/> blends them; code that enables several states by hand gets them mixed by weight.
/// </summary>
public sealed class ClipPlayer : Animated
{
    /// <summary>The bone that a clip's way over the ground moves.</summary>
    private const string RootBone = "ROOT";

    [Authored] private List<ClipState> states = [];
    private readonly List<ClipState> queue = [];
    private readonly PoseFade fade = new();

    /// <summary>One state a clip, in the order in which they were added.</summary>
    public IReadOnlyList<ClipState> States => states;

    /// <summary>All clips as a template lists them; setting them begins anew.</summary>
    public Clip[] Clips
    {
        get => [.. states.Select(static s => s.Clip)];
        set
        {
            states.Clear();
            foreach (var clip in value) Add(clip);
        }
    }

    public Clip? DefaultClip { get; set; }

    /// <summary>Starts the default clip when the player wakes.</summary>
    public bool PlaysOnWake { get; set; }

    public bool IsPlaying
    {
        get
        {
            foreach (var state in states)
                if (state.Enabled) return true;
            return false;
        }
    }

    public ClipState? this[string name]
    {
        get
        {
            foreach (var state in states)
                if (state.Name == name) return state;
            return null;
        }
    }

    /// <summary>Adds a clip under its own or another name, in place of one that had it.</summary>
    public ClipState Add(Clip clip, string? name = null)
    {
        var state = new ClipState(clip, name ?? clip.Name);
        var place = states.FindIndex(s => s.Name == state.Name);
        if (place < 0) states.Add(state);
        else states[place] = state;
        return state;
    }

    /// <summary>Cuts over to a clip, which goes on from its present time. False when there is none of this name.</summary>
    public bool Play(string name)
    {
        if (this[name] is not { } chosen) return Miss(name);
        queue.Clear();
        fade.Cancel();
        Start(chosen);
        return true;
    }

    /// <summary>Begins a clip while the present pose flows into it. False when there is none of this name.</summary>
    public bool FadeTo(string name, float seconds)
    {
        Stop();
        if (!Play(name)) return false;
        fade.Begin(Limbs, seconds);
        return true;
    }

    /// <summary>Plays the default clip.</summary>
    public bool Play()
    {
        if (!DefaultClip) return false;
        if (this[DefaultClip.Name] is null) Add(DefaultClip);
        return Play(DefaultClip.Name);
    }

    /// <summary>Plays a clip when the running one and those queued before have ended.</summary>
    public bool PlayQueued(string name)
    {
        if (!IsPlaying) return Play(name);
        if (this[name] is not { } chosen) return Miss(name);
        queue.Add(chosen);
        return true;
    }

    /// <summary>Stops all clips and rewinds their clocks; the figure keeps its last pose.</summary>
    public void Stop()
    {
        queue.Clear();
        foreach (var state in states) Rewind(state);
    }

    /// <summary>Poses the figure at once from the enabled states.</summary>
    public void Sample()
    {
        var total = 0f;
        foreach (var state in states)
            if (state.Enabled && state.Weight > 0) state.Pose(Limbs, Limbs.Find(RootBone), state.Weight / (total += state.Weight));
    }

    protected override void OnWake()
    {
        base.OnWake();
        if (PlaysOnWake) Play();
    }

    internal override void Evaluate(float delta)
    {
        // An event may start other clips: those run from the next frame on.
        foreach (var state in states) state.IsDue = state.Enabled;
        for (var i = 0; i < states.Count; i++)
            if (states[i] is { IsDue: true, Enabled: true } state) Advance(state, delta * state.Speed);
        Sample();
        // Without a clip nothing would take away what the fade adds.
        if (IsPlaying) fade.Apply(Limbs, delta);
        else fade.Cancel();
    }

    private void Advance(ClipState state, float by)
    {
        state.IsDue = false;
        if (by == 0) return;
        var from = state.Time;
        var to = Math.Max(from + by, 0);
        state.AdvanceTo(state.Loops && state.Length > 0 ? to % state.Length : Math.Min(to, state.Length));
        var run = state.Run;
        Fire(state.Events, state.Length, state.Loops, from, to, state.Run);
        if (run == state.Run && state.Enabled && state.Wrap == WrapMode.Once && to >= state.Length) End(state, to - state.Length);
    }

    private void End(ClipState state, float excess)
    {
        Sample();
        Rewind(state);
        if (queue.Count == 0 || IsPlaying) return;
        var next = queue[0];
        queue.RemoveAt(0);
        Start(next);
        Advance(next, excess);
    }

    private void Start(ClipState chosen)
    {
        foreach (var state in states)
            if (state != chosen) Rewind(state);
        chosen.Enabled = true;
        chosen.Weight = 1;
    }

    private static void Rewind(ClipState state)
    {
        state.Enabled = false;
        state.Time = 0;
    }

    private bool Miss(string name)
    {
        Log.Warning($"'{Object.Path}' has no clip '{name}'.");
        return false;
    }
}
