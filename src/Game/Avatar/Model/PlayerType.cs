namespace Ostrelle.Game;

/// <summary>A man's own skin and eyes; its id is that of his face.</summary>
public sealed class PlayerType
{
    public string _ID = "";
    public Texture _SkinTexture;
    public Texture _EyeTexture;
    public List<SkinMaterialSet> _SkinMaterialsSet = [];

    /// <summary>How skin and eyes of a tone take the light; the textures come from the player type.</summary>
    public sealed class SkinMaterialSet
    {
        public SkinType _SkinType;
        public Material _SkinMaterial;
        public Material _EyeMaterial;
    }
}
