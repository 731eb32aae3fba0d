namespace Ostrelle.Game;

/// <summary>The looks of skin by type of player. What it gives is always a copy: skin, then eyes.</summary>
public sealed class SkinLoader : Component
{
    public List<PlayerType> _PlayerTypes = [];

    public Material[] GetPlayerSkin() => Make(Chance.Pick(_PlayerTypes));

    public Material[] GetPlayerSkin(string id)
    {
        if (_PlayerTypes.Find(p => p._ID == id) is { } type) return Make(type);
        ZVDebug.LogError("Failed get player skin for type " + id);
        return [];
    }

    private static Material[] Make(PlayerType type)
    {
        var set = type._SkinMaterialsSet[0];
        return [Copy(set._SkinMaterial, type._SkinTexture), Copy(set._EyeMaterial, type._EyeTexture)];
    }

    private static Material Copy(Material material, Texture texture)
    {
        var copy = material.Copy();
        copy.MainTexture = texture;
        return copy;
    }
}
