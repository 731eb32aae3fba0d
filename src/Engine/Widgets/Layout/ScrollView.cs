namespace Ostrelle.Engine;

/// <summary>
/// A window onto children that are larger than it: dragged, thrown, turned with the wheel, springy at its ends.
/// Its panel cuts off what lies outside, softly where there is more to see.
/// </summary>
[Element("scroll", With = [typeof(Panel), typeof(WidgetCollider)])]
public class ScrollView : Component
{
    private const float Friction = 3.2f;
    private const float SpringRate = 14;
    private const float RestingSpeed = 8;
    private const float RubberBand = 0.4f;

    /// <summary>How fast the content catches up with the wheel, whose notches would else be jumps.</summary>
    private const float WheelRate = 20;

    /// <summary>In units: a third of a row or so.</summary>
    private const float SoftEdge = 64;

    /// <summary>How fast a finger that has stopped takes the swing out of a throw.</summary>
    private const float HoldRate = 10;

    private Vector2 carried;

    /// <summary>The way that the wheel has asked for and the content hasn't begun yet.</summary>
    private Vector2 turned;
    private Vector2 velocity;
    private Vector2? goal;
    private float strength;
    private bool isDragged;
    private bool isResting = true;
    private int seenChanges;

    [Markup("horizontal")] public bool IsHorizontal { get; set; }

    [Markup("vertical")] public bool IsVertical { get; set; } = true;

    /// <summary>Whether a quick drag goes on after the finger has left.</summary>
    [Markup("momentum")] public bool HasMomentum { get; set; } = true;

    /// <summary>Units for a notch of the wheel; as many whole rows as come near it where these fill the view.</summary>
    [Markup("wheel")] public float WheelStep { get; set; } = 160;

    /// <summary>What stays free before the first child and behind the last one.</summary>
    [Markup("margin")] public float Margin { get; set; }

    /// <summary>Whether the content fades where there is more to see. At the window's own edge that would look like a smear.</summary>
    [Markup("soft")] public bool IsSoft { get; set; } = true;

    /// <summary>
    /// The longest way in one frame, 0 for any; the rest is carried over. A list that moves its rows round needs two
    /// rows at the most, or it can't keep up.
    /// </summary>
    [Markup("step")] public float LongestStep { get; set; }

    /// <summary>
    /// The length of the whole content, from the view's top or left end, where only a part of it exists at a time;
    /// 0 measures the children.
    /// </summary>
    [Runtime] public float ContentLength { get; set; }

    public readonly Signal DragStarted = new();

    public readonly Signal DragEnded = new();

    /// <summary>Raised when the view has come to rest.</summary>
    public readonly Signal Stopped = new();

    public WidgetTransform Area => (WidgetTransform)Transform;

    public Panel Panel => Object.GetOrAdd<Panel>();

    /// <summary>Whether the content moves by itself: after a throw, or on its way to a place.</summary>
    public bool IsGliding => !isDragged && !isResting && turned == Vector2.Zero;

    /// <summary>Whether there is content below what can be seen.</summary>
    [Runtime] public bool HasMoreBelow => Along(Range().End - Offset).Y > 1;

    /// <summary>The ends let the first and the last child come to the middle, where all others would lie flush with the view.</summary>
    [Runtime] internal bool EndsInTheMiddle { get; set; }

    /// <summary>The height of the rows that fill the view, or 0 where it may end within one.</summary>
    private float Row => Area.SizeRule.Height.Row;

    /// <summary>How far a throw would still go.</summary>
    internal Vector2 Throw => velocity / Friction;

    /// <summary>How far the content has moved from where it was authored.</summary>
    public Vector2 Offset
    {
        get => Area.ContentShift;
        set => Area.ContentShift = value;
    }

    private static float PixelsPerUnit => WidgetCamera.Current is { } camera ? new WidgetView(camera.Camera).PixelsPerUnit : 1;

    /// <summary>The scroll view that a drag from an object would move: the nearest one above that can go that way.</summary>
    internal static ScrollView? For(SceneObject? from, Vector2 way)
    {
        if (from is not null && Shade.Frames(from)) return null;
        ScrollView? nearest = null;
        for (var o = from; o is not null; o = o.Parent)
            if (o.Get<ScrollView>() is { IsOn: true } view)
            {
                if (MathF.Abs(way.X) > MathF.Abs(way.Y) ? view.IsHorizontal : view.IsVertical) return view;
                nearest ??= view;
            }
        return nearest;
    }

