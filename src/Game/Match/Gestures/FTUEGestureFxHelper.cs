namespace Ostrelle.Game;

/// <summary>Lets a light show how the pattern on display is traced.</summary>
public sealed class FTUEGestureFxHelper : Component
{
    public GesturePanel gesturePanel;
    public SplineWalker splineWalker;

    protected override void OnSwitchedOn() => splineWalker.Spline = null;

    protected override void OnPhysicsStep()
    {
        if (!splineWalker.Spline) splineWalker.Spline = gesturePanel.spline;
    }
}
