using System.Collections;

namespace Ostrelle.Engine;

/// <summary>How controls give way to the finger and spring back.</summary>
internal static class PressSpring
{
    /// <summary>Takes the object from its present zoom down to the given one.</summary>
    public static IEnumerator GiveWay(WidgetTransform area, float squeeze)
    {
        const float duration = 0.06f;
        var (from, time) = (area.ShownZoom, 0f);
        while (time < duration)
        {
            yield return null;
            time += Clock.RealDelta;
            area.ShownZoom = Maths.Lerp(from, squeeze, Math.Min(time / duration, 1));
        }
    }

    /// <summary>Lets the object swing back to its full size.</summary>
    public static IEnumerator SpringBack(WidgetTransform area)
    {
        const float duration = 0.35f, damping = 14, swing = 26;
        var (from, time) = (area.ShownZoom, 0f);
        while (time < duration)
        {
            yield return null;
            time += Clock.RealDelta;
            area.ShownZoom = 1 + (from - 1) * MathF.Exp(-damping * time) * MathF.Cos(swing * time);
        }
        area.ShownZoom = 1;
    }
}
