using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>A file of the content, or a folder that is imported as one, with what an importer makes of it.</summary>
public sealed class Source(string contentRoot, string path, string ending)
{
    /// <summary>Stands in a record for its place in the data file, counted from 1.</summary>
    public const string PlaceInFile = "{place}";

    private readonly Lock adding = new();

    /// <summary>Below the content folder, with forward slashes.</summary>
    public string Path { get; } = path;

    /// <summary>The file's name without its ending: the usual name of the asset.</summary>
    public string Name { get; } = ending.EndsWith('/') ? ending[..^1] : System.IO.Path.GetFileName(path)[..^ending.Length];

    public string Ending { get; } = ending;

    /// <summary>All that was read; a change of any of these files bakes the source again.</summary>
    public SortedDictionary<string, string> Inputs { get; } = new(StringComparer.Ordinal);

    /// <summary>They are sorted by name in the end, so that an importer may add them from several threads.</summary>
    public List<PackedAsset> Assets { get; } = [];

    public List<DataRecord> Records { get; } = [];

    public List<string> Errors { get; } = [];

    /// <summary>Names of other bundles' assets ("x.gpak/name") that are needed with this one.</summary>
    public SortedSet<string> References { get; } = new(StringComparer.Ordinal);

    /// <summary>The files of a folder that is imported as one, in order.</summary>
    public IReadOnlyList<string> Files()
    {
        var (files, listing) = ContentHash.List(contentRoot, Path);
        Inputs[Path + "/"] = listing;
        return files;
    }

    public byte[] Bytes() => Bytes(Path);

    public string Text() => Text(Path);

    /// <summary>Reads any file of the content.</summary>
    public byte[] Bytes(string file)
    {
        var bytes = File.ReadAllBytes(System.IO.Path.Combine(contentRoot, file));
        lock (adding) Inputs[file] = ContentHash.Of(bytes);
        return bytes;
    }

    public string Text(string file) => System.Text.Encoding.UTF8.GetString(Bytes(file)).TrimStart('\uFEFF');

    /// <summary>Adds an asset under the source's name unless it has one of its own.</summary>
    public void Add(EngineObject asset)
    {
        if (asset.Name.Length == 0) asset.Name = Name;
        var packed = PackedAsset.Of(asset, FullName);
        lock (adding) Assets.Add(packed);
    }

    /// <summary>Makes several assets side by side and adds them in their order.</summary>
    public void AddAll(IReadOnlyCollection<Func<EngineObject>> makers)
    {
        var packed = new PackedAsset[makers.Count];
        Parallel.ForEach(makers.Index(), item => packed[item.Index] = PackedAsset.Of(item.Item(), FullName));
        lock (adding) Assets.AddRange(packed);
    }

    /// <summary>Adds an asset that the game reads from its text.</summary>
    public void AddText(string kind, string text, string? name = null)
    {
        lock (adding) Assets.Add(PackedAsset.OfText(kind, name ?? Name, FullName, text));
    }

    /// <summary>
    /// Adds a record to a data file that many sources fill, such as "QuestData.xml" with the levels of all cities. The
    /// records stand in the order of their bundles and files below a root named as the file.
    /// </summary>
    public void AddRecord(string file, XElement record) => Records.Add(new DataRecord(file, record.ToString()));

    /// <summary>Reports what is wrong, with its place, as compilers do.</summary>
    public void Report(int line, string text, string? file = null)
    {
        lock (adding) Errors.Add($"{System.IO.Path.Combine(contentRoot, file ?? Path)}({line}): error: {text}");
    }

    private string FullName => "content/" + Path;
}

/// <param name="File">The name of the data file, as the game asks for it.</param>
public sealed record DataRecord(string File, string Text);
