/*
 * Loads one material for each group when the component begins and hands it to all renderers of
 * that group.
 */
namespace Ostrelle.Game;

/// <summary>Gives renderers materials that come with the program.</summary>
public sealed class ChangeMaterial : Component
{
    public sealed class Group
    {
        /// <summary>As "Folder/Name", or the name alone.</summary>
        public string _MaterialName = "";
        public Renderer[] _Objects = [];
    }

    public Group[] _Groups = [];

    protected override void OnBegin()
    {
        foreach (var group in _Groups)
        {
            // Only the name is used to load: "Pitch/Grass" and "Grass" both ask for "Grass". A
            // group whose material isn't found keeps what it has.
            var parts = group._MaterialName.Split('/');
            var material = ResourceManager.LoadFromResources<Material>(parts.Length > 1 ? parts[1] : parts[0]);
            if (!material) continue;
            foreach (var renderer in group._Objects) renderer.SharedMaterial = material;
        }
    }
}
