namespace Ostrelle.Game;

/// <summary>Remembers which part of which light map belongs to the renderer beside it.</summary>
public sealed class LightmapParams : Component
{
    public Texture lightmapFar;

    /// <summary>Below 0 for none.</summary>
    public int lightmapIndex;
    public Vector4 lightmapScaleOffset;
}
