using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Ostrelle.Game.Tests;

/// <summary>What the game ships, and the list of what it names but does not ship yet.</summary>
internal static partial class ShippedContent
{
    /// <summary>Assets and whole bundles that later work brings. A line goes as soon as its asset is there.</summary>
    public static string[] ToCome([CallerFilePath] string here = "") =>
        [.. File.ReadAllLines(Path.Combine(Path.GetDirectoryName(here)!, "ToCome.txt")).Where(line => line.Length > 0 && line[0] != '#')];

    public static IEnumerable<(string File, Bundle Bundle)> Bundles() =>
        Directory.GetFiles(ShippedData.Folder, "*.gpak", SearchOption.AllDirectories).Order()
            .Select(file => (Path.GetRelativePath(ShippedData.Folder, file), Bundle.Open(file, out _)!));

    /// <summary>Whether "bundle.gpak/Asset" ships or is on the list.</summary>
    public static bool IsKnown(string path) => Ships(path) || ToCome().Any(entry => path.StartsWith(entry, StringComparison.OrdinalIgnoreCase));

    public static bool Ships(string path)
    {
        var slash = path.IndexOf('/');
        var file = Path.Combine(ShippedData.Files, path[..slash].ToLowerInvariant());
        if (!File.Exists(file) || Bundle.Open(file, out _) is not { } bundle) return false;
        var asset = path[(slash + 1)..];
        return asset.Length == 0 || bundle.Contains(asset);
    }

    /// <summary>All texts of the form "bundle.gpak/Asset" in the game's sources, with their place.</summary>
    public static IEnumerable<(string Path, string Place)> NamedInSources() =>
        from file in Sources() from Match match in AssetPath().Matches(File.ReadAllText(file)) select (match.Groups[1].Value, Path.GetFileName(file));

    /// <summary>The keys of the texts that the game's sources show. Some are put together, and only begin here.</summary>
    public static IEnumerable<string> TextsInSources() =>
        from file in Sources() from Match use in TextUse().Matches(File.ReadAllText(file)) from Match key in TextKey().Matches(use.Value) select key.Groups[1].Value;

    private static IEnumerable<string> Sources([CallerFilePath] string here = "") =>
        Directory.GetFiles(Path.GetFullPath("../../../src/Game", Path.GetDirectoryName(here)!), "*.cs", SearchOption.AllDirectories).Where(static file => !file.Contains("/obj/"));

    [GeneratedRegex("\"([\\w-]+\\.gpak/[^\"{]*)\"")]
    private static partial Regex AssetPath();

    [GeneratedRegex(@"\b(Localization\.Get|ShowPanel|PopupData)\b[^;]*;")]
    private static partial Regex TextUse();

    [GeneratedRegex("\"([a-z][a-z0-9]*_[a-z0-9_]+)\"")]
    private static partial Regex TextKey();
}
