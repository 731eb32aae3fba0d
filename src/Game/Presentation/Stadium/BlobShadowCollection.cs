namespace Ostrelle.Game;

/// <summary>Finds blob shadows by name.</summary>
public sealed class BlobShadowCollection : Component
{
    public List<string> names = [];

    /// <summary>Each at the place of its name.</summary>
    public List<BlobShadow> shadows = [];

    public bool ContainsName(string name) => IndexOf(name) >= 0;

    public BlobShadow GetShadow(string name) => IndexOf(name) is >= 0 and var index ? shadows[index] : null;

    private int IndexOf(string name) => names.FindIndex(n => n.Equals(name, StringComparison.OrdinalIgnoreCase));
}
