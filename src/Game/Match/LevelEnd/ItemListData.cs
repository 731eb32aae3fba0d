namespace Ostrelle.Game;

/// <summary>A reward that is listed, and given once.</summary>
public sealed class ItemListData
{
    /// <summary>An amount, or the ids of articles with "/" between them.</summary>
    public string idString = "";

    public int quantity;
    public ItemListType itemType;

    /// <summary>The badge that the row shows besides; empty for none.</summary>
    public string extraName = "";

    public bool isLocked;

    /// <summary>Currency that isn't new is only shown.</summary>
    public bool isNew;

    /// <summary>The player has it: lists may show it again.</summary>
    internal bool IsGranted { get; set; }

    /// <summary>Gives it to the player, if he hasn't got it yet.</summary>
    public void Grant()
    {
        if (IsGranted) return;
        IsGranted = true;
        if (itemType == ItemListType.EQUIPMENT)
            foreach (var id in idString.Split(RewardTable.Separator)) GrantArticle(id);
        if (!isNew) return;
        var player = PlayerIOManager.UserData;
        var money = Money.Of(itemType);
        player.AddCurrency(money, quantity);
        if (money == Money.Cash) player.TotalSCWinningsMisc += quantity;
    }

    private void GrantArticle(string id)
    {
        if (CatalogueManager.GetArticleByID(id) is not { } article)
        {
            ZVDebug.LogError("couldn't find the Equipment reward named : " + idString);
            return;
        }
        PlayerIOManager.UserData.AddToOwnedItems(id, 1, inSave: true);
        Data.Persistent._Articles.Add(new() { _ArticleType = article.type.ToString(), _ArticleID = id });
    }
}
