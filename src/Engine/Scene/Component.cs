namespace Ostrelle.Engine;

/// <summary>
/// The base of everything that sits on a scene object. Override a callback to receive it; the order of the
/// callbacks within a frame is that of <see cref="FrameLoop"/>.
/// </summary>
public abstract partial class Component : EngineObject
{
    private static int created;

    [Authored] private bool enabled = true;
    private bool woken;
    private bool going;
    private bool startPending;

    /// <summary>Rises with every component made: callbacks run in this order.</summary>
    internal int Order { get; } = Interlocked.Increment(ref created);

    internal CallbackKinds Callbacks { get; private set; }

    /// <summary>Woken, enabled and on an active object.</summary>
    public bool IsOn { get; private set; }

    internal bool Started { get; private set; }

    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    /// <summary>The name of the object that carries the component.</summary>
    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    public string Tag => Object.Tag;

    /// <summary>The component's own switch; separate from the object's active flag.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Once, inside the call that makes or first activates the object; all authored values are in place.</summary>
    protected virtual void OnWake() { }

    /// <summary>After the wake, and whenever the component is switched on again.</summary>
    protected virtual void OnSwitchedOn() { }

    /// <summary>Once, before the first frame callback, when everything that was made together has woken.</summary>
    protected virtual void OnBegin() { }

    protected virtual void OnPhysicsStep() { }

    protected virtual void OnFrame() { }

    /// <summary>After all frame callbacks, routines and animation: cameras and followers.</summary>
    protected virtual void OnLateFrame() { }

    protected virtual void OnSwitchedOff() { }

    /// <summary>The object is on again, but the component has been switched off meanwhile or before.</summary>
    protected virtual void OnStaysOff() { }

    /// <summary>Once, when the component goes, if it had woken.</summary>
    protected virtual void OnRemoved() { }

    /// <summary>A solid collider of this object began to touch another one.</summary>
    protected virtual void OnContact(Contact contact) { }

    /// <summary>A collider of this object began to overlap another one, and one of the two is a trigger.</summary>
    protected virtual void OnOverlap(Collider own, Collider other) { }

    /// <summary>The object's renderer entered the view of a camera.</summary>
    protected virtual void OnVisible() { }

    /// <summary>The object's renderer left the view of every camera.</summary>
    protected virtual void OnInvisible() { }

    protected virtual void OnPauseChanged(bool paused) { }

    protected virtual void OnFocusChanged(bool focused) { }

    protected virtual void OnQuitting() { }

    internal virtual void OnLayerChanged() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    public T? GetInChildren<T>(bool includeInactive = false) where T : class => Object.GetInChildren<T>(includeInactive);

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class => Object.GetAllInChildren<T>(includeInactive);

    public T? GetInParents<T>() where T : class => Object.GetInParents<T>();

    /// <summary>Removes the component at the end of the frame, or after a time in game seconds; the object stays.</summary>
    public void Destroy(float delay = 0) => Destruction.Queue(this, delay);

    public void DestroyNow()
    {
        if (IsDestroyed) return;
        RunRemoved();
        Object.Remove(this);
    }

    internal void Attach(SceneObject owner)
    {
        Object = owner;
        Callbacks = CallbackTable.Of(GetType());
    }

    /// <summary>The object has been switched on or off: wakes the component if need be and runs its callbacks.</summary>
    internal void FollowObject()
    {
        if (IsDestroyed) return;
        if (!Object.Active) StopAllRoutines();
        else if (!woken)
        {
            woken = true;
            CallbackLists.Add(this);
            Guard.Run(this, static c => c.OnWake());
        }
        Refresh();
        if (Object.Active && !enabled) Guard.Run(this, static c => c.OnStaysOff());
    }

    internal void RunRemoved()
    {
        if (IsDestroyed || going) return;
        going = true;
        Refresh();
        StopAllRoutines();
        if (woken) Guard.Run(this, static c => c.OnRemoved());
        StopAllRoutines();
        MarkDestroyed();
    }

    internal void RunPhysicsStep() => OnPhysicsStep();

    internal void RunFrame() => OnFrame();

    internal void RunLateFrame() => OnLateFrame();

    internal void RunPauseChanged(bool paused) => OnPauseChanged(paused);

    internal void RunFocusChanged(bool focused) => OnFocusChanged(focused);

    internal void RunQuitting() => OnQuitting();

    internal void ReportContact(Contact contact) => Guard.Run(this, contact, static (c, x) => c.OnContact(x));

    internal void ReportOverlap(Collider own, Collider other) =>
        Guard.Run(this, (own, other), static (c, x) => c.OnOverlap(x.own, x.other));

    internal void ReportVisible(bool visible)
    {
        if (visible) Guard.Run(this, static c => c.OnVisible());
        else Guard.Run(this, static c => c.OnInvisible());
    }

    internal void RunBegin()
    {
        startPending = false;
        if (!IsOn || Started) return;
        Started = true;
        Guard.Run(this, static c => c.OnBegin());
    }

    private void Refresh()
    {
        var now = woken && enabled && !going && Object.Active;
        if (now == IsOn) return;
        IsOn = now;
        if (!now)
        {
            Guard.Run(this, static c => c.OnSwitchedOff());
            return;
        }
        if (!Started && !startPending && Callbacks != CallbackKinds.None)
        {
            startPending = true;
            CallbackLists.AddBegin(this);
        }
        Guard.Run(this, static c => c.OnSwitchedOn());
    }
}
