namespace Ostrelle.Game;

/// <summary>A data asset that holds texts for the player.</summary>
public abstract class LocalizedDataAsset<T> : ReadOnlyDataAsset<T>, ILocalizedObject where T : LocalizedDataAsset<T>, new()
{
    public abstract void Localize();

    public abstract List<LocHelperEntry> GetLocData();
}
