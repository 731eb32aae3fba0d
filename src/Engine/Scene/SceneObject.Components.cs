namespace Ostrelle.Engine;

public sealed partial class SceneObject
{
    /// <summary>Adds a component; on an active object it wakes inside this call, after <paramref name="author"/> has set its fields.</summary>
    public T Add<T>(Action<T>? author = null) where T : Component, new()
    {
        var component = new T();
        component.Attach(this);
        author?.Invoke(component);
        Insert(component);
        return component;
    }

    public Component Add(Type type, Action<Component>? author = null)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        component.Attach(this);
        author?.Invoke(component);
        Insert(component);
        return component;
    }

    /// <summary>The values of a wide window are there before any neighbour wakes and reads them.</summary>
    private void Insert(Component component)
    {
        components.Insert(component is WideLayout ? 1 : components.Count, component);
        if (Active) component.FollowObject();
    }

    internal void Remove(Component component) => components.Remove(component);

    /// <summary>The first component of a kind on this object; base classes and interfaces count.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T match && component) return match;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component) && component) return component;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new()
    {
        var found = Get<T>();
        return found ? found : Add<T>();
    }

    public List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var component in components)
            if (component is T match && component) found.Add(match);
        return found;
    }

    /// <summary>The first of a kind on this object or below it, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveOrSleeping) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetInChildren<T>(includeInactive) is { } match) return match;
        return null;
    }

    /// <summary>All of a kind on this object and below it, depth first in the order of the siblings.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    internal void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !ActiveOrSleeping) return;
        foreach (var component in components)
            if (component is T match && component) found.Add(match);
        foreach (var child in children) child.Collect(found, includeInactive);
    }

    /// <summary>The nearest of a kind on this object or an ancestor.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var o = this; o is not null; o = o.parent)
            if (o.Get<T>() is { } match) return match;
        return null;
    }

    /// <summary>A descendant by its path "A/B/C", inactive ones too.</summary>
    public SceneObject? Find(string path) => FindIn(children, path, onlyActive: false);

    /// <summary>A name may hold a slash itself, so names are matched whole instead of cutting the path.</summary>
    internal static SceneObject? FindIn(List<SceneObject> siblings, ReadOnlySpan<char> path, bool onlyActive)
    {
        foreach (var o in siblings)
        {
            if (onlyActive && !o.Active || !path.StartsWith(o.Name)) continue;
            if (path.Length == o.Name.Length) return o;
            if (path[o.Name.Length] == '/' && FindIn(o.children, path[(o.Name.Length + 1)..], onlyActive) is { } match) return match;
        }
        return null;
    }

    /// <summary>The first descendant with a name, depth first, inactive ones too.</summary>
    public SceneObject? FindDeep(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name) return child;
            if (child.FindDeep(name) is { } match) return match;
        }
        return null;
    }

    /// <summary>In a template "active" can only mean the authored flag.</summary>
    private bool ActiveOrSleeping => IsSleeping ? activeSelf : Active;
}
