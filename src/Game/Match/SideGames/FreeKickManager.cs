namespace Ostrelle.Game;

/// <summary>The free-kick side game.</summary>
public sealed class FreeKickManager : WaitList
{
    private readonly List<string> mLocalTutHistory = [];

    public static FreeKickManager Instance { get; private set; }

    public bool IsFreekickTutorialComplete(string inName) => mLocalTutHistory.Contains(inName);

    /// <summary>A card of the side game has been hit.</summary>
    public void ItemCollected(List<CollectibleRewards> inRewards, CollectibleType inTypeCollected, Vector3 inPosition, SceneObject inObject) { }

    protected override void OnWake() => Instance = this;
}
