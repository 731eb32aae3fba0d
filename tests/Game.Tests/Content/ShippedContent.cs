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

    /// <summary>The keys of the texts that the game's sources show. Some are put together, and only begin here: these are no whole ones.</summary>
    public static IEnumerable<(string Key, bool IsWhole)> TextsInSources()
    {
        var sources = Sources().Select(File.ReadAllText).ToList();
        var asked = from source in sources from Match look in LookedUp().Matches(source) from Match key in Literal().Matches(InnerCall().Replace(look.Groups[1].Value, "")) select key;
        var handedOn = from source in sources from Match use in TextUse().Matches(source) from Match key in TextKey().Matches(use.Value) select key;
        return asked.Concat(handedOn).Select(static key => (key.Groups[1].Value, key.Groups[2].Value == "\""));
    }

    /// <summary>The fields whose values the game's sources look up as keys. Ids and names are keys only among goods.</summary>
    public static HashSet<string> FieldsOfKeys() =>
        [.. from file in Sources() from Match look in LookedUpField().Matches(File.ReadAllText(file)) select look.Groups[1].Value];

    /// <summary>Those of the texts that the game's sources don't hold, such as a key that nobody asks for.</summary>
    public static IEnumerable<string> MissingInSources(IEnumerable<string> texts)
    {
        var sources = string.Concat(Sources().Select(File.ReadAllText));
        return texts.Where(text => !sources.Contains($"\"{text}\"", StringComparison.Ordinal));
    }

    /// <summary>Those of the names that no screen, scene, stadium or figure's clip holds.</summary>
    public static IEnumerable<string> MissingInContent(IEnumerable<string> names, [CallerFilePath] string here = "")
    {
        var files = Directory.GetFiles(Path.GetFullPath("../../../content", Path.GetDirectoryName(here)!), "*", SearchOption.AllDirectories)
            .Where(static file => Path.GetExtension(file) is ".xml" or ".stadium" or ".txt");
        return names.Except(files.SelectMany(static file => Word().Matches(File.ReadAllText(file))).Select(static word => word.Value));
    }

    /// <summary>The clips that the game's sources play by name, also where a constant of the class holds it.</summary>
    public static IEnumerable<string> ClipsInSources() =>
        from type in Sources().GroupBy(static file => Path.GetFileName(file).Split('.')[0])
        let source = string.Concat(type.Select(File.ReadAllText))
        from Match play in PlayedClip().Matches(source)
        let name = play.Groups[1].Value
        let constant = Regex.Match(source, $"const string {name} = \"(.+)\";").Groups[1].Value
        select name[0] == '"' ? name.Trim('"') : constant into clip
        where clip.Length > 0
        select clip;

    /// <summary>All clips of screens and figures, and the states of the graphs that play them.</summary>
    public static IEnumerable<string> Clips() => Bundles().SelectMany(static file => file.Bundle.GetAll<EngineObject>()).SelectMany(static asset => asset switch
    {
        SceneObject root => root.GetAllInChildren<Anim3D>(includeInactive: true).SelectMany(static clips => clips._Anims).Select(static clip => clip._Name),
        ClipGraph graph => graph.States.Select(static state => state.Name),
        Clip clip => [clip.Name],
        _ => Enumerable.Empty<string>(),
    });

    /// <summary>Without the scenes that only developers see.</summary>
    private static IEnumerable<string> Sources([CallerFilePath] string here = "") =>
        ((string[])["Game", "Desktop"]).SelectMany(folder => Directory.GetFiles(Path.GetFullPath("../../../src/" + folder, Path.GetDirectoryName(here)!), "*.cs", SearchOption.AllDirectories))
            .Where(static file => !file.Contains("/obj/") && !file.Contains("/Showcase/"));

    [GeneratedRegex("\"([\\w-]+\\.gpak/[^\"{]*)\"")]
    private static partial Regex AssetPath();

    [GeneratedRegex(@"[\w-]+")]
    private static partial Regex Word();

    [GeneratedRegex("""
        \.(?:Play|SilentPlay|PlayReverse|FadeTo)\(("[^"]+"|\w+)[,)]
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex PlayedClip();

    [GeneratedRegex(@"\b(Localization\.Get|ShowPanel|PopupData)\b[^;]*;")]
    private static partial Regex TextUse();

    [GeneratedRegex("""
        "([a-z][a-z0-9]*_[a-z0-9_]+)("\ \+|")
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex TextKey();

    /// <summary>All between the brackets, with the brackets inside.</summary>
    [GeneratedRegex("""
        \bLocalization\.Get\( ( (?> [^()"] | "[^"]*" | (?<open>\() | (?<-open>\)) )* (?(open)(?!)) ) \)
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex LookedUp();

    [GeneratedRegex(@"\w\([^()]*\)")]
    private static partial Regex InnerCall();

    [GeneratedRegex("""
        "([^"{]+)(\{[^"]*"|"\ \+|")
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Literal();

    [GeneratedRegex(@"\bLocalization\.Get\((?:\w+\.)*(?!(?:ID|_?[nN]ame)\))(\w+)\)")]
    private static partial Regex LookedUpField();
}
