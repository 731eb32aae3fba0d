using System.Text;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>What players get is the developers' data without the phrase that opens the developers' console: it would give them everything.</summary>
public static class PlayersData
{
    private const string Phrase = "ConsolePassword";

    /// <summary>Changes a copy of the baked data.</summary>
    public static void Make(string data)
    {
        using var file = new FileStream(Path.Combine(data, BuiltIn.FileName), FileMode.Open);
        var assets = BundleFile.Read(file).ConvertAll(WithoutPhrase);
        file.SetLength(0);
        BundleFile.Write(file, assets);
    }

    private static PackedAsset WithoutPhrase(PackedAsset asset)
    {
        if (asset.Kind != nameof(TextAsset) || Encoding.UTF8.GetString(asset.Data) is var text && !text.Contains(Phrase)) return asset;
        var product = XDocument.Parse(text.TrimStart('\uFEFF'));
        product.Root!.Element(Phrase)?.Remove();
        return PackedAsset.OfText(asset.Kind, asset.Name, asset.Source, product.ToString());
    }
}
