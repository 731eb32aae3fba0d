/*
 * Plays duels and matches of four against bots, through defeat, rematch, lost connections and the
 * way back to the menu. A test enters from the menu, waits with Reach until a state is there, and
 * acts on the match, the bots, the clock or the line to bring about its case. Those who need to
 * break the connection make their own RoomServer and reach it by a DirectRoute, which has to be
 * handed over on entering. Money is checked against Cash, Fee and Prize, and Errors must be empty
 * at the end of most tests.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>One match after the other, from the menu to the menu.</summary>
public sealed class DuelFlowTests : LiveMatchFlowTest
{
    /// <summary>
    /// Paid to the winner on top of what the fee has left: Cash - Fee + 18.
    /// </summary>
    private const int Prize = 18;

    private static UiStageBagProgressScreen FirstCard => Arenas._Grid.Object.Children[0].Get<UiStageInfo>()._BagProgressTemplate;

    private static UiOneVsOnePostMatch Result => UiOneVsOnePostMatch.Instance;

    /// <summary>
    /// A result that is missing or no longer alive counts as not shown. It must also take input,
    /// because the tests press its buttons next.
    /// </summary>
    private static bool IsResultShown => Result is { } result && result && result.isShown && result.isInteractive;

    [Fact]
    public void A_match_is_played_its_prize_paid_once_and_the_next_one_begins()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
        var heard = new HashSet<string>();
        SoundSystem.Started.Add(source => heard.Add(source.Clip.Name));
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsResultShown, 20);
        Reach(() => heard.Contains("Versus_Medals_Awarded"), 5);
        // The bot may score as well, so either may win; the sums below follow whichever it was.
        var hasWon = Match.GetWinner().IsLocal;
        Assert.True(Player.GetLocalPlayer().Score > 0);
        Assert.Equal(Cash - Fee + (hasWon ? Prize : 0), UserData.pInstance.SoftCurrency);

        // Pressed twice, as by an impatient finger; the second press must not lead into a room of
        // its own.
        Result.OnNewMatchClicked();
        Result.OnNewMatchClicked();
        Reach(static () => IsPlaying, 40);
        PauseGroup.Instance.OnQuitMatch();
        Reach(static () => AudioController.IsPlayingMusic(Sounds.MainMenuMusicIntro), 3);
        ReturnToTheMenu();
        // The match that he quits adds no victory and ends the streak, so a first win leaves (1,
        // 0).
        Assert.Equal((hasWon ? 1 : 0, 0), (UserData.pInstance.TotalOnevsXWon, UserData.pInstance.VsGlobalWinStreak));
        // Time enough for a forgotten search to bring him into a room after all.
        StepSeconds(30);
        Assert.False(ZVMultiplayerManager.pIsInRoom);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>Or his system does it: his match was over at once.</summary>
    [Fact]
    public void Who_sets_his_clock_in_the_middle_of_a_match_plays_on()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        // If the match went by this clock, 3,600 seconds would have passed at once; it must still
        // stand between 5 and 6.
        Wall.Change = TimeSpan.FromHours(1);
        Reach(static () => Match.mMatchElapsedTime > 5, 6);
        Assert.True(IsPlaying && Match.mMatchElapsedTime < 6);
    }

    /// <summary>On a busy machine "Loading…" stood between the two, and went over the result's buttons.</summary>
    [Fact]
    public void The_film_goes_on_until_the_result_is_ready()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        Action ready = null;
        // Keeps the continuation instead of calling it, so the result can't get ready before the
        // test says so.
        Rendering.Rehearser = (_, _, then) => ready = then;
        Reach(static () => CutsceneManager.GetCurrentMovie<CutscenePostMatch>(), 90);
        StepSeconds(6);
        // Six seconds into the film the result is still held back, and no transition panel may
        // fill the gap.
        Assert.True(CutsceneManager.IsMovieAlive() && !GuiManager.Instance._TransitionPanel.isShown);
        ready();
        Reach(static () => IsResultShown, 1);
        Assert.False(CutsceneManager.IsMovieAlive());
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>The kicker came and stood before the cheering winner, who could have shot.</summary>
    [Fact]
    public void No_shot_begins_in_the_film_of_who_has_won_after_his_last_one()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying && Shots && Shots.AcceptingSwipes, 40);
        var isOver = false;
        // Needed because his last shot must be finished before the opponent leaves; the victory
        // then falls between two shots.
        Shots.OnScenarioComplete.Add((_, _, _) => isOver = true);
        ShootWhenPossible();
        Reach(() => isOver, 10);
        Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].pStatus = Player.Status.Exited;
        Reach(static () => CutsceneManager.GetCurrentMovie<CutscenePostMatch>(), 5);
        var left = 3f;
        // Ends in either case: at the first chance to shoot, or after 3 seconds counted down frame
        // by frame, within the limit of 4. The next line tells which it was.
        Reach(() => Shots.AcceptingSwipes || (left -= FrameTime) <= 0, 4);
        Assert.False(Shots.AcceptingSwipes);
    }

    [Fact]
    public void A_draw_goes_into_extra_time_and_the_first_goal_there_wins()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        KeepBotsFromScoring();
        // Nobody has scored, so the time runs out at a draw.
        Reach(static () => Match.IsPlayingUnderExtraTime && IsPlaying, 100);
        // Extra time is a period of its own, so the bots are held back once more.
        KeepBotsFromScoring();
        while (IsPlaying) ShootWhenPossible();
        Reach(static () => IsResultShown, 20);
        Assert.True(Match.GetWinner().IsLocal);
        Result.OnBackButtonClicked();
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    [Fact]
    public void A_rematch_is_played_against_the_same_opponent_for_another_fee()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        // Noted before the rematch, which has to bring the same user back.
        var opponent = Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].UserID;
        Reach(static () => IsResultShown, 100);
        // Blue while the opponent is still there for a rematch; lime, with the rematch disabled,
        // once he has gone.
        Assert.Equal("button-blue", Result._NewMatch.Get<SpriteWidget>().SpriteName);
        Result.OnRematchRequested();
        Reach(static () => IsPlaying, 60);
        Assert.Equal(opponent, Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].UserID);
        Assert.Equal(0, Player.GetLocalPlayer().Score);
        // Two matches, two fees, and no prize, for he never kicked.
        Assert.Equal(Cash - 2 * Fee, UserData.pInstance.SoftCurrency);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>"No rematch this time" covered the result of who had refused, or hadn't heard of one: of three bots one leaves, and another asks.</summary>
    [Theory]
    [InlineData(false, null)]
    [InlineData(true, null)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Only_who_wanted_a_rematch_hears_that_there_is_none(bool isAsked, bool? answer)
    {
        EnterMatchOfFour();
        // Two bots with the same points might play on without him.
        KeepBotsFromScoring();
        // With the bots held back, these points make him the winner and the match ends in time.
        Own.OnShotEnd(10, 1, 1);
        Reach(static () => IsResultShown, 100);
        var bots = Match.GetPlayersInMatch<KOTournamentBotPlayer>();
        // A bot that accepts a rematch is what puts the question to the player.
        if (isAsked) bots[1].pStatus = Player.Status.RematchAccepted;
        StepSeconds(1);
        var popup = GuiManager.Instance.Popup;
        Assert.Equal(isAsked, popup.isShown);
        // Null leaves the question open, which isn't the same as refusing it.
        if (answer is { } accepts) (accepts ? popup.btnOkay : popup.btnCancel).Send("OnClick");
        StepSeconds(0.2f);
        // From here on the four can't meet again. An open question has to vanish, and only who had
        // said yes is told.
        bots[0].DisconnectPermanently();
        bots[1].pStatus = Player.Status.RematchAccepted;
        StepSeconds(0.5f);
        Assert.Equal(answer == true, popup.isShown);
        if (popup.isShown) Assert.Equal(Localization.Get("rematch_rejected"), GuiManager.Instance.Popup.lblInfo.Text);
        // Whatever he answered, he ends up as one who merely looks at the result.
        Assert.Equal(Player.Status.PostGamePlay, Player.GetLocalPlayer().pStatus);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>The screen before the match and the one after it show the same figures. If the stadium was loading, the first one used to stay for ever.</summary>
    [Theory]
    [InlineData(ZVMatch.Status.WaitingForPlayers)]
    [InlineData(ZVMatch.Status.BeginningMatch)]
    public void Who_has_won_before_the_match_begins_sees_himself_win(ZVMatch.Status step)
    {
        EnterFromTheMenu(States.OneVsOne);
        // Both are needed: the figures must stand on the screen before the match, and the match
        // must be at the given step.
        Reach(() => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance._2PlayersMatchInfo._Versus.Object.Active && Match.GetStatus() == step, 20);
        // The only opponent is gone for good, so the victory is his before the kick-off.
        Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].DisconnectPermanently();
        Reach(static () => IsResultShown, 10);
        StepSeconds(1);
        Assert.True(Match.HasLocalWinner && PlayerModelAligner.Instance.Object.Active);
        Assert.Equal(("button-lime", false), (Result._NewMatch.Get<SpriteWidget>().SpriteName, Result._Rematch.Enabled));
        Assert.True(Errors.Length == 0, Errors);
    }

    [Fact]
    public void A_first_opponent_is_a_bot_though_somebody_waits()
    {
        var server = new RoomServer(Wall);
        Arrive(new DirectRoute(server));
        // Makes him a beginner, who is to meet a bot first.
        TutorialManager._TutorialsComplete = false;
        Friend = GameClient.Start(0, server, Wall);
        Friend.Do(static () => ZVMultiplayerManager.Init(connectToServerOnInit: true));
        Reach(() => Friend.Do(static () => ZVMultiplayerManager.mIsInLobby), 10);
        // A room for two, open and visible, which an ordinary search could have joined.
        Friend.Do(static () => ZVMultiplayerManager.JoinOrCreateRoom(new() { ["MNSL"] = 0, ["MXSL"] = 30, ["SI"] = 0 }, 2, isOpen: true, isVisible: true));
        Reach(() => Friend.Do(static () => ZVMultiplayerManager.pIsInRoom), 10);
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        ChooseArena();
        Reach(static () => IsPlaying, 40);
        Assert.Single(Match.GetPlayersInMatch<KOTournamentBotPlayer>());
    }

    [Fact]
    public void Who_can_not_pay_for_a_rematch_is_led_to_the_store()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsResultShown, 140);
        // One coin short, and set only now, since a prize or fee during the match would change the
        // sum.
        UserData.pInstance.SoftCurrency = Fee - 1;
        Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].pStatus = Player.Status.RematchAccepted;
        Reach(static () => GuiManager.Instance.Popup.isInteractive, 5);
        // The countdown must be seen running before he answers.
        Reach(static () => GuiManager.Instance.Popup._SecondsLeft.Text == "12", 4);
        GuiManager.Instance.Popup.btnOkay.Send("OnClick");
        // His yes must not pass as an accepted rematch, since he can't pay; either of these states
        // will do.
        Reach(static () => Player.GetLocalPlayer().pStatus is Player.Status.RematchRejected or Player.Status.PostGamePlay, 2);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>Nobody would hear of a goal; and the player sees the pitch, for the line may be back at any moment.</summary>
    [Fact]
    public void While_the_line_is_down_the_player_waits_on_the_pitch()
    {
        var line = new DirectRoute(new RoomServer(Wall));
        EnterFromTheMenu(States.OneVsOne, rooms: line);
        Reach(static () => IsPlaying && Shots.AcceptingSwipes, 40);
        line.IsCut = true;
        Reach(static () => !ZVMultiplayerManager.pIsConnected, 10);
        // Counted from when the game knows of the loss; from then on he may not shoot.
        Reach(static () => !Shots.AcceptingSwipes, 1);
        StepSeconds(2);
        Assert.False(GuiManager.Instance._TransitionPanel.isShown);
        line.IsCut = false;
        Reach(static () => Shots.AcceptingSwipes, 15);
        while (IsPlaying && Player.GetLocalPlayer().Score == 0) ShootWhenPossible();
        // The loop also ends with the match, so this shows that he scored while it was still being
        // played.
        Assert.True(IsPlaying);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>He read "You lose" beside 80 to 0.</summary>
    [Fact]
    public void Whose_machine_slept_while_he_led_learns_why_he_has_lost()
    {
        var server = new RoomServer(Wall);
        EnterFromTheMenu(States.OneVsOne, rooms: new DirectRoute(server));
        Reach(static () => IsPlaying, 40);
        while (Player.GetLocalPlayer().Score <= Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].Score) ShootWhenPossible();
        // A minute passes on the clock and at the server, but the game isn't stepped: so it is
        // with a machine asleep.
        for (var asleep = 0; asleep < 60; asleep++)
        {
            Wall.Now += TimeSpan.FromSeconds(1);
            server.Step();
        }
        Reach(static () => IsResultShown, 30);
        // He led when he fell asleep, but the match went on without him.
        Assert.False(Match.HasLocalWinner);
        Assert.Equal(Localization.Get("match_went_on"), NotificationPanel.pInstance._TextLabel.Text);
    }

    /// <summary>He read that he had lost, and so did his opponent. But his own plug he may pull as often as he likes.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void How_a_match_ended_is_open_until_the_line_is_back(bool hasServerEnded, bool hasRead)
    {
        var server = new RoomServer(Wall);
        var line = new DirectRoute(server);
        EnterFromTheMenu(States.OneVsOne, rooms: line);
        (UserData.pInstance.VsGlobalWinStreak, UserData.pInstance.CurrentMedals) = (3, 20);
        Reach(static () => IsPlaying && Shots.AcceptingSwipes, 40);
        // Refused before he is disconnected, so that the game can't slip back in and learn the
        // outcome too early.
        line.IsRefused = true;
        RoomNetwork.Client.Disconnect();
        // The server's time at the break, by which another server can tell later when this one
        // ended.
        var end = server.Now;
        Reach(static () => GuiManager.Instance.Popup.isInteractive, 40);
        Assert.Equal(Localization.Get("match_open"), GuiManager.Instance.Popup.lblInfo.Text);
        Assert.False(UiOneVsOnePostMatch.HasInstance() && UiOneVsOnePostMatch.Instance.isShown);
        if (hasRead) GuiManager.Instance.Popup.btnOkay.Send("OnClick");
        // A new server takes over and knows the old one by its Id as ended at that time. Without
        // it he returns to the old one, where the match went on.
        if (hasServerEnded) RoomNetwork.Route = new DirectRoute(new RoomServer(Wall, [new(server.Id, end)]));
        line.IsRefused = false;
        ZVMultiplayerManager.EstablishConnectionToServer();
        Reach(static () => ZVMultiplayerManager.mIsInLobby, 10);
        // If he has closed the popup the outcome comes as a notification; otherwise the open popup
        // changes its text.
        Assert.Equal(Localization.Get(hasServerEnded ? "match_cancelled" : "match_went_on"), (hasRead ? NotificationPanel.pInstance._TextLabel : GuiManager.Instance.Popup.lblInfo).Text);
        // A match that the server broke off costs nothing: the fee comes back and the streak stays
        // 3. One that went on is lost, with its fee and the streak.
        Assert.Equal(hasServerEnded ? (Cash, 3) : (Cash - Fee, 0), (UserData.pInstance.SoftCurrency, UserData.pInstance.VsGlobalWinStreak));
        if (!hasRead) GuiManager.Instance.Popup.btnOkay.Send("OnClick");
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>Three others play on. He used to find himself among the arenas without a word.</summary>
    [Fact]
    public void Who_comes_back_too_late_to_a_match_of_four_reads_that_he_has_lost_it()
    {
        var server = new RoomServer(Wall);
        var line = new DirectRoute(server);
        EnterMatchOfFour(line);
        LoseSeat(server, line);
        Reach(static () => GuiManager.Instance.Popup.isInteractive, 20);
        Assert.Equal(Localization.Get("match_went_on"), GuiManager.Instance.Popup.lblInfo.Text);
        GuiManager.Instance.Popup.btnOkay.Send("OnClick");
        ReturnToTheMenu();
        // Only the fee is gone; coming back late costs no more money.
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>His last medals stood there as if he still had them.</summary>
    [Fact]
    public void Who_comes_back_too_late_to_a_duel_sees_what_he_has_lost()
    {
        var server = new RoomServer(Wall);
        var line = new DirectRoute(server);
        EnterFromTheMenu(States.OneVsOne, rooms: line);
        UserData.pInstance.CurrentMedals = 6;
        Reach(static () => IsPlaying, 40);
        LoseSeat(server, line);
        Reach(static () => IsResultShown, 30);
        var own = Result._2PlayersMatchInfo.Own;
        // The label counts down to the new value: 6 medals less 2 are 4.
        Reach(() => own._Level.Text == "4", 3);
        Assert.Equal(("-2", 4), (own._MedalsWon.Text, UserData.pInstance.CurrentMedals));
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>The time was up before the kicker's foot met the ball: a goal had 1.3 seconds left to count, while the keeper went home.</summary>
    [Fact]
    public void A_flick_in_the_last_moment_is_waited_for()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        KeepBotsFromScoring();
        // Less than a tenth of a second is left, too little for the kicker to reach the ball.
        Reach(static () => Match.GetRemainingTime < 0.1f && Shots.AcceptingSwipes, 80);
        // With neither keeper nor defenders in the way, the kick below has to be a goal.
        Shots.goalieController.Object.SetActive(false);
        Shots.RemoveDefendersAndTeammates();
        Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(2.9f, 2, 0) });
        // Whichever comes first ends the wait, and it must be the shot and not the sign that time
        // is up.
        Reach(static () => Shots.IsOver || UiHudOneVsOne.Instance._TimesUpObject.Object.Active, 5);
        Assert.True(Shots.IsOver);
        Reach(static () => IsResultShown, 20);
        Assert.True(Match.HasLocalWinner);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>A bar that has nothing to tell would only keep the player waiting.</summary>
    [Fact]
    public void A_win_fills_the_bag_of_its_own_kind_of_match()
    {
        Arrive();
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        ChooseArena();
        // A duel won is entered while he is away from the arenas, so that the bar has something to
        // fill on his return.
        UserData.pInstance.AddTieredMatchesWonForMode(0, 1, GameType.OneVsOne);
        Reach(static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isInteractive, 10);
        UiOneVsOnePreMatch.Instance.OnBackButton();
        // Touch is blocked while the bar fills and given back afterwards; the two waits see both.
        Reach(static () => Arenas._DisableTouch.Active, 10);
        Reach(static () => !Arenas._DisableTouch.Active, 10);
        ReturnToTheMenu();
        UiMainMenu.Instance.OnModeSelect(States.KOTournament);
        Reach(static () => Arenas.isShown && Arenas.isInteractive, 10);
        StepSeconds(1);
        // The win was a duel's, so among the arenas of the cup nothing fills and nothing blocks
        // him.
        Assert.False(Arenas._DisableTouch.Active);
    }

    /// <summary>A press in the last moment, and the bag fell over the shop.</summary>
    [Fact]
    public void The_first_bag_waits_for_who_goes_to_the_shop_or_the_settings()
    {
        Arrive();
        Preferences.Set("FirstMatchBag", 1);
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        foreach (var button in new[] { UiTopBar.Instance._Gold.GetInParents<Button>(), UiTopBar.Instance._Settings })
        {
            // The bar is almost full, the last moment before the bag would fall.
            Reach(static () => Arenas && Arenas._DisableTouch.Active && FirstCard._ProgressTweener.Value > 0.98f, 10);
            WidgetCamera.Click(button.Object);
            StepSeconds(3);
            Assert.False(UIBagController.pIsBagShowing);
            // Closing the shop or the settings lets the bar fill again, which the next turn and
            // the last wait rely on.
            foreach (var screen in Scenes.FindAll<GuiPanel>().FindAll(static panel => panel is UiShop or SettingsPanel)) screen.Hide(true);
        }
        Reach(static () => UIBagController.pIsBagShowing, 10);
    }

    [Fact]
    public void The_first_match_is_free_and_only_one_is_the_first()
    {
        EnterFromTheMenu(States.OneVsOne, isFirst: true);
        Reach(static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isShown, 10);
        // The screen must name no fee either, not just refrain from taking it.
        Assert.Equal("0", UiOneVsOnePreMatch.Instance._2PlayersMatchInfo.Own._Amount.Text);
        Reach(static () => IsPlaying, 40);
        Assert.Equal(Cash, UserData.pInstance.SoftCurrency);
        Reach(static () => IsResultShown, 140);
        Assert.True(BasicsTutorialFlowManager.IsFirstMatchOver);
        Assert.True(Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].Score > 0);
        // The free match must not count towards his average.
        Assert.Empty(UserData.pInstance.MultiplayerAvgScore);
        Result.OnNewMatchClicked();
        Reach(static () => IsPlaying, 40);
        // A victory in the free match still pays its prize, which is taken out here: Cash + 18 -
        // Fee - 18 leaves Cash - Fee.
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency - (MenuLessons.HasWonFirstMatch ? Prize : 0));
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>
    /// Keeps the player away until his seat is lost, then restores the line. The match must have
    /// begun on this same server and line.
    /// </summary>
    private void LoseSeat(RoomServer server, DirectRoute line)
    {
        line.IsCut = true;
        // Measured by the server's own time, since it is the server that gives up the seat.
        var back = server.Now + 33;
        Reach(() =>
        {
            // Nobody else comes there who would let its time pass.
            server.Step();
            return server.Now > back;
        }, 40);
        line.IsCut = false;
    }
}
