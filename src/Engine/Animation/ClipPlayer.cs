namespace Ostrelle.Engine;

/// <summary>Plays named clips on the objects below it. It does not blend: one clip at a time, or sampled by hand.</summary>
public sealed class ClipPlayer : Component
{
    /// <summary>One state a clip, in the order in which they were added.</summary>
    public IReadOnlyList<ClipState> States => throw new NotImplementedException();

    public Clip? DefaultClip { get; set; }

    public bool IsPlaying => throw new NotImplementedException();

    public ClipState? this[string name] => throw new NotImplementedException();

    public void Add(Clip clip, string? name = null) => throw new NotImplementedException();

    /// <summary>Cuts over to a clip, which goes on from its present time.</summary>
    public bool Play(string name) => throw new NotImplementedException();

    /// <summary>Plays a clip when the running one has ended.</summary>
    public void PlayQueued(string name) => throw new NotImplementedException();

    /// <summary>Stops all clips and rewinds their clocks; the figure keeps its last pose.</summary>
    public void Stop() => throw new NotImplementedException();

    /// <summary>Poses the figure at once from the enabled states.</summary>
    public void Sample() => throw new NotImplementedException();
}

/// <summary>A clip within a player: its clock, weight and switch.</summary>
public sealed class ClipState(Clip clip, string name)
{
    public Clip Clip { get; } = clip;

    public string Name { get; } = name;

    public float Length => Clip.Length;

    public float Time { get; set; }

    public float NormalizedTime
    {
        get => Length > 0 ? Time / Length : 0;
        set => Time = value * Length;
    }

    public float Speed { get; set; } = 1;

    public float Weight { get; set; }

    public bool Enabled { get; set; }

    public WrapMode Wrap { get; set; } = clip.Wrap;
}
