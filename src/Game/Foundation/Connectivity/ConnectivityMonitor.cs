namespace Ostrelle.Game;

/// <summary>The one place to ask whether the internet can be used.</summary>
public sealed class ConnectivityMonitor : BaseBehaviour
{
    /// <summary>The internet counts as down, whatever is true.</summary>
    public bool _ForceInternetDown;

    private static ConnectivityMonitor mInstance;

    /// <summary>Raised with the answer whenever the state of the network changes; forcing it down alone raises nothing.</summary>
    public static readonly Signal<bool> OnInternetStateChange = new();

    public static bool pIsInternetAvailable =>
        mInstance && !mInstance._ForceInternetDown && ReachabilityVerifier.Status == ReachabilityStatus.NetVerified;

    public static void SetInternetState(bool isDown)
    {
        if (mInstance) mInstance._ForceInternetDown = isDown;
    }

    protected override void OnWake()
    {
        if (mInstance)
        {
            Object.Destroy();
            return;
        }
        mInstance = this;
        Object.SurvivesSceneLoads = true;
        if (!PlatformUtilities.IsEditor()) _ForceInternetDown = false;
        ReachabilityVerifier.OnStatusChanged.Add(this, OnStatusChanged);
    }

    private static void OnStatusChanged(ReachabilityStatus status) => OnInternetStateChange.Raise(pIsInternetAvailable);
}
