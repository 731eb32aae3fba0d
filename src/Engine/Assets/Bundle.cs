using Microsoft.Win32.SafeHandles;

namespace Ostrelle.Engine;

/// <summary>
/// A file of assets, found by name whatever the case. An asset is read at its first use; a broken one gives a message
/// and reads as none. "other.gpak/name" finds an asset of a bundle in the same folder. Where several assets have one name
/// and no type is asked for, the template goes first: it brings the others along.
/// </summary>
public sealed partial class Bundle : Asset
{
    /// <summary>The bundle of what all screens share. Its assets need no prefix, nor do fonts.</summary>
    public const string SharedName = "common.gpak";

    // Loads may run beside the frame. One lock for all bundles, since their assets refer to each other; it is not
    // needed for what has been read already, nor for what refers to nothing: the frame hardly ever waits for a load.
    private static readonly Lock reading = new();
    private static readonly Lock opening = new();
    private static readonly Dictionary<string, Bundle> open = [];

    private readonly Lock file = new();
    private readonly Stream stream;
    private readonly string? folder;
    private readonly List<BundleEntry> entries;
    private readonly Dictionary<string, List<BundleEntry>> byName = new(StringComparer.OrdinalIgnoreCase);
    private Bundle? shared;
    private bool isReadLate;

    private Bundle(string name, Stream stream, string? folder)
    {
        Name = name;
        this.stream = stream;
        this.folder = folder;
        entries = BundleFile.ReadIndex(stream);
        foreach (var entry in entries)
            if (!byName.TryGetValue(entry.Name, out var same)) byName[entry.Name] = [entry];
            else same.Insert(entry.Format is TemplateFormat ? 0 : same.Count, entry);
    }

    /// <summary>The file once more, for what is read after the bundle was closed: open as long as an asset may need it. None for a downloaded bundle.</summary>
    private SafeFileHandle? Lasting { get; init; }

    public override long SizeInBytes => stream.CanRead ? stream.Length : 0;

    /// <summary>The assets' names in the bundle's own order.</summary>
    public IEnumerable<string> Names => entries.Select(e => e.Name);

    /// <summary>The file in the content that an asset was made from, for messages.</summary>
    internal string SourceOf(string name) => byName[name][0].Source;

    /// <summary>The bundle of what all screens share, if there is one. It is asked for with each name that a template holds.</summary>
    internal Bundle? Shared => shared is { stream.CanRead: true } ? shared : shared = File.Exists(PathOf(SharedName)) ? Neighbour(SharedName) : null;

    /// <summary>An asset that a text names: of this bundle, shared by all screens, or built in.</summary>
    internal EngineObject? Find(Type type, string name)
    {
        if (Get(type, name) is { } own) return own;
        if (name.Contains('/')) return null;
        if (type == typeof(Font)) return Font.Find(name);
        return Shared is { } shared && shared.Get(type, name) is { } common ? common : BuiltIn.Get(type, name);
    }

