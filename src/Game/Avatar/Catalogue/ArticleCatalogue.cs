/*
 * Holds the articles in one typed list per kind and answers lookups by kind, id and position.
 * ListOf maps a kind to its list, and the indexer, GetArticle, GetDefaultItem and Clear all go
 * through it. The indexer hands out a new array of the same article objects, so a change to an
 * article shows everywhere, but a change to the array doesn't reach the list.
 */
using System.Text;

namespace Ostrelle.Game;

/// <summary>Every article of the game, a list for each kind.</summary>
public sealed partial class ArticleCatalogue : LocalizedDataAsset<ArticleCatalogue>
{
    public List<Face> facialStyles = [];
    public List<Shirt> shirts = [];
    public List<Shorts> shorts = [];
    public List<Socks> socks = [];
    public List<Shoes> shoes = [];
    public List<Hair> hair = [];
    public List<BallStyle> balls = [];
    public List<Skin> skins = [];

    public ArticleCatalogue() => UpdateManager.AddUpdateListener(FileName, LoadCatalogues);

    /// <summary>The articles of a kind, in the catalogue's order.</summary>
    public AbstractArticle[] this[ArticleType type] => [.. ListOf(type)];

    /// <summary>None for an unknown id.</summary>
    public AbstractArticle GetArticle(ArticleType type, string id)
    {
        foreach (var article in ListOf(type))
            if (article.ID == id) return article;
        return null;
    }

    /// <summary>The position of the first article that is marked as its kind's default, else 0.</summary>
    public int GetDefaultItem(ArticleType type)
    {
        // FindIndex gives -1 when nothing is marked, which Max turns into 0. An empty kind also
        // yields 0 after the logged error, so callers must check the index before using it.
        var articles = this[type];
        if (articles.Length == 0) ZVDebug.LogError($"Article type{type} is empty.");
        return Math.Max(Array.FindIndex(articles, static article => article.defaultItem), 0);
    }

    public AbstractArticle[] GetAllItemsInCatalogue() => [.. balls, .. shirts, .. hair, .. shoes, .. shorts, .. socks, .. skins, .. facialStyles];

    public T AddTo<T>(List<T> articles, string itemName) where T : AbstractArticle, new()
    {
        articles.Add(AbstractArticle.Create<T>(itemName));
        return articles[^1];
    }

    public void Clear()
    {
        // ListOf returns a read-only view without Clear; the cast works because each one is really
        // a List, which is emptied in place.
        foreach (var type in Enum.GetValues<ArticleType>()) ((System.Collections.IList)ListOf(type)).Clear();
    }

    public override string ToString()
    {
        var text = new StringBuilder("[Article Catalogue] \n");
        List("[Shirts: ", shirts);
        List("\n[Shorts: ", shorts);
        List("\n[Socks: ", socks);
        List("\n[Shoes: ", shoes);
        List("\n[Hair: ", hair);
        List("\n[Balls: ", balls);
        List("\n[Skins: ", skins);
        return text.ToString();

        void List(string heading, IReadOnlyCollection<AbstractArticle> articles)
        {
            text.Append(heading).Append(articles.Count).Append(" ] \n");
            foreach (var article in articles) text.Append(article.name).Append(" : ").Append(article.ID).Append('\n');
        }
    }

    /// <summary>
    /// Covariance lets a list of shirts pass as a list of articles without copying. A new kind
    /// needs an arm here, or loops over all ArticleType values, such as Clear, will throw.
    /// </summary>
    private IReadOnlyList<AbstractArticle> ListOf(ArticleType type) => type switch
    {
        ArticleType.skin => skins,
        ArticleType.hair => hair,
        ArticleType.shirt => shirts,
        ArticleType.shorts => shorts,
        ArticleType.socks => socks,
        ArticleType.shoes => shoes,
        ArticleType.ball => balls,
        ArticleType.face => facialStyles,
        _ => throw new ArgumentOutOfRangeException(nameof(type), "you dun goofed."),
    };
}
