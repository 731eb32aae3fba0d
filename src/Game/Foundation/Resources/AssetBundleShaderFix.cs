namespace Ostrelle.Game;

/// <summary>Every material taken from an avatar's or a ball's bundle passes through here, to be repaired if need be.</summary>
public sealed class AssetBundleShaderFix : BaseBehaviour
{
    public bool recursive = true;

    public static Material FixShader(Material material) => material;
}