    /// <summary>Opens a bundle file, or gives the open one. None with an error text when it is missing or broken.</summary>
    public static Bundle? Open(string path, out string error)
    {
        lock (opening)
        {
            path = Path.GetFullPath(path);
            error = "";
            if (open.TryGetValue(path, out var known) && known) return known;
            FileStream? file = null;
            try
            {
                file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
                return open[path] = new Bundle(Path.GetFileName(path), file, Path.GetDirectoryName(path))
                {
                    Lasting = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete),
                };
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                if (file is not null) file.Dispose();
                error = $"The bundle '{path}' can't be read: {e.Message}";
                return null;
            }
        }
    }

    /// <summary>Whether a bundle file is there from its first byte to its last.</summary>
    public static bool IsWhole(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            BundleFile.ReadIndex(file);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>Opens a bundle that was downloaded.</summary>
    public static Bundle? Read(string name, byte[] bytes, out string error)
    {
        try
        {
            error = "";
            return new Bundle(name, new MemoryStream(bytes), null);
        }
        catch (InvalidDataException e)
        {
            error = $"The bundle '{name}' can't be read: {e.Message}";
            return null;
        }
    }

    public bool Contains(string name) => byName.ContainsKey(name);

    /// <summary>The same instance each time; none when the bundle has no such asset of this type.</summary>
    public T? Get<T>(string name) where T : EngineObject => (T?)Get(typeof(T), name);

    public EngineObject? Get(Type type, string name)
    {
        if (name.LastIndexOf('/') is > 0 and var slash) return Neighbour(name[..slash])?.Get(type, name[(slash + 1)..]);
        if (byName.TryGetValue(name, out var same))
            foreach (var entry in same)
                if (entry.Format.AssetType.IsAssignableTo(type) && Take(entry) is { } asset) return asset;
        return type == typeof(AtlasSprite) ? FindSprite(name) : null;
    }

    /// <summary>An asset that is read only when it is needed: by then the bundle may have been closed, and is opened anew.</summary>
    internal T? GetLate<T>(string name) where T : EngineObject
    {
        if (Get<T>(name) is { } asset) return asset;
        return stream.CanRead || folder is null ? null : Open(Path.Combine(folder, Name), out _)?.Get<T>(name);
    }

    /// <summary>All assets of a type, in the bundle's own order.</summary>
    public List<T> GetAll<T>() where T : EngineObject
    {
        var found = new List<T>();
        foreach (var entry in entries)
            if (entry.Format.AssetType.IsAssignableTo(typeof(T)) && Take(entry) is T asset) found.Add(asset);
        return found;
    }

    /// <summary>The templates that have been read: copies of them may come into the scene at any moment.</summary>
    internal static List<SceneObject> FindTemplates()
    {
        lock (opening)
            return [.. open.Values.SelectMany(static bundle => bundle.entries).Select(static entry => entry.Asset).OfType<SceneObject>()];
    }

    /// <summary>What nobody uses can be freed, and is read again at its next use.</summary>
    internal static void LetGoOfUnused()
    {
        lock (opening)
            foreach (var bundle in open.Values)
                if (bundle.stream.CanRead) bundle.entries.ForEach(static entry => entry.LetGo());
    }

    /// <summary>Lets go of the file, and of the assets too unless those already taken should still be found here.</summary>
    public void Unload(bool withAssets)
    {
        if (withAssets) Unload();
        else CloseFile();
    }

    /// <summary>Assets that are still in use live on; they are freed when nothing refers to them.</summary>
    protected override void Release()
    {
        CloseFile();
        entries.Clear();
        byName.Clear();
    }

    private void CloseFile()
    {
        lock (reading)
            lock (file)
            {
                stream.Dispose();
                if (!isReadLate) Lasting?.Dispose();
            }
        lock (opening)
        {
            foreach (var (path, bundle) in open)
                if (ReferenceEquals(bundle, this)) open.Remove(path);
        }
    }

    private AtlasSprite? FindSprite(string name)
    {
        foreach (var atlas in GetAll<Atlas>())
            if (atlas.Find(name) is { } sprite) return sprite;
        return null;
    }

    private Bundle? Neighbour(string name)
    {
        if (name.Equals(Name, StringComparison.OrdinalIgnoreCase)) return this;
        var bundle = Open(PathOf(name.ToLowerInvariant()), out var error);
        if (error.Length > 0) Log.Error(error);
        return bundle;
    }

    /// <summary>Bundles lie side by side; a built-in or downloaded one refers to those that ship.</summary>
    private string PathOf(string neighbour)
    {
        var beside = Path.Combine(folder ?? "", neighbour);
        return folder is not null && File.Exists(beside) ? beside : Path.Combine(ShippedData.Files, neighbour);
    }

    private EngineObject? Take(BundleEntry entry)
    {
        var asset = Load(entry);
        if (!entry.IsTaken && asset is DataAsset record) Guard.Run(record, static r => r.RunLoaded());
        entry.IsTaken = true;
        return asset;
    }

    private EngineObject? Load(BundleEntry entry)
    {
        if (entry.IsAtHand(out var asset)) return asset;
        lock (entry.Format.StandsAlone ? entry.Loading : reading)
        {
            if (entry.IsAtHand(out asset) || entry.IsUnderWay) return asset;
            try
            {
                using var reader = ReaderOf(entry);
                if (reader is null) return null;
                entry.Begin();
                asset = entry.Format.ReadAny(reader);
                if (asset is { Name: "" }) asset.Name = entry.Name;
                // From here on others take it without a lock.
                entry.Asset = asset;
            }
            catch (Exception e)
            {
                Log.Error($"'{Name}/{entry.Name}' can't be read: {e.Message}");
            }
            entry.Finish();
            return asset;
        }
    }

    /// <summary>None once the file is closed.</summary>
    private AssetReader? ReaderOf(BundleEntry entry)
    {
        var head = GC.AllocateUninitializedArray<byte>(Math.Min(entry.Length, entry.Format.Head));
        var (place, length) = (entry.Offset + head.Length, entry.Length - head.Length);
        var rest = GC.AllocateUninitializedArray<byte>(Lasting is null ? length : 0);
        lock (file)
        {
            if (!stream.CanRead) return null;
            stream.Position = entry.Offset;
            stream.ReadExactly(head);
            stream.ReadExactly(rest);
            isReadLate |= head.Length < entry.Length;
        }
        return new AssetReader(this, entry, head, Lasting is { } lasting ? () => new FilePart(lasting, place, length) : () => new MemoryStream(rest));
    }
}
