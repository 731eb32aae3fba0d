namespace Ostrelle.Game;

/// <summary>How a tile looks.</summary>
public sealed partial class ItemSlot
{
    public TextureWidget iconTexture;
    public SpriteWidget _RarityBase;

    /// <summary>The rarity, which is also the name of the bags that hold such articles.</summary>
    public Label _BagType;
    public Label nameLabel;
    public SpriteWidget _NewIcon;
    public Label saleLabel;
    public Label freeLabel;
    public SceneObject _EquipedGroup;

    /// <summary>Only on the tile that the player has chosen.</summary>
    public SceneObject _InfoButton;
    [Clips("Refuse")] public Anim3D _LockedState;
    public ZVWidget _SoftCurrencyCostWidget;
    public ZVWidget _HardCurrencyCostWidget;
    public ZVWidget _BuyButtonCostWidget;
    public Button _BuyButton;

    /// <summary>Narrows the tile until it stands on its edge.</summary>
    public Tween flipAnim;

    /// <summary>What is told about it, on the tile's back.</summary>
    public Label infoLabel;

    /// <summary>Glints on what the player doesn't have yet.</summary>
    public SceneObject backSparkles;

    /// <summary>The glints of two tiles are up to so many seconds apart.</summary>
    private const float GlintPause = 4;

    private string picture = "";

    /// <summary>The picture has arrived, and its file is held.</summary>
    private bool hasPicture;

    /// <summary>Bound to the "i" on the front, and to all of the back.</summary>
    public void HandleOnInfoClicked()
    {
        if (!flipAnim.Enabled) flipAnim.Play();
    }

    /// <summary>Bound to the end of the tile's turn: it stands on its edge, or it lies flat again.</summary>
    public void OnTweenDone()
    {
        if (!flipAnim.IsForward) return;
        ShowBack(!infoLabel.Object.Parent.ActiveSelf);
        flipAnim.Play(forward: false);
    }

    public void UpdateUI()
    {
        nameLabel.Text = Localization.Get(isOutfit ? outfit.name : article.name).InCapitals();
        infoLabel.Text = isOutfit ? outfit.Info : Localization.Get(article.info);
        ShowPicture(isOutfit ? "lockerroomflags.gpak/" + keyID : CatalogueManager.GetBundleNameByType(article.type, keyID));
        var rarity = isOutfit || article.type == ArticleType.face ? "" : article._RarityType;
        _BagType.Object.Parent.SetActive(rarity.Length > 0);
        _BagType.Text = Localization.Get(rarity).InCapitals();
        _RarityBase.Color = _BagType.Color = (_BagColorInfo.Find(info => info._Id == rarity) ?? _BagColorInfo[0])._Color;

        _NewIcon.Object.SetActive(IsNew);
        saleLabel.Object.Parent.SetActive(Locked && (isOutfit ? outfit.isSale : article.isSale));
        freeLabel.Object.Parent.SetActive(mIsFree && !IsEquipped);
        _EquipedGroup.SetActive(IsEquipped);
        _InfoButton.SetActive(isChosen);
        _LockedState.Object.SetActive(LockedOut);
        backSparkles.SetActive(Locked);
        if (!Locked) _BuyButton.Object.SetActive(false);
        ShowCost(Locked && IsPurchasable && !_BuyButton.Object.ActiveSelf);
    }

    private void ShowBack(bool isShown) => infoLabel.Object.Parent.SetActive(isShown);

    /// <summary>Tells where this one is to be found.</summary>
    private void Refuse()
    {
        _LockedState.Play("Refuse");
        AudioController.PlaySFX(Sounds.LockedStage);
        NotificationPanel.ShowUI(DescribeWayTo(article.ID));
    }

    private static string DescribeWayTo(string id) =>
        BagManager.FindBagWith(id) is { } bag ? string.Format(Localization.Get("comes_in_bags"), Localization.Get("bag_" + bag))
        : LockerRoomLogic.outfitCat.outfits.Find(outfit => outfit.Parts.Any(part => part.ID == id)) is { } outfit ? string.Format(Localization.Get("comes_in_outfit"), Localization.Get(outfit.name))
        : Localization.Get("comes_with_city");

    private void ShowCost(bool shows)
    {
        var price = Utilities.GetNumInUSFormat(cost);
        _SoftCurrencyCostWidget.SetText(price);
        _HardCurrencyCostWidget.SetText(price);
        _BuyButtonCostWidget.SetText(price);
        _BuyButtonCostWidget.SetSprite(Money.GetIcon(CurrencyType));
        _SoftCurrencyCostWidget.Object.SetActive(shows && CurrencyType == Money.Cash);
        _HardCurrencyCostWidget.Object.SetActive(shows && CurrencyType == Money.Gold);
    }

    private void ShowPicture(string path)
    {
        if (picture == path) return;
        LetGoOfPicture();
        picture = path;
        iconTexture.Enabled = false;
        ((WidgetTransform)iconTexture.Transform).Size = isOutfit ? _FlagSizeInfo : _SizeInfo.Find(info => info._Type == article.type)?._IconSize ?? _FlagSizeInfo;
        ResourceManager.Load<Texture>(path, icon => OnIconLoadEvent(path, icon));
    }

    /// <summary>The tile may show something else by now.</summary>
    private void OnIconLoadEvent(string path, Texture icon)
    {
        if (!icon) return;
        if (!this || path != picture)
        {
            ResourceManager.Unload(path);
            return;
        }
        icon.Wrap = TextureWrap.Clamp;
        iconTexture.Texture = icon;
        iconTexture.Enabled = hasPicture = true;
    }

    private void LetGoOfPicture()
    {
        if (hasPicture) ResourceManager.Unload(picture);
        hasPicture = false;
    }
}
