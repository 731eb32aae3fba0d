namespace Ostrelle.Engine;

/// <summary>A file of assets, found by name whatever the case.</summary>
public sealed class Bundle : Asset
{
    public bool Contains(string name) => throw new NotImplementedException();

    /// <summary>The same instance each time; none when the bundle has no such asset of this type.</summary>
    public T? Get<T>(string name) where T : EngineObject => throw new NotImplementedException();

    /// <summary>All assets of a type, in the bundle's own order.</summary>
    public List<T> GetAll<T>() where T : EngineObject => throw new NotImplementedException();
}
