using System.Xml;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>A list of all that can be worn: sets of garments with what is printed on them, and single articles.</summary>
internal sealed class WardrobeFile
{
    public required XElement Root { get; init; }
    public required IReadOnlyList<KitSet> Sets { get; init; }

    public static WardrobeFile Read(Source source, string file)
    {
        var root = XDocument.Parse(source.Text(file), LoadOptions.SetLineInfo).Root!;
        var motifs = root.Elements("motif").ToDictionary(
            static motif => (string)motif.Attribute("id")!,
            static motif => new Motif([.. motif.Elements("path").Select(path => ((int)path.Attribute("color")!, path.Value))]));
        return new WardrobeFile { Root = root, Sets = [.. root.Elements("set").Select(set => KitSet.Read(set, motifs, Report))] };

        void Report(XElement place, string text) => source.Report(((IXmlLineInfo)place).LineNumber, text, file);
    }
}
