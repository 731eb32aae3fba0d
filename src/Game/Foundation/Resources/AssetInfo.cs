/*
 * Ties a path to the bundle or single asset behind it and remembers the copies made, so that they
 * can be destroyed together. Instantiate adds each copy to refs; DestroyInstance empties that list
 * and lets go of the bundle.
 */
namespace Ostrelle.Game;

/// <summary>An asset with the copies made from it, which go together.</summary>
public class AssetInfo(string path)
{
    public enum LoadStates
    {
        Loaded, Loading, Queued,
    }

    public string path = path;
    public Bundle bundle;
    public EngineObject nonBundleAsset;
    public LoadStates loadState = LoadStates.Queued;
    public List<SceneObject> refs = [];

    public AssetInfo(string path, Bundle bundle) : this(path) => this.bundle = bundle;

    public Bundle Bundle => bundle;

    /// <summary>
    /// With a bundle, the asset is looked up by what follows the last slash of the path;
    /// nonBundleAsset counts only without one.
    /// </summary>
    public EngineObject Asset => bundle ? bundle.Get<EngineObject>(ResourceManager.GetAssetName(path)) : nonBundleAsset;

    public string AssetName => Asset is { } asset && asset ? asset.Name : null;

    public bool Created => true;

    public void Create(Bundle bundle) => this.bundle = bundle;

    /// <summary>None for an asset that is no scene object: those are shared, not copied.</summary>
    public SceneObject Instantiate()
    {
        if (Asset is not SceneObject template || !template) return null;
        var copy = template.Clone();
        refs.Add(copy);
        return copy;
    }

    public T InstantiateComponent<T>() where T : Component
    {
        var copy = Instantiate();
        return copy ? copy.Get<T>() : null;
    }

    public void DestroyInstance()
    {
        // A copy may have been destroyed elsewhere by now, so each is tested first.
        foreach (var copy in refs)
            if (copy) copy.Destroy();
        refs.Clear();
        bundle = null;
    }
}
