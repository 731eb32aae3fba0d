namespace Ostrelle.Engine;

/// <summary>The baked light maps of the scene. Light is worked out live here, so they are only kept for who asks.</summary>
public static class Lightmaps
{
    public static List<Texture?> All { get; set; } = [];

    public static bool IsDirectional { get; set; } = true;
}
