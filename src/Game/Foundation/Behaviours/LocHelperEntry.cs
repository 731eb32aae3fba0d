namespace Ostrelle.Game;

/// <summary>All texts that can be translated, by key, with where they come from.</summary>
public sealed class LocData
{
    public Dictionary<string, LocHelperEntry> locDictionary = [];
    public List<string> objectPaths = [];
    public int version;
}

/// <summary>One text that can be translated.</summary>
public class LocHelperEntry
{
    public string locString;
    public List<SourceInfo> sources = [];
    public bool isNew;

    public LocHelperEntry()
    {
    }

    public LocHelperEntry(string locString, SourceInfo sourceInfo)
    {
        this.locString = locString;
        sources.Add(sourceInfo);
    }
}

public enum SourceKind
{
    Scene, CodeStringLiteral, CodeEnum, Object, Manual,
}

/// <summary>A place that a text comes from.</summary>
public sealed class SourceInfo
{
    public SourceKind sourceKind;

    /// <summary>The class that holds the text.</summary>
    public string type;

    /// <summary>Where in it the text is.</summary>
    public string path;
    public int version;
}
