namespace Ostrelle.Game;

/// <summary>Tells the objects above it when a camera begins or ceases to see it.</summary>
public sealed class ObVisibilityNotify : Component
{
    public bool _IsLeft;

    protected override void OnVisible() => Object.SendUpwards("OnMarkerVisible", _IsLeft);

    protected override void OnInvisible() => Object.SendUpwards("OnMarkerInvisible", _IsLeft);
}
