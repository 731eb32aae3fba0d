namespace Ostrelle.Game;

/// <summary>The looks of skin by type of player. What it gives is always a copy: skin, then eyes.</summary>
public sealed class SkinLoader : Component
{
    public List<PlayerType> _PlayerTypes = [];

    /// <summary>Any man, in any tone that men have.</summary>
    public Material[] GetPlayerSkin() => GetPlayerSkin(Chance.Pick(_PlayerTypes)._ID, Chance.Range(0, 4));

    public Material[] GetPlayerSkin(string id) => GetPlayerSkin(id, Chance.Range(0, 3));

    /// <param name="tone">The number of a <see cref="SkinType"/>.</param>
    /// <param name="highResolution">There is one resolution.</param>
    public Material[] GetPlayerSkin(string id, int tone, bool highResolution = false) => Make(id, type => GetSkinMatSet(type, tone));

    /// <summary>The tone that is a man's own; any if nobody knows him.</summary>
    public SkinType GetOwnTone(string id) => _PlayerTypes.Find(type => type._ID == id)?._SkinMaterialsSet[0]._SkinType ?? default;

    /// <summary>The first one when the man has none of that tone.</summary>
    public PlayerType.SkinMaterialSet GetSkinMatSet(PlayerType type, int tone) =>
        type._SkinMaterialsSet.Find(set => set._SkinType == (SkinType)tone) ?? type._SkinMaterialsSet[0];

    private Material[] Make(string id, Func<PlayerType, PlayerType.SkinMaterialSet> choose)
    {
        if (_PlayerTypes.Find(type => type._ID == id) is not { } type)
        {
            ZVDebug.LogError("Failed get player skin for type " + id);
            return [];
        }
        var set = choose(type);
        return [Copy(set._SkinMaterial, type._SkinTexture), Copy(set._EyeMaterial, type._EyeTexture)];
    }

    private static Material Copy(Material material, Texture texture)
    {
        var copy = material.Copy();
        copy.MainTexture = texture;
        return copy;
    }
}
