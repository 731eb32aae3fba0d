/*
 * Builds the main menu, keeps it current while it is on screen and sends the player on to what he
 * picks. OnWake ties the menu to the signals of other services, and OnShown then fills in
 * everything they may have changed before. After that a greeting runs step by step: a maintenance
 * notice, the question of the profile, news, and lessons last. Most of these steps end in a
 * callback that may come late, so they test isShown again before they go on. A choice sets
 * ModeChangedInSession, which UserNotifyManager reads.
 */
namespace Ostrelle.Game;

/// <summary>The screen that players come back to between matches: their own footballer, and all there is to play.</summary>
public sealed partial class UiMainMenu : GuiSingleton<UiMainMenu>
{
    internal const string Template = "mainmenu.gpak/Panel-MainMenu";

    /// <summary>The player has chosen something to play since the menu was made.</summary>
    public bool ModeChangedInSession { get; private set; }

    /// <summary>
    /// A failure to open is reported as damaged data, under the bundle name taken from the same
    /// Template that was to be opened.
    /// </summary>
    public static void ShowMainMenu() =>
        GuiManager.Open<UiMainMenu>(Template, name: "MainMenu", onFailed: static () => DamagedData.Report(ResourceManager.GetBundleName(Template)));

    public static void HideMainMenu(bool animate)
    {
        if (HasInstance()) Instance.Hide(animate);
    }

    /// <summary>Leads to a mode by the name of its state. A card that is still closed says why.</summary>
    public void OnModeSelect(string state)
    {
        // UiModeSelection raises its choice for this method too, so one can arrive while the menu
        // is hidden; it is dropped.
        if (!isShown) return;
        if (MenuLessons.IsLocked(state) || !Doorway.LeadsTo(state))
        {
            // Returning here keeps a refused choice from counting as a change of mode.
            Refuse(state);
            return;
        }
        ModeChangedInSession = true;
        // Set before the change of state, so that the career map already finds the saga mode when
        // it starts.
        if (state == States.CareerMap) StageManager.SetMode(StageManager.Mode.Saga);
        GraskFSM.pInstance.ChangeState(state);
        if (state == States.ChallengeFriends) OpenFriends();
        if (state is States.OneVsOne or States.KOTournament) UiStageSelection.Enter(state);
    }

    public void HandleOnMiniGameClicked()
    {
        if (!isShown) return;
        // Both flags must stand before InitializeFreeKick runs and the menu goes.
        FreeKickManager.pIsMiniGame = ModeChangedInSession = true;
        MenuLessons.Learn(MenuLessons.MiniGame);
        MenuMusic.Stop();
        FreeKickManager.Instance.InitializeFreeKick();
        Hide(true);
    }

    public void OnBack() => HomeLogic.AskToQuit();

    /// <summary>The bars and the footballer come and go with the menu.</summary>
    public override void Hide(bool animate)
    {
        // Read before the base call, which may change it. A second Hide thus leaves the bars
        // alone, which another screen may be using by then.
        var wasShown = isShown;
        base.Hide(animate);
        if (!wasShown) return;
        mShowBagForCurrentVisit = true;
        UiTopBar.Instance.Hide(animate);
        UiBottomBar.Instance.Hide(animate);
        UiModeSelection.HideModeSelection();
    }

    protected override void OnWake()
    {
        base.OnWake();
        OnDidHide.Add(_ => LeaveStage());
        Takeover.Ended.Add(this, ShowTimeOfDay);
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Add(HandleOnStateChange);
        FreeKickManager.Instance.OnActivateMiniGame.Add(HandleOnMiniGameActivated);
        FriendManager.OnFriendStatusChangedEvent.Add(ShowFriends);
        ZVNotificationManager.OnUpdateChallengesCount.Add(this, _ => ShowFriends());
        SalePromoManager.OnSaleEvent.Add(this, OnSaleReady);
        FacebookManager.OnLogin.Add(OnAccountConnected);
        Localization.Changed.Add(this, ShowTexts);
        Screen.ShapeChanged.Add(this, ArrangeModes);
        UiModeSelection.OnModeSelection.Add(OnModeSelect);
    }

    protected override void OnShown()
    {
        base.OnShown();
        GuiManager.CoverWayToMenu(false);
        UiTopBar.Instance.Show(true);
        if (UiBottomBar.Instance.HasWays) UiBottomBar.Instance.Show(true);
        EnterStage();
        ArrangeModes();
        FreeKickManager.Instance.RecoverTimer();
        ShowTexts();
        ShowBag();
        ShowLeague();
        // A sale may have begun before the menu was listening, so the present state is asked for
        // once and handled like the event.
        OnSaleReady(SalePromoManager.IsSalePromoAvailable());
        FriendManager.LoadGuestFriends();
        FriendManager.LoadFBFriends(true);
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._MainScreen);
        // Greet is started by one way only: at once if there is cup news or no notice to show,
        // otherwise when the notice has been read.
        if (IsCupNews || !MaintenanceNotice.Show(onRead: Greet)) Greet();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if ((mRefreshTIme -= Clock.Delta) < 0) RefreshCountdowns();
        FollowBag();
        PlayerModelAligner.Instance.Get<SwipeRotator>().TurnBackTo(PlayerPosition.Rotation);
    }

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        // ShowTexts has drawn the tournament already; this second call tells it that the menu has
        // come to rest.
        ShowTournament(isSettled: true);
    }

    /// <summary>The player may have gone on while he read a notice. First of all he says with which profile he plays.</summary>
    private void Greet()
    {
        if (!isShown) return;
        // Each answer leads back here, so the cases are taken one after another. With a profile
        // put aside that then turns out to be in doubt, the way is FetchOther, Greet,
        // ProfileChoice, OnProfileChosen, Greet, and only then the news.
        if (UserData.pIsPutAside) UserData.FetchOther(Greet);
        else if (UserData.InDoubt is not null) ProfileChoice.Ask(OnProfileChosen);
        else GreetWithNews();
    }

    private void OnProfileChosen()
    {
        FacebookManager.SyncData();
        Mannequin.Instance.LoadOutfitDataFromDatabase();
        OnAccountConnected(isConnected: true);
        Greet();
    }

    private void GreetWithNews()
    {
        // Subscribed before Init below, whose callback looks for pop-ups, so that the end of the
        // news can't be missed.
        if (UserNotifyManager.HasNews) UserNotifyManager.OnNewsTold.AddForNext(TeachNext);
        else TeachNext();
        ProductVersionController.Init(UserNotifyManager.CheckForPopUps, showUiOnReady: true);
    }

    private void TeachNext()
    {
        // The signal may come after the menu has been destroyed, hence the test of the object
        // itself before its state.
        if (this && isShown) CheckForTutorials(checkAfterMenuShown: true);
    }

    private void ShowTexts()
    {
        ShowProgress();
        ShowTournament();
        ShowFriends();
    }

    /// <summary>The account may bring another career, and another name by which friends find the player online.</summary>
    private void OnAccountConnected(bool isConnected)
    {
        if (!isConnected) return;
        // The stages take over the account's career first; ShowProgress would otherwise draw the
        // old one.
        StageManager.OnFacebookLogin();
        ZVMultiplayerManager.ReInit();
        ShowProgress();
    }
}
