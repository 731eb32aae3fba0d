namespace Ostrelle.Game;

/// <summary>
/// A footballer of a cut-scene. He comes as a man of his own in the clothes of his template; an outfit dresses him, and
/// gives its owner his hair, his face and his ball.
/// </summary>
public class CutSceneAvatar : Component
{
    /// <summary>Only one of the team: he keeps his own head.</summary>
    public bool _IsDefender = true;

    [Optional] public MeshRenderer ballRenderer;
    public ClipPlayer _Animation;

    /// <summary>The clips of those who walk out.</summary>
    public string[] _StartAnims = [];

    /// <summary>One of these is his until an outfit brings another.</summary>
    public SceneObject[] _Haircuts = [];

    /// <summary>The face of the man before, who often stands beside him: they are no twins.</summary>
    private static int lastFace;

    private Dresser dresser;

    /// <summary>Without a shirt there is nothing to put on.</summary>
    public virtual void Initialize(OutfitData outfit)
    {
        if (outfit is null || !outfit.shirt) return;
        foreach (var part in (AbstractArticle[])[outfit.shirt, outfit.shorts, outfit.socks, outfit.shoes]) Wear(part);
        if (_IsDefender) return;
        if (outfit.Face) dresser.SetFace(outfit.Face, outfit.skin ? outfit.skin.ID : "");
        Wear(outfit.hair);
        Wear(outfit.Ball);
    }

    public void PlayWalkAnim()
    {
        var clip = Chance.Pick(_StartAnims);
        _Animation.Play(clip);
        // Nobody marches in step.
        _Animation[clip].NormalizedTime = Chance.Range(0f, 1f);
    }

    public void ShowBall(bool shown)
    {
        if (ballRenderer) ballRenderer.Enabled = shown;
    }

    protected override void OnWake()
    {
        if (_Haircuts.Length > 0) Footballer.Wear(Object, Chance.Pick(_Haircuts));
        dresser = new Dresser(Object, ballRenderer) { Complaint = "Failed to load the cut scene avatar item" };
        if (CatalogueManager.GetArticleList(ArticleType.face) is not { Count: > 0 } faces) return;
        lastFace = (lastFace + Chance.Range(1, faces.Count)) % faces.Count;
        dresser.SetFace((Face)faces[lastFace], "");
    }

    protected override void OnRemoved() => dresser.Release();

    private void Wear(AbstractArticle part)
    {
        if (part && part.ID.Length > 0) dresser.Wear(part.type, part.ID);
    }
}
