namespace Ostrelle.Engine;

/// <summary>
/// A place among the widgets for the 3D objects below it: they are drawn there, lit, above what comes before and under
/// what comes after. A unit of theirs is a unit of the screen, so scale them up.
/// </summary>
[Element("model")]
public sealed class ModelWidget : Widget
{
    private int order;

    /// <summary>Gives all renderers below their place among the canvases.</summary>
    internal void Place(int newOrder)
    {
        if (order == newOrder) return;
        order = newOrder;
        foreach (var renderer in GetAllInChildren<Renderer>(includeInactive: true)) renderer.DrawOrder = order;
    }

    /// <summary>Gives a renderer that has just come the place and the layer of the widget above it, if there is one.</summary>
    internal static void Adopt(Renderer renderer)
    {
        if (renderer.GetInParents<ModelWidget>() is { } widget) (renderer.DrawOrder, renderer.Object.Layer) = (widget.order, widget.Object.Layer);
    }

    protected internal override void Draw(WidgetGeometry geometry)
    {
    }
}
