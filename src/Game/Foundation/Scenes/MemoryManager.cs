namespace Ostrelle.Game;

/// <summary>Answers the system's warning that memory runs low, at most once in a while.</summary>
public sealed class MemoryManager : Component
{
    private const string Warning = "MemoryManager RECEIVED LOW MEMORY WARNING!";

    /// <summary>Counts down after a warning; until then the next one is let pass.</summary>
    private float mUnloadWaitTime = 10;

    protected override void OnWake()
    {
        Name = nameof(MemoryManager);
        Object.SurvivesSceneLoads = true;
        Enabled = false;
    }

    public void ReceivedMemoryWarning(string message)
    {
        if (Enabled)
        {
            ZVDebug.LogWarning(Warning + "Cant unload, we recently unloaded");
            return;
        }
        ZVDebug.LogWarning(Warning + "Unloading assets");
        mUnloadWaitTime = GameDataConfig.GetFloat("MemoryUnloadWaitTime", 10);
        ResourceManager.UnloadUnusedAssets();
        Enabled = true;
    }

    protected override void OnFrame()
    {
        mUnloadWaitTime -= Clock.Delta;
        if (mUnloadWaitTime <= 0) Enabled = false;
    }
}
