namespace Ostrelle.Game;

/// <summary>Something that <see cref="ResourceManager"/> loads, to be waited for in a routine.</summary>
public sealed class AssetLoad<T> : Wait where T : class
{
    private bool isOver;

    public AssetLoad(string path) => ResourceManager.Load<T>(path, asset => (Asset, isOver) = (asset, true));

    /// <summary>None as long as it is on its way, and if it can't be had.</summary>
    public T Asset { get; private set; }

    public override bool IsOver => isOver;
}
