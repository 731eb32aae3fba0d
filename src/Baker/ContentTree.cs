/*
 * Walks the content folder once, in the constructor, and sorts what it finds into bundles and
 * loose data files. FindBundles goes down through plain folders until it meets a bundle, then
 * Visit gathers that bundle's sources by matching names against the importers' endings. Faults in
 * names or places are collected in Errors instead of thrown, so one walk can show many, and the
 * results are filled in even when there are some.
 */
namespace Ostrelle.Baker;

/// <summary>The content folder as the baker sees it: bundles with their sources, and plain data files.</summary>
public sealed class ContentTree
{
    private readonly string root;
    private readonly List<(string Ending, Importer Importer)> importers;

    public ContentTree(string root, IEnumerable<Importer> importers)
    {
        this.root = root;
        // Longer endings come first because Match takes the first hit: '.x.png' must be tried
        // before '.png', which would also fit.
        this.importers = [.. from i in importers from ending in i.Endings orderby ending.Length descending select (ending, i)];
        FindBundles("");
        // Needs the walk to be over, since it reads the DataFiles that FindBundles fills.
        CheckDataNames();
    }

    /// <summary>The sources by bundle file name, each in the bundle's order.</summary>
    public SortedDictionary<string, List<(Source Source, Importer Importer)>> Bundles { get; } = new(StringComparer.Ordinal);

    public List<string> DataFiles { get; } = [];

    public List<string> Errors { get; } = [];

    /// <summary>Bundles lie at any depth: the folders above them are for people only.</summary>
    private void FindBundles(string folder)
    {
        foreach (var (path, isFolder) in Entries(folder))
            if (path == "builtin") AddBundle(path, BuiltIn.FileName);
            else if (isFolder && path.EndsWith(".gpak", StringComparison.OrdinalIgnoreCase)) AddBundle(path, Path.GetFileName(path));
            else if (isFolder) FindBundles(path);
            else if (path.StartsWith("data/", StringComparison.Ordinal)) DataFiles.Add(path);
            else if (folder.Length > 0) Report(path, "It lies in no bundle: a bundle is a folder 'name.gpak'.");
    }

    private void AddBundle(string folder, string name)
    {
        if (name != name.ToLowerInvariant()) Report(folder, "A bundle's name is lower-case, since the game asks for it so.");
        var sources = new List<(Source, Importer)>();
        Visit(folder, sources);
        // The key is the file name without its folders, so 'a/x.gpak' and 'b/x.gpak' collide; the
        // first one found keeps its sources.
        if (!Bundles.TryAdd(name, sources)) Report(folder, $"There are two bundles named '{name}'.");
    }

    private void Visit(string folder, List<(Source, Importer)> sources)
    {
        foreach (var (name, isFolder) in Entries(folder))
        {
            // A folder is tested with a slash at its end, so that only folder endings can fit it.
            // One that fits becomes a single source and is not entered; others are searched
            // further.
            if (Match(isFolder ? name + "/" : name) is { Importer: { } importer, Ending: var ending })
            {
                var source = new Source(root, name, ending);
                if (source.Name.Contains('.')) Report(name, $"The asset name '{source.Name}' holds a dot: the game would take it for a file.");
                sources.Add((source, importer));
            }
            else if (isFolder) Visit(name, sources);
            else Report(name, $"No importer takes files of this kind; known are {string.Join(" ", importers.Select(i => i.Ending).Order())}.");
        }
    }

    /// <summary>What lies in a folder, but for notes, with its path below the content's root.</summary>
    private IEnumerable<(string Path, bool IsFolder)> Entries(string folder) =>
        from path in Directory.EnumerateFileSystemEntries(Path.Combine(root, folder)).Order(StringComparer.Ordinal)
        let name = Path.GetRelativePath(root, path).Replace('\\', '/')
        where !IsNote(name)
        select (name, Directory.Exists(path));

    /// <summary>
    /// A folder ending must be the folder's whole name: 'icons/' fits 'a.gpak/icons/' but not
    /// 'a.gpak/myicons/'. Without a hit the importer is null, which fails the pattern in Visit.
    /// </summary>
    private (string Ending, Importer? Importer) Match(string name)
    {
        foreach (var (ending, importer) in importers)
            if (ending.EndsWith('/') ? name.EndsWith("/" + ending, StringComparison.Ordinal) : name.EndsWith(ending, StringComparison.Ordinal))
                return (ending, importer);
        return default;
    }

    /// <summary>The game asks for bundles and pictures in lower case and for texts as they are written.</summary>
    private void CheckDataNames()
    {
        foreach (var file in DataFiles)
            if (Path.GetExtension(file).ToLowerInvariant() is ".png" or ".jpg" && file != file.ToLowerInvariant())
                Report(file, "A picture's file name is lower-case, since the game asks for it so.");
        // Each group yields one error, naming its first and last file even if there are more.
        foreach (var same in DataFiles.GroupBy(f => f, StringComparer.OrdinalIgnoreCase).Where(g => g.Count() > 1))
            Report(same.First(), $"'{same.Last()}' differs from it in case only.");
    }

    /// <summary>
    /// Holds for folders too, so nothing below a folder such as '.git' is seen.
    /// </summary>
    private static bool IsNote(string path) => path.EndsWith(".md", StringComparison.Ordinal) || Path.GetFileName(path).StartsWith('.');

    private void Report(string file, string text) => Errors.Add($"{Path.Combine(root, file)}(1): error: {text}");
}
