namespace Ostrelle.Game;

/// <summary>Stands in the scene between two scenes: makes room, waits a moment and has the next one loaded.</summary>
public sealed class Transition : BaseBehaviour
{
    public float _WaitTime = 0.5f;
    private float mElapsedTime;

    protected override void OnBegin() => ResourceManager.UnloadUnusedAssets();

    protected override void OnFrame()
    {
        mElapsedTime += Clock.Delta;
        if (mElapsedTime < _WaitTime) return;
        Enabled = false;
        ResourceManager.ProcessLoadLevel();
    }
}
