namespace Ostrelle.Engine;

/// <summary>
/// The one deep copy that serves live trees and templates. All objects and components of the new tree are made first;
/// then the values are copied, and what points into the old tree is turned to its twin.
/// </summary>
internal sealed class TreeCopy
{
    private readonly Dictionary<object, object> twins = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component From, Component To)> components = [];

    private TreeCopy()
    {
    }

    public static SceneObject Of(SceneObject source)
    {
        var run = new TreeCopy();
        var copy = run.CopyObjects(source, null);
        foreach (var (from, to) in run.components) FieldCopier.Of(from.GetType())(from, to, run);
        return copy;
    }

    /// <summary>The value as it belongs into the copy.</summary>
    public object? Copy(object? value) => value is null ? null : ValueCopier.Of(value.GetType()).Copy(value, this);

    /// <summary>The twin of something that was copied already.</summary>
    public object? FindTwin(object original) => twins.GetValueOrDefault(original);

    public void AddTwin(object original, object twin) => twins[original] = twin;

    private SceneObject CopyObjects(SceneObject source, SceneObject? parent)
    {
        var copy = source.CopyShell(parent);
        twins[source] = copy;
        foreach (var component in source.Components)
        {
            var twin = component is Transform ? copy.Transform : copy.AddCopied(component.GetType());
            twins[component] = twin;
            components.Add((component, twin));
        }
        foreach (var child in source.Children) CopyObjects(child, copy);
        return copy;
    }
}
