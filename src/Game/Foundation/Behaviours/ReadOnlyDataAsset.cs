namespace Ostrelle.Game;

/// <summary>A data asset that hands out a copy of itself, so that no reader can change the asset.</summary>
public abstract class ReadOnlyDataAsset<T> : DataAsset where T : ReadOnlyDataAsset<T>, new()
{
    private T readOnlyCopy;

    public virtual T ReadOnlyCopy
    {
        get
        {
            if (!readOnlyCopy) RefreshReadOnlyObject();
            return readOnlyCopy;
        }
    }

    public void RefreshReadOnlyObject() => readOnlyCopy = ((T)this).ToJson().FromJson<T>();
}
