namespace Ostrelle.Game;

/// <summary>
/// Gets a scene ready: loads its bundles one after the other, waits for the objects that need time, lets the loading
/// screen finish and announces the level.
/// </summary>
public sealed class LevelInit : BaseBehaviour
{
    public enum State
    {
        PreLoadingBundles, WaitList, Complete,
    }

    public List<WaitList> _WaitList = [];
    public List<string> _PreLoadBundles = [];

    /// <summary>Objects that get the message "OnLevelReady" with the scene's name.</summary>
    public List<SceneObject> OnLevelReadyReceivers = [];

    private int mBundleIndex;

    /// <summary>Raised once with the scene's name, then cleared: each scene subscribes anew.</summary>
    public static readonly Signal<string> OnLevelReady = new();

    public State pState { get; private set; }

    public void Dump(TextWriter inWriter)
    {
        inWriter.Write($"Level Init State : {pState}\n Wait List : \n");
        if (_WaitList.Count == 0) inWriter.Write("Wait list empty");
        foreach (var item in _WaitList)
            if (!item.IsReady()) inWriter.Write(item.Name + "\n");
    }

    protected override void OnWake() => _WaitList.RemoveAll(static item => !item);

    protected override void OnBegin() => LoadNextBundle();

    protected override void OnFrame()
    {
        if (pState == State.WaitList && _WaitList.TrueForAll(static item => item.IsReady())) Complete();
    }

    private void LoadNextBundle()
    {
        if (mBundleIndex < _PreLoadBundles.Count) ResourceManager.Load<Bundle>(_PreLoadBundles[mBundleIndex], OnBundleLoaded);
        else if (_WaitList.Count > 0) pState = State.WaitList;
        else Complete();
    }

    /// <summary>One that is missing holds up nobody.</summary>
    private void OnBundleLoaded(Bundle bundle)
    {
        if (IsDestroyed) return;
        mBundleIndex++;
        LoadNextBundle();
    }

    private void Complete()
    {
        pState = State.Complete;
        if (!ResourceManager.pUiLoadingScreen)
        {
            AnnounceLevel();
            return;
        }
        ResourceManager.pUiLoadingScreen._OnLoadingComplete.Add(AnnounceLevel);
        ResourceManager.DestroyLoadingScreen();
    }

    private void AnnounceLevel()
    {
        var level = ResourceManager.pCurrentLevel;
        OnLevelReady.Raise(level);
        OnLevelReady.Clear();
        foreach (var receiver in OnLevelReadyReceivers)
            if (receiver) receiver.Send(nameof(OnLevelReady), level);
        Object.SetActive(false);
    }
}
