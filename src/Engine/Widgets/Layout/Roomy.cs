namespace Ostrelle.Engine;

/// <summary>Shows a popup's card larger on a monitor that is wider than most: there it would be small in much empty room.</summary>
[Element("roomy", Joins = true)]
public sealed class Roomy : Component
{
    private const float Usual = 16 / 9f;
    private const float Most = 1.2f;

    protected override void OnWake() => Screen.ShapeChanged.Add(Fit);

    protected override void OnSwitchedOn() => Fit();

    private void Fit() => ((WidgetTransform)Transform).ShownZoom = Math.Clamp((float)Screen.Width / Screen.Height / Usual, 1, Most);
}