    /// <summary>Puts the content's beginning, its top left, to that of the view and stops.</summary>
    public void ResetPosition()
    {
        Halt();
        Offset = Range().Start;
    }

    /// <summary>Lets the content glide to an offset, as far as its ends allow.</summary>
    /// <param name="strength">How fast the rest of the way shrinks: 8 is a glide, 80 nearly a jump.</param>
    public void GlideTo(Vector2 offset, float strength = 8)
    {
        Halt();
        (goal, this.strength, isResting) = (offset, strength, false);
    }

    /// <summary>Lets the content glide until an object below the view lies at its beginning, at the top or on the left.</summary>
    public void GlideTo(SceneObject row, float strength = 8)
    {
        if (row.Transform is not WidgetTransform area) return;
        var place = Area.ToLocal(area.Position);
        GlideTo(Offset + Along(new Vector2((area.Size.X - Area.Size.X) / 2 - place.X, (Area.Size.Y - area.Size.Y) / 2 - place.Y)), strength);
    }

    /// <summary>Lets an object below the view glide into it, unless its middle is there or the content is on its way somewhere.</summary>
    public void Reveal(SceneObject row)
    {
        var (place, reach) = (Vector3.Abs(Area.ToLocal(row.Transform.Position)), Area.Size / 2);
        if (!IsGliding && (place.X > reach.X || place.Y > reach.Y)) GlideTo(row);
    }

    /// <summary>The offset nearest to one asked for that shows nothing from beyond the ends.</summary>
    internal Vector2 Hold(Vector2 offset) => offset - Overshoot(offset);

    /// <summary>Moves the content by a way in units, as a drag does. The ends hold it back from the next frame on.</summary>
    public virtual void MoveBy(Vector2 way) => Offset += way;

    /// <summary>Ends all movement but that back from beyond an end.</summary>
    public void Halt() => (velocity, carried, turned, goal) = (Vector2.Zero, Vector2.Zero, Vector2.Zero, null);

    internal void BeginDrag()
    {
        isDragged = true;
        Halt();
        DragStarted.Raise();
    }

    /// <param name="pixels">The way of the finger.</param>
    internal void Drag(Vector2 pixels)
    {
        var way = Along(pixels / PixelsPerUnit);
        var over = Overshoot(Offset + carried);
        if (over.X != 0) way.X *= RubberBand;
        if (over.Y != 0) way.Y *= RubberBand;
        carried += way;
        if (Clock.RealDelta > 0) velocity = Vector2.Lerp(velocity, way / Clock.RealDelta, 0.5f);
    }

    internal void EndDrag()
    {
        isDragged = false;
        DragEnded.Raise();
        if (!HasMomentum) velocity = Vector2.Zero;
    }

    internal void Scroll(float notches)
    {
        (velocity, goal) = (Vector2.Zero, null);
        var way = -notches * (Row > 0 ? Row * MathF.Max(1, MathF.Round(WheelStep / Row)) : WheelStep);
        turned += IsVertical ? new Vector2(0, way) : new Vector2(-way, 0);
        turned -= Overshoot(Offset + carried + turned);
    }

    protected override void OnWake()
    {
        Panel.Clips = true;
        Object.GetOrAdd<WidgetCollider>();
    }

    protected override void OnSwitchedOff()
    {
        isDragged = false;
        Halt();
    }

    protected override void OnFrame()
    {
        var delta = Clock.RealDelta;
        if (!isDragged)
        {
            if (isResting && carried == Vector2.Zero && turned == Vector2.Zero && seenChanges == WidgetSystem.Changes) return;
            if (goal is { } place) Approach(place, delta);
            else Glide(delta);
            FollowWheel(delta);
        }
        else velocity *= MathF.Exp(-HoldRate * delta);
        var step = carried;
        if (LongestStep > 0) step = Vector2.Clamp(step, new Vector2(-LongestStep), new Vector2(LongestStep));
        carried -= step;
        if (step != Vector2.Zero) MoveBy(step);
        SoftenEdges();
        var rests = !isDragged && velocity == Vector2.Zero && carried == Vector2.Zero && turned == Vector2.Zero && goal is null && Overshoot(Offset) == Vector2.Zero;
        seenChanges = WidgetSystem.Changes;
        if (rests == isResting) return;
        isResting = rests;
        if (rests) Stopped.Raise();
    }

