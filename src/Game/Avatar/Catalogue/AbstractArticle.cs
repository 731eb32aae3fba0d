namespace Ostrelle.Game;

/// <summary>Something that an avatar can wear.</summary>
public abstract class AbstractArticle
{
    public string ID = "";

    public abstract ArticleType type { get; }
}
