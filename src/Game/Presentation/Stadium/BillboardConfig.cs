namespace Ostrelle.Game;

/// <summary>The pictures that advertising boards can show.</summary>
public sealed class BillboardConfig : DataAsset
{
    public List<Texture> textures = [];
    public bool oneAdAtATime;

    public Texture RandomTexture => Chance.Pick(textures);
}
