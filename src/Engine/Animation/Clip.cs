namespace Ostrelle.Engine;

public enum WrapMode
{
    Once, Loop, Clamp,
}

/// <summary>Poses over time: tracks for the bones and blend shapes of a figure, found by name, and events.</summary>
public sealed class Clip : Asset
{
    public float Length { get; set; }

    public WrapMode Wrap { get; set; } = WrapMode.Once;

    public List<ClipEvent> Events { get; } = [];
}

/// <summary>Calls a method by name on the components of the player's object when the clip passes a time.</summary>
public sealed record ClipEvent(float Time, string Method, object? Argument = null);
