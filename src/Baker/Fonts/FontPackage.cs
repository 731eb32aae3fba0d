using System.Reflection;
using System.Text;

namespace Ostrelle.Baker;

/// <summary>The font files inside the font package, by name.</summary>
public static class FontPackage
{
    private static readonly Lazy<Dictionary<string, byte[]>> fonts = new(Read);

    public static string File { get; } =
        typeof(FontPackage).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(a => a.Key == "FontPackage").Value!;

    public static IReadOnlyDictionary<string, byte[]> Fonts => fonts.Value;

    /// <summary>
    /// The package keeps its files in one resource: the index's length, a version, the number of files, for each its
    /// path, offset and size, then the data.
    /// </summary>
    private static Dictionary<string, byte[]> Read()
    {
        using var stream = Assembly.LoadFile(File).GetManifestResourceStream("!AvaloniaResources")!;
        using var reader = new BinaryReader(stream, Encoding.UTF8);
        var start = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();
        var index = new (string Path, int Offset, int Size)[reader.ReadInt32()];
        for (var i = 0; i < index.Length; i++) index[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
        var found = new Dictionary<string, byte[]>();
        foreach (var (path, offset, size) in index.Where(f => f.Path.EndsWith(".ttf", StringComparison.Ordinal)))
        {
            stream.Position = start + offset;
            found[Path.GetFileNameWithoutExtension(path)] = reader.ReadBytes(size);
        }
        return found;
    }
}
