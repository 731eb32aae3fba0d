namespace Ostrelle.Game;

/// <summary>A board with scoring zones. The first zone that the ball touches counts.</summary>
public sealed class TargetBoard : Collectibles
{
    /// <summary>The zone that is hardest to hit, by its name in the board's template.</summary>
    private const string Middle = "Middle";

    private bool mCollected;

    /// <summary>Boards are used again.</summary>
    public override void Init(
        CollectibleData inData, Action<List<CollectibleRewards>, CollectibleType, Vector3, SceneObject> inCallback, ScenarioLogic inlogic)
    {
        base.Init(inData, inCallback, inlogic);
        mCollected = false;
    }

    public void TargetCollected(int inValue, string zone)
    {
        if (mCollected) return;
        mCollected = true;
        ScenarioLogic.mScoreMultiplier = inValue;
        if (mScenarioLogic) mScenarioLogic.HasHitMiddle |= zone == Middle;
        OnCollect();
    }

    protected override void OnWake()
    {
        var layer = Layers.Number("TargetBoard");
        Physics.Ignore(layer, layer);
    }

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (other.Name.Contains("Post")) OnCollidedWithPost(other.Name);
    }
}
