namespace Ostrelle.Game;

/// <summary>Fits the ways that tell a drag from a tap to the screen, so that a finger moves equally far on any device.</summary>
public sealed class UiCameraCorrection : Component
{
    /// <summary>The ways in pixels for a screen of this density.</summary>
    public sealed class Correction
    {
        public float ppi = 320;
        public float touchDrag = 2;
        public float touchTap = 2;

        public override string ToString() => $"PPI: {ppi} Drag: {touchDrag} Tap: {touchTap}";
    }

    public Correction Fallback = new();
    public Correction[] _Correction = [];

    protected override void OnBegin()
    {
        var density = Screen.Density;
        if (density == 0)
        {
            ZVDebug.LogError("UiCameraCorrection: Unknown screen dpi, falling back to: " + Fallback);
            density = Fallback.ppi;
        }
        if (Get<WidgetCamera>() is { } camera) Apply(camera, density, Screen.Density == 0 ? Fallback : For(density));
        else ZVDebug.LogError("UiCameraCorrection: There is no widget camera on " + Name);
    }

    /// <summary>The densest entry that the screen reaches, or else the sparsest of all.</summary>
    private Correction For(float density)
    {
        _Correction = [.. _Correction.OrderBy(entry => entry.ppi)];
        return Array.FindLast(_Correction, entry => entry.ppi <= density) ?? _Correction.FirstOrDefault() ?? Fallback;
    }

    private static void Apply(WidgetCamera camera, float density, Correction reference)
    {
        var factor = Math.Max(density / reference.ppi, 1);
        camera.DragThreshold = reference.touchDrag * factor;
        camera.TapThreshold = reference.touchTap * factor;
    }
}
