namespace Ostrelle.Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies the tree with its current values and wakes the copy inside this call. References inside the tree
    /// point into the copy, those to the outside are kept.
    /// </summary>
    public SceneObject Clone(SceneObject? parent = null, string? name = null) =>
        Clone(parent, name, null);

    /// <summary>Clones to a place: local under a parent, in the world without one.</summary>
    public SceneObject Clone(Vector3 position, Quaternion rotation, SceneObject? parent = null) =>
        Clone(parent, null, copy =>
        {
            copy.Transform.LocalPosition = position;
            copy.Transform.LocalRotation = rotation;
        });

    /// <summary>Clones; <paramref name="author"/> may change the copy before it wakes.</summary>
    public SceneObject Clone(SceneObject? parent, string? name, Action<SceneObject>? author)
    {
        var copy = TreeCopy.Of(this);
        if (name is not null) copy.Name = name;
        author?.Invoke(copy);
        copy.WakeTree(parent);
        return copy;
    }

    /// <summary>A sleeping copy, for templates that are changed before use.</summary>
    public SceneObject CloneAsleep() => TreeCopy.Of(this);

    internal SceneObject CopyShell(SceneObject? copyParent)
    {
        var copy = new SceneObject(Name, copyParent, Transform is WidgetTransform, sleeping: true)
        {
            Tag = Tag, IsStatic = IsStatic, activeSelf = activeSelf, layer = layer,
        };
        return copy;
    }

    internal Component AddCopied(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        component.Attach(this);
        components.Add(component);
        return component;
    }
}
