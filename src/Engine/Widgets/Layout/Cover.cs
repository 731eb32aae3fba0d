namespace Ostrelle.Engine;

/// <summary>Enlarges its object until it covers the whole screen, as a background has to in a window of any shape.</summary>
[Element("cover", Joins = true)]
public sealed class Cover : Component
{
    protected override void OnWake() => Screen.ShapeChanged.Add(Fit);

    protected override void OnSwitchedOn() => Fit();

    private void Fit()
    {
        if (GetInParents<WidgetRoot>() is not { } root) return;
        root.FollowScreen();
        var (screen, own) = (root.Area.Size, ((WidgetTransform)Transform).Size);
        Transform.LocalScale = new Vector3(MathF.Max(1, MathF.Max(screen.X / own.X, screen.Y / own.Y)));
    }
}
