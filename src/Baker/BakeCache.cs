using System.Text.Json;

namespace Ostrelle.Baker;

/// <summary>
/// What earlier bakes made of each source and bundle, so that only what changed is made again. One bake at a time uses
/// it: two builds of the same folder wait for each other.
/// </summary>
public sealed class BakeCache : IDisposable
{
    private readonly string contentRoot;
    private readonly string folder;
    private readonly FileStream turn;
    private readonly State old;
    private readonly State current = new([], []);
    private readonly Dictionary<string, string> inputHashes = [];

    public BakeCache(string contentRoot, string folder)
    {
        this.contentRoot = contentRoot;
        this.folder = folder;
        Directory.CreateDirectory(folder);
        turn = WaitForTurn(Path.Combine(folder, "lock"));
        old = Read();
    }

    public void Dispose() => turn.Dispose();

    private string StateFile => Path.Combine(folder, "state.json");

    /// <summary>The record of a source if neither its inputs nor the importer's code have changed.</summary>
    public BakedSource? Find(Source source, string code)
    {
        if (!old.Sources.TryGetValue(source.Path, out var baked) || baked.Code != code || !File.Exists(FileOf(baked))) return null;
        foreach (var (input, hash) in baked.Inputs)
            if (HashOf(input) != hash) return null;
        return current.Sources[source.Path] = baked;
    }

    public BakedSource Store(Source source, string code)
    {
        var assets = source.Assets.OrderBy(a => a.Name, StringComparer.Ordinal).ThenBy(a => a.Kind, StringComparer.Ordinal).ToList();
        var stamp = ContentHash.Of(source.Path + code + string.Join(";", source.Inputs));
        var baked = new BakedSource(code, source.Inputs, stamp, [.. source.References], [.. assets.Select(a => new BakedAsset(a.Kind, a.Name))], [.. source.Records]);
        using (var stream = File.Create(FileOf(baked))) BundleFile.Write(stream, assets);
        lock (current) current.Sources[source.Path] = baked;
        return baked;
    }

    public IEnumerable<PackedAsset> AssetsOf(BakedSource baked)
    {
        using var stream = File.OpenRead(FileOf(baked));
        return BundleFile.Read(stream);
    }

    /// <summary>The hash of a bundle file that was written from these same contents.</summary>
    public string? FindBundle(string path, string contents) =>
        old.Bundles.GetValueOrDefault(path) is { } bundle && bundle.Contents == contents && File.Exists(path)
            ? (current.Bundles[path] = bundle).Hash
            : null;

    public void StoreBundle(string path, string contents, string hash) => current.Bundles[path] = new WrittenBundle(contents, hash);

    /// <summary>Keeps the records and forgets what no source needs any more.</summary>
    public void Save()
    {
        File.WriteAllText(StateFile, JsonSerializer.Serialize(current));
        var used = current.Sources.Values.Select(FileOf).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(folder, "*.assets"))
            if (!used.Contains(file)) File.Delete(file);
    }

    private static FileStream WaitForTurn(string path)
    {
        for (var tries = 0; ; tries++)
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (tries < 3000)
            {
                Thread.Sleep(100);
            }
    }

    private State Read()
    {
        try
        {
            if (File.Exists(StateFile) && JsonSerializer.Deserialize<State>(File.ReadAllText(StateFile)) is { } state) return state;
        }
        catch (JsonException)
        {
            // A bake that was interrupted: begin anew.
        }
        return new State([], []);
    }

    private string HashOf(string input)
    {
        if (!inputHashes.TryGetValue(input, out var hash)) inputHashes[input] = hash = ContentHash.OfInput(contentRoot, input);
        return hash;
    }

    private string FileOf(BakedSource baked) => Path.Combine(folder, baked.Stamp + ".assets");

    private sealed record State(SortedDictionary<string, BakedSource> Sources, SortedDictionary<string, WrittenBundle> Bundles);

    private sealed record WrittenBundle(string Contents, string Hash);
}

/// <param name="Stamp">Names the cached assets; it changes with the importer's code and all inputs.</param>
/// <param name="References">Assets of other bundles, as "x.gpak/name"; "x.gpak/" is the bundle itself.</param>
public sealed record BakedSource(
    string Code, SortedDictionary<string, string> Inputs, string Stamp, string[] References, BakedAsset[] Assets, DataRecord[] Records);

public sealed record BakedAsset(string Kind, string Name);
