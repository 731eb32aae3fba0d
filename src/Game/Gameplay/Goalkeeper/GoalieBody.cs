namespace Ostrelle.Game;

/// <summary>The keeper that one sees: his figure, his clothes and the volumes that the ball hits.</summary>
public sealed class GoalieBody : BaseBehaviour
{
    public Transform head;
    public ClipMachine animator;

    /// <summary>A metre above the ground between his feet; it goes with him, not with his bones.</summary>
    public Transform CenterMass;

    public GoalieHandControler handController;
    public SkinnedRenderer shirt;
    public SkinnedRenderer shorts;
    public SkinnedRenderer skin;
    public SkinnedRenderer socks;
    public SkinnedRenderer shoes;
    [Runtime] public SkinnedRenderer hairRenderer;
    public List<CollisionAnnouncer> colliders = [];

    /// <summary>What was asked for last: pieces arrive in any order, and one of an earlier outfit comes too late.</summary>
    private readonly Dictionary<ArticleType, string> wanted = [];

    /// <summary>Behind him, for a player who steers him.</summary>
    [Optional] public Camera cam;

    /// <summary>Loads what he is to wear; each piece is put on when it has arrived. An empty slot changes nothing.</summary>
    public void UpdateOutfit(OutfitData outfit)
    {
        foreach (var article in (AbstractArticle[])[outfit.shirt, outfit.shorts, outfit.socks, outfit.shoes, outfit.hair])
            if (article is not null)
            {
                var path = wanted[article.type] = ArticleCatalogue.GetBundleNameByArticleType(article.type, article.ID) + article.ID;
                ResourceManager.Load(path, HandleOnArticleLoaded, article.type);
            }
    }

    protected override void OnWake() => hairRenderer = head.GetInChildren<SkinnedRenderer>();

    private void HandleOnArticleLoaded(ResourceEvent inEvent, string path, object loaded, object userData)
    {
        if (inEvent == ResourceEvent.ERROR) Log.Error("Failed to load the Goalie item : " + path);
        if (inEvent != ResourceEvent.COMPLETE || IsDestroyed) return;
        var kind = (ArticleType)userData;
        if (wanted.GetValueOrDefault(kind) != path) return;
        if (kind == ArticleType.hair) ReplaceHair(loaded as SceneObject);
        else if (loaded is Material material) PutOn(kind, AssetBundleShaderFix.FixShader(material));
    }

    private void PutOn(ArticleType kind, Material material)
    {
        switch (kind)
        {
            case ArticleType.shirt when shirt: shirt.Materials = [material, .. shirt.Materials.Skip(1).Take(1)]; break;
            case ArticleType.shorts when shorts: shorts.Materials = [material]; break;
            case ArticleType.socks when socks: socks.Materials = [material]; break;
            case ArticleType.shoes when shoes: shoes.Materials = [material]; break;
            case ArticleType.skin when skin: skin.Materials = [.. skin.Materials.Take(1), material]; break;
        }
    }

    private void ReplaceHair(SceneObject template)
    {
        if (hairRenderer) hairRenderer.Enabled = false;
        if (!template || !template.GetInChildren<SkinnedRenderer>(includeInactive: true)) return;
        hairRenderer = Footballer.Wear(Object, template).GetInChildren<SkinnedRenderer>(includeInactive: true);
        hairRenderer.Enabled = true;
    }
}
