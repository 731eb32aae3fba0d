namespace Ostrelle.Engine;

/// <summary>Something on a widget object that has a size of its own: a text, a picture, a table of children.</summary>
internal interface IWidgetContent
{
    /// <param name="room">What to fit into; a side of 0 is free.</param>
    Vector2 Measure(Vector2 room);
}
