using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Writes the game's two catalogues, of articles and of whole outfits, from the list of all that can be worn.</summary>
[Imports(".wardrobe", With = "Figures Art Fonts")]
public sealed class WardrobeImporter : Importer
{
    /// <summary>The prices of a kind by rarity: coins for common and rare articles, crowns for premium ones.</summary>
    private static readonly Dictionary<string, (int Common, int Rare, int Premium)> prices = new()
    {
        ["shirts"] = (200, 500, 40), ["shorts"] = (120, 350, 25), ["socks"] = (100, 300, 20), ["shoes"] = (180, 450, 35),
        ["hair"] = (150, 400, 30), ["balls"] = (200, 500, 40), ["skins"] = (150, 400, 30), ["facialStyles"] = (100, 300, 20),
    };

    public override void Import(Source source)
    {
        var wardrobe = WardrobeFile.Read(source, source.Path);
        if (source.Errors.Count > 0) return;
        var catalogue = new XElement("ArticleCatalogue", prices.Keys.Select(kind =>
            new XElement(kind, OfSets(wardrobe, kind).Concat(wardrobe.Root.Elements(kind).Elements()).Select(article => Complete(article, kind)))));
        source.AddText(catalogue.Name.LocalName, catalogue.ToString(), catalogue.Name.LocalName);
        var outfits = new XElement("OutfitCatalogue", new XElement("outfits", wardrobe.Sets.Where(static set => set.Outfit.Length > 0).Select(Outfit)));
        source.AddText(outfits.Name.LocalName, outfits.ToString(), outfits.Name.LocalName);
    }

    private static IEnumerable<XElement> OfSets(WardrobeFile wardrobe, string kind)
    {
        var (garment, noun) = kind switch { "shirts" => ("Shirt", "Shirt"), "shorts" => ("Shorts", "Shorts"), "socks" => ("Socks", "Socks"), "shoes" => ("Shoes", "Boots"), _ => ("", "") };
        if (garment.Length == 0) yield break;
        foreach (var set in wardrobe.Sets)
        {
            var article = new XElement("item", new XAttribute("ID", set.IdOf(garment)), new XAttribute("name", $"{set.Name} {noun}"), new XAttribute("_RarityType", set.Rarity));
            if (set.Ships) article.Add(new XAttribute("isShippedWithApp", true));
            if (set == wardrobe.Sets[0]) article.Add(new XAttribute("defaultItem", true));
            // All shoes kick alike: whichever of ball and shoes was put on last decides about the kick.
            if (kind == "shoes") article.Add(new XAttribute("_SpeedFactor", 17), new XAttribute("_CurlAmount", 1.4f));
            yield return article;
        }
    }

    /// <summary>Adds the price, unless the article has one of its own, and the key of the line that the game tells about it.</summary>
    private static XElement Complete(XElement article, string kind)
    {
        var complete = new XElement(article);
        complete.Add(new XAttribute("info", "about_" + (string?)article.Attribute("ID")));
        var (common, rare, premium) = prices[kind];
        var rarity = (string?)article.Attribute("_RarityType") ?? "Common";
        if (article.Attribute("cost") is null) complete.Add(new XAttribute("cost", rarity switch { "Premium" => premium, "Rare" => rare, _ => common }));
        if (rarity == "Premium" && article.Attribute("_CurrencyType") is null) complete.Add(new XAttribute("_CurrencyType", "HardCurrency"));
        return complete;
    }

    /// <summary>Names its parts only; the game takes them from the other catalogue.</summary>
    private static XElement Outfit(KitSet set)
    {
        var isPremium = set.Rarity == "Premium";
        var outfit = new XElement("item", new XAttribute("ID", set.Outfit), new XAttribute("name", set.Name),
            new XAttribute("_Cost", isPremium ? 30 : 400), new XAttribute("pCurrencyType", isPremium ? "HardCurrency" : "SoftCurrency"),
            Part("shirt", set.Id), Part("shorts", set.IdOf("Shorts")), Part("socks", set.IdOf("Socks")), Part("shoes", set.IdOf("Shoes")));
        if (set.Hair.Length > 0) outfit.Add(Part("hair", set.Hair));
        return outfit;

        static XElement Part(string kind, string id) => new(kind, new XAttribute("ID", id));
    }
}
