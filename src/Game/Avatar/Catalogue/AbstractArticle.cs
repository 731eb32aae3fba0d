namespace Ostrelle.Game;

/// <summary>Something that an avatar can wear, or the ball that he kicks.</summary>
public abstract class AbstractArticle
{
    /// <summary>Every player gets it.</summary>
    public bool storeLockOverride;

    /// <summary>What is worn as long as the player has chosen nothing of this kind.</summary>
    public bool defaultItem;

    /// <summary>The model comes with the program instead of the bundle of its kind.</summary>
    public bool isShippedWithApp;

    /// <summary>Unique within its kind; also the name of its model.</summary>
    public string ID = "";

    /// <summary>"Common", "Rare" or "Premium".</summary>
    public string _RarityType = "Common";

    public abstract ArticleType type { get; }
}
