namespace Ostrelle.Engine;

/// <summary>What the pointer does without a touch, and the keyboard; touches are up to <see cref="WidgetPointer"/>.</summary>
public sealed partial class WidgetCamera
{
    private const float TooltipDelay = 1;

    private static readonly Key[] keys = Enum.GetValues<Key>();

    private Vector2 seenPointer;
    private int seenChanges;
    private double restingSince;
    private SceneObject? tipped;

    protected override void OnFrame()
    {
        if (Current != this) return;
        FollowPointer();
        if (Input.Wheel != 0) Scroll(Input.Wheel);
        if (Selected && Selected == FallThrough) SendKeys(Selected);
    }

    private void FollowPointer()
    {
        var hasMoved = seenPointer != Input.Pointer;
        if (hasMoved || Input.IsDown)
        {
            restingSince = Clock.PreciseRealTime;
            if (tipped) tipped.Send("OnTooltip", false);
            tipped = null;
        }
        else if (!tipped && UnderPointer is { } o && Clock.PreciseRealTime - restingSince > TooltipDelay)
        {
            tipped = o;
            o.Send("OnTooltip", true);
        }
        if (Input.Touches.Count > 0 || (!hasMoved && seenChanges == WidgetSystem.Changes)) return;
        (seenPointer, seenChanges) = (Input.Pointer, WidgetSystem.Changes);
        var before = UnderPointer;
        Hovered = ObjectAt(Input.Pointer);
        if (UnderPointer == before) return;
        if (before) before.Send("OnHover", false);
        if (UnderPointer) UnderPointer.Send("OnHover", true);
    }

    /// <summary>Who hears of the pointer: the object below it or the receiver behind all widgets.</summary>
    private static SceneObject? UnderPointer => Hovered ? Hovered : FallThrough ? FallThrough : null;

    private static void Scroll(float wheel)
    {
        LastEventPosition = Input.Pointer;
        if (UnderPointer is not { } target) return;
        target.Send("OnScroll", wheel);
        if (ScrollView.For(target, Vector2.UnitY) is { } view) view.Scroll(wheel);
    }

    private static void SendKeys(SceneObject target)
    {
        if (Input.Text.Length > 0) target.Send("OnInput", Input.Text);
        foreach (var key in keys)
            if (Input.WasPressed(key)) target.Send("OnKey", key);
    }
}
