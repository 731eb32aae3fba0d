namespace Ostrelle.Engine;

/// <summary>What the drawing keeps of a widget, so that it is asked to draw itself only after a change.</summary>
public abstract partial class Widget
{
    private readonly WidgetGeometry geometry = new();
    private Vector2 filledSize;
    private bool isStale = true;
    private bool isLaidOut;
    private bool isVisible;
    private int checkedAt;
    private int textGeneration;
    private Color sheen = Color.Clear;

    /// <summary>Laid out, switched on and not cut off by a panel. Alpha does not count.</summary>
    public bool IsVisible
    {
        get
        {
            if (checkedAt == WidgetSystem.Changes) return isVisible;
            checkedAt = WidgetSystem.Changes;
            return isVisible = isLaidOut && !IsCutOff();
        }
    }

    /// <summary>Pixels of the screen for a unit of the widget, as far as is known; what is drawn sharply needs it.</summary>
    protected float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The light of the pointer on a control: it brightens the picture as much as its alpha says, and colours what is white.</summary>
    internal Color Sheen
    {
        get => sheen;
        set
        {
            if (sheen == value) return;
            sheen = value;
            MarkChanged();
        }
    }

    /// <summary>The transform's version when the widget was last drawn; -1 before.</summary>
    internal int DrawnVersion { get; set; } = -1;

    internal float DrawnPixelsPerUnit => PixelsPerUnit;

    /// <summary>The widget's rectangles, drawn anew only after a change.</summary>
    internal WidgetGeometry GeometryAt(float pixelsPerUnit)
    {
        if (!isStale && filledSize == Area.Size && PixelsPerUnit == pixelsPerUnit && textGeneration == GlyphAtlas.Generation) return geometry;
        isStale = false;
        filledSize = Area.Size;
        PixelsPerUnit = pixelsPerUnit;
        textGeneration = GlyphAtlas.Generation;
        geometry.Clear();
        geometry.Style = new CanvasStyle(isGrey ? CanvasKind.Grey : CanvasKind.Picture, EdgeColor: sheen.ToRgba());
        Draw(geometry);
        return geometry;
    }

    /// <summary>The widget was there when the screen was last laid out.</summary>
    internal void MarkLaidOut()
    {
        if (isLaidOut) return;
        isLaidOut = true;
        checkedAt = 0;
    }

    private bool IsCutOff()
    {
        var own = Area.WorldBox;
        for (var o = Object; o is not null; o = o.Parent)
            if (o.Get<Panel>() is { Clips: true, IsOn: true } panel && !panel.Area.WorldBox.Meets(own)) return true;
        return false;
    }
}
