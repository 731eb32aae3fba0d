namespace Ostrelle.Game;

/// <summary>The player's own avatar and what he wears.</summary>
public sealed class Mannequin : Singleton<Mannequin>
{
    /// <summary>The outfit that the player has saved has been put on.</summary>
    public readonly Signal OnLoadingPlayerOutfitFromDatabase = new();

    /// <summary>What is only being tried on, until <see cref="RestoreOldParts"/>.</summary>
    [Runtime] public bool pShirtDirty, pShortsDirty, pSocksDirty, pShoesDirty, pHairDirty, pSkinDirty, pBallDirty;

    /// <summary>Its material carries the colours that his fans wear, "_FanColor1" to "_FanColor5".</summary>
    [Optional] public SkinnedRenderer shirtRenderer;
    [Optional] public SkinnedRenderer shortsRenderer;
    [Optional] public SkinnedRenderer socksRenderer;

    private readonly AbstractArticle[] worn = new AbstractArticle[Enum.GetValues<ArticleType>().Length];

    [Runtime] public Shirt shirt { get => (Shirt)this[ArticleType.shirt]; set => this[ArticleType.shirt] = value; }
    [Runtime] public Shorts shorts { get => (Shorts)this[ArticleType.shorts]; set => this[ArticleType.shorts] = value; }
    [Runtime] public Socks socks { get => (Socks)this[ArticleType.socks]; set => this[ArticleType.socks] = value; }
    [Runtime] public Shoes shoes { get => (Shoes)this[ArticleType.shoes]; set => this[ArticleType.shoes] = value; }
    [Runtime] public Hair hair { get => (Hair)this[ArticleType.hair]; set => this[ArticleType.hair] = value; }
    [Runtime] public Skin skin { get => (Skin)this[ArticleType.skin]; set => this[ArticleType.skin] = value; }
    [Runtime] public BallStyle ball { get => (BallStyle)this[ArticleType.ball]; set => this[ArticleType.ball] = value; }
    [Runtime] public Face face { get => (Face)this[ArticleType.face]; set => this[ArticleType.face] = value; }

    public ArticleType[] articleTypes => Enum.GetValues<ArticleType>();

    /// <summary>What is worn of a kind, if anything. There is no taking off: something else has to be put on.</summary>
    public AbstractArticle this[ArticleType type]
    {
        get => Enum.IsDefined(type) ? worn[(int)type] : null;
        set
        {
            if (value) worn[(int)type] = value;
        }
    }

    public static bool IsEquippedItem(AbstractArticle article) => HasInstance() && Instance[article.type]?.ID == article.ID;

    /// <summary>In the order of the kinds, with none where nothing is worn.</summary>
    public List<AbstractArticle> GetArticleList() => [.. worn];

    public Face GetCurrentFacialBlend() => face;

    /// <summary>What the player has saved, with the defaults for the rest.</summary>
    public OutfitData GetOutfitData() => new()
    {
        hair = Saved(ArticleType.hair, UserData.HAIR_KEY) as Hair,
        skin = Saved(ArticleType.skin, UserData.SKIN_KEY) as Skin,
        shirt = Saved(ArticleType.shirt, UserData.SHIRT_KEY) as Shirt,
        shorts = Saved(ArticleType.shorts, UserData.SHORTS_KEY) as Shorts,
        socks = Saved(ArticleType.socks, UserData.SOCKS_KEY) as Socks,
        shoes = Saved(ArticleType.shoes, UserData.SHOES_KEY) as Shoes,
        Ball = Saved(ArticleType.ball, UserData.BALL_KEY) as BallStyle,
        Face = Saved(ArticleType.face, UserData.FACESTYLE_KEY) as Face,
    };

    /// <summary>Puts on what the player has chosen to wear.</summary>
    public void LoadOutfitDataFromDatabase()
    {
        GetOutfitData().WearOutfit(this, "", "", CustomJerseyColor.BLACK);
        OnLoadingPlayerOutfitFromDatabase.Raise();
    }

    /// <summary>Puts back what the player has saved wherever something was only tried on.</summary>
    public void RestoreOldParts()
    {
        var saved = GetOutfitData();
        var old = new OutfitData
        {
            hair = pHairDirty ? saved.hair : null,
            skin = pSkinDirty ? saved.skin : null,
            shirt = pShirtDirty ? saved.shirt : null,
            shorts = pShortsDirty ? saved.shorts : null,
            socks = pSocksDirty ? saved.socks : null,
            shoes = pShoesDirty ? saved.shoes : null,
            Ball = pBallDirty ? saved.Ball : null,
        };
        old.WearOutfit(this, updateJerseyText: false);
        pShirtDirty = pShortsDirty = pSocksDirty = pShoesDirty = pHairDirty = pSkinDirty = pBallDirty = false;
    }

    protected override void OnWake() => RegisterSingleton(this);

    private static AbstractArticle Saved(ArticleType type, string key) =>
        CatalogueManager.GetArticleByID(type, UserData.IsReady ? PlayerIOManager.UserData.GetCustomizationName(key) : "");
}
