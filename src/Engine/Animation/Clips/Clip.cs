namespace Ostrelle.Engine;

public enum WrapMode
{
    Once, Loop, Clamp,
}

/// <summary>Poses over time: tracks for objects and blend shapes found by name, the figure's way over the ground, and events.</summary>
public sealed class Clip : Asset
{
    public float Length { get; set; }

    public WrapMode Wrap { get; set; } = WrapMode.Once;

    /// <summary>In order of time. Events that belong to one figure only are added to its <see cref="ClipState"/>.</summary>
    public IReadOnlyList<ClipEvent> Events { get; set; } = [];

    public IReadOnlyList<BoneTrack> Bones { get; set; } = [];

    public IReadOnlyList<ShapeTrack> Shapes { get; set; } = [];

    /// <summary>How the whole figure travels; none when it stays where it is.</summary>
    public MotionTrack? Motion { get; set; }

    public override long SizeInBytes =>
        Bones.Sum(static b => b.Turns.Length * 16L + b.Places.Length * 12 + b.Sizes.Length * 12) + Shapes.Sum(static s => s.Weights.Length * 4L);

    /// <summary>The part of the clip that a time shows, 0 to 1: a loop starts over, the others hold their last frame.</summary>
    internal float PhaseAt(float time, bool loops)
    {
        if (Length <= 0) return 1;
        var phase = time / Length;
        return loops ? phase - MathF.Floor(phase) : Math.Clamp(phase, 0, 1);
    }
}

/// <summary>Calls a method by name on the components of the player's object when the clip passes a time.</summary>
public sealed record ClipEvent(float Time, string Method, object? Argument = null);
