/*
 * Steps through the states of the background download and lets others wait for them. Init leads
 * through Initializing to Initialized; StartPrefetching and StartSecondaryPrefetching lead to Done
 * and DoneSecondary, directly if nothing can be fetched. A change made through pState runs Enter
 * and then tells the listeners. OnWake has to run first, since it sets the instance without which
 * these three calls do nothing.
 */
namespace Ostrelle.Game;

/// <summary>
/// Reads the content server's list of versions at start-up and fetches files in the background. All data of this game
/// ships with it, so every step ends at once; start-up waits for the state Initialized all the same.
/// </summary>
public sealed partial class UiPrefetchManager : BaseBehaviour
{
    public enum State
    {
        None, Initializing, Initialized, Waiting, LoadingXML, LoadingSecondaryXML, Prefetching, PrefetchingSecondary,
        Done, DoneSecondary, Pause, Resume,
    }

    public string _PrefetchXML = "PrefetchList.xml";

    /// <summary>Empty means that there is none.</summary>
    public string _SecondaryPrefetchXML = "PrefetchListSecondary.xml";

    /// <summary>The longest wait for the list of versions, in seconds.</summary>
    public float _WaitTime = 5;

    private static UiPrefetchManager mInstance;
    private State mState;
    private State stateBeforePause;
    private bool mPrimaryDone;
    private bool mSecondaryDone;
    private PrefetchList mPrefetchList;
    private int mCompletedCount;
    private float mElapsedTime;

    public static readonly Signal<State> OnStateChanged = new();

    public static UiPrefetchManager pInstance => mInstance;

    /// <summary>
    /// Without a manager both phases count as done, so that nobody waits for one that doesn't
    /// exist.
    /// </summary>
    public static bool pPrimaryDone => !mInstance || mInstance.mPrimaryDone;

    public static bool pSecondaryDone => !mInstance || mInstance.mSecondaryDone;

    public State pState
    {
        get => mState;
        private set
        {
            // Setting the present state again does nothing: after the time limit, an answer that
            // finds Initialized raises no second event.
            if (mState == value) return;
            mState = value;
            Enter(value);
            // Passes mState, not value, because Enter may have moved on: with no name for the
            // secondary list, listeners hear DoneSecondary twice and LoadingSecondaryXML not at
            // all.
            OnStateChanged.Raise(mState);
        }
    }

    public static bool CanPrefetch() => !PlatformUtilities.IsLocalBuild() && ConnectivityMonitor.pIsInternetAvailable;

    public static void Init()
    {
        if (mInstance) mInstance.LoadVersionList();
    }

    public static void StartPrefetching() => Start(static m => m.mPrimaryDone, State.LoadingXML, State.Done);

    public static void StartSecondaryPrefetching() => Start(static m => m.mSecondaryDone, State.LoadingSecondaryXML, State.DoneSecondary);

    /// <summary>Subscribes and tells the present state at once.</summary>
    public static void AddStateChangeLister(Action<State> inListener)
    {
        OnStateChanged.AddOnce(inListener);
        inListener(mInstance ? mInstance.mState : State.None);
    }

    public static void RemoveStateChangeLister(Action<State> inListener) => OnStateChanged.Remove(inListener);

    /// <summary>"3/10", for the developer's overlay.</summary>
    public static string GetStatus() =>
        mInstance && mInstance.mPrefetchList is { } list ? $"{mInstance.mCompletedCount}/{list.Bundles.Count}" : "";

    protected override void OnWake()
    {
        if (mInstance)
        {
            Object.Destroy();
            return;
        }
        mInstance = this;
        ResourceManager.OnLoadLevelRequested.Add(PauseForLevel);
        ResourceManager.OnLevelLoadedEvent.Add(ResumeAfterLevel);
    }

    protected override void OnFrame()
    {
        if (mState != State.Initializing) return;
        mElapsedTime += Clock.Delta;
        // Ends the wait even if no answer has come; Enter set the count to 0 when Initializing
        // began.
        if (mElapsedTime >= _WaitTime) pState = State.Initialized;
    }

    private static void Start(Func<UiPrefetchManager, bool> isDone, State loading, State done)
    {
        if (!mInstance) return;
        if (CanPrefetch() && !isDone(mInstance))
        {
            // Must come before the change of state: with an empty secondary name, the next line
            // runs through to EndPhase, which switches this off again.
            Application.RunInBackground(mInstance, true);
            mInstance.pState = loading;
        }
        else mInstance.pState = done;
    }

    private void LoadVersionList()
    {
        pState = State.Initializing;
        ReachabilityVerifier.OnStatusChanged.AddOnce(OnInternetStatusChanged);
        if (CanPrefetch()) ResourceManager.LoadVersionList("prefetched", Mask.Prefetching, () => pState = State.Initialized);
        else pState = State.Initialized;
    }

    private void OnInternetStatusChanged(ReachabilityStatus status)
    {
        if (status == ReachabilityStatus.NetVerified) LoadVersionList();
    }

    private void PauseForLevel(string level)
    {
        if (mState is not (State.LoadingSecondaryXML or State.PrefetchingSecondary)) return;
        stateBeforePause = mState;
        // Enter has no case for Pause, so only the state changes and a running fetch goes on.
        pState = State.Pause;
    }

    private void ResumeAfterLevel(string level)
    {
        // If a list arrived during the pause, the state has already moved on and there is nothing
        // to resume.
        if (mState == State.Pause) pState = State.Resume;
    }
}
