namespace Ostrelle.Engine;

/// <summary>
/// Something that places its active children: a grid or a table. It does so before it is first drawn and whenever it is
/// asked to.
/// </summary>
public abstract class Arrangement : Component, IWidgetContent
{
    private bool isDue;
    private bool isPlacing;

    public WidgetTransform Area => (WidgetTransform)Transform;

    /// <summary>Raised when the children have been placed.</summary>
    public readonly Signal Repositioned = new();

    /// <summary>Places the children now.</summary>
    public void Reposition()
    {
        isDue = false;
        isPlacing = true;
        Place();
        Area.OnContentPlaced();
        isPlacing = false;
        Repositioned.Raise();
    }

    /// <summary>Places the children before the next drawing. What is off is placed when it returns.</summary>
    public void RepositionLater()
    {
        if (isDue || !IsOn) return;
        isDue = true;
        WidgetSystem.Arrange(this);
    }

    /// <summary>Where the children's local positions count from, from the middle.</summary>
    internal virtual Vector2 ChildOrigin => Vector2.Zero;

    /// <summary>The room that a child takes up.</summary>
    internal virtual Vector2 RoomOf(WidgetTransform child) => child.Size * new Vector2(child.LocalScale.X, child.LocalScale.Y);

    /// <summary>A child has come, gone or changed its size.</summary>
    internal void OnChildrenChanged()
    {
        if (FollowsChildren && IsOn && !isPlacing) RepositionLater();
    }

    internal void RepositionIfDue()
    {
        if (isDue) Reposition();
    }

    Vector2 IWidgetContent.Measure(Vector2 room) => Measure();

    protected abstract Vector2 Measure();

    protected abstract void Place();

    /// <summary>Whether the children are placed anew by themselves when they change.</summary>
    protected virtual bool FollowsChildren => false;

    protected override void OnWake()
    {
        Area.Arrangement = this;
        Area.MarkSizeStale();
    }

    protected override void OnSwitchedOn() => RepositionLater();

    protected override void OnSwitchedOff() => isDue = false;

    /// <summary>Runs over the active children in order.</summary>
    internal ActiveChildren Items => new(Object);

    internal ref struct ActiveChildren(SceneObject parent)
    {
        private int index = -1;

        public readonly WidgetTransform Current => (WidgetTransform)parent.Children[index].Transform;

        public readonly ActiveChildren GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++index < parent.Children.Count)
                if (parent.Children[index] is { ActiveSelf: true, Transform: WidgetTransform }) return true;
            return false;
        }
    }
}
