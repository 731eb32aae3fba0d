namespace Ostrelle.Game;

/// <summary>On what a page that may be short consists of: in an upright window the player's figure has the room between its rows and the card below them.</summary>
public sealed class PageEnd : Component
{
    /// <summary>It lies at the lower edge, and he stands behind it.</summary>
    public bool IsCard { get; set; }

    private WidgetTransform Area => (WidgetTransform)Transform;

    [Runtime] public float Height => Area.Size.Y;

    /// <summary>A list without rows ends nowhere.</summary>
    [Runtime] public bool IsSeen => IsOn && Height > 0;

    /// <summary>The edge that he is next to, above the middle of the screen and in its units.</summary>
    [Runtime] public float Edge => IsCard ? Area.WorldBounds.Max.Y : Area.WorldBounds.Min.Y;
}
