namespace Ostrelle.Game;

/// <summary>The free-kick side game.</summary>
public sealed class FreeKickManager : WaitList
{
    /// <summary>Whether the card game has to be waited for; told whenever its time is looked at.</summary>
    public readonly Signal<bool> OnActivateMiniGame = new();

    /// <summary>The same for the single free kick.</summary>
    public readonly Signal<bool> OnActivateFreeKick = new();

    /// <summary>The seconds that are left of that wait.</summary>
    public readonly Signal<double> onFreeKickTimerUpdate = new();

    private readonly List<string> mLocalTutHistory = [];

    /// <summary>The next visit is for the card game.</summary>
    public static bool pIsMiniGame { get; set; }

    public static FreeKickManager Instance { get; private set; }

    public bool IsFreekickTutorialComplete(string inName) => mLocalTutHistory.Contains(inName);

    /// <summary>Begins a visit.</summary>
    public void InitializeFreeKick() { }

    /// <summary>Looks at the times from which the games are free again.</summary>
    public void RecoverTimer() { }

    /// <summary>A card of the side game has been hit.</summary>
    public void ItemCollected(List<CollectibleRewards> inRewards, CollectibleType inTypeCollected, Vector3 inPosition, SceneObject inObject) { }

    protected override void OnWake() => Instance = this;
}
