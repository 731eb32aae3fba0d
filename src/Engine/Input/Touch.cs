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
