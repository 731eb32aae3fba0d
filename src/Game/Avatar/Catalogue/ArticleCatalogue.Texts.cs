/*
 * Translates article names in place and lists the source texts that translators need. Localize
 * overwrites each name with its translation, so GetLocData yields the original wording only before
 * that. Balls and faces take no part in either.
 */
namespace Ostrelle.Game;

/// <summary>The articles' names and descriptions, for translation.</summary>
public sealed partial class ArticleCatalogue
{
    public override void Localize()
    {
        foreach (var article in (IEnumerable<AbstractArticle>)[.. shirts, .. hair, .. skins]) article.name = Localization.Get(article.name);
        NamePartsOfKits(shorts, "shorts");
        NamePartsOfKits(shoes, "shoes");
        NamePartsOfKits(socks, "socks");
    }

    public override List<LocHelperEntry> GetLocData()
    {
        var texts = new List<LocHelperEntry>();
        foreach (var article in (IEnumerable<AbstractArticle>)[.. shirts, .. shorts, .. socks, .. shoes, .. hair, .. skins])
        {
            texts.Add(new(article.info, Source($"{article.type}.Info.{article.ID}")));
            texts.Add(new(article.name, Source($"{article.type}.Name.{article.ID}")));
        }
        return texts;
    }

    /// <summary>What belongs to a jersey is named after it.</summary>
    private static void NamePartsOfKits(IEnumerable<AbstractArticle> articles, string part)
    {
        // The match is case-sensitive, and the rest of the name stays: "Red Jersey" among the
        // shorts becomes "Red " plus the translation of "shorts". A name without the word is
        // looked up whole.
        const string jersey = "Jersey";
        foreach (var article in articles)
            article.name = article.name.Contains(jersey) ? article.name.Replace(jersey, Localization.Get(part)) : Localization.Get(article.name);
    }

    private static SourceInfo Source(string path) => new() { sourceKind = SourceKind.Object, type = nameof(ArticleCatalogue), path = path };
}
