using System.Collections;

namespace Ostrelle.Game;

/// <summary>The ways to log in, and what follows for every player.</summary>
public sealed partial class HomeLogic
{
    private const string ConnectTime = "FBConnectTimeStamp";
    private const float LongestWaitForPicture = 10;
    private const float LongestWaitForMenu = 5;

    private bool mWaitsForPicture;

    /// <summary>The player has been told that he needs a newer version.</summary>
    private bool mKnowsOfUpdate;

    /// <summary>Without the internet, and when the web service has no answer, the profile on this device serves.</summary>
    public void OnClickGuestPlay()
    {
        if (!ConnectivityMonitor.pIsInternetAvailable)
        {
            OnLoginComplete(true);
            return;
        }
        UiLoadingCursor.Show(true, this);
        if (Utilities.IsGuestAccountCreated()) WebService.SyncGuest(OnSyncGuest, UserData.LoadLocalJson(), null);
        else WebService.InitGuest(OnInitGuest, UserData.LoadLocalJson(), null);
    }

    public void HandleOnFacebookPressed()
    {
        if (!ConnectivityMonitor.pIsInternetAvailable)
        {
            GuiManager.ShowNoInternetPopUp(null, showOk: true, showBtns: true);
            return;
        }
        UiLoadingCursor.Show(true, this);
        if (FacebookManager.pIsLoggedIn)
        {
            ZVDebug.Log(Mask.Facebook, "Already connected to FB, Do a sync");
            FacebookManager.OnFBConnect(OnLoginComplete);
            FacebookManager.GetUserData();
        }
        else
        {
            ZVDebug.Log(Mask.Facebook, "Not a FB user loggin in to FB");
            FacebookManager.Login();
        }
    }

    public void OnInitGuest(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError("OnInitGuest :  ERROR : " + inData, Mask.Authetication);
        else if (inEvent == WebServiceEvent.COMPLETE)
        {
            ZVDebug.Log(Mask.Authetication, "OnInitGuest : COMPLETED");
            UserData.SetSaveData(inData);
        }
        else return;
        OnLoginComplete(true);
    }

    public void OnSyncGuest(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
        if (inEvent == WebServiceEvent.COMPLETE && Utilities.Equals(inData, "false"))
            ZVDebug.LogWarning("It could be that there was a problem with the guest data : " + inData, Mask.Authetication);
        else if (inEvent == WebServiceEvent.COMPLETE) UserData.SetSaveData(inData);
        OnLoginComplete(true);
    }

    /// <summary>Who logged in without a connection gets his account as soon as there is one, or no match with others would begin.</summary>
    private static void OnInternetStateChange(bool isAvailable)
    {
        if (isAvailable && UserData.pLoggedIn && !UserData.pIsAgreed) ProfileUpload.Ask();
    }

    /// <summary>Completes every login; a later one, through the social network, runs through it again.</summary>
    public void OnLoginComplete(bool result)
    {
        if ((UserData.pIsOutdated || ProductConfig.IsServiceNewer) && !mKnowsOfUpdate)
        {
            UiLoadingCursor.Show(false, this);
            MarkReady(true);
            AskForUpdate(() => OnLoginComplete(result));
            return;
        }
        if (UserData.InDoubt is not null)
        {
            UiLoadingCursor.Show(false, this);
            MarkReady(true);
            ProfileChoice.Ask(() => OnLoginComplete(result));
            return;
        }
        var user = UserData.pInstance;
        if (ServerTime.pCurrentTime - ServerTime.Parse(UserData.GetString(ConnectTime)) >= TimeSpan.FromHours(24)) user.FBConnectShown = 0;
        UserData.AddData("BuildInfo", $"{ProductSettings.GetProductVersion()}({ProductSettings.pInstance._BuildNumber})");
        if (!result && FacebookManager.pLoginCancelled)
        {
            UiLoadingCursor.Show(false, this);
            return;
        }
        if (FacebookManager.pIsLoggedIn)
        {
            if (result) GuiManager.ShowConnectedToFBMessage();
            // Who has been told that it's ready need not hear at each start that the service is away.
            else if (!Preferences.Has(GameConfig.FBLinked)) GuiManager.ShowNotConnectedToFBMessage();
        }
        UiLoadingCursor.Show(false, this);
        Data.Instance.Init();
        OpenDatabase();
        UserData.pLoggedIn = true;
        MarkReady(TutorialManager.IsTutorialComplete(Welcome));
        PlayerIOManager.UserData.RefreshData();
        if (StageManager.Instance) StageManager.Instance.OnUserLoggedIn();
        FriendManager.LoadFBFriends(true);
        if (UserData.HasKey(mFirstLaunch) || UserData.pAvatarPicture) CheckForFirstLaunch();
        else if (!mWaitsForPicture) StartRoutine(WaitForPicture());
        ZVMultiplayerManager.Init(connectToServerOnInit: true);
        UserData.Save();
        OnUserLoggedOn.Raise();
    }

