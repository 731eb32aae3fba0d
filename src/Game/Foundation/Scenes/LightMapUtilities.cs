/*
 * Copies each record's light map index and placement to the renderer beside it, then rebuilds the
 * global map list from the records' textures.
 */
namespace Ostrelle.Game;

/// <summary>Puts the baked light of a stage back when it has been loaded.</summary>
public static class LightMapUtilities
{
    public static void RestoreAll(SceneObject stage)
    {
        // Position equals lightmapIndex: a first record with index 2 grows this to three entries,
        // 0 and 1 staying null until their records come.
        var maps = new List<Texture>();
        foreach (var record in stage.GetAllInChildren<LightmapParams>())
        {
            var renderer = record.Get<Renderer>();
            if (!renderer) continue;
            (renderer.LightmapIndex, renderer.LightmapPlace) = (record.lightmapIndex, record.lightmapScaleOffset);
            while (maps.Count <= record.lightmapIndex) maps.Add(null);
            // Records sharing an index overwrite each other, so the last one's texture stays.
            if (record.lightmapIndex >= 0) maps[record.lightmapIndex] = record.lightmapFar;
        }
        Lightmaps.All = maps;
        Lightmaps.IsDirectional = false;
    }
}
