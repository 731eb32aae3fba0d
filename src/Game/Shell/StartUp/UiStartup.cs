using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// Brings the game from its launch to its first scene. Each service that has come up starts the next one, some inside
/// the call that starts them; beside this chain <see cref="OnFrame"/> looks after slow connections and opens the gate.
/// </summary>
public sealed partial class UiStartup : BaseBehaviour
{
    public string _MainSceneName = "Main";

    /// <summary>Seconds after the launch when the player is offered to go on offline.</summary>
    public float _MaxWaitTime = 30;

    /// <summary>Seconds that the check of the internet may take.</summary>
    public float _InternetCheckTimeOut = 5;

    /// <summary>The game doesn't start without the internet.</summary>
    public bool _RequireInternet;

    [Optional] public SceneObject _LoadingCursor;
    [Optional] public Label _LoadingText;

    private static bool mExceptionLogged;
    private static bool mForceOfflineMode;

    /// <summary>How often the game had been launched before; 0 is the very first time.</summary>
    private int mLaunchCount = -1;
    private bool mEnergyXMLLoaded;
    private Task<string> mSearch;

    private static ZVAnalyticEventsData Names => ZVAnalyticEventsData.pInstance;

    private bool IsFirstLaunch => mLaunchCount == 0;

    public void OnInternetStatusChanged(ReachabilityStatus newStatus)
    {
        if (newStatus == ReachabilityStatus.PendingVerification) return;
        var isVerified = newStatus == ReachabilityStatus.NetVerified;
        if (_RequireInternet && !isVerified)
        {
            Log.Message($"OnInternetStatusChanged : {newStatus}, Showing no internet msg");
            GuiManager.ShowNoInternetPopUp();
            return;
        }
        if (GuiManager.HasInstance() && GuiManager.Instance.popupPanel) GuiManager.Instance.popupPanel.Hide(true);
        ShowLoading(true);
        Log.Message($"OnInternetStatusChanged Internet state changed {newStatus}");
        ReachabilityVerifier.OnStatusChanged.Remove(OnInternetStatusChanged);
        ProductConfig.Init(OnProductConfigReady, loadLocal: !isVerified);
    }

    public void OnProductConfigReady()
    {
        Note("Prodcut Config Ready : ");
        if (IsFirstLaunch) ZVAnalyticsManager.SendStep(Names._ProductConfigReady);
        if (!Utilities.GetFirstLaunchDate(out _)) Utilities.SetFirstLaunchDate();
        Clock.TargetFrameRate = ProductConfig.pInstance.TargetFrameRate;
        if (ProductConfig.pInstance.CreateDeviceLog && LogConsole.pInstance) LogConsole.pInstance.CreateLogFile();
        if (ResourceManager.pIsReady) OnResourceManagerReady();
        else ResourceManager.Init(OnResourceManagerReady);
    }

    public void OnResourceManagerReady()
    {
        Note("ResourceManager Ready : ");
        ResourceManager.OnReady.Remove(OnResourceManagerReady);
        mSearch ??= DamagedData.Search();
        ResourceManager.ExpectLevel(_MainSceneName);
        if (IsFirstLaunch) ZVAnalyticsManager.SendStep(Names._ResourceManagerReady);
        else if (!ZVAnalyticsManager.pIsReady) ZVAnalyticsManager.Init();
        if (!ArticleCatalogue.pIsReady) ArticleCatalogue.LoadCatalogues("catalogue.gpak");
        if (PrefetchState != UiPrefetchManager.State.Initialized) UiPrefetchManager.Init();
        UiPrefetchManager.AddStateChangeLister(OnPrefetchStateChanged);
        AudioController.Init();
    }

    /// <summary>Starts the services that read the game's data; each of them says by itself when it is ready.</summary>
    public void OnPrefetchStateChanged(UiPrefetchManager.State newState)
    {
        Note($"OnPrefetchStateChanged : {newState} ");
        if (newState != UiPrefetchManager.State.Initialized) return;
        Utilities.LoadLocalization();
        ResourceManager.Load("EnergyData.xml", OnEnergyDataLoaded);
        GameDataConfig.Init();
        WebServiceConfig.Init(OnWebServiceConfigReady);
        ZVAdManager.Init();
        TizoAdManager.Init();
        BagManager.Init();
        MedalSystemManager.Init();
        BoosterManager.Init();
        SaleBagManager.Init();
        ZVStoreData.Init();
    }

    /// <summary>A failure counts as well: energy falls back on its own.</summary>
    public void OnEnergyDataLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserdata)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        mEnergyXMLLoaded = true;
        if (inEvent == ResourceEvent.ERROR) Log.Error(inURL + "failed to load");
        else Note("Energy Data Loaded : ");
    }

    public void OnWebServiceConfigReady()
    {
        Note("WebConfigReady : ");
        WebServiceConfig.OnReady.Remove(OnWebServiceConfigReady);
        ServerTime.Init();
        ServerDown.Init();
    }

    protected override void OnWake()
    {
        ServerTime.mStartTime = Clock.UtcNow;
        Note("Awake : ");
    }

    protected override void OnBegin()
    {
        Note(" uistartup Start : ");
        mLaunchCount = Preferences.GetInt(ZVAnalyticsManager.LaunchCount);
        if (IsFirstLaunch)
        {
            ZVAnalyticsManager.Init();
            ZVAnalyticsManager.SendStep(Names._InitialLoading);
        }
        ShowLoading(true);

        // Where the game can do without the internet, a message about it would only flash up.
        GuiManager.AllowNoInternetPopUp(_RequireInternet);
        if (ReachabilityVerifier.Status != ReachabilityStatus.Offline && !mForceOfflineMode) Log.Message("Waiting for Internet state to change");
        else if (_RequireInternet)
        {
            Log.Message("No internet, Showing no internet popup");
            GuiManager.ShowNoInternetPopUp();
            ShowLoading(false);
        }
        else
        {
            Log.Message("No internet, Playing offline mode");
            ProductConfig.Init(OnProductConfigReady);
            return;
        }
        ReachabilityVerifier.OnStatusChanged.Add(OnInternetStatusChanged);

        // A check that was over before this scene began will not tell of it again.
        if (ReachabilityVerifier.Status != ReachabilityStatus.Offline) OnInternetStatusChanged(ReachabilityVerifier.Status);
    }

    private static UiPrefetchManager.State PrefetchState =>
        UiPrefetchManager.pInstance ? UiPrefetchManager.pInstance.pState : UiPrefetchManager.State.None;

    private static void Note(string text) => Log.Message(text + Clock.RealTime.ToString(CultureInfo.InvariantCulture));

    private void ShowLoading(bool visible)
    {
        if (_LoadingCursor) _LoadingCursor.SetActive(visible);
        if (_LoadingText) _LoadingText.Object.SetActive(visible);
    }
}
