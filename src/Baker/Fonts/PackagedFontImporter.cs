using System.Reflection;
using System.Text;

namespace Ostrelle.Baker;

/// <summary>
/// Takes font files out of the font package. A ".fonts" file names one a line; each becomes the bytes asset of that name.
/// </summary>
[Imports(".fonts")]
public sealed class PackagedFontImporter : Importer
{
    public override void Import(Source source)
    {
        var package = typeof(PackagedFontImporter).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(a => a.Key == "FontPackage").Value!;
        if (!File.Exists(package))
        {
            source.Report(1, $"The font package is not at '{package}': restore the project.");
            return;
        }
        var fonts = ReadResources(package);
        var lines = source.Text().Split('\n', StringSplitOptions.TrimEntries);
        for (var i = 0; i < lines.Length; i++)
            if (lines[i].Length == 0 || lines[i][0] == '#') continue;
            else if (fonts.TryGetValue(lines[i], out var font)) source.Add(new BytesAsset(font) { Name = lines[i] });
            else source.Report(i + 1, $"The package has no font '{lines[i]}', but {string.Join(", ", fonts.Keys)}.");
    }

    /// <summary>
    /// The package keeps its files in one resource: the index's length, a version, the number of files, for each its
    /// path, offset and size, then the data.
    /// </summary>
    private static Dictionary<string, byte[]> ReadResources(string assembly)
    {
        using var stream = Assembly.LoadFile(assembly).GetManifestResourceStream("!AvaloniaResources")!;
        using var reader = new BinaryReader(stream, Encoding.UTF8);
        var start = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();
        var index = new (string Path, int Offset, int Size)[reader.ReadInt32()];
        for (var i = 0; i < index.Length; i++) index[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
        var fonts = new Dictionary<string, byte[]>();
        foreach (var (path, offset, size) in index.Where(f => f.Path.EndsWith(".ttf", StringComparison.Ordinal)))
        {
            stream.Position = start + offset;
            fonts[Path.GetFileNameWithoutExtension(path)] = reader.ReadBytes(size);
        }
        return fonts;
    }
}
