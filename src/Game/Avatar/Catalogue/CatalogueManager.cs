namespace Ostrelle.Game;

/// <summary>Questions to the catalogue of articles.</summary>
public sealed class CatalogueManager : Singleton<CatalogueManager>
{
    private const string FlagPrefix = "WC_";

    /// <summary>The kind's default article for an empty id, none for an unknown one.</summary>
    public static AbstractArticle GetArticleByID(ArticleType type, string id)
    {
        if (string.IsNullOrEmpty(id)) return GetDefaultArticleByType(type);
        return LockerRoomLogic.articleCat ? LockerRoomLogic.articleCat.GetArticle(type, id) : null;
    }

    /// <summary>The article with this id, whatever its kind; none for an unknown one.</summary>
    public static AbstractArticle GetArticleByID(string id)
    {
        foreach (var type in Enum.GetValues<ArticleType>())
            if (GetArticleByID(type, id) is { } article) return article;
        return null;
    }

    /// <summary>A copy, which the catalogue doesn't follow.</summary>
    public static AbstractArticle GetDefaultArticleByType(ArticleType type) =>
        LockerRoomLogic.articleCat ? LockerRoomLogic.articleCat.ReadOnlyCopy[type].ElementAtOrDefault(LockerRoomLogic.articleCat.GetDefaultItem(type)) : null;

    /// <summary>All articles of a kind; empty until the catalogue has been read.</summary>
    public static List<AbstractArticle> GetArticleList(ArticleType type) => LockerRoomLogic.articleCat ? [.. LockerRoomLogic.articleCat[type]] : [];

    /// <summary>The ids of a shirt that ships with the game, of what goes with it, and of a haircut. Empty when all shirts are excluded.</summary>
    public static List<string> GetRandomAvatarSet(params string[] excludeSets)
    {
        var shirts = GetArticleList(ArticleType.shirt).FindAll(shirt => shirt.isShippedWithApp && !excludeSets.Contains(shirt.ID));
        if (shirts.Count == 0) return [];
        var id = Chance.Pick(shirts).ID;
        return [id, id.Replace("Shirt", "Shorts"), id.Replace("Shirt", "Socks"), id.Replace("Shirt", "Shoes"), "hairDapper"];
    }

    /// <summary>The path of an article's icon. What is named after a country shows its flag.</summary>
    public static string GetBundleNameByType(ArticleType type, string assetName)
    {
        if (assetName.StartsWith(FlagPrefix, StringComparison.Ordinal)) return "lockerroomflags.gpak/" + assetName.Split('_')[1];
        return Enum.IsDefined(type) ? $"{type}icons.gpak/{assetName}" : assetName;
    }

    /// <summary>What every player owns.</summary>
    public static List<AbstractArticle> GetForceUnlockedItems() =>
    [
        .. new[] { ArticleType.shirt, ArticleType.socks, ArticleType.shoes, ArticleType.shorts, ArticleType.hair, ArticleType.skin, ArticleType.ball, ArticleType.face }
            .SelectMany(GetForceUnlockedItems),
    ];

    public static List<AbstractArticle> GetForceUnlockedItems(ArticleType type) =>
        Enum.IsDefined(type) ? GetArticleList(type).FindAll(static article => article.storeLockOverride) : [];

    protected override void OnWake()
    {
        if (HasInstance() && Instance != this) Object.Destroy();
        else RegisterSingleton(this);
    }
}
