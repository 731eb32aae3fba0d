/*
 * Runs the whole game up to its main menu and checks that what starts there also ends there:
 * buttons, lessons, popups, notes and the footballer beside the menu. Arrive is the plain way in
 * and also sets the input field, so tests that launch by themselves install their own input. The
 * tests on lessons launch with a prepared profile, because the profile decides which lesson comes
 * up. After that a test sends clicks, keys or state changes and steps the game until the screen
 * has settled.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The menu with the whole game behind it.</summary>
public sealed class MainMenuTests : FlowTest
{
    /// <summary>
    /// Set by Arrive alone; it is null in a test that came in another way.
    /// </summary>
    private ScriptedInput input;

    private static UiMainMenu Menu => UiMainMenu.Instance;

    /// <summary>
    /// The menu is usable only when it is shown and takes input, nothing is loading, and no
    /// exclusive panel lies over it.
    /// </summary>
    private static bool IsFree => Menu.isShown && Menu.isInteractive && !GuiManager.pProcessing && !ZVUI.pCurrentExclusiveUI;

    /// <summary>A hasty player presses everything twice, and Escape until he is back. How matches end is told elsewhere.</summary>
    [Fact]
    public void Every_button_leads_somewhere_and_back()
    {
        Arrive();
        // The list is made once, before the first press, so cards and buttons that change later
        // don't alter what is tried.
        var buttons = Menu.Object.Root.GetAllInChildren<Button>().Where(static b => b.Enabled && b.Object.Active).Select(static b => b.Object).ToArray();
        Assert.True(buttons.Length >= 6, string.Join(' ', buttons.Select(static b => b.Name)));
        foreach (var button in buttons)
        {
            // Look sums up the screen as text. If the text is the same 0.4 seconds after the
            // clicks, the button counts as dead.
            var before = Look();
            button.Send("OnClick");
            button.Send("OnClick");
            StepSeconds(0.4f);
            Assert.True(before != Look(), $"'{button.Path}' does nothing.");
            // If the click has hidden the menu, its load must finish before the way back begins.
            if (!Menu.isShown) PlayUntil(static () => !GuiManager.pProcessing, 10);
            FreeKickManager.Instance.HandleOnCloseClicked();
            // Escape alone would not lead home from each screen, so the state is set back first
            // and the keys only clear what still lies over the menu.
            if (GraskFSM.pInstance.current.name != States.MainMenu) GraskFSM.pInstance.ChangeState(States.MainMenu);
            // At most 40 presses half a second apart, so 20 seconds to get free. The wait below
            // then fails for a panel that can't be closed.
            for (var i = 0; i < 40 && !IsFree; i++)
            {
                input.Hit(Key.Escape);
                StepSeconds(0.5f);
            }
            PlayUntil(static () => IsFree && !NotificationPanel.pInstance.isShown, 5);
        }
        // Compares texts and not a count, so a failure prints the exceptions themselves.
        Assert.Equal("", string.Join('\n', Logged.Where(static l => l.Kind == LogKind.Exception).Select(static l => l.Text)));

        // Whoever had given back more holds than he took would uncover a load that is still running.
        UiLoadingCursor.Show(true);
        UiLoadingCursor.Show(true);
        // Two holds less one leave one, so the game must still count as loading. The next release
        // brings it to zero.
        UiLoadingCursor.Show(false);
        StepSeconds(1);
        Assert.True(GuiManager.pProcessing);
        UiLoadingCursor.Show(false);
        StepSeconds(1);
        Assert.False(GuiManager.pProcessing);
    }

    /// <summary>Friends find him by the name that came with the account, so the rooms must hear of it.</summary>
    [Fact]
    public void An_account_brings_its_career_and_its_name()
    {
        Arrive();
        PlayUntil(static () => ZVMultiplayerManager.mIsInLobby, 10);
        (UserData.pInstance.BuddyCode, UserData.pInstance.pCareerProgress) = ("NEWNAME", [new MatchInfo(), new MatchInfo { index = 1 }]);
        FacebookManager.OnLogin.Raise(true);
        // Two matches in the career, so the card has to start with 2 as soon as the login is
        // announced.
        Assert.StartsWith("2/", Menu._CareerProgress.Text);
        // The lobby must be seen to go first. Otherwise the next wait would be met at once by the
        // old connection, which knows the old name.
        PlayUntil(static () => !ZVMultiplayerManager.mIsInLobby, 1);
        PlayUntil(static () => ZVMultiplayerManager.mIsInLobby, 10);
        RoomNetwork.Client.FindFriends("NEWNAME");
        PlayUntil(static () => RoomNetwork.Client.Friends is [{ IsOnline: true }], 2);
    }

    /// <summary>He was offered an account at once.</summary>
    [Fact]
    public void Who_puts_off_his_friends_is_left_in_peace()
    {
        ArriveAtFriendsLesson();

        // The menu behind a lesson is out of reach for the back key, too.
        StepSeconds(1);
        ScriptedInput.Install().Hit(Key.Escape);
        StepSeconds(0.5f);
        Assert.False(GuiManager.Instance.Popup.isShown);
        // Skipping, unlike the back key, counts the lesson as done, and no panel for connecting
        // may follow it.
        TutorialManager.OnSkipTutorial();
        StepSeconds(2);
        Assert.Equal((false, null), (FacebookConnectPanel.pIsShown, ZVUI.pCurrentExclusiveUI));
        Assert.True(TutorialManager.IsTutorialComplete(MenuLessons.Friends));
    }

    /// <summary>Where a press beside the target does nothing, the lesson waits for the next visit.</summary>
    [Fact]
    public void The_back_key_puts_off_what_the_menu_teaches()
    {
        // With two sessions the free bag is the first lesson the menu has to give.
        Launch("", static () => MakeVeteran(sessions: 2), teaches: true);
        ComeInAsGuest();
        PlayUntil(static () => TutorialManager.GetActiveTutorialName() == MenuLessons.FreeBag, 10);
        StepSeconds(3);
        ScriptedInput.Install().Hit(Key.Escape);
        StepSeconds(0.5f);
        // Escape must end the lesson without marking it as complete, and must not also raise the
        // popup of the menu behind it.
        Assert.Equal((false, false, false), (TutorialManager.IsTutorialActive, TutorialManager.IsTutorialComplete(MenuLessons.FreeBag), GuiManager.Instance.Popup.isShown));
        // Going to the map and back makes a new visit, on which the unfinished lesson has to come
        // up again.
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(static () => IsAtMap, 10);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        PlayUntil(static () => TutorialManager.GetActiveTutorialName() == MenuLessons.FreeBag, 10);
    }

    /// <summary>An accepted challenge leads away at any moment. The lesson would lie over all that follows, with nothing to press.</summary>
    [Fact]
    public void A_lesson_ends_with_its_screen_and_comes_again()
    {
        ArriveAtFriendsLesson();
        GraskFSM.pInstance.ChangeState(States.OneVsOne);
        PlayUntil(static () => !TutorialManager.IsTutorialActive, 5);
        // The lesson was cut short, not put off, so it stays open in the profile and nothing of it
        // may show over the new screen.
        Assert.Equal((false, false), (TutorialManager.IsTutorialComplete(MenuLessons.Friends), FacebookConnectPanel.pIsShown));
    }

    /// <summary>Notes lay over its trophy, and its lock asked for -1 medals.</summary>
    [Fact]
    public void The_news_of_the_cup_stands_alone()
    {
        Launch("", static () => MakeVeteran());
        ComeInAsGuest();
        // The cup opens at eight medals, so nine is one more than needed and the count of those
        // missing has to stop at 0.
        UserData.pInstance.TotalMedals = 9;
        PlayUntil(static () => ModeUnlockPopUp.HasInstance() && ModeUnlockPopUp.Instance.isShown, 10);
        Assert.Equal(("Medals to go: 0", false), (Menu._KOTournamentLocked.Text, FriendManager.pCanShowNotification));
        ModeUnlockPopUp.Instance.OnClose();
        StepSeconds(1);
        Assert.True(FriendManager.pCanShowNotification);
    }

    /// <summary>His head went after the pointer, and his shoulders with it.</summary>
    [Fact]
    public void The_footballer_minds_the_pointer_but_not_behind_an_offer()
    {
        Arrive();
        var avatar = PlayerModelAligner.Instance;
        var head = avatar.Object.FindDeep(Footballer.Head).Transform;
        // The offer is forced up over the menu, so the first swipe must find the footballer out of
        // reach.
        SalePromoPanel.ShowSalePromoPanel(bypassExclusive: true);
        StepSeconds(1);
        var (turned, looked) = Tease();
        // Behind the offer a swipe may not turn him at all. The head is allowed up to 15 degrees,
        // as it may still move a little by itself.
        Assert.True(turned == 0 && looked < 15, $"{turned} {looked}");
        Scenes.FindFirst<SalePromoPanel>().OnBack();
        StepSeconds(1);
        (turned, looked) = Tease();
        Assert.True(turned > 10 && looked > 25, $"{turned} {looked}");

        // How far a swipe turns him, and how far he then looks round to the other side.
        (float Turned, float Looked) Tease()
        {
            avatar.PlayIdleAnimation();
            var before = avatar.Transform.Rotation;
            // A swipe of 120 pixels to the right, released before the turn is measured, so only
            // what the drag has done is counted.
            input.Press(new Vector2(100, 400)).Move(new Vector2(220, 400), 6).Release();
            StepSeconds(0.5f);
            var after = avatar.Transform.Rotation;
            var left = Look();
            input.Move(new Vector2(Screen.Width - 5, 400));
            StepSeconds(1);
            return (Angle(before, after), Angle(left, Look()));
        }

        // The head's rotation relative to the body. Without taking the body out, turning him would
        // count as looking.
        Quaternion Look() => Quaternion.Inverse(avatar.Transform.Rotation) * head.Rotation;

        // The angle between two rotations in degrees. The dot product is the cosine of half the
        // angle, so 0.7071 gives 2 * 45 = 90. Abs is needed because a quaternion and its negative
        // are the same rotation, and Min because rounding above 1 would make Acos return NaN.
        static float Angle(Quaternion one, Quaternion other) => MathF.Round(2 * MathF.Acos(Math.Min(1, MathF.Abs(Quaternion.Dot(one, other)))) / Maths.DegreesToRadians);
    }

    /// <summary>No network serves the shipped game: there the button would lead nowhere.</summary>
    [Fact]
    public void A_video_brings_cash_while_no_bag_is_free()
    {
        Arrive();
        BagManager.ResetBonusTimer();
        // A bag is not free now, but there is no network either, so the button must stay away.
        Assert.False(IsOffered());
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        StepSeconds(0.5f);
        ZVAdManager.Register(AdsProvider.Provider3, new ScriptedAds());
        // One video a day, so that the second click further down meets the limit.
        ZVAdManager.GetAdsData().RewardAdsInfo.VideoRewards[0].MaxAdsPerDayNonPaying = 1;
        Assert.True(IsOffered());
        var (cash, popup) = (UserData.pInstance.SoftCurrency, GuiManager.Instance._VideoRewardPopupPanel);
        Menu._FreeCashVideoAdBtn.Object.Send("OnClick");
        PlayUntil(() => popup.isInteractive, 2);
        popup.btnOkay.Send("OnClick");
        // The click on the popup's button plays the scripted video and pays 100.
        Assert.Equal(cash + 100, UserData.pInstance.SoftCurrency);
        StepSeconds(1);
        Menu._FreeCashVideoAdBtn.Object.Send("OnClick");
        PlayUntil(static () => GuiManager.Instance.Popup.isShown, 2);
        Assert.Equal(Localization.Get("cash_limit_reached"), GuiManager.Instance.Popup.lblInfo.Text);
        UserData.pInstance.SetCustomData(BagManager.UserData_Key_LastBonusDateTime, "");
        Assert.False(IsOffered());

        // CheckBagStatus has to run first, because it is what sets the button from the present
        // timer, network and ads.
        static bool IsOffered()
        {
            Menu.CheckBagStatus();
            return Menu._FreeCashVideoAdBtn.Object.ActiveSelf;
        }
    }

    /// <summary>
    /// Arriving is the first visit and the return from the map the second. Init runs again before
    /// the count is read, so the 2 has to outlast it.
    /// </summary>
    [Fact]
    public void Its_visits_are_counted_and_kept()
    {
        Arrive();
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        Data.Instance.Init();
        Assert.Equal(2, Data.Persistent.numTimesEnteringTheHomeMenu);
    }

    [Fact]
    public void The_footballer_leaves_for_the_map_together_with_his_menu()
    {
        Arrive();
        var avatar = PlayerModelAligner.Instance.Object;
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        Step(3);
        // Three steps after the change both must still be there; if he went first, the menu would
        // stand without him while it fades.
        Assert.Equal((true, true), (Menu.Object.Active, avatar.Active));
        PlayUntil(static () => !Menu.Object.Active, 20);
        Assert.False(avatar.Active);
    }

    /// <summary>
    /// The first six seconds let the menu settle. After that at most 20 of 200 frames, one in ten,
    /// may allocate.
    /// </summary>
    [Fact]
    public void It_stands_without_allocating()
    {
        Arrive();
        StepSeconds(6);
        Assert.InRange(FramesThatAllocate(200), 0, 20);
    }

    /// <summary>
    /// What the player can tell apart: the names of the open panels, the state of the game and
    /// whether a note is shown. Panels that have been destroyed are passed over, since they have no
    /// name to give.
    /// </summary>
    private static string Look() => string.Join(' ', GuiPanel.activePanels.Where(static p => p).Select(static p => p.Name)) + GraskFSM.pInstance.current.name + NotificationPanel.pInstance.isShown;

    private void Arrive()
    {
        Launch("", () => Clock.Device = Wall);
        PlayUntil(static () => IsAtMenu, 5);
        input = ScriptedInput.Install();
        StepSeconds(2);
    }

    /// <summary>
    /// Brings up the friends lesson: it comes from the third session on, once the bag and the
    /// locker room are known. Both are written to the saved profile before the game reads it.
    /// </summary>
    private void ArriveAtFriendsLesson()
    {
        Launch("", static () =>
        {
            MakeVeteran(sessions: 3);
            UserData.pInstance.tutorialHistory.AddRange([MenuLessons.FreeBag, MenuLessons.LockerRoom]);
            UserData.SaveLocal();
        }, teaches: true);
        ComeInAsGuest();
        PlayUntil(static () => TutorialManager.GetActiveTutorialName() == MenuLessons.Friends, 10);
    }
}
