namespace Ostrelle.Engine;

public enum TouchPhase
{
    Began, Moved, Stationary, Ended, Cancelled,
}

/// <summary>A finger, or the mouse while its left button is down. The origin is the lower left corner.</summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position)
{
    public bool IsDown => Phase < TouchPhase.Ended;
}

/// <summary>Where a touch was at a moment, in seconds of the clock of whoever told it.</summary>
public readonly record struct TouchSample(Vector2 Position, double Time);
