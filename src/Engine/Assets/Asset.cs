namespace Ostrelle.Engine;

/// <summary>
/// Something loaded or made once and shared by reference: textures, meshes, materials, clips, data.
/// Clones keep the reference.
/// </summary>
public abstract class Asset : EngineObject
{
    /// <summary>Run-time size, for the memory pages.</summary>
    public virtual long SizeInBytes => 0;

    /// <summary>Frees what the asset holds; from then on it reads as none.</summary>
    public void Unload()
    {
        if (IsDestroyed) return;
        Release();
        MarkDestroyed();
    }

    protected virtual void Release() { }
}
