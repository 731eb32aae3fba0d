namespace Ostrelle.Game;

/// <summary>Every article of the game, a list for each kind.</summary>
public sealed class ArticleCatalogue : DataAsset
{
    public const string ShippedBundle = "DefaultAvatarItems.gpak/";

    public List<Face> facialStyles = [];
    public List<Shirt> shirts = [];
    public List<Shorts> shorts = [];
    public List<Socks> socks = [];
    public List<Shoes> shoes = [];
    public List<Hair> hair = [];
    public List<BallStyle> balls = [];
    public List<Skin> skins = [];

    /// <summary>Both catalogues, of articles and of outfits, have been read.</summary>
    public static bool pIsReady => LockerRoomLogic.articleCat && LockerRoomLogic.outfitCat;

    /// <summary>The articles of a kind, in the catalogue's order.</summary>
    public AbstractArticle[] this[ArticleType type] => type switch
    {
        ArticleType.skin => [.. skins],
        ArticleType.hair => [.. hair],
        ArticleType.shirt => [.. shirts],
        ArticleType.shorts => [.. shorts],
        ArticleType.socks => [.. socks],
        ArticleType.shoes => [.. shoes],
        ArticleType.ball => [.. balls],
        ArticleType.face => [.. facialStyles],
        _ => throw new ArgumentOutOfRangeException(nameof(type), "you dun goofed."),
    };

    public static void LoadCatalogues(string assetName) => ResourceManager.Load(assetName, OnCatalogueLoaded);

    /// <summary>None for an unknown id.</summary>
    public AbstractArticle GetArticle(ArticleType type, string id) => Array.Find(this[type], a => a.ID == id);

    /// <summary>The position of the first article that is marked as its kind's default, else 0.</summary>
    public int GetDefaultItem(ArticleType type)
    {
        var articles = this[type];
        if (articles.Length == 0) ZVDebug.LogError($"Article type{type} is empty.");
        return Math.Max(Array.FindIndex(articles, static article => article.defaultItem), 0);
    }

    public static bool IsShippedWithApp(string id, ArticleType type) =>
        LockerRoomLogic.articleCat && LockerRoomLogic.articleCat.GetArticle(type, id) is { isShippedWithApp: true };

    /// <summary>What stands before an article's id in the path of its model.</summary>
    public static string GetBundleNameByArticleType(ArticleType type, string id)
    {
        if (IsShippedWithApp(id, type)) return ShippedBundle;
        switch (type)
        {
            case ArticleType.ball: return "balls.gpak/";
            case ArticleType.face: return "AreWeUsingIt";
            case >= ArticleType.skin and <= ArticleType.shoes: return type + ".gpak/";
            default:
                ZVDebug.LogError("No mapping available for ArticleType : " + type);
                return null;
        }
    }

    private static void OnCatalogueLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        if (inObject is Bundle bundle)
        {
            LockerRoomLogic.outfitCat = bundle.Get<OutfitCatalogue>(nameof(OutfitCatalogue));
            LockerRoomLogic.articleCat = bundle.Get<ArticleCatalogue>(nameof(ArticleCatalogue));
        }
        if (!pIsReady) DamagedData.Report(inURL);
    }
}
