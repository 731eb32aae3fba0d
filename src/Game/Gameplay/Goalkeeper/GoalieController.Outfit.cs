namespace Ostrelle.Game;

/// <summary>The body that he has, and what it wears: one outfit a match, which nobody else on the pitch looks like.</summary>
public sealed partial class GoalieController
{
    /// <summary>Colours that are nearer to each other than this look the same from the kicker's place.</summary>
    private const float ColorDistance = 0.4f;

    /// <summary>The body that he gets when the scene gives him none.</summary>
    public SceneObject _GoalieTemplate;

    [Optional] public GoalieBody goalieBody;
    public List<GoalieStageOutfits> _GoalieOutfitsForStages = [];

    private bool mIsFreshMatch = true;
    private bool mIsOutfitDecided;

    /// <summary>What the wall wears in this match.</summary>
    private Material wallShirt;

    private OutfitData mGoalieOutfitData = new();

    public void ReplaceGoalie() => ReplaceGoalie(goalieBody ? goalieBody.Object : _GoalieTemplate.Clone(Object));

    /// <summary>Takes a body that was made elsewhere.</summary>
    public void ReplaceGoalie(SceneObject model)
    {
        if (!goalieBody) goalieBody = model.Get<GoalieBody>();
        model.SetParent(Object);
        TurnToKicker(model.Transform);
        handController.ball = lookAtTarget;
        foreach (var relay in colliders) relay.OnTrigger.AddOnce(HandleOnBodyTouched);
        UpdateOutfit();
    }

    /// <summary>A new match with another wall: he may have to change.</summary>
    public void DressBehind(Material wall)
    {
        wallShirt = wall;
        ChooseOutfitAnew();
        UpdateOutfit();
    }

    public void UpdateOutfit()
    {
        if (!mIsFreshMatch) return;
        goalieBody.UpdateOutfit(GetOutfitData());
        mIsFreshMatch = false;
    }

    private void ChooseOutfitAnew() => (mIsFreshMatch, mIsOutfitDecided) = (true, false);

    /// <summary>What he wears in this match.</summary>
    public OutfitData GetOutfitData()
    {
        if (mIsOutfitDecided || _GoalieOutfitsForStages.Find(s => s._Stage == StageManager.currentStage) is not { } city) return mGoalieOutfitData;
        mIsOutfitDecided = true;
        var candidates = city._StageOutfitData.FindAll(o => IsAllowed(FindID(o, ArticleType.shirt)) && StandsOut(o._Color));
        if (candidates.Count == 0) return mGoalieOutfitData;
        var chosen = Chance.Pick(candidates);
        return mGoalieOutfitData = new OutfitData
        {
            shirt = Find<Shirt>(chosen, ArticleType.shirt),
            shorts = Find<Shorts>(chosen, ArticleType.shorts),
            socks = Find<Socks>(chosen, ArticleType.socks),
            hair = Find<Hair>(chosen, ArticleType.hair),
            shoes = Find<Shoes>(chosen, ArticleType.shoes),
        };
    }

    /// <summary>New players see only what ships with the game; nobody on the pitch may look like the keeper.</summary>
    private static bool IsAllowed(string shirt)
    {
        if (shirt is null) return false;
        if (!TutorialManager.IsTutorialComplete("TutorialvsBot") && !ArticleCatalogue.IsShippedWithApp(shirt, ArticleType.shirt)) return false;
        if (Mannequin.HasInstance() && Mannequin.Instance.shirt?.ID == shirt) return false;
        return !ChallengerMannequin.HasInstance()
            || !ChallengerMannequin.Instance.GetAllChallenger().Exists(c => c._OutfitData?.shirt?.ID == shirt);
    }

    /// <summary>One tells him from the wall before him and from the kicker at a glance.</summary>
    private bool StandsOut(Color color)
    {
        var kicker = Mannequin.HasInstance() && Mannequin.Instance.shirtRenderer ? Mannequin.Instance.shirtRenderer.SharedMaterial : null;
        return !IsLike(wallShirt, color) && !IsLike(kicker, color);
    }

    private static bool IsLike(Material shirt, Color color) =>
        shirt && shirt.Has(CrowdManager.SHIRT_PROPERTIES[0]) && Color.Distance(shirt.GetColor(CrowdManager.SHIRT_PROPERTIES[0]), color) < ColorDistance;

    private static string FindID(StageOutfits outfit, ArticleType type) => outfit._Outfit.Find(a => a._Type == type)?._ID;

    private static T Find<T>(StageOutfits outfit, ArticleType type) where T : AbstractArticle =>
        FindID(outfit, type) is { } id ? CatalogueManager.GetArticleByID(id) as T : null;
}
