namespace Ostrelle.Game;

/// <summary>A player's picture on a thing that stands in the world.</summary>
public sealed class UIProfilePicture3D : UIProfilePictureBase
{
    /// <summary>Which of the renderer's materials shows it.</summary>
    public int _MatIndexInRenderer;

    private Material mMaterial;

    protected override void Prepare()
    {
        if (mMaterial) return;
        var renderer = GetInChildren<MeshRenderer>(includeInactive: true);
        var materials = renderer.Materials;
        // Others show other people on copies of the same thing.
        mMaterial = materials[_MatIndexInRenderer] = materials[_MatIndexInRenderer].Copy();
        renderer.Materials = materials;
        mDefault = mMaterial.MainTexture;
    }

    protected override void Draw(Texture texture)
    {
        if (mMaterial) mMaterial.MainTexture = texture;
    }
}
