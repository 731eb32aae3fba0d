/*
 * Watches the start-up from frame to frame and decides when it is over. OnFrame looks for damaged
 * data first, then at the gate, and only while that is closed at the connection. Whoever goes
 * offline re-enters the chain through the same callbacks that the services use, so no second path
 * has to be kept. When all that the gate asks for is ready and the save notice is settled,
 * EnterFirstScene detaches the listeners, loads the next scene and switches this component off.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What happens beside the chain, in every frame: the way out of slow connections, and the gate to the first scene.</summary>
public sealed partial class UiStartup
{
    private const string SessionCount = "Adjust_SessionCount";

    /// <summary>Goes on without the internet, from where the chain stands.</summary>
    public void OnClickGoOffline()
    {
        ZVDebug.LogException("User Decided to go offline");
        // Comes first because the gate waits for the prefetch only as long as the internet counts
        // as available. Then the earliest service that isn't ready is started again, and its
        // callback carries the chain on. If both are ready, the prefetch is reported as done
        // whatever its real state, which starts the services that read the data.
        ConnectivityMonitor.SetInternetState(isDown: true);
        if (!ProductConfig.pIsReady)
        {
            Log.Message("ProductConfig not ready, Initializing again.");
            ProductConfig.Init(OnProductConfigReady);
        }
        else if (!ResourceManager.pIsReady)
        {
            Log.Message("ResourceManager not ready, Initializing again.");
            ResourceManager.Init(OnResourceManagerReady);
        }
        else
        {
            Log.Message("ResourceManager Is ready, Not waiting for Prefetch state change");
            OnPrefetchStateChanged(UiPrefetchManager.State.Initialized);
        }
    }

    public void ShowOfflinePrompt()
    {
        // Stops the countdown in WatchConnection, so that the player's click decides. The flag is
        // static: a later UiStartup finds it in OnBegin and takes the offline way.
        mForceOfflineMode = true;
        if (!GuiManager.HasInstance() || !GuiManager.Instance.popupPanel) return;
        var request = new PopupData
        {
            showOk = true,
            title = "slow_network_title",
            message = "slow_network",
            okayText = "play_offline",
            onOkayClicked = OnClickGoOffline,
        };
        GuiManager.Instance.popupPanel.ShowPanel(request, localize: true);
    }

    /// <summary>Tells the social network of the launches that the settings count: each once, by the launch that reaches it.</summary>
    public void SendCustomEvents()
    {
        var launch = Preferences.GetInt(ZVAnalyticsManager.LaunchCount, -1);
        var counts = GameDataConfig.GetStringArray("LaunchCounts", []);
        var tokens = GameDataConfig.GetStringArray("LaunchNameTokens", []);
        for (var i = 0; i < counts.Length; i++)
        {
            if (!int.TryParse(counts[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out var count))
            {
                ZVDebug.LogError($"Failed to parse string to int with error :'{counts[i]}' is no number.");
                continue;
            }
            // With counts 2 and 5, launch 5 and 2 stored, the first entry is passed over and the
            // second one matches; 5 is then stored. If this runs again in the same launch, 5 >= 5
            // skips it.
            if (count != launch || Preferences.GetInt(SessionCount) >= launch) continue;
            // Tokens belong to the counts by position, and only the part before the first bar is
            // sent. Without a token nothing is sent, but the launch is still marked as done.
            var token = i < tokens.Length ? tokens[i].Split('|')[0] : "";
            if (token.Length > 0) FacebookManager.LogAppEvent(token);
            Preferences.Set(SessionCount, launch);
            Preferences.Save();
            return;
        }
    }

    protected override void OnFrame()
    {
        // The search is null until OnResourceManagerReady begins it, and the pattern lets that
        // pass. Result is read only after completion, so the frame never blocks; a null result
        // means that nothing was found.
        if (mSearch is { IsCompleted: true, Result: { } damaged } && !DamagedData.pIsFound) DamagedData.Report(damaged);
        if (DamagedData.pIsFound)
        {
            // Damage ends the watch for good: no gate opens and no offline prompt covers the
            // notice.
            ShowLoading(false);
            return;
        }
        if (IsGateOpen())
        {
            // Asked anew in each frame until the player has closed the notice.
            if (SaveNotice.IsSettled()) EnterFirstScene();
        }
        else if (!_RequireInternet) WatchConnection();
    }

    private void WatchConnection()
    {
        // Two clocks run here. This one counts down only while the check is pending, 5 seconds by
        // default, and then goes offline without asking. The other compares the time since launch
        // with _MaxWaitTime, 30 by default, and offers the choice.
        if (!mForceOfflineMode && ReachabilityVerifier.Status == ReachabilityStatus.PendingVerification)
        {
            _InternetCheckTimeOut -= Clock.Delta;
            if (_InternetCheckTimeOut < 0)
            {
                Log.Message("Was waiting for internet state change, Forcing offline now");
                mForceOfflineMode = true;
                OnClickGoOffline();
            }
        }
        // The flag is static, so the prompt and the report come once in a run of the game, even if
        // this scene is loaded again.
        if (mExceptionLogged || Clock.RealTime <= _MaxWaitTime) return;
        ShowOfflinePrompt();
        mExceptionLogged = true;
        ZVDebug.LogException(Report());
    }

    /// <summary>
    /// The search stands last because it is null early in the chain; the conditions before it keep
    /// it from being read then.
    /// </summary>
    private bool IsGateOpen() =>
        GameDataConfig.pIsReady
        && ServerTime.pIsReady
        && mEnergyXMLLoaded
        && (!ConnectivityMonitor.pIsInternetAvailable || PrefetchState == UiPrefetchManager.State.Initialized)
        && MedalSystemManager.pIsReady
        && ArticleCatalogue.pIsReady
        && AudioController.pIsReady
        && mSearch.IsCompleted;

    private void EnterFirstScene()
    {
        // From here on a change of the connection must not start the services anew.
        ReachabilityVerifier.OnStatusChanged.Remove(OnInternetStatusChanged);
        UiPrefetchManager.RemoveStateChangeLister(OnPrefetchStateChanged);
        GuiManager.AllowNoInternetPopUp(true);
        ZVAnalyticsManager.SendStep(Names._LoadingMainScene);
        SendCustomEvents();
        Preferences.Delete("Launches");
        Preferences.Save();
        // Takes back what OnClickGoOffline has set. Only now, as the gate would otherwise wait for
        // the prefetch again.
        ConnectivityMonitor.SetInternetState(isDown: false);
        UserData.Load();
        LocalNotifications.Init();
        // The social network's edition must pass its login first, which then loads a scene of its
        // own choice; elsewhere the scene given to Startup.Begin goes before the main one.
        ResourceManager.LoadLevel(PlatformUtilities.IsKorvoFacebook() || PlatformUtilities.IsFBSimulation() ? "FBLogin" : Startup.FirstScene ?? _MainSceneName);
        // The gate stays open, so another frame would enter the scene a second time.
        Enabled = false;
    }

    /// <summary>Which services keep the gate closed.</summary>
    private string Report() =>
        $"""
        Taking too long to load : {Clock.RealTime.ToString(CultureInfo.InvariantCulture)}
         ResourceManager Ready = {ResourceManager.pIsReady}
         ProductConfig Ready = {ProductConfig.pIsReady}
         WebServiceConfig Ready = {WebServiceConfig.pIsReady}
         GameDatConfig Ready = {GameDataConfig.pIsReady}
         Server Time Ready : {ServerTime.pIsReady}
         mEnergyXMLLoaded : {mEnergyXMLLoaded}
         LockerRoomLogic.articleCat : {(bool)LockerRoomLogic.articleCat}
         LockerRoomLogic.outfitCat : {(bool)LockerRoomLogic.outfitCat}
         Prefetch State : {PrefetchState}
         AudioController : {AudioController.pIsReady}
         Internet : {ReachabilityVerifier.Status}
         Exceptions : {LogConsole.pNumExceptions}
        """;
}
