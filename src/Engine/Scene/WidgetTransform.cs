namespace Ostrelle.Engine;

/// <summary>The pose of a flat object of the user interface, in units of the screen's design height.</summary>
public sealed class WidgetTransform : Transform;
