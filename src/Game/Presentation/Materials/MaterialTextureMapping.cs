namespace Ostrelle.Game;

/// <summary>A renderer and the materials that it may show.</summary>
public sealed class MaterialTextureMapping
{
    public Renderer _Renderer;
    public Material[] _Materials = [];

    private int mPreviousTextureIdx = -1;

    /// <summary>Shows another one than before, if there is another.</summary>
    public void Flip()
    {
        var next = Chance.Range(0, _Materials.Length);
        while (next == mPreviousTextureIdx && _Materials.Length > 1) next = Chance.Range(0, _Materials.Length);
        mPreviousTextureIdx = next;
        _Renderer.SharedMaterial = _Materials[next];
    }
}
