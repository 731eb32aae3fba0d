namespace Ostrelle.Game;

/// <summary>Questions to the catalogue of articles.</summary>
public sealed class CatalogueManager : Singleton<CatalogueManager>
{
    /// <summary>The article with this id, whatever its kind; none for an unknown one.</summary>
    public static AbstractArticle GetArticleByID(string id) => null;

    public static AbstractArticle GetDefaultArticleByType(ArticleType type) => null;

    /// <summary>The ids of a shirt that ships with the game, of what goes with it, and of a haircut.</summary>
    public static List<string> GetRandomAvatarSet(params string[] excludeSets) => [];

    /// <summary>What every player owns.</summary>
    public static List<AbstractArticle> GetForceUnlockedItems() => [];
}
