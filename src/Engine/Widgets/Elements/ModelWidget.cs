namespace Ostrelle.Engine;

/// <summary>
/// A place among the widgets for the 3D objects below it: they are drawn there, lit, above what comes before and under
/// what comes after. A unit of theirs is a unit of the screen, so scale them up.
/// </summary>
[Element("model")]
public sealed class ModelWidget : Widget
{
    /// <summary>The place of all renderers below among the canvases.</summary>
    internal int Place { get; set; }

    /// <summary>The only camera that sees them, as soon as it has found their place.</summary>
    internal Camera? Viewer { get; set; }

    /// <summary>What the panels above leave to be seen, in fractions of the view from the lower left corner; none is all.</summary>
    internal Rect? Window { get; set; }

    protected internal override void Draw(WidgetGeometry geometry)
    {
    }

    protected override void OnWake() => RenderWorld.Homes++;

    protected override void OnRemoved() => RenderWorld.Homes++;
}
