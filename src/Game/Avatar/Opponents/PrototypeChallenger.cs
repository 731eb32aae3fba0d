namespace Ostrelle.Game;

/// <summary>An opponent's avatar: dressed in his outfit, and moving like the player's own.</summary>
public sealed partial class PrototypeChallenger : BaseBehaviour, IAligner
{
    public string mChallengerID = "";
    [Optional] public MeshRenderer ballRenderer;

    /// <summary>Called once he has on all of the outfit.</summary>
    [Runtime] public Action<PrototypeChallenger> OnChallengerOutfitReady;

    /// <summary>What he was dressed in last.</summary>
    [Runtime] public OutfitData _OutfitData;

    private Dresser dresser;
    private Face mCurrentFace;
    private bool mIsLoadingOutfit;

    public bool pIsOutfitReady { get; private set; }

    public SceneObject pGameObject => Object;

    /// <summary>Dresses him. Of a kind that the outfit lacks he keeps what he has on; a piece that can't be loaded keeps him from getting ready.</summary>
    public void LoadOutfit(OutfitData outfit)
    {
        pIsOutfitReady = false;
        mIsLoadingOutfit = true;
        foreach (var part in (AbstractArticle[])[outfit.shirt, outfit.shorts, outfit.hair, outfit.socks, outfit.shoes, outfit.Ball])
            if (part && part.ID.Length > 0) dresser.Wear(part.type, part.ID);
        mCurrentFace = outfit.Face ? CatalogueManager.GetArticleByID(outfit.Face.ID) as Face : null;
        dresser.SetFace(mCurrentFace, outfit.skin && outfit.skin.ID.Length > 0 ? outfit.skin.ID : CatalogueManager.GetDefaultArticleByType(ArticleType.skin)?.ID);
        _OutfitData = outfit;
    }

    /// <summary>He wears what his template does.</summary>
    public void ResetOutfit()
    {
        mIsLoadingOutfit = pIsOutfitReady = false;
        dresser.TakeOff();
    }

    protected override void OnWake()
    {
        dresser = new Dresser(Object, ballRenderer);
        PrepareClips();
    }

    protected override void OnFrame()
    {
        if (!mIsLoadingOutfit || !dresser.IsReady) return;
        mIsLoadingOutfit = false;
        pIsOutfitReady = true;
        OnChallengerOutfitReady?.Invoke(this);
    }

    protected override void OnRemoved() => dresser.Release();
}
