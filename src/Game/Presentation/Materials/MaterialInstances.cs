namespace Ostrelle.Game;

/// <summary>Finds a renderer's own copy of a shared material by the shared one's name.</summary>
public static class MaterialInstances
{
    private const string Suffix = " (Instance)";

    /// <summary>None when it has no such material.</summary>
    public static Material Find(Renderer renderer, string name)
    {
        // The first look at it is what makes the copy.
        if (!renderer || !renderer.Material) return null;
        return Array.Find(renderer.Materials, material => material && material.Name == name + Suffix);
    }
}
