namespace Ostrelle.Engine;

/// <summary>Something on a widget object that has a size of its own: a text, a picture, a table of children.</summary>
internal interface IWidgetContent
{
    /// <param name="width">The width to fit into; 0 when it is free.</param>
    Vector2 Measure(float width);
}
