using System.Collections;

namespace Ostrelle.Engine;

/// <summary>How a control answers the pointer: it lights up and rises under it, gives way when pressed and springs back.</summary>
internal sealed class ControlFeel(Component control)
{
    public static readonly Color DefaultSheen = new(0.6f, 0.82f, 1, 0.28f);

    /// <summary>Units that a control gains in width or height under the pointer, whichever is the longer.</summary>
    public const float DefaultRise = 10;

    private Routine? motion;
    private float restingZoom = 1;

    public bool IsHovered { get; private set; }

    public bool IsPressed { get; private set; }

    public void Hover(bool over, Widget? look, Color sheen, float rise)
    {
        IsHovered = over;
        if (look) look.Sheen = over ? sheen : Color.Clear;
        if (control.Transform is not WidgetTransform area || rise == 0) return;
        restingZoom = over ? 1 + rise / MathF.Max(MathF.Max(area.Size.X, area.Size.Y), 1) : 1;
        if (!IsPressed) Move(Lead(area, restingZoom, 0.08f));
    }

    public void Press(bool down, float squeeze)
    {
        IsPressed = down;
        if (control.Transform is WidgetTransform area && squeeze != 1) Move(down ? Lead(area, squeeze, 0.06f) : SpringBack(area, restingZoom));
    }

    /// <summary>The control is switched off: it stands as if nobody had touched it.</summary>
    public void End(Widget? look)
    {
        (IsHovered, IsPressed, restingZoom) = (false, false, 1);
        if (look) look.Sheen = Color.Clear;
        if (control.Transform is WidgetTransform area) area.ShownZoom = 1;
    }

    /// <summary>Lets an object swing from its present zoom to its full size.</summary>
    public static IEnumerator SpringBack(WidgetTransform area, float rest = 1)
    {
        const float duration = 0.35f, damping = 14, swing = 26;
        var (from, time) = (area.ShownZoom, 0f);
        while (time < duration)
        {
            yield return null;
            time += Clock.RealDelta;
            area.ShownZoom = rest + (from - rest) * MathF.Exp(-damping * time) * MathF.Cos(swing * time);
        }
        area.ShownZoom = rest;
    }

    private void Move(IEnumerator way)
    {
        control.StopRoutine(motion);
        motion = control.StartRoutine(way);
    }

    private static IEnumerator Lead(WidgetTransform area, float to, float duration)
    {
        var (from, time) = (area.ShownZoom, 0f);
        while (time < duration)
        {
            yield return null;
            time += Clock.RealDelta;
            area.ShownZoom = Maths.Lerp(from, to, Math.Min(time / duration, 1));
        }
    }
}
