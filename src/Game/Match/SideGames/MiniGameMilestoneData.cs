namespace Ostrelle.Game;

/// <summary>A stage on the way to the last prize.</summary>
public sealed class MiniGameMilestoneData
{
    public SceneObject _UnAttempted;
    public SceneObject _Completed;
    public SceneObject _TakingShot;

    /// <summary>There is a bag to be won.</summary>
    public SceneObject _ContainerBag;

    /// <summary>What has been won here.</summary>
    public ZVWidget _WinningAmount;
}
