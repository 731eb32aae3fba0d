using System.Text;
using SkiaSharp;

namespace Ostrelle.Engine;

/// <summary>The fonts of the machine, for characters that the design's own typeface lacks.</summary>
internal static class SystemFonts
{
    private static readonly string[] folders =
    [
        "/usr/share/fonts", "/usr/local/share/fonts",
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".local/share/fonts"),
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".fonts"),
    ];

    // Opening them all takes a moment, so it is done when the first such character comes up, and once only.
    private static readonly Lazy<List<SKFont>> files = new(static () =>
        [.. folders.Where(Directory.Exists)
            .SelectMany(static f => Directory.EnumerateFiles(f, "*.*", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true }))
            .Where(static f => Path.GetExtension(f).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
            .OrderByDescending(static f => Merit(Path.GetFileName(f))).ThenBy(static f => f, StringComparer.Ordinal)
            .Select(static f => SKTypeface.FromFile(f)).OfType<SKTypeface>().Select(static t => new SKFont(t))]);

    /// <summary>None when no font has the character. On Linux the drawing library knows no fonts and the files are searched.</summary>
    public static SKTypeface? Find(Rune character)
    {
        if (SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character.Value) is { } match) return match;
        foreach (var font in files.Value)
            if (font.ContainsGlyph(character.Value)) return font.Typeface;
        return null;
    }

    /// <summary>Bold, plain ones made for many scripts look best beside the game's own.</summary>
    private static int Merit(string file)
    {
        var merit = 0;
        if (file.Contains("CJK", StringComparison.Ordinal)) merit += 8;
        if (file.Contains("Sans", StringComparison.Ordinal) || file.Contains("Gothic", StringComparison.Ordinal)) merit += 4;
        if (file.Contains("Bold", StringComparison.Ordinal)) merit += 2;
        if (file.Contains("Mono", StringComparison.Ordinal) || file.Contains("Oblique", StringComparison.Ordinal) || file.Contains("Italic", StringComparison.Ordinal)) merit -= 3;
        return merit;
    }
}
