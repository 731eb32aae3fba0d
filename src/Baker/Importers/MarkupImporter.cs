using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Screens, scenes, materials and data assets: texts that the game reads when it first uses them.</summary>
[Imports(".ui.xml .scene.xml .material.xml .data.xml")]
public sealed partial class MarkupImporter : Importer
{
    public const string Template = "Template";

    public override void Import(Source source)
    {
        var text = Palette.Fill(source, source.Text(), source.Path);
        try
        {
            var root = XDocument.Parse(text).Root!.Name.LocalName;
            source.AddText(KindOf(source.Ending, root), text);
        }
        catch (XmlException e)
        {
            source.Report(e.LineNumber, e.Message);
            return;
        }
        foreach (Match reference in Reference().Matches(text)) source.References.Add(reference.Groups[1].Value);
        if (source.Ending == ".ui.xml") source.References.UnionWith([Bundle.SharedName + "/", Font.BundleName + "/"]);
    }

    /// <summary>A data asset's kind is its class, which the root element names.</summary>
    private static string KindOf(string ending, string root) => ending switch
    {
        ".material.xml" => nameof(Material),
        ".data.xml" => root,
        _ => root == "parts" ? nameof(TextAsset) : Template,
    };

    [GeneratedRegex("""["'>]([a-z0-9]+\.gpak/[^"'<>/]+)["'<]""")]
    private static partial Regex Reference();
}
