namespace Ostrelle.Baker;

/// <summary>
/// Takes font files out of the font package. A ".fonts" file names one a line; each becomes the bytes asset of that name.
/// </summary>
[Imports(".fonts")]
public sealed class PackagedFontImporter : Importer
{
    public override void Import(Source source)
    {
        if (!File.Exists(FontPackage.File))
        {
            source.Report(1, $"The font package is not at '{FontPackage.File}': restore the project.");
            return;
        }
        var lines = source.Text().Split('\n', StringSplitOptions.TrimEntries);
        for (var i = 0; i < lines.Length; i++)
            if (lines[i].Length == 0 || lines[i][0] == '#') continue;
            else if (FontPackage.Fonts.TryGetValue(lines[i], out var font)) source.Add(new BytesAsset(font) { Name = lines[i] });
            else source.Report(i + 1, $"The package has no font '{lines[i]}', but {string.Join(", ", FontPackage.Fonts.Keys)}.");
    }
}
