namespace Ostrelle.Game;

/// <summary>What lies in front.</summary>
public sealed partial class ItemPanel
{
    private static readonly string[] rarities = ["Premium", "Rare", "Common"];

    /// <summary>What is worn, what is new, what is owned, all others; the rarest first. What comes with an outfit only isn't shown.</summary>
    public static List<AbstractArticle> SortItems(IEnumerable<AbstractArticle> articles) =>
    [
        .. articles
            .Where(static article => !article.outfitItem && (rarities.Contains(article._RarityType) || Mannequin.IsEquippedItem(article)))
            .OrderBy(static article =>
                Mannequin.IsEquippedItem(article) ? 0
                : !PlayerIOManager.UserData.IsItemOwned(article.ID) ? 3
                : ZVItemsHistoryManager.GetCountForItem(article.ID) > 0 ? 1 : 2)
            .ThenBy(static article => Array.IndexOf(rarities, article._RarityType)),
    ];

    public static IEnumerable<OutfitData> SortOutFitItems(OutfitData[] outfits) =>
        outfits.OrderByDescending(static outfit => outfit.HasEquiptedOutfit(Mannequin.Instance)).ThenByDescending(static outfit => outfit.isOwned);
}
