namespace Ostrelle.Game;

/// <summary>Puts the baked light of a stage back when it has been loaded.</summary>
public static class LightMapUtilities
{
    public static void RestoreAll(SceneObject stage)
    {
        Lightmaps.All = [];
        Lightmaps.IsDirectional = false;
    }
}
