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
    public List<CollisionAnnouncer> colliders = [];

    private Dresser dresser;

    /// <summary>Behind him, for a player who steers him.</summary>
    [Optional] public Camera cam;

    /// <summary>Loads what he is to wear; each piece is put on when it has arrived. An empty slot changes nothing.</summary>
    public void UpdateOutfit(OutfitData outfit)
    {
        foreach (var article in (AbstractArticle[])[outfit.shirt, outfit.shorts, outfit.socks, outfit.shoes, outfit.hair])
            if (article) dresser.Wear(article.type, article.ID);
    }

    protected override void OnWake() => dresser = new Dresser(Object) { Complaint = "Failed to load the Goalie item : " };

    protected override void OnRemoved() => dresser.Release();
}
