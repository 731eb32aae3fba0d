namespace Ostrelle.Engine;

/// <summary>A record that is kept in a bundle. Derive from it and give it public fields.</summary>
public abstract class DataAsset : Asset
{
    /// <summary>Called when the asset is taken for the first time: its fields are set.</summary>
    protected virtual void OnLoaded() { }

    internal void RunLoaded() => OnLoaded();
}