    /// <summary>The less there is beyond an edge, the narrower it fades, down to none at the end of the content, and where whole rows fill the view.</summary>
    private void SoftenEdges()
    {
        if (!IsSoft) return;
        var (start, end) = Range();
        var (before, behind) = (Along(Offset - start), Along(end - Offset));
        Panel.SoftEdges = new Border(Soften(-before.X), Soften(before.Y), Soften(-behind.X), Soften(behind.Y));

        float Soften(float hidden) => Math.Clamp(hidden, 0, Row > 0 ? Math.Min(MathF.Abs(MathF.IEEERemainder(hidden, Row)), SoftEdge) : SoftEdge);
    }

    private Vector2 Along(Vector2 way) => new(IsHorizontal ? way.X : 0, IsVertical ? way.Y : 0);

    private void Approach(Vector2 place, float delta)
    {
        var way = Along(Hold(place) - Offset) - carried;
        if (way.Length() < 0.5f) goal = null;
        else way *= 1 - MathF.Exp(-strength * delta);
        carried += way;
    }

    private void FollowWheel(float delta)
    {
        var way = turned.Length() < 1 ? turned : turned * (1 - MathF.Exp(-WheelRate * delta));
        carried += way;
        turned -= way;
    }

    /// <summary>Runs out after a throw and springs back from beyond the ends.</summary>
    private void Glide(float delta)
    {
        carried += velocity * delta;
        velocity *= MathF.Exp(-Friction * delta);
        if (velocity.Length() < RestingSpeed) velocity = Vector2.Zero;
        var over = Overshoot(Offset + carried);
        if (over == Vector2.Zero) return;
        if (over.X != 0) velocity.X *= MathF.Exp(-SpringRate * 2 * delta);
        if (over.Y != 0) velocity.Y *= MathF.Exp(-SpringRate * 2 * delta);
        carried -= over.Length() < 0.5f ? over : over * (1 - MathF.Exp(-SpringRate * delta));
    }

    /// <summary>How far an offset lies beyond the ends.</summary>
    private Vector2 Overshoot(Vector2 offset)
    {
        var (start, end) = Range();
        return Along(offset - Vector2.Clamp(offset, Vector2.Min(start, end), Vector2.Max(start, end)));
    }

    /// <summary>The offsets that show the beginning and the end of the content.</summary>
    private (Vector2 Start, Vector2 End) Range()
    {
        if (ContentBox() is not { } content) return (Vector2.Zero, Vector2.Zero);
        var room = EndsInTheMiddle ? Vector2.Zero : Area.Size - Along(new Vector2(2 * Margin));
        var half = room / 2;
        var start = new Vector2(-half.X - content.X, half.Y - content.Y - content.Height);
        var end = new Vector2(half.X - content.X - content.Width, -half.Y - content.Y);
        if (content.Width <= room.X) start.X = end.X = Fit(start.X, end.X);
        if (content.Height <= room.Y) start.Y = end.Y = Fit(start.Y, end.Y);
        return (start, end);
    }

    /// <summary>Content that fits stays where it was authored, if that is inside the view.</summary>
    private static float Fit(float a, float b) => Math.Clamp(0, Math.Min(a, b), Math.Max(a, b));

    /// <summary>Round all active children, from the view's middle, as if nothing had been scrolled.</summary>
    private Rect? ContentBox()
    {
        var size = Area.Size;
        if (ContentLength > 0)
            return IsVertical ? new Rect(-size.X / 2, size.Y / 2 - ContentLength, size.X, ContentLength)
                : new Rect(-size.X / 2, -size.Y / 2, ContentLength, size.Y);
        Rect? box = null;
        Include(Area, -Area.ContentShift, ref box);
        return box;
    }

    private void Include(WidgetTransform parent, Vector2 origin, ref Rect? box)
    {
        var children = parent.Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (!children[i].ActiveSelf || children[i].Transform is not WidgetTransform child) continue;
            var middle = origin + child.PlaceInParent;
            if (child.Arrangement is not null || child.Size == Vector2.Zero) Include(child, middle, ref box);
            else
            {
                var size = EndsInTheMiddle ? Vector2.Zero : parent.Arrangement is { } arrangement ? arrangement.RoomOf(child) : child.Size;
                var own = new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
                box = box is { } before ? before.Including(own) : own;
            }
        }
    }
}
