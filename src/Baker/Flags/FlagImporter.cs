using System.Globalization;
using System.Text;

namespace Ostrelle.Baker;

/// <summary>
/// Draws the flags of a table, one texture a line: a name, then layers from back to front, separated by "|". A layer is
/// a shape with its colours and, for some, its place and size as parts of the flag's width and height.
/// </summary>
[Imports(".flags", With = "Art Fonts")]
public sealed class FlagImporter : Importer
{
    private const int Width = 96;
    private const int Height = 64;

    private static readonly char[] blanks = [' ', '\t', '\r'];

    public override void Import(Source source)
    {
        var colors = new Dictionary<string, string>();
        var lines = source.Text().Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split(blanks, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            try
            {
                if (words[0] == "color") colors[words[1]] = words[2];
                else source.Add(Draw(words[0], string.Join(' ', words[1..]), colors));
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or KeyNotFoundException)
            {
                source.Report(i + 1, $"'{lines[i].Trim()}' is no flag: {e.Message}");
            }
        }
    }

    private static Texture Draw(string name, string layers, Dictionary<string, string> colors)
    {
        var svg = new StringBuilder($"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {Width} {Height}">
            <defs><clipPath id="edge"><rect width="{Width}" height="{Height}" rx="8"/></clipPath></defs><g clip-path="url(#edge)">
            """);
        foreach (var layer in layers.Split('|', StringSplitOptions.TrimEntries)) svg.Append(new FlagLayer(layer, colors, Width, Height).ToSvg());
        svg.Append(CultureInfo.InvariantCulture, $"""
            </g><rect x="1" y="1" width="{Width - 2}" height="{Height - 2}" rx="7" fill="none" stroke="#0A1326" stroke-opacity="0.35" stroke-width="2"/></svg>
            """);
        using var bitmap = new Drawing(name, svg.ToString()).Render(2);
        var texture = Pictures.ToTexture(bitmap);
        texture.Name = name;
        return texture;
    }
}
