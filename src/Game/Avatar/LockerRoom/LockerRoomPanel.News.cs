namespace Ostrelle.Game;

/// <summary>How many new articles lie behind each kind, and the bag that holds more of them.</summary>
public sealed partial class LockerRoomPanel
{
    /// <summary>The kind whose shelf was opened last.</summary>
    private static ArticleType? mCurrentlySelectedArticle;

    /// <summary>Rare and premium bags take turns.</summary>
    private static bool mOffersRareBag;

    public List<SubArticlesCount> _ArticlesCount = [];
    public Button _PurchaseBagBtn;
    public TextureWidget _BagTexture;
    public UiPurchaseBagConfirmationPopup _PurchaseBagPopup;

    private string bagOnOffer;

    public void HandleOnPurchaseBagClick() => _PurchaseBagPopup.UpdateBagItem(BagManager.GetBag(BagManager.Prob_RuleKey_Default, bagOnOffer));

    /// <summary>Forgets which articles of a kind were given away and not looked at.</summary>
    public void DisableArticleNotification(ArticleType kind) =>
        Data.Persistent._Articles = Data.Persistent._Articles.FindAll(article => article._ArticleType != kind.ToString());

    /// <param name="removeFromHistory">The open shelf has been looked at. The first one of a visit keeps its news.</param>
    private void RefreshArticlesCount(bool removeFromHistory)
    {
        var news = ZVItemsHistoryManager.GetAllItemsForType(ZVItemsHistoryManager._AvatarItemsID);
        if (news.Count == 0) return;
        foreach (var badge in _ArticlesCount) badge.Reset();
        foreach (var entry in news)
        {
            var kind = CatalogueManager.GetArticleByID(entry._Id)?.type;
            if (_ArticlesCount.Find(count => count._Type == kind) is not { } badge) continue;
            if (removeFromHistory && kind == mCurrentlySelectedArticle) ZVItemsHistoryManager.RemoveItem(entry._Id);
            else badge.SetActiveAndText(badge._Count + entry._Quantity);
        }
    }

    private void OfferBag()
    {
        bagOnOffer = mOffersRareBag ? "Rare" : "Premium";
        mOffersRareBag = !mOffersRareBag;
        _BagTexture.Texture = UIBagController.GetBagTextureFor(bagOnOffer);
    }

    /// <summary>The number on one kind's button; the object around it is the badge.</summary>
    public sealed class SubArticlesCount
    {
        public ArticleType _Type;
        public Label _CountLabel;
        [Runtime] public int _Count;

        public void SetActiveAndText(int count)
        {
            _Count = count;
            _CountLabel.Object.Parent.SetActive(count > 0);
            _CountLabel.Text = count.ToString();
        }

        public void Reset() => SetActiveAndText(0);
    }
}
