namespace Ostrelle.Engine;

/// <summary>
/// Turns touches into what widgets understand: presses, clicks and drags. One serves the widgets, a second one the
/// receiver of touches that began on no widget.
/// </summary>
internal sealed class WidgetPointer(bool isBehindWidgets) : ITouchReceiver
{
    private const float DoubleClickTime = 0.3f;

    private readonly Dictionary<int, Grip> grips = [];
    private SceneObject? lastClicked;
    private double lastClickTime;

    private static float DragThreshold => WidgetCamera.Current is { } camera ? camera.DragThreshold : 0;

    private static float TapThreshold => WidgetCamera.Current is { } camera ? camera.TapThreshold : 0;

    public bool Take(Touch touch)
    {
        WidgetCamera.LastPressPosition = WidgetCamera.LastEventPosition = touch.Position;
        var target = isBehindWidgets ? WidgetCamera.FallThrough : WidgetCamera.ObjectAt(touch.Position);
        if (Panel.IsArrivingAt(target) || Caution.Voids(target, touch.Position)) return true;
        if (target || isBehindWidgets) WidgetCamera.Select(target);
        if (!target) return false;
        grips[touch.Id] = new Grip(target, touch.Position);
        if (!isBehindWidgets)
            for (var o = target; o is not null; o = o.Parent)
                if (o.Get<ScrollView>() is { IsOn: true } view) view.Halt();
        target.Send("OnPress", true);
        return true;
    }

    public void Follow(Touch touch)
    {
        WidgetCamera.LastEventPosition = touch.Position;
        if (!grips.TryGetValue(touch.Id, out var grip)) return;
        if (touch.Phase == TouchPhase.Moved || touch.Position != grip.Last) Move(grip, touch.Position);
        if (touch.IsDown) return;
        grips.Remove(touch.Id);
        Release(grip, touch);
    }

    private void Move(Grip grip, Vector2 position)
    {
        var way = position - grip.Last;
        grip.Last = position;
        if (!grip.IsDragged)
        {
            if (Vector2.Distance(position, grip.Start) <= DragThreshold) return;
            grip.IsDragged = true;
            grip.Scrolls = isBehindWidgets || (grip.Target && grip.Target.Get<Slider>()) ? null : ScrollView.For(grip.Target, position - grip.Start);
            way = position - grip.Start;
            if (grip.Target) grip.Target.Send("OnDragStart");
            if (grip.Scrolls) grip.Scrolls.BeginDrag();
        }
        if (grip.Scrolls) grip.Scrolls.Drag(way);
        if (grip.Target) grip.Target.Send("OnDrag", way);
        if (!isBehindWidgets) ReportOver(grip, WidgetCamera.ObjectAt(position));
    }

    private static void ReportOver(Grip grip, SceneObject? over)
    {
        if (over == grip.Over) return;
        if (grip.Over) grip.Over.Send("OnDragOut", grip.Target);
        grip.Over = over;
        if (over) over.Send("OnDragOver", grip.Target);
    }

    private void Release(Grip grip, Touch touch)
    {
        if (grip.Scrolls) grip.Scrolls.EndDrag();
        var target = grip.Target;
        var under = WidgetCamera.ObjectAt(touch.Position) is { } widget ? widget : WidgetCamera.FallThrough;
        if (grip.IsDragged)
        {
            if (target) target.Send("OnDragEnd");
            if (under && under != target) under.Send("OnDrop", target);
        }
        if (!target) return;
        target.Send("OnPress", false);
        if (touch.Phase == TouchPhase.Ended && IsClick(grip, under)) Click(target, grip.Start);
    }

    /// <summary>
    /// A press that wandered about its widget is still a click, unless it scrolled. One that stayed in place always is:
    /// a button that shrinks must not slip away from under the pointer. Behind the widgets only the latter counts. A panel that
    /// has come between makes it void.
    /// </summary>
    private bool IsClick(Grip grip, SceneObject? under) => isBehindWidgets
        ? Vector2.Distance(grip.Last, grip.Start) <= TapThreshold
        : !grip.Scrolls && (under == grip.Target || !grip.IsDragged) && !Panel.IsArrivingAt(under);

    private void Click(SceneObject target, Vector2 press)
    {
        Caution.Heed(target, press);
        var isDouble = target == lastClicked && Clock.PreciseRealTime - lastClickTime <= DoubleClickTime;
        (lastClicked, lastClickTime) = isDouble ? (null, 0) : (target, Clock.PreciseRealTime);
        target.Send("OnClick");
        if (isDouble && target) target.Send("OnDoubleClick");
    }

    /// <summary>A touch on its way: what it began on and what it has done so far.</summary>
    private sealed class Grip(SceneObject target, Vector2 start)
    {
        public readonly SceneObject Target = target;
        public readonly Vector2 Start = start;
        public Vector2 Last = start;
        public bool IsDragged;
        public ScrollView? Scrolls;
        public SceneObject? Over;
    }
}
