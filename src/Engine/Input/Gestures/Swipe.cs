namespace Ostrelle.Engine;

public enum SwipeDirection
{
    Right, UpRight, Up, UpLeft, Left, DownLeft, Down, DownRight,
}

/// <summary>A finger's quick way over the screen, in pixels.</summary>
public readonly record struct Swipe(Vector2 Start, Vector2 End)
{
    /// <summary>The nearest of the eight directions.</summary>
    public SwipeDirection Direction
    {
        get
        {
            var way = End - Start;
            var eighth = (int)MathF.Round(MathF.Atan2(way.Y, way.X) / (MathF.PI / 4));
            return (SwipeDirection)((eighth + 8) % 8);
        }
    }
}
