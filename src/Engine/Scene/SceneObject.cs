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
    private bool going;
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
            // What stands in a widget may leave for the world.
            if (widget || parent.Transform is not WidgetTransform) layer = parent.layer;
        }
        else if (!IsSleeping)
            Scenes.AddRoot(this);
        Active = !IsSleeping && (this.parent is null || this.parent.Active);
        Transform.OnHierarchyReady();
        if (Active) Transform.FollowObject();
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

    /// <summary>
    /// Moves the object below another one, or to the root of the scene. A template that is moved into the scene
    /// wakes there.
    /// </summary>
    public void SetParent(SceneObject? newParent, bool keepWorldPose = true)
    {
        newParent = newParent ? newParent : null;
        if (ReferenceEquals(parent, newParent)) return;
        for (var p = newParent; p is not null; p = p.parent)
            if (ReferenceEquals(p, this))
                throw new ArgumentException($"'{Path}' can't move below itself.");
        if (!IsSleeping && newParent is { IsSleeping: true })
            throw new ArgumentException($"'{Path}' is awake and can't move into the template '{newParent.Path}'.");
        var (position, rotation, scale) = (Transform.Position, Transform.Rotation, Transform.Scale);
        Detach();
        Attach(newParent);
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

    /// <summary>Wakes a template in place, without making a copy of it; below another template it sleeps on.</summary>
    public void WakeTree(SceneObject? newParent = null)
    {
        if (!IsSleeping) return;
        if (parent is not null) throw new InvalidOperationException($"'{Path}' is not the root of its template.");
        if (!newParent) MarkAwake();
        Attach(newParent ? newParent : null);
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
        if (IsDestroyed || going) return;
        going = true;
        if (Active)
        {
            activeSelf = false;
            RefreshActive();
        }
        using (var tree = TreeSnapshot.Of(this))
            for (var i = 0; i < tree.Count; i++) tree[i].RunRemoved();
        Detach();
        MarkTreeDestroyed();
    }

    /// <summary>Drops the tree without any callback.</summary>
    internal void MarkTreeDestroyed()
    {
        foreach (var component in components) component.MarkDestroyed();
        foreach (var child in children)
        {
            child.parent = null;
            child.MarkTreeDestroyed();
        }
        children.Clear();
        Active = false;
        MarkDestroyed();
    }

    private void Attach(SceneObject? newParent)
    {
        parent = newParent;
        if (newParent is not null)
        {
            newParent.children.Add(this);
            SurvivesSceneLoads = false;
            if (!newParent.IsSleeping) MarkAwake();
        }
        else if (!IsSleeping) Scenes.AddRoot(this);
        Physics.Owners++;
        RenderWorld.Homes++;
        Transform.OnParentChanged();
    }

    private void Detach()
    {
        if (parent is not null) parent.children.Remove(this);
        else if (!IsSleeping) Scenes.RemoveRoot(this);
        parent = null;
    }

    private void MarkAwake()
    {
        if (!IsSleeping) return;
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
        if (now) SetActiveFlags(true);
        using var tree = TreeSnapshot.OfActive(this);
        if (!now) SetActiveFlags(false);
        for (var i = 0; i < tree.Count; i++) tree[i].FollowObject();
    }

    private void SetActiveFlags(bool value)
    {
        if (value && !activeSelf) return;
        if (!value && !Active) return;
        Active = value;
        foreach (var child in children) child.SetActiveFlags(value);
    }
}
