namespace Ostrelle.Game;

/// <summary>An article, or so much money, energy, time or points.</summary>
public readonly record struct Prize(ItemListType Kind, int Amount, string Article = null)
{
    /// <summary>Whatever it is, the player doesn't have it yet. There is never enough money.</summary>
    public bool IsNew => Kind != ItemListType.EQUIPMENT || !PlayerIOManager.UserData.IsItemOwned(Article);

    /// <summary>One for each kind, in the order in which they came: articles are counted.</summary>
    public static List<Prize> AddUp(IEnumerable<Prize> prizes) =>
        [.. prizes.GroupBy(static prize => prize.Kind).Select(static kind => new Prize(kind.Key, kind.Sum(static prize => prize.Amount)))];

    /// <summary>Gives it to the player.</summary>
    public void Grant()
    {
        var player = PlayerIOManager.UserData;
        if (Kind == ItemListType.EQUIPMENT) GrantArticle();
        else player.AddCurrency(Kind == ItemListType.ENERGY ? CurrencyType.Energy : Money.Of(Kind), Amount);
        if (Money.Of(Kind) == Money.Cash) player.TotalSCWinningsMisc += Amount;
    }

    private void GrantArticle()
    {
        if (CatalogueManager.GetArticleByID(Article) is not { } article)
        {
            ZVDebug.LogError("couldn't find the Equipment reward named : " + Article);
            return;
        }
        BagManager.AwardPlayersReward(new BagManager.Reward { Type = Rewards.Item.Type.AvatarItem, ID = Article, Quantity = Amount });
        Data.Persistent._Articles.Add(new() { _ArticleType = article.type.ToString(), _ArticleID = Article });
    }
}
