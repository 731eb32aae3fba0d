namespace Ostrelle.Engine;

/// <summary>
/// A node of the scene: a name, a pose, children and components.
/// A tree made with <see cref="Template"/> sleeps: nothing in it runs and no search finds it until it is cloned
/// or woken. All other objects live from the moment they are made.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private SceneObject? parent;
    private bool activeSelf = true;
    private int layer;

    /// <summary>Makes a live object under <paramref name="parent"/>, or at the root of the scene.</summary>
    public SceneObject(string name = "Object", SceneObject? parent = null, bool widget = false)
        : this(name, parent, widget, sleeping: false)
    {
    }

    private SceneObject(string name, SceneObject? parent, bool widget, bool sleeping)
    {
        Name = name;
        Transform = widget ? new WidgetTransform() : new Transform();
        Transform.Attach(this);
        components.Add(Transform);
        IsSleeping = parent ? parent.IsSleeping : sleeping;
        if (parent)
        {
            this.parent = parent;
            parent.children.Add(this);
            layer = parent.layer;
        }
        else if (!IsSleeping)
            Scenes.AddRoot(this);
        Active = !IsSleeping && (this.parent is null || this.parent.Active);
        Transform.OnHierarchyReady();
    }

    /// <summary>Makes the root of a sleeping tree, to be cloned later.</summary>
    public static SceneObject Template(string name = "Template", bool widget = false) =>
        new(name, null, widget, sleeping: true);

    public Transform Transform { get; }

    public string Tag { get; set; } = "";

    /// <summary>A layer's number; see <see cref="Layers"/> for the names.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value) return;
            layer = value;
            foreach (var component in components) component.OnLayerChanged();
        }
    }

    /// <summary>Stands still for good; the inspectors show it.</summary>
    public bool IsStatic { get; set; }

    /// <summary>A template that has not woken.</summary>
    public bool IsSleeping { get; private set; }

    /// <summary>Whether this root object outlives a change of scene.</summary>
    public bool SurvivesSceneLoads { get; set; }

    /// <summary>The object's own flag, whatever its ancestors say.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>Active together with all ancestors, and awake.</summary>
    public bool Active { get; private set; }

    public SceneObject? Parent => parent;

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The names from the root down to this object, joined by "/".</summary>
    public string Path => parent is null ? Name : parent.Path + "/" + Name;

    public SceneObject Root => parent is null ? this : parent.Root;

    /// <summary>Puts the layer on this object and all below it.</summary>
    public void SetLayerOfTree(int value)
    {
        Layer = value;
        foreach (var child in children) child.SetLayerOfTree(value);
    }

    /// <summary>Moves the object below another one, or to the root of the scene.</summary>
    public void SetParent(SceneObject? newParent, bool keepWorldPose = true)
    {
        newParent = newParent ? newParent : null;
        if (ReferenceEquals(parent, newParent)) return;
        for (var p = newParent; p is not null; p = p.parent)
            if (ReferenceEquals(p, this))
                throw new ArgumentException($"'{Path}' can't move below itself.");
        var (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.Scale);
        Detach();
        parent = newParent;
        if (parent is null) Scenes.AddRoot(this);
        else
        {
            parent.children.Add(this);
            SurvivesSceneLoads = false;
        }
        Physics.Owners++;
        Transform.MarkStale();
        if (keepWorldPose) Transform.SetWorldPose(position, rotation, scale);
        RefreshActive();
    }

    /// <summary>Moves the object among its siblings; 0 makes it the first.</summary>
    public void SetSiblingIndex(int index)
    {
        if (parent is null) return;
        parent.children.Remove(this);
        parent.children.Insert(Math.Clamp(index, 0, parent.children.Count), this);
        Transform.OnSiblingsChanged();
    }

    public void SetActive(bool active)
    {
        if (activeSelf == active || IsDestroyed) return;
        activeSelf = active;
        RefreshActive();
    }

    /// <summary>Wakes a sleeping tree in place, without making a copy of it.</summary>
    public void WakeTree(SceneObject? newParent = null)
    {
        if (!IsSleeping) return;
        if (parent is not null) throw new InvalidOperationException($"'{Path}' is not the root of its template.");
        if (newParent)
        {
            parent = newParent;
            parent.children.Add(this);
        }
        else Scenes.AddRoot(this);
        MarkAwake();
        Transform.MarkStale();
        RefreshActive();
    }

    /// <summary>Turns a scene's template into its root objects: all of them stand before the first one wakes.</summary>
    internal void WakeChildrenAsRoots()
    {
        SceneObject[] objects = [.. children];
        children.Clear();
        foreach (var o in objects)
        {
            o.parent = null;
            o.MarkAwake();
            Scenes.AddRoot(o);
        }
        foreach (var o in objects) o.RefreshActive();
    }

    /// <summary>Destroys the object with all below it at the end of the frame, or after a time in game seconds.</summary>
    public void Destroy(float delay = 0) => Destruction.Queue(this, delay);

    /// <summary>Destroys the object with all below it inside this call.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed) return;
        if (Active)
        {
            activeSelf = false;
            RefreshActive();
        }
        Detach();
        Remove();
    }

    private void Remove()
    {
        for (var i = 0; i < components.Count; i++) components[i].RunRemoved();
        while (children.Count > 0)
        {
            var child = children[^1];
            children.RemoveAt(children.Count - 1);
            child.Remove();
        }
        MarkDestroyed();
    }

    private void Detach()
    {
        if (parent is not null) parent.children.Remove(this);
        else if (!IsSleeping) Scenes.RemoveRoot(this);
        parent = null;
    }

    private void MarkAwake()
    {
        IsSleeping = false;
        foreach (var child in children) child.MarkAwake();
    }

    /// <summary>
    /// Brings the tree in line with the flags above it. All flags change first, then the callbacks run parents
    /// first, so that a callback sees the final state and may change it again.
    /// </summary>
    private void RefreshActive()
    {
        var now = !IsSleeping && !IsDestroyed && activeSelf && (parent is null || parent.Active);
        if (now == Active) return;
        SetActiveFlags(now);
        if (now) RunActivated();
        else RunDeactivated();
    }

    private void SetActiveFlags(bool value)
    {
        if (value && !activeSelf) return;
        if (!value && !Active) return;
        Active = value;
        foreach (var child in children) child.SetActiveFlags(value);
    }

    private void RunActivated()
    {
        if (!Active) return;
        for (var i = 0; i < components.Count; i++) components[i].RunActivated();
        for (var i = 0; i < children.Count && Active; i++) children[i].RunActivated();
    }

    private void RunDeactivated()
    {
        for (var i = 0; i < components.Count; i++) components[i].RunDeactivated();
        for (var i = 0; i < children.Count; i++) children[i].RunDeactivated();
    }
}
