namespace Ostrelle.Game;

/// <summary>Questions to the catalogue of articles.</summary>
public sealed class CatalogueManager : Singleton<CatalogueManager>
{
    /// <summary>The article with this id, whatever its kind; none for an unknown one.</summary>
    public static AbstractArticle GetArticleByID(string id)
    {
        if (!LockerRoomLogic.articleCat) return null;
        foreach (var type in Enum.GetValues<ArticleType>())
            if (LockerRoomLogic.articleCat.GetArticle(type, id) is { } article) return article;
        return null;
    }

    /// <summary>All articles of a kind; empty until the catalogue has been read.</summary>
    public static AbstractArticle[] GetArticleList(ArticleType type) => LockerRoomLogic.articleCat ? LockerRoomLogic.articleCat[type] : [];

    public static AbstractArticle GetDefaultArticleByType(ArticleType type) =>
        LockerRoomLogic.articleCat ? LockerRoomLogic.articleCat[type].ElementAtOrDefault(LockerRoomLogic.articleCat.GetDefaultItem(type)) : null;

    /// <summary>The ids of a shirt that ships with the game, of what goes with it, and of a haircut.</summary>
    public static List<string> GetRandomAvatarSet(params string[] excludeSets)
    {
        var shirts = Array.FindAll(GetArticleList(ArticleType.shirt), shirt => shirt.isShippedWithApp && !excludeSets.Contains(shirt.ID));
        if (shirts.Length == 0) return [];
        var id = Chance.Pick(shirts).ID;
        return [id, id.Replace("Shirt", "Shorts"), id.Replace("Shirt", "Socks"), id.Replace("Shirt", "Shoes"), "hairDapper"];
    }

    /// <summary>What every player owns.</summary>
    public static List<AbstractArticle> GetForceUnlockedItems() =>
    [
        .. new[] { ArticleType.shirt, ArticleType.socks, ArticleType.shoes, ArticleType.shorts, ArticleType.hair, ArticleType.skin, ArticleType.ball, ArticleType.face }
            .SelectMany(GetArticleList).Where(static article => article.storeLockOverride),
    ];
}
