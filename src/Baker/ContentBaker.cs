/*
 * Bakes source files into bundles, data files and a manifest, skipping what the cache knows
 * already. Run builds the content tree, imports the other sources in parallel, and calls Write
 * only while the shared error list is empty. Write checks names and data first, then writes the
 * bundles, the manifest with their hashes and the list of shipped files, and last deletes from the
 * output folder what this run didn't note as its own. The cache works on two levels: by source and
 * importer code for imports, by contents for bundles.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Text;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Turns the content folder into the data folder that ships beside the program.</summary>
/// <param name="more">Importers beside the baker's own.</param>
public sealed class ContentBaker(string content, string output, string cacheFolder, params Importer[] more) : IDisposable
{
    private readonly ConcurrentBag<string> errors = [];
    private readonly BakeCache cache = new(content, cacheFolder);
    private readonly HashSet<string> written = [];

    /// <summary>Where the baker's own code lies.</summary>
    internal static string CodeFolder { get; } = Path.GetDirectoryName(ThisFile())!;

    private string Files => Path.Combine(output, "en-US", "Data");

    /// <summary>How many sources the last run imported; the others were as before.</summary>
    public int Imported { get; private set; }

    public void Dispose() => cache.Dispose();

    /// <summary>Bakes what has changed. The answer says what is wrong; nothing is written then.</summary>
    public IReadOnlyList<string> Run()
    {
        var tree = new ContentTree(content, [.. FindImporters(), .. more]);
        foreach (var error in tree.Errors) errors.Add(error);
        var baked = Import(tree);
        if (errors.IsEmpty) Write(tree, baked);
        // Saved even after errors, so that sources which did import need not be imported again.
        cache.Save();
        return [.. errors.Order(StringComparer.Ordinal)];
    }

    /// <summary>
    /// An importer needs a constructor without parameters to be made here. One instance serves many
    /// sources, perhaps several at a time, so it must not keep the state of one import in fields.
    /// </summary>
    private static IEnumerable<Importer> FindImporters() =>
        typeof(Importer).Assembly.GetTypes()
            .Where(t => !t.IsAbstract && t.IsAssignableTo(typeof(Importer)))
            .Select(t => (Importer)Activator.CreateInstance(t)!);

    private ConcurrentDictionary<Source, BakedSource> Import(ContentTree tree)
    {
        var codes = new Dictionary<Importer, string>();
        var baked = new ConcurrentDictionary<Source, BakedSource>();
        var changed = new List<(Source Source, Importer Importer, string Code)>();
        foreach (var (source, importer) in tree.Bundles.Values.SelectMany(s => s))
        {
            if (!codes.TryGetValue(importer, out var code)) codes[importer] = code = HashOfCode(importer);
            if (cache.Find(source, code) is { } known) baked[source] = known;
            else changed.Add((source, importer, code));
        }
        Imported = changed.Count;
        // NoBuffering hands out items one by one; otherwise a thread could take a batch and leave
        // small imports waiting behind a slow one.
        Parallel.ForEach(Partitioner.Create(changed, EnumerablePartitionerOptions.NoBuffering), item =>
        {
            var (source, importer, code) = item;
            try
            {
                importer.Import(source);
            }
            catch (Exception e)
            {
                source.Report(1, $"{e.GetType().Name}: {e.Message}");
            }
            foreach (var error in source.Errors) errors.Add(error);
            // A source with errors gets no entry in baked, which is why Write, which looks up
            // every source, may run only without errors.
            if (source.Errors.Count == 0) baked[source] = cache.Store(source, code);
        });
        return baked;
    }

    /// <summary>The code that an importer works with, and what all of them share.</summary>
    private static string HashOfCode(Importer importer) =>
        ContentHash.Of(string.Concat(importer.CodeFolders.Select(static folder => ContentHash.OfCode(folder, withInner: true)))
            + ContentHash.OfCode(CodeFolder, withInner: false) + ContentHash.OfCode(Path.Combine(CodeFolder, "..", "Engine", "Assets", "Formats"), withInner: true));

    /// <summary>
    /// The compiler puts in the path of the calling source file, so CodeFolder points to where the
    /// code lay when it was built.
    /// </summary>
    private static string ThisFile([CallerFilePath] string file = "") => file;

    private void Write(ContentTree tree, ConcurrentDictionary<Source, BakedSource> baked)
    {
        Directory.CreateDirectory(Files);
        var bundles = tree.Bundles.ToDictionary(b => b.Key, b => b.Value.ConvertAll(s => baked[s.Source]));
        // The built-in bundle is taken out before the manifest is made: it goes to the output
        // folder itself and isn't listed there.
        if (!bundles.Remove(BuiltIn.FileName, out var builtIn)) builtIn = [];
        CheckNames(tree, baked);
        var data = GatherData(tree, baked);
        // The two calls above can add errors of their own; this is the last point before files are
        // written.
        if (!errors.IsEmpty) return;

        var needs = Dependencies.Find(bundles);
        // Making the entries writes the bundles, since the manifest needs the hash of every
        // finished file.
        var manifest = new BundleManifest(bundles.ToDictionary(
            b => b.Key, b => new BundleManifest.Entry(WriteBundle(Path.Combine(Files, b.Key), b.Value), needs[b.Key])))
        {
            Name = BundleManifest.AssetName,
        };
        WriteBundle(Path.Combine(Files, BundleManifest.FileName), [], PackedAsset.Of(manifest));
        foreach (var (name, bytes) in data) WriteData(name, bytes);
        WriteBundle(Path.Combine(output, BuiltIn.FileName), builtIn, ListShipped(data, manifest));
        // WriteBundle and WriteData have noted their targets by now. The output folder belongs to
        // the baker alone: a file put there by hand is deleted.
        foreach (var file in Directory.EnumerateFiles(output, "*", SearchOption.AllDirectories))
            if (!written.Contains(file)) File.Delete(file);
    }

    private void CheckNames(ContentTree tree, ConcurrentDictionary<Source, BakedSource> baked)
    {
        // Names clash without regard to case, but only within one bundle and one kind: Ball and
        // ball of the same kind can't share a bundle.
        foreach (var sources in tree.Bundles.Values)
            foreach (var same in sources.SelectMany(s => baked[s.Source].Assets.Select(asset => (asset.Kind, asset.Name, s.Source.Path)))
                .GroupBy(a => (a.Kind, a.Name.ToLowerInvariant())).Where(g => g.Count() > 1))
                errors.Add($"{Path.Combine(content, same.Last().Path)}(1): error: There are {same.Count()} assets of kind {same.Key.Kind} named '{same.First().Name}'.");
    }

    /// <summary>The plain data files by name, and those that sources fill together.</summary>
    private SortedDictionary<string, byte[]> GatherData(ContentTree tree, ConcurrentDictionary<Source, BakedSource> baked)
    {
        var data = new SortedDictionary<string, byte[]>(StringComparer.Ordinal);
        foreach (var file in tree.DataFiles.Where(f => TableOf(f) is null)) data[Path.GetRelativePath("data", file)] = File.ReadAllBytes(Path.Combine(content, file));
        // The parts data/x.csv/a.csv and data/x.csv/b.csv become one entry x.csv, in the order in
        // which the tree gives them.
        foreach (var parts in tree.DataFiles.Where(f => TableOf(f) is not null).GroupBy(f => TableOf(f)!)) data[parts.Key] = JoinTables(parts);
        foreach (var file in tree.Bundles.Values.SelectMany(s => s).SelectMany(s => baked[s.Source].Records).GroupBy(r => r.File, r => r.Text))
        {
            // Records take their place in the file, counted from 1, so the third one has
            // PlaceInFile replaced by 3.
            var records = file.Select((text, i) => XElement.Parse(text.Replace(Source.PlaceInFile, $"{i + 1}", StringComparison.Ordinal)));
            var root = new XElement(Path.GetFileNameWithoutExtension(file.Key), records);
            if (!data.TryAdd(file.Key, Encoding.UTF8.GetBytes(root.ToString())))
                errors.Add($"{Path.Combine(content, "data", file.Key)}(1): error: This file is written from other sources; it can't lie here as well.");
        }
        return data;
    }

    /// <summary>The name of the table if the file is a part of one, which is a folder named like a data file.</summary>
    private static string? TableOf(string file) =>
        Path.GetFileName(Path.GetDirectoryName(file)) is { } folder && folder.EndsWith(".csv", StringComparison.Ordinal) ? folder : null;

    /// <summary>All parts name their columns alike, so that each can be read by itself; the table names them once.</summary>
    private byte[] JoinTables(IEnumerable<string> parts)
    {
        var table = new StringBuilder();
        var columns = "";
        foreach (var part in parts)
        {
            // Line ends are made alike first, or column lines with the same names could differ.
            var text = File.ReadAllText(Path.Combine(content, part)).ReplaceLineEndings("\n");
            var first = text[..(text.IndexOf('\n') + 1)];
            if (table.Length == 0) table.Append(columns = first);
            else if (first != columns) errors.Add($"{Path.Combine(content, part)}(1): error: The columns differ from those of the table's other parts: {columns}");
            table.Append(text, first.Length, text.Length - first.Length);
            // Without this, the last row would run together with the next part's first row.
            if (!text.EndsWith('\n')) table.Append('\n');
        }
        return Encoding.UTF8.GetBytes(table.ToString());
    }

    /// <summary>The files that ship with the game and their hashes, which a content update compares.</summary>
    private PackedAsset ListShipped(IReadOnlyDictionary<string, byte[]> data, BundleManifest manifest)
    {
        var files = manifest.Bundles.Select(b => (Name: b.Key, b.Value.Hash))
            .Concat(data.Select(f => (Name: Path.GetFileName(f.Key), Hash: ContentHash.Of(f.Value))));
        var list = new XElement("ShippedAssets", new XElement("Assets",
            files.Select(f => new XElement("Asset", new XElement("Name", f.Name), new XElement("Hash", f.Hash)))));
        return PackedAsset.OfText(nameof(TextAsset), "BundledAssets", "", list.ToString());
    }

    /// <summary>Writes a bundle unless it holds the same as before; the answer is the file's hash.</summary>
    private string WriteBundle(string path, List<BakedSource> sources, params PackedAsset[] more)
    {
        // Noted before the early return below, or an unchanged bundle would be deleted at the end
        // of Write.
        written.Add(path);
        // This hash is of what goes in: format mark, source stamps and extra assets, in order. The
        // answer's hash is of the finished file, so a bundle needn't be built to know that it is
        // the same.
        var contents = ContentHash.Of(BundleFile.Mark + string.Join(' ', sources.Select(s => s.Stamp).Concat(more.Select(a => ContentHash.Of(a.Data)))));
        if (cache.FindBundle(path, contents) is { } same) return same;
        using var stream = new MemoryStream();
        BundleFile.Write(stream, [.. sources.SelectMany(cache.AssetsOf), .. more]);
        var bytes = stream.GetBuffer().AsSpan(0, (int)stream.Length);
        Replace(path, bytes);
        var hash = ContentHash.Of(bytes);
        // Stored after the file is in place, so that a failed write isn't remembered as done.
        cache.StoreBundle(path, contents, hash);
        return hash;
    }

    private void WriteData(string name, byte[] bytes)
    {
        var target = Path.Combine(Files, name);
        written.Add(target);
        if (!File.Exists(target) || !bytes.AsSpan().SequenceEqual(File.ReadAllBytes(target))) Replace(target, bytes);
    }

    /// <summary>Programs that run keep the old file, and links to it stay whole.</summary>
    private static void Replace(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // The new file is written in full beside the old one and then takes its name, so a reader
        // doesn't meet half a file.
        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
    }
}
