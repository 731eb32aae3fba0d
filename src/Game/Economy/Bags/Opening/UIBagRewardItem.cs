using Kind = Ostrelle.Game.Rewards.Item.Type;

namespace Ostrelle.Game;

/// <summary>The card of a reward. A ball's card also shows how many of its set the player has, and celebrates a full one.</summary>
public sealed class UIBagRewardItem : BaseBehaviour
{
    public SpriteWidget _Card;
    public SpriteWidget _BackCard;
    public SpriteWidget _Ground;

    /// <summary>The face of a golden card.</summary>
    public TextureWidget _Foil;

    public WidgetTransform _Picture;

    /// <summary>Stands in until the picture has come.</summary>
    public SpriteWidget _ItemSprite;
    public TextureWidget _ItemTexture;

    /// <summary>Below the words.</summary>
    public WidgetTransform _Plate;

    /// <summary>What sort of thing it is, above its name.</summary>
    public Label _Title;
    public Label _ItemName;

    /// <summary>A line about something to wear; others have a number there.</summary>
    public Label _ItemInfo;
    public Label _ItemRewarded;
    public Label _ItemRarity;
    public ZVProgressTweener _ProgressBar;
    public Label _ItemStatus;
    public SceneObject _ItemUnlocked;

    /// <summary>"FirstClick" brings the card out of the bag, "BestClick" the best of all; "OtherClickOut" takes it away; "TableShow" and "Go" do so when all are shown.</summary>
    [Clips("FirstClick", "BestClick", "OtherClickOut", "TableShow", "Go")] public Anim3D _TemplateAnim;

    /// <summary>Hides what the card is while it flies.</summary>
    [Clips("FirstClick", "BestClick")] public Anim3D _Back;

    private int mShownCards;
    private int mRequiredCards;

    public BagManager.Reward _CurrentReward { get; private set; }

    [Runtime] public RewardLook Look { get; private set; }

    /// <param name="cardsToCome">Cards of the same ball that lie deeper in the bag; the profile has them already.</param>
    public void Fill(BagManager.Reward reward, RewardLook look, int cardsToCome)
    {
        (_CurrentReward, Look) = (reward, look);
        _Card.SpriteName = _BackCard.SpriteName = look.Card;
        _Ground.Color = look.Ground;
        _Foil.Object.SetActive(look.IsGolden);
        _ItemRewarded.Text = "×" + Utilities.GetNumInUSFormat(reward.Quantity);
        _ItemRewarded.Object.SetActive(reward.Type is not (Kind.AvatarItem or Kind.BallCard));
        var article = reward.Type is Kind.BallCard or Kind.AvatarItem ? CatalogueManager.GetArticleByID(reward.ID) : null;
        _ItemName.Text = (article is null ? GetName(reward) : Localization.Get(article.name)).InCapitals();
        _Title.Object.SetActive(article is not null);
        _ItemInfo.Object.SetActive(reward.Type == Kind.AvatarItem);
        _ItemRarity.Object.Parent.SetActive(article is not null);
        if (article is not null) ShowArticle(article);
        else ShowGoods(reward);
        var picture = GetPicture(reward, article);
        ResourceManager.Load<Texture>(picture, icon =>
        {
            if (!icon) ZVDebug.LogError("[UIBagRewardItem] -> Failed to apply avatar texture for " + picture);
            else if (!IsDestroyed) Show(icon);
        });
        ShowCards(reward.Type == Kind.BallCard, cardsToCome);
    }

    /// <summary>Flies out of the bag.</summary>
    public void Appear(Action then)
    {
        var clip = Look.IsBest ? "BestClick" : "FirstClick";
        Object.SetActive(true);
        _TemplateAnim._OnAnimationDone.AddForNext(_ => then());
        _TemplateAnim.Play(clip);
        _Back.Play(clip);
    }

    /// <summary>Lets the bar run to its new place once the card stands; gives the time that this takes.</summary>
    public float CountCards()
    {
        if (mRequiredCards == 0) return 0;
        _ProgressBar.PlayTween(0, (float)mShownCards / mRequiredCards, -1);
        Delay(Celebrate, _ProgressBar.Duration);
        return _ProgressBar.Duration;
    }

    /// <summary>Bound to the bar: the count runs with it.</summary>
    public void ShowCount()
    {
        // A whole number of cards may come out of the bar's share a hair too small.
        var cards = (int)(_ProgressBar.Value * mRequiredCards + 0.01f);
        _ItemStatus.Text = $"{cards}/{mRequiredCards}";
    }

    private void Celebrate()
    {
        if (mShownCards < mRequiredCards || _ItemUnlocked.ActiveSelf) return;
        _ItemUnlocked.SetActive(true);
        AudioController.PlaySFX(Sounds.BagMeterHitsTop);
    }

    private void ShowCards(bool isCard, int cardsToCome)
    {
        _ProgressBar.Object.Parent.SetActive(isCard);
        mRequiredCards = isCard ? CardManager.GetRequiredQuantityForItem(_CurrentReward.ID) : 0;
        if (!isCard) return;
        mShownCards = CardManager.GetOwnedForItem(_CurrentReward.ID) - cardsToCome;
        var before = Math.Max(0, mShownCards - _CurrentReward.Quantity);
        _ProgressBar.Value = mRequiredCards == 0 ? 1 : (float)before / mRequiredCards;
        ShowCount();
    }

    /// <summary>They have a line less than articles, and a larger picture in its place.</summary>
    private void ShowGoods(BagManager.Reward reward)
    {
        const float line = 36;
        _ItemSprite.SpriteName = GetSprite(reward);
        _Plate.Size -= new Vector2(0, line);
        _Picture.LocalPosition -= new Vector3(0, line / 2, 0);
        _Picture.LocalScale *= (_Picture.Size.Y + line) / _Picture.Size.Y;
    }

    private void ShowArticle(AbstractArticle article)
    {
        _Title.Text = Localization.Get("kind_" + article.type);
        _ItemRarity.Text = Localization.Get("rarity_" + article._RarityType.ToLowerInvariant());
        if (_CurrentReward.Type == Kind.AvatarItem) _ItemInfo.Text = Localization.Get(article.info);
        _ItemSprite.SpriteName = article.type switch
        {
            ArticleType.ball => "ball",
            ArticleType.shoes => "boots",
            _ => "shirt-blue",
        };
    }

    private void Show(Texture icon)
    {
        _ItemTexture.Texture = icon;
        _ItemTexture.Object.SetActive(true);
        _ItemSprite.Object.SetActive(false);
    }

    private static string GetPicture(BagManager.Reward reward, AbstractArticle article) =>
        article is not null ? CatalogueManager.GetBundleNameByType(article.type, article.ID) : Rewards.GetPicture(reward.Type == Kind.Booster ? reward.ID : reward.Type.ToString());

    private static string GetSprite(BagManager.Reward reward) => reward.Type switch
    {
        Kind.Gold or Kind.Cash => Money.GetIcon(Money.Of(reward.Type)),
        Kind.Energy => "EnergyIcon",
        _ => reward.ID,
    };

    private static string GetName(BagManager.Reward reward) => reward.Type switch
    {
        Kind.Gold or Kind.Cash => Localization.Get(Money.GetName(Money.Of(reward.Type))),
        Kind.Energy => Localization.Get("energy"),
        Kind.Booster => Localization.Get(BoosterManager.GetPowerupTypeByID(reward.ID).ToString()),
        _ => reward.ID,
    };
}
