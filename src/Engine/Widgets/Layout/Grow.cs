namespace Ostrelle.Engine;

/// <summary>
/// Lets its object fill the screen, and shows it larger on one that is higher than the design, as squarer monitors are:
/// above and below what is in it nothing stays empty there.
/// </summary>
[Element("grow", Joins = true)]
public sealed class Grow : Component
{
    protected override void OnWake() => Screen.ShapeChanged.Add(Fit);

    protected override void OnSwitchedOn() => Fit();

    private void Fit()
    {
        if (GetInParents<WidgetRoot>() is not { } root) return;
        root.FollowScreen();
        var screen = root.Area.Size;
        var scale = screen.Y / root.ActiveHeight;
        Transform.LocalScale = new Vector3(scale);
        ((WidgetTransform)Transform).Size = screen / scale;
    }
}
