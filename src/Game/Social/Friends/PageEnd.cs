namespace Ostrelle.Game;

/// <summary>On the last thing of a page that may be short: in an upright window the player's figure has the room below it.</summary>
public sealed class PageEnd : Component
{
    private WidgetTransform Area => (WidgetTransform)Transform;

    /// <summary>A list without rows ends nowhere.</summary>
    [Runtime] public bool IsSeen => IsOn && Area.Size.Y > 0;

    /// <summary>How far above the middle of the screen it ends, in units of the screen.</summary>
    [Runtime] public float Height => Area.WorldBounds.Min.Y;
}
