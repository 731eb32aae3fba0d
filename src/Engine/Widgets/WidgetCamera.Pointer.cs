namespace Ostrelle.Engine;

/// <summary>What the pointer does without a touch, and the keyboard; touches are up to <see cref="WidgetPointer"/>.</summary>
public sealed partial class WidgetCamera
{
    private const float TooltipDelay = 1;

    private static readonly Key[] keys = Enum.GetValues<Key>();

    private Vector2 seenPointer;
    private int seenChanges;
    private double restingSince;

    /// <summary>A finger points at nothing once it has left: only what moves by itself makes things light up.</summary>
    private bool isMouse;
    private SceneObject? lit;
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
        seenPointer = Input.Pointer;
        if (hasMoved) isMouse = !Input.WentDown && (isMouse || Input.Touches.Count == 0);
        if (Input.Touches.Count > 0 || (!hasMoved && seenChanges == WidgetSystem.Changes && !Panel.IsArrivingAt(Hovered))) return;
        seenChanges = WidgetSystem.Changes;
        Hovered = ObjectAt(Input.Pointer);
        var over = isMouse ? UnderPointer : null;
        if (over == lit) return;
        if (lit) lit.Send("OnHover", false);
        lit = over;
        if (over) over.Send("OnHover", true);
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
