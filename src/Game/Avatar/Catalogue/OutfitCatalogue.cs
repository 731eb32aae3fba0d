namespace Ostrelle.Game;

/// <summary>The outfits that can be bought and worn as a whole, in the order in which they are shown.</summary>
public sealed class OutfitCatalogue : LocalizedDataAsset<OutfitCatalogue>
{
    public List<OutfitData> outfits = [];

    public OutfitData this[int index]
    {
        get
        {
            if (index >= 0 && index < outfits.Count) return outfits[index];
            ZVDebug.LogWarning("Outfit index out of range");
            return null;
        }
    }

    public OutfitData AddTo(List<OutfitData> list, string name)
    {
        list.Add(new() { name = name });
        return list[^1];
    }

    /// <summary>The file only names the parts of an outfit: here they get all that the catalogue says about them.</summary>
    public void TakeArticles(ArticleCatalogue articles)
    {
        foreach (var outfit in outfits)
        {
            outfit.shirt = Full(outfit.shirt);
            outfit.shorts = Full(outfit.shorts);
            outfit.socks = Full(outfit.socks);
            outfit.shoes = Full(outfit.shoes);
            outfit.hair = Full(outfit.hair);
            outfit.skin = Full(outfit.skin);
            outfit.Ball = Full(outfit.Ball);
            outfit.Face = Full(outfit.Face);
        }

        T Full<T>(T part) where T : AbstractArticle => part ? (T)articles.GetArticle(part.type, part.ID) ?? part : null;
    }

    public void Clear() => outfits.Clear();

    public override void Localize()
    {
        foreach (var outfit in outfits) outfit.name = Localization.Get(outfit.name);
    }

    public override List<LocHelperEntry> GetLocData()
    {
        var texts = new List<LocHelperEntry>();
        foreach (var outfit in outfits)
        {
            texts.Add(new(outfit.name, Source("Name." + outfit.ID)));
            texts.Add(new(outfit.Info, Source("Info." + outfit.ID)));
        }
        return texts;
    }

    private static SourceInfo Source(string path) => new() { sourceKind = SourceKind.Object, type = nameof(OutfitCatalogue), path = path };
}
