using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Drives the state "Home": logs the player in as a guest or through the social network, greets new players and hands
/// over to the main menu. The login begins with the scene, whether the state has been entered or not.
/// </summary>
public sealed partial class HomeLogic : StateBase
{
    private const string mFirstLaunch = "FirstLaunch";
    private const string TutorialsDone = "RestartBasicTutorials";
    private const string Welcome = "TutorialWelcomeGuest";

    /// <summary>Who knows the game and has no account may go on as he is, or make one.</summary>
    public GenericGuiPanel _LoginUI;

    /// <summary>Tells him that nothing is lost.</summary>
    public Label _Progress;

    /// <summary>Offers an account, once the menu has told what it is good for.</summary>
    public Button _Account;

    /// <summary>The player's avatar.</summary>
    public Mannequin mannequin;

    /// <summary>The scene has announced itself, and nobody has answered yet.</summary>
    private bool mLevelReady;

    /// <summary>The player knows the game and is asked how to log in.</summary>
    private bool mShowMainMenu;

    /// <summary>Raised at the end of every login.</summary>
    public static readonly Signal OnUserLoggedOn = new();

    private static bool KnowsTheGame =>
        (UserData.HasKey(mFirstLaunch) && UserData.HasKey(TutorialsDone)) || TutorialManager._TutorialsComplete;

    public override void OnAwake()
    {
        LevelInit.OnLevelReady.Add(HandleOnLevelReady);
        ConnectivityMonitor.OnInternetStateChange.Add(this, OnInternetStateChange);
        UserData.OnOutdated.Add(this, OnOutdated);
        UserData.OnDoubt.Add(this, OnDoubt);
        SupportManager.Init<TizoSupport>();
        mShowMainMenu = KnowsTheGame;
        UiPrefetchManager.StartSecondaryPrefetching();
    }

    public override void Init()
    {
        base.Init();
        OpenDatabase();
        var levels = PlayerIOManager.UserData.pCareerProgress.Count;
        _Progress.Text = levels > 0 ? string.Format(Localization.Get("levels_so_far"), levels) : "";
        _Account.Object.SetActive(!FacebookManager.HasAccount && TutorialManager.IsTutorialComplete(MenuLessons.Friends) && !UserNotifyFacebookConnect.IsWanted);
        if (mShowMainMenu && !FacebookManager.pIsLoggedIn) _LoginUI.Show(true);
        else UiLoadingCursor.Show(true, this);
        if (mShowMainMenu && ResourceManager.pUiLoadingScreen) ResourceManager.pUiLoadingScreen._OnLoadingComplete.Add(OnLoadingComplete);
        FacebookManager.OnLogin.Add(OnLoginComplete);
        if (TutorialManager.IsTutorialComplete(Welcome)) MenuMusic.Play();
    }

    public override void DeInit()
    {
        base.DeInit();
        _LoginUI.Hide(true);
        FacebookManager.OnLogin.Remove(OnLoginComplete);
    }

    /// <summary>Tells the scene, which waits for this object, whether it may show itself.</summary>
    public void MarkReady(bool inStatus)
    {
        if (Get<WaitList>() is { } entry) entry._IsReady = inStatus;
    }

    public void HandleOnLevelReady(string inLevelName) => mLevelReady |= inLevelName == "Main";

    /// <summary>The scene stands and the player is logged in.</summary>
    public void OnReady()
    {
        mLevelReady = false;
        if (StageManager.Instance) StageManager.Instance.OnUserLoggedIn();
        ZVAdManager.pAdsWatchedInSession = 0;
        Preferences.Set("AdsCountInSession", 0);
        var lastAd = Preferences.GetText("LastInterstialsTime");
        var wasToday = lastAd.Length > 0 && (ServerTime.pCurrentTime.Date - ServerTime.Parse(lastAd).Date).Days < 1;
        ZVAdManager.pAdsWatchedInDay = wasToday ? Preferences.GetInt("AdsCountInDay") : 0;
        ZVAdManager.FetchAds();
    }

    /// <summary>A routine that goes on to the main menu after some seconds, and when the player's footballer can be drawn there at once.</summary>
    public IEnumerator HandleOnLoadMap(float inDelay)
    {
        yield return Wait.Seconds(inDelay);
        // The loading screen has yet to fill its bar: time enough.
        var isReady = ResourceManager.IsCovered;
        Rendering.Rehearse(_LoginUI.GetInParents<Camera>(), () => isReady = true, hidden: mannequin.Object);
        while (!isReady) yield return null;
        if (fsm) fsm.ChangeState(States.MainMenu);
    }

    public static void AskToQuit() => GuiManager.Instance.Popup.ShowPanel(
        "quit_confirmation", "quit", HandleBackQuitConfirm, "keep_playing", onCancelClicked: null, showCancel: true, inTitle: "exit_tournament_title");

    public static void HandleBackQuitConfirm() => Application.Quit();

    protected override void OnBegin()
    {
        if (FacebookManager.pIsLoggedIn && ConnectivityMonitor.pIsInternetAvailable) HandleOnFacebookPressed();
        else if (KnowsTheGame) MarkReady(true);
        else OnClickGuestPlay();
    }

    protected override void OnFrame()
    {
        if (UserData.pLoggedIn && mLevelReady) OnReady();
        if (isRunning && Input.WasPressed(Key.Escape) && ZVUI.pCurrentExclusiveUI is not (null or ProfileChoice) && !TutorialManager.IsTutorialActive) AnswerBackKey();
    }

    private void AnswerBackKey()
    {
        var popup = GuiManager.Instance.popupPanel;
        if (popup.isShown) popup.CancelPanel();
        else AskToQuit();
    }

    private void OnLoadingComplete()
    {
        AudioController.PlayVO("VO_Welcome_To_Ostrelle_10", loop: false, "VO", volume: 1, pitch: 1, delay: 0);
        ResourceManager.Expect(UiMainMenu.Template);
    }

    private void OpenDatabase()
    {
        PlayerIOManager.Instance.SetDatabase();
        mannequin.LoadOutfitDataFromDatabase();
    }
}
