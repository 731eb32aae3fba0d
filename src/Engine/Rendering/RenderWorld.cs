namespace Ostrelle.Engine;

/// <summary>Everything that is switched on and has to do with drawing.</summary>
internal static class RenderWorld
{
    public static readonly List<Camera> Cameras = [];
    public static readonly List<Renderer> Renderers = [];
    public static readonly List<QuadRenderer> Effects = [];
    public static readonly List<Canvas> Canvases = [];
    public static readonly List<Light> Lights = [];
    public static readonly List<Atmosphere> Atmospheres = [];

    /// <summary>Rises when renderers may stand in another <see cref="ModelWidget"/> than before.</summary>
    public static int Homes { get; set; }

    public static void AdvanceEffects()
    {
        foreach (var effect in Effects) effect.Advance(Clock.Delta);
    }
}
