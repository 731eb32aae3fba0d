namespace Ostrelle.Game;

/// <summary>A ball on its shelf: how many of its cards the player has, or that it is his.</summary>
public sealed class UiBallsMenuItem : BaseBehaviour
{
    public SpriteWidget _Card;
    public TextureWidget _BallTexture;
    [Clips("Bought")] public Anim3D _BallAnim;
    public Label _Name;
    public Label _CardCount;

    /// <summary>The object around it makes room for it.</summary>
    public ProgressBar _ProgressBar;

    /// <summary>Says that the ball is the player's.</summary>
    public Label _Owned;

    /// <summary>Marks the ball that he plays with.</summary>
    public SceneObject _InUse;
    public BallPopUp _BallPopUp;

    /// <summary>For whoever doesn't want to wait for the cards.</summary>
    public SceneObject _BuyButton;
    public SpriteWidget _BuyCurrency;
    public Label _Price;

    private BallStyle mBallStyle;

    public BallStyle pBall => mBallStyle;

    public void UpdateTemplate(BallStyle inBall)
    {
        mBallStyle = inBall;
        _Name.Text = Localization.Get(inBall.name);
        _Price.Text = Utilities.GetNumInUSFormat(inBall.cost);
        _BuyCurrency.SpriteName = Money.GetIcon(inBall._CurrencyType);
        _Card.SpriteName = "card-tint-" + UiPurchaseBagTemplate.GetTint(inBall._RarityType);
        ResourceManager.Show(CatalogueManager.GetBundleNameByType(ArticleType.ball, inBall.ID), _BallTexture, "Failed to load the icon texture for ");
        Refresh();
    }

    /// <summary>A ball whose cards are complete becomes the player's when he sees it.</summary>
    public void Refresh()
    {
        var (owned, required) = (CardManager.GetOwnedForItem(mBallStyle.ID), mBallStyle._RequiredCards);
        if (owned >= required && !UserData.pInstance.IsItemOwned(mBallStyle.ID)) UserData.pInstance.AddToOwnedItems(mBallStyle.ID, 1, inSave: true);
        var (isHis, isInUse) = (UserData.pInstance.IsItemOwned(mBallStyle.ID), Mannequin.IsEquippedItem(mBallStyle));
        _ProgressBar.Object.Parent.SetActive(!isHis);
        _BuyButton.SetActive(!isHis);
        _ProgressBar.Value = required == 0 ? 1 : Math.Min((float)owned / required, 1);
        _CardCount.Text = $"{owned}/{required}";
        _Owned.Object.Parent.SetActive(isHis);
        _Owned.Text = Localization.Get(isInUse ? "in_use" : "owned");
        _InUse.SetActive(isInUse);
    }

    public void Celebrate() => _BallAnim.Play("Bought");

    /// <summary>Bound to the tile. The second press of a hasty buyer falls on it, since the price has gone.</summary>
    public void SetupBallPopUp()
    {
        if (!_BallAnim.IsPlaying("Bought")) _BallPopUp.SetupBallPopUp(this);
    }
}