    public void CheckForFirstLaunch()
    {
        if (KnowsTheGame)
        {
            EndPreviousTutorials();
            MarkReady(true);
            GuiManager.CoverWayToMenu(true);
            StartRoutine(HandleOnLoadMap(GuiManager.HasInstance() ? GuiManager.Instance._TransitionDeay : 0));
            return;
        }
        WelcomeNewPlayer();
        if (TutorialManager.Teaches && BasicsTutorialFlowManager.HasInstance())
        {
            BasicsTutorialFlowManager.OnTutorialStageLoaded.AddOnce(OnTutorialStageLoaded);
            BasicsTutorialFlowManager.Instance.InitiateBasicsTutorials();
            return;
        }
        StartRoutine(HandleOnLoadMap(0));
        StartRoutine(MarkReadyWithMenu());
    }

    /// <summary>Players who know the game never see the lessons of its first minutes.</summary>
    public void EndPreviousTutorials()
    {
        foreach (var tutorial in (ReadOnlySpan<string>)["TutorialvsBot", Welcome, "TutorialIntroduceGoals"])
            if (!TutorialManager.IsTutorialComplete(tutorial)) Data.Persistent.MarkTutorialComplete(tutorial);
        if (Preferences.Has("PMSAFB")) return;
        Preferences.Set("PMSAFB", -1);
        Preferences.Save();
    }

    public void OnTutorialStageLoaded()
    {
        BasicsTutorialFlowManager.OnTutorialStageLoaded.Remove(OnTutorialStageLoaded);
        MarkReady(true);
    }

    /// <summary>The service keeps a newer version's profile. During a login the player is told at its end.</summary>
    private void OnOutdated()
    {
        if (UserData.pLoggedIn) AskForUpdate(onLater: null);
    }

    /// <summary>So it does with another profile than the player's.</summary>
    private static void OnDoubt()
    {
        if (UserData.pLoggedIn) ProfileChoice.Ask(FacebookManager.SyncData);
    }

    private void AskForUpdate(Action onLater)
    {
        if (mKnowsOfUpdate) return;
        mKnowsOfUpdate = true;
        GuiManager.Instance.popupPanel.ShowPanel(new PopupData
        {
            title = "new_version", message = UserData.pIsOutdated ? "newer_progress" : "newer_service", showOk = true, okayText = "quit", onOkayClicked = Application.Quit,
            showCancel = true, cancelText = "later", onCancelClicked = onLater,
        }, localize: true);
    }

    private static void WelcomeNewPlayer()
    {
        var isNew = !UserData.HasKey(mFirstLaunch);
        if (isNew)
        {
            UserData.AddData(mFirstLaunch, 133);
            var count = GameDataConfig.GetInt("FreeBoostersCount", 0);
            if (count >= 1)
                foreach (var type in (ReadOnlySpan<PowerupType>)[PowerupType.FreezeBall, PowerupType.FireBall, PowerupType.MultiBall, PowerupType.ComboBooster])
                    BoosterManager.AddQuantityToInventory(count, type, inSave: false);
        }
        var knowsTime = UserData.HasKey(ConnectTime);
        if (!knowsTime) UserData.AddData(ConnectTime, ServerTime.pCurrentTimeString);
        if (isNew || !knowsTime) UserData.Save();
        UserData.pInstance.tutorialHistory.Clear();
    }

    /// <summary>The loading screen stays until the menu stands behind it, but not for a menu that fails.</summary>
    private IEnumerator MarkReadyWithMenu()
    {
        var patience = Clock.RealTime + LongestWaitForMenu;
        while (!UiMainMenu.HasInstance() && Clock.RealTime < patience) yield return null;
        MarkReady(true);
    }

    /// <summary>A new player's first picture is taken behind the loading screen. It may fail, and nobody waits for ever.</summary>
    private IEnumerator WaitForPicture()
    {
        mWaitsForPicture = true;
        var patience = Clock.RealTime + LongestWaitForPicture;
        while (!UserData.pAvatarPicture && UserData.pIsTakingPicture && Clock.RealTime < patience) yield return null;
        mWaitsForPicture = false;
        CheckForFirstLaunch();
    }
}
