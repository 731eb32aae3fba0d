namespace Ostrelle.Game;

/// <summary>The player's own avatar and what he wears.</summary>
public sealed partial class Mannequin : Singleton<Mannequin>
{
    private const float JerseyDelay = 1;

    /// <summary>The outfit that the player has saved has been put on.</summary>
    public readonly Signal OnLoadingPlayerOutfitFromDatabase = new();

    /// <summary>The figure; unless the scene names it, the object "Player" beside this one.</summary>
    [Optional] public Transform player;

    /// <summary>The root of his bones.</summary>
    [Optional] public SceneObject mannequinRoot;

    /// <summary>The material of a shirt carries the colours that the wearer's fans put on, "_FanColor1" to "_FanColor5".</summary>
    [Optional] public SkinnedRenderer shirtRenderer;
    [Optional] public SkinnedRenderer shortsRenderer;
    [Optional] public SkinnedRenderer socksRenderer;
    [Optional] public SkinnedRenderer shoesRenderer;
    [Optional] public SkinnedRenderer skinRenderer;
    [Optional] public MeshRenderer ballRenderer;
    [Optional] public MeshRenderer GhostBallRenderer;

    private readonly AbstractArticle[] worn = new AbstractArticle[Enum.GetValues<ArticleType>().Length];
    private Dresser dresser;

    [Runtime] public Shirt shirt { get => (Shirt)this[ArticleType.shirt]; set => this[ArticleType.shirt] = value; }
    [Runtime] public Shorts shorts { get => (Shorts)this[ArticleType.shorts]; set => this[ArticleType.shorts] = value; }
    [Runtime] public Socks socks { get => (Socks)this[ArticleType.socks]; set => this[ArticleType.socks] = value; }
    [Runtime] public Shoes shoes { get => (Shoes)this[ArticleType.shoes]; set => this[ArticleType.shoes] = value; }
    [Runtime] public Hair hair { get => (Hair)this[ArticleType.hair]; set => this[ArticleType.hair] = value; }
    [Runtime] public Skin skin { get => (Skin)this[ArticleType.skin]; set => this[ArticleType.skin] = value; }
    [Runtime] public BallStyle ball { get => (BallStyle)this[ArticleType.ball]; set => this[ArticleType.ball] = value; }
    [Runtime] public Face face { get => (Face)this[ArticleType.face]; set => this[ArticleType.face] = value; }

    public ArticleType[] articleTypes => Enum.GetValues<ArticleType>();

    /// <summary>All that was put on has arrived.</summary>
    public bool IsDressed => dresser is null || dresser.IsReady;

    /// <summary>What is worn of a kind, if anything. There is no taking off: something else has to be put on.</summary>
    public AbstractArticle this[ArticleType type]
    {
        get => Enum.IsDefined(type) ? worn[(int)type] : null;
        set
        {
            if (!value) return;
            worn[(int)type] = value;
            if (dresser is null) return;
            if (type is not (ArticleType.face or ArticleType.skin)) dresser.Wear(type, value.ID);
            else if (face) dresser.SetFace(face, skin ? skin.ID : "");
        }
    }

    /// <summary>Whether the player wears or plays with it. What he only tries on doesn't count.</summary>
    public static bool IsEquippedItem(AbstractArticle article) =>
        HasInstance() && (Instance.IsDirty(article.type) ? Saved(article.type) : Instance[article.type])?.ID == article.ID;

    public Face GetCurrentFacialBlend() => face;

    /// <summary>In the order of the kinds, with none where nothing is worn.</summary>
    public List<AbstractArticle> GetArticleList() => [.. worn];

    /// <summary>Whether he has it on already, and not only chosen.</summary>
    public bool HasOn(AbstractArticle article) => dresser is not null && dresser.HasOn(article);

    protected override void OnWake()
    {
        RegisterSingleton(this);
        FindFigure();
        if (player) dresser = new Dresser(player.Object, ballRenderer, GhostBallRenderer);
    }

    protected override void OnRemoved()
    {
        if (dresser is not null) dresser.Release();
    }

    private void FindFigure()
    {
        if (!player && Object.Parent && Object.Parent.Find(Footballer.Template) is { } figure) player = figure.Transform;
        if (!player) return;
        if (!mannequinRoot) mannequinRoot = player.Object.Find("ROOT");
        Find(ref shirtRenderer, Footballer.Shirt);
        Find(ref shortsRenderer, Footballer.Shorts);
        Find(ref socksRenderer, Footballer.Socks);
        Find(ref shoesRenderer, Footballer.Shoes);
        Find(ref skinRenderer, Footballer.Skin);

        void Find(ref SkinnedRenderer renderer, string part)
        {
            if (!renderer) renderer = Footballer.RendererOf(player.Object, part);
        }
    }
}
