namespace Ostrelle.Game;

/// <summary>A player's picture on a thing that stands in the world.</summary>
public sealed class UIProfilePicture3D : BaseBehaviour
{
    /// <summary>Which of the renderer's materials shows it.</summary>
    public int _MatIndexInRenderer;

    /// <summary>None clears it.</summary>
    public void SetTexture(Texture texture) => GetInChildren<MeshRenderer>().Materials[_MatIndexInRenderer].MainTexture = texture;
}
