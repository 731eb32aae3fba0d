namespace Ostrelle.Game;

/// <summary>On what a page that may be short consists of: in an upright window the player's figure has the room between its rows and the card below them.</summary>
public sealed class PageEnd : Component
{
    /// <summary>A row that grew by more would look empty.</summary>
    private const float MostSpread = 30;

    /// <summary>It lies at the lower edge, and he stands behind it.</summary>
    public bool IsCard { get; set; }

    private WidgetTransform Area => (WidgetTransform)Transform;

    /// <summary>With the rows of a list close together.</summary>
    [Runtime] public float Height => Area.Size.Y - (Get<Grid>() is { } rows ? rows.Rows * rows.Spread : 0);

    /// <summary>A list without rows ends nowhere.</summary>
    [Runtime] public bool IsSeen => IsOn && Height > 0;

    /// <summary>The edge that he is next to, above the middle of the screen and in its units.</summary>
    [Runtime] public float Edge => IsCard ? Area.WorldBounds.Max.Y : Area.WorldBounds.Min.Y;

    /// <summary>Lets the rows of a list grow, and says how much of the room that fills.</summary>
    public float Fill(float room)
    {
        if (Get<Grid>() is not { Rows: > 0 and var count } rows) return 0;
        var spread = Math.Clamp(room / count, 0, MostSpread);
        if (rows.Spread != spread)
        {
            rows.Spread = spread;
            rows.Reposition();
        }
        return count * spread;
    }
}
