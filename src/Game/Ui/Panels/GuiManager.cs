namespace Ostrelle.Game;

/// <summary>The screens of a scene and what they hang on.</summary>
public sealed class GuiManager : Singleton<GuiManager>
{
    /// <summary>What lies over all screens hangs here.</summary>
    public Transform _OverlayPanels;

    protected override void OnWake() => RegisterSingleton(this);
}
