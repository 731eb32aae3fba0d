/*
 * Plays the career map inside the whole running game, together with the menu, the levels and the
 * panels around it. GoToMap launches the game, writes the won levels into the profile through Win
 * and enters the map from the menu; ComeBackFromWinning enters it again as if a match had just
 * been won. From there the tests change states through GraskFSM, send scripted input or call a
 * handler, and wait with PlayUntil before they look. Levels count from zero, so after n victories
 * the next tile is MapSlots[n].
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Game.Tests;

/// <summary>The way through the career in the whole game: menu, map, level, map.</summary>
public sealed class CareerMapFlowTests : FlowTest
{
    /// <summary>
    /// The number of victories after which a bag is due. It lies on the tile won last, index 4.
    /// </summary>
    private const int LevelOfABag = 5;
    /// <summary>
    /// Also the index of the first level in the second city, since levels count from zero.
    /// </summary>
    private const int LevelsOfACity = 20;

    private static UserData User => PlayerIOManager.UserData;

    private static Camera MapCamera => CareerMap.pInstance._CameraAnim.Get<Camera>();

    /// <summary>
    /// Gives null until the first panel of this kind is interactive, so a panel that exists but
    /// takes no presses yet counts as absent. Waiting for it with PlayUntil therefore means waiting
    /// until it can be used.
    /// </summary>
    private static T Screen<T>() where T : GuiPanel => Scenes.FindFirst<T>() is { } screen && screen && screen.isInteractive ? screen : null;

    [Fact]
    public void A_tile_leads_into_its_level_and_a_victory_to_the_next_tile()
    {
        GoToMap();
        Assert.Equal(StageManager.Instance.pTotalMatches, CareerMap.MapSlots.Count);
        // The press is aimed 1.5 units above the tile's own origin and carried through the map's
        // camera to the screen.
        Click(MapCamera.WorldToScreen(CareerMap.MapSlots[0].Transform.ToWorld(new(0, 1.5f, 0))));
        PlayUntil(() => Screen<PreLevelPanel>(), 5);
        StepSeconds(1);
        var (card, rows) = (Screen<PreLevelPanel>()._Card, Screen<PreLevelPanel>()._UiTable);
        // The rows are laid out again before measuring, so that the card is compared with the
        // height they have now.
        rows.Reposition();
        Assert.Equal(rows.Area.Size.Y + Screen<PreLevelPanel>()._CardFrame, card.Size.Y, 1f);

        Click(WidgetCamera.Current.Camera.WorldToScreen(Screen<PreLevelPanel>()._PlayBtn.Transform.Position));
        var background = UiCommonBackground.Instance;
        // The arena has to be seen first; once the level takes swipes, the same background must be
        // switched off.
        PlayUntil(() => background.isShown && background._Arena.Object.Active, 5);
        PlayUntil(() => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        Assert.False(background.Object.Active);
        Assert.Equal((0, Stage.Street), (StageManager.currentMatch, StageManager.currentStage));

        // One victory makes index 1 the next level, and its panel must open without a click.
        ComeBackFromWinning(1);
        PlayUntil(() => Screen<PreLevelPanel>(), 20);
        Assert.Equal(1, StageManager.currentMatch);
        Assert.True(CareerMap.MapSlots[1].pCurrentLevelStanding);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>The stadium at night stood between the menu and the map for as long as that loads.</summary>
    [Fact]
    public void The_menus_evening_stays_until_a_match_begins()
    {
        GoToMap();
        var evening = UiCommonBackground.Instance._Evening;
        StepSeconds(0.5f);
        Assert.True(evening.ActiveSelf);
        // A match is the counterpart to the map: the evening survives the change from menu to map,
        // but not this one.
        GraskFSM.pInstance.ChangeState(States.OneVsOne);
        StepSeconds(0.5f);
        Assert.False(evening.ActiveSelf);
    }

    /// <summary>Whoever asked for it once more sent it back into the dark; and the map cut it away.</summary>
    [Fact]
    public void The_menus_background_fades_over_the_map_and_stays_lit_for_the_next_screen()
    {
        GoToMap();
        var (background, camera) = (UiCommonBackground.Instance, UiCommonBackground.Instance.GetInParents<Camera>());
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        StepSeconds(1);
        // The camera with the greater depth covers the other. In the menu the background has to
        // lie below the map's camera.
        Assert.True(camera.Depth < MapCamera.Depth);
        background.Show(true);
        // One frame is enough to catch a fade that starts over: the alpha would have dropped below
        // 1.
        Step();
        Assert.Equal(1, background.Get<Panel>().Alpha);

        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(static () => MapCamera.Object.Active, 10);
        // On the way to the map the order is turned round, so that the background can fade out
        // above it.
        Assert.True(background.Object.Active && camera.Depth > MapCamera.Depth);
        // Asking for the background again puts its camera back below at once, without waiting for
        // a frame.
        background.Show(true);
        Assert.True(camera.Depth < MapCamera.Depth, "Back in the menu it covers the player.");
        background.Uncover();
        StepSeconds(1);
        Assert.False(background.Object.Active);
    }

    /// <summary>On a slow machine the whole pull falls into the frame in which the button goes up.</summary>
    [Fact]
    public void The_map_follows_a_pull_that_ends_in_its_first_frame()
    {
        GoToMap();
        StepSeconds(3);
        var before = MapCamera.Transform.Position.Z;
        // Pointer and button change in the same frame: 300 pixels to the left and up. A map that
        // moves only while the button is held would miss the pull entirely.
        ScriptedInput.Install().Press(new(400, 900)).Set(static s => (s.Pointer, s.PointerDown) = (new(100, 900), false));
        StepSeconds(1);
        Assert.True(MapCamera.Transform.Position.Z > before + 1);
    }

    /// <summary>Its buttons shone through the dark in which it loads.</summary>
    [Fact]
    public void The_maps_buttons_come_with_the_map()
    {
        GoToMap();
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        StepSeconds(1);
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        // Looked at without a step in between, while the map is still being brought in.
        Assert.Equal((true, false), (GuiManager.pProcessing, UICareerHud.Instance.isShown));
        PlayUntil(() => IsAtMap, 10);
        Assert.True(UICareerHud.Instance.isShown);
    }

    [Fact]
    public void What_a_level_has_brought_bursts_out_of_its_tile_once()
    {
        GoToMap();
        var map = CareerMap.pInstance;
        foreach (var (isWon, levels) in ((bool, int)[])[(true, 1), (false, 2)])
        {
            // This only ever sets the flag. In the second round it leaves it alone, so a flag the
            // map had not cleared would make the cash burst again.
            CareerMapPanel.pAwardedCash |= isWon;
            ComeBackFromWinning(levels);
            PlayUntil(() => Screen<PreLevelPanel>(), 20);
            Assert.Equal((isWon, false, false), (map._CashParticles.Active, map._CoinsParticles.Active, map._ClothingParticles.Active));
            // The shop covers the map and leaves it again; the burst must not start anew when the
            // map returns.
            CareerMap.OnCareerMapShopOpen();
            CareerMap.OnShopClosed();
            Assert.False(map._CashParticles.Active);
        }
    }

    /// <summary>A board on which nobody stands stays away.</summary>
    [Theory]
    [InlineData(8, 5)]
    [InlineData(0, 0)]
    public void Before_a_level_stand_the_first_of_its_board(int members, int rows)
    {
        GoToMap(2);
        // Ranks 1 to 8 get the scores 899 down to 892, and the list is encrypted as the reply's
        // data. Of these eight only five rows may appear; with no members the array is empty.
        var board = Utilities.EncryptAndEncode(new JsonArray([.. Enumerable.Range(1, members).Select(static rank =>
            new JsonObject { ["rank"] = rank, ["member"] = $"p{rank}", ["score"] = 900 - rank })]).ToJsonString());
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        // Only the request for the board of level index 2 is answered with the list. It is
        // recognised by its address and by the board's name in the decrypted body; other requests
        // get null.
        Transfer.Script = request => request.Address.EndsWith("globalLeaderboard", StringComparison.Ordinal)
            && Utilities.DecryptAndDecode(ScriptedService.Data(request)).Contains(CareerMap.LevelLBName + "2", StringComparison.Ordinal)
            ? new TransferReply($$"""{"code":200,"data":"{{board}}"}""") : null;
        CareerMap.MapSlots[2].OnSlotClick();
        PlayUntil(() => Screen<PreLevelPanel>(), 5);
        StepSeconds(1);
        // A panel that never came counts as 0 rows, which is what the empty board expects.
        Assert.Equal(rows, Screen<EventFriendsLBPanel>() is { } first ? first._Grid.Object.Children.Count : 0);
    }

    /// <summary>The shop may cover the map at any moment of it.</summary>
    [Fact]
    public void The_ball_waits_for_a_bag_on_its_way_which_is_given_once()
    {
        var bags = 0;
        GoToMap();
        // Counts the openings, because a bag given twice would look right in every other check.
        UiRewardsBagScreen.OnOpenBagPanelShown.Add(_ => bags++);
        ComeBackFromWinning(LevelOfABag);
        PlayUntil(() => IsAtMap, 5);
        StepSeconds(1);
        // The ball must not set out while the bag is still on its way.
        Assert.False(CareerMap.pInstance.pBallMoveAnim.Object.Active);
        // Three times the map runs for 0.8 seconds and is then covered for two, so the shop
        // interrupts the bag at different points of its way. It still has to arrive.
        for (var moment = 0; moment < 3; moment++)
        {
            StepSeconds(0.8f);
            CareerMap.OnCareerMapShopOpen();
            StepSeconds(2);
            CareerMap.OnShopClosed();
        }
        PlayUntil(() => UIBagController.pIsBagShowing, 5);
        // The last entry is index 4, the level with the bag. It is marked as soon as the bag
        // shows, before the player closes it.
        Assert.True(User.pCareerProgress[^1].bagAwarded);
        Assert.False(CareerMap.pInstance.pBallMoveAnim.Object.Active);
        CloseBags();
        PlayUntil(() => Screen<PreLevelPanel>(), 10);
        Assert.Equal((LevelOfABag, 1), (StageManager.currentMatch, bags));
        Assert.True(MapClickableItem.pAllowClick);

        // A second visit must find the bag gone from its tile, not just hidden for the rest of the
        // first one.
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(() => IsAtMap, 5);
        Assert.True(UICareerHud.Instance._Games.Object.Active);
        Assert.DoesNotContain(Scenes.FindAll<MapTileBagItem>(), static bag => bag._LevelIdx == LevelOfABag - 1);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(79)]
    public void The_next_level_can_be_seen_and_the_map_stands_without_garbage(int levels)
    {
        GoToMap(levels);
        StepSeconds(2);
        // The viewport runs from 0 to 1 across the window, so the tile has to keep 5 percent away
        // from either side. With 79 victories it is the last tile of the fourth city.
        var place = MapCamera.WorldToViewport(CareerMap.MapSlots[levels].Transform.Position);
        Assert.InRange(place.X, 0.05f, 0.95f);
        // Requests and waves take a little now and then; a frame by itself takes nothing.
        Assert.InRange(FramesThatAllocate(50), 0, 5);
    }

    /// <summary>The camera of a wide window keeps away from the ends of the world, and used to stay there in an upright one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(79)]
    public void The_next_level_stays_in_sight_when_the_window_changes_its_shape(int levels)
    {
        GoToMap(levels);
        // The order matters: the upright window has to follow the wide one, because the test is
        // about where the wide one leaves the camera.
        foreach (var (width, height) in new[] { (2560, 1080), (720, 1280) })
        {
            (Engine.Screen.Width, Engine.Screen.Height) = (width, height);
            StepSeconds(2);
            Assert.InRange(MapCamera.WorldToViewport(CareerMap.MapSlots[levels].Transform.Position).X, 0.05f, 0.95f);
        }
    }

    [Fact]
    public void The_rolling_ball_is_heard_no_more_when_the_player_leaves_the_map()
    {
        GoToMap();
        ComeBackFromWinning(2);
        // Without waiting for the sound to begin, the last check would pass even if no ball had
        // ever rolled.
        PlayUntil(static () => AudioController.IsPlayingSound(Sounds.BallUnlockingLoop), 10);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        Step(2);
        Assert.False(AudioController.IsPlayingSound(Sounds.BallUnlockingLoop));
    }

    [Fact]
    public void A_free_kick_takes_the_maps_place()
    {
        GoToMap();
        var games = Scenes.FindFirst<CareerMapHUD>();
        Assert.True(games._FreekKickBtn.Object.Active);
        games.OnFreeKick();
        PlayUntil(() => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        // The map has to be switched off, not merely covered, while the free kick is played.
        Assert.False(CareerMap.pInstance.Object.Active);
        // Three different places are expected, so prizes lying on top of each other are noticed.
        Assert.Equal(3, Scenes.FindAll<Collectibles>().Select(static prize => prize.Transform.Position).Distinct().Count());
        FreeKickManager.Instance.HandleOnCloseClicked();
        // Closing leads to the menu and not back to the map, and nothing may be left loading.
        PlayUntil(() => IsAtMenu && !GuiManager.pProcessing, 10);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Fact]
    public void After_every_few_levels_the_map_invites_to_a_duel_and_has_the_player_back()
    {
        GoToMap(5);
        var games = Scenes.FindFirst<CareerMapHUD>();
        // The invitation stands at 6 and 9 victories, and at 12 further down, but not at 7.
        foreach (var (levels, isDue) in ((int, bool)[])[(6, true), (7, false), (9, true)])
        {
            ComeAgain(levels);
            Assert.Equal(isDue, games._MultiplayerBtn.Object.Active);
        }
        games.OnClickMultiplayer();
        PlayUntil(static () => Screen<UiStageSelection>(), 10);
        Screen<UiStageSelection>().OnBack();
        PlayUntil(static () => IsAtMap, 10);
        // Still 9 victories, but the visit has used up the invitation; the next one comes with 12.
        Assert.False(games._MultiplayerBtn.Object.Active);
        ComeAgain(12);
        Assert.True(games._MultiplayerBtn.Object.Active);

        // The victories are written while the menu is up, so the map meets them when it is
        // entered.
        void ComeAgain(int levels)
        {
            GraskFSM.pInstance.ChangeState(States.MainMenu);
            Win(levels);
            GraskFSM.pInstance.ChangeState(States.CareerMap);
            PlayUntil(static () => IsAtMap, 10);
        }
    }

    [Fact]
    public void The_map_tells_once_of_each_quick_game_and_the_shop_and_keeps_nobody_from_his_level()
    {
        GoToMap(6, teaches: true);
        // One lesson for each visit, in this order; the last round expects none to be left.
        foreach (var lesson in new[] { "TutorialPresent", "TutorialMultiplayer", "TutorialTournament", "TutorialStore", "" })
        {
            StepSeconds(1);
            Assert.Equal(lesson, TutorialManager.GetActiveTutorialName());
            // The tile is pressed while the lesson is up. It has to open its level all the same,
            // and the lesson ends with that.
            Click(MapCamera.WorldToScreen(CareerMap.MapSlots[6].Transform.ToWorld(new(0, 1.5f, 0))));
            PlayUntil(() => Screen<PreLevelPanel>(), 5);
            Assert.False(TutorialManager.IsTutorialActive);
            GraskFSM.pInstance.ChangeState(States.MainMenu);
            GraskFSM.pInstance.ChangeState(States.CareerMap);
            PlayUntil(static () => IsAtMap, 10);
            StepSeconds(2);
        }
    }

    /// <summary>It struck out the word on the ribbon, and was as small on a monitor as in an upright window.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void The_frame_around_a_quick_game_takes_in_its_ribbon(int width, int height)
    {
        (Engine.Screen.Width, Engine.Screen.Height) = (width, height);
        // The present beside the first level is told of first.
        GoToMap(1, teaches: true);
        // The first visit has used up the lesson about the present. With 4 victories the next
        // visit is due to tell of the tournament.
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        Win(4);
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(static () => TutorialManager.GetActiveTutorialName() == "TutorialTournament", 5);
        Step(2);
        var frame = GuiManager.Instance.tutorialPanel._SquareFrame.WorldBounds;
        var ribbon = ((WidgetTransform)Scenes.FindFirst<CareerMapHUD>()._TournamentHighlight.Transform).WorldBounds;
        // Both sides of the ribbon and its upper edge have to lie within the frame; its lower edge
        // is not checked.
        Assert.InRange(ribbon.Min.X, frame.Min.X, frame.Max.X);
        Assert.InRange(ribbon.Max.X, frame.Min.X, frame.Max.X);
        Assert.InRange(ribbon.Max.Y, frame.Min.Y, frame.Max.Y);
        // Beside the ribbon the press went through to the map, and opened a level.
        Click(WidgetCamera.Current.Camera.WorldToScreen(new(frame.Min.X + 30, frame.Max.Y - 30, 0)));
        // The press fell 30 units inside the frame's corner, so it has to start the tournament and
        // not reach the tile behind.
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.BlitzPreMatch, 3);
    }

    /// <summary>The words used to cover it.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void A_present_is_opened_while_the_map_tells_of_it(int width, int height)
    {
        (Engine.Screen.Width, Engine.Screen.Height) = (width, height);
        GoToMap(2, teaches: true);
        PlayUntil(static () => TutorialManager.GetActiveTutorialName() == "TutorialPresent", 5);
        var (present, lessons) = (UICareerHud.Instance._Mark.target.Get<MapGift>(), GuiManager.Instance.tutorialPanel);
        // Mark and present are seen by different cameras, so they are compared in screen pixels.
        // Less than 10 apart means that the mark has arrived.
        PlayUntil(() => Vector2.Distance(OnScreen(MapCamera, present), OnScreen(WidgetCamera.Current.Camera, UICareerHud.Instance._Mark)) < 10, 3);
        var (frame, words) = (lessons._SquareFrame.WorldBounds, lessons._MiniInstructionsWindow.Object.GetAllInChildren<SpriteWidget>());
        // Without any picture the next check would pass and prove nothing.
        Assert.NotEmpty(words);
        // Two rectangles overlap only if they do so on both axes. No picture in the window of
        // words may overlap the frame.
        Assert.DoesNotContain(words, picture => ((WidgetTransform)picture.Transform).WorldBounds is var its
            && its.Min.X < frame.Max.X && frame.Min.X < its.Max.X && its.Min.Y < frame.Max.Y && frame.Min.Y < its.Max.Y);
        present.OnPressed();
        Assert.Equal((false, true), (TutorialManager.IsTutorialActive, CareerMap.CheckIsGiftCollected(present._ID)));

        // The pattern always matches and serves only to name the projected point, so the default
        // is never returned. Depth is dropped.
        static Vector2 OnScreen(Camera camera, Component thing) => camera.WorldToScreen(thing.Transform.Position) is var place ? new Vector2(place.X, place.Y) : default;
    }

    /// <summary>He had gone with the menu, and stood there once more, half transparent, before the shop came.</summary>
    [Fact]
    public void A_shop_over_the_menu_brings_no_ghost_of_the_footballer()
    {
        StepSeconds(1);
        CareerMap.OnCareerMapShopOpen();
        Assert.Equal(0, SoftCut.Share);
        GoToMap();
        StepSeconds(1);
        CareerMap.OnCareerMapShopOpen();
        // The counterpart: over the map the same call does blend, so the 0 above is not simply a
        // cut that never works.
        Assert.True(SoftCut.Share > 0);
    }

    [Fact]
    public void New_clothes_show_the_way_to_the_locker_room_until_they_have_been_seen()
    {
        GoToMap();
        var games = Scenes.FindFirst<CareerMapHUD>();
        Assert.False(games._LockerBtn.Object.Active);
        ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._AvatarItemsID, "hairMohawk", 1);
        CareerMap.OnCareerMapShopOpen();
        // The buttons are hidden while the shop is open, so closing it has to bring the locker's
        // button by itself.
        UICareerHud.Instance.Hide(false);
        CareerMap.OnShopClosed();
        Assert.Equal((true, "1"), (games._LockerBtn.Object.Active, games._LockerRoomNotifications.Text));
    }

    /// <summary>A press while the camera came down carried the map off with it, and the next one missed the level.</summary>
    [Fact]
    public void Who_clicks_before_the_map_has_come_finds_his_level_where_it_belongs()
    {
        GoToMap(6);
        // The place at rest, after GoToMap has let the map settle; each round is measured against
        // it.
        var place = Place();
        // With 0 the presses begin while the map is still on its way, otherwise 1, 6 or 30 frames
        // after it has come.
        foreach (var frames in new[] { 0, 1, 6, 30 })
        {
            GraskFSM.pInstance.ChangeState(States.MainMenu);
            StepSeconds(1);
            GraskFSM.pInstance.ChangeState(States.CareerMap);
            if (frames > 0) PlayUntil(static () => IsAtMap, 10);
            var input = ScriptedInput.Install().Wait(frames);
            // Five taps near the right edge, five frames apart, so that some fall into the
            // camera's descent.
            for (var i = 0; i < 5; i++) input.Tap(new(Ostrelle.Engine.Screen.Width * 0.9f, Ostrelle.Engine.Screen.Height * 0.55f)).Wait(5);
            StepSeconds(3);
            Assert.Equal(place, Place(), 0.001f);
        }

        static float Place() => MapCamera.WorldToViewport(CareerMap.MapSlots[6].Transform.Position).X;
    }

    /// <summary>The camera rises before the menu comes. What he pressed meanwhile covered the menu for ever, or began a match behind it.</summary>
    [Theory]
    [InlineData("tile", 2)]
    [InlineData("tile", 8)]
    [InlineData("tile", 16)]
    [InlineData("free kick", 2)]
    [InlineData("free kick", 16)]
    public void Who_has_turned_back_presses_nothing_on_the_map_any_more(string next, int frames)
    {
        GoToMap(1);
        // Both places are taken before the first press, because the camera and the buttons move as
        // soon as the player turns back.
        var back = WidgetCamera.Current.Camera.WorldToScreen(UICareerHud.Instance._BackButton.Transform.Position);
        var place = next == "tile"
            ? MapCamera.WorldToScreen(CareerMap.MapSlots[0].Transform.ToWorld(new(0, 1.5f, 0)))
            : WidgetCamera.Current.Camera.WorldToScreen(Scenes.FindFirst<CareerMapHUD>()._FreekKickBtn.Transform.Position);
        // The second tap follows 2 to 16 frames after the first, while the map is still in sight
        // but already being left.
        ScriptedInput.Install().Tap(new(back.X, back.Y)).Wait(frames).Tap(new(place.X, place.Y));
        PlayUntil(static () => IsAtMenu && UiMainMenu.Instance.isShown, 5);
        // Gives a press that was wrongly taken the time to show what it does.
        StepSeconds(3);
        Assert.Equal((States.MainMenu, false, false), (GraskFSM.pInstance.current.name, GuiManager.pProcessing, (bool)Scenes.FindFirst<ScenarioLogic>()));
        // Turning back must not have blocked the map for the next visit.
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(static () => IsAtMap, 10);
    }

    /// <summary>Each lesson belongs to the match in which it was due.</summary>
    [Fact]
    public void Nothing_is_taught_in_another_match_than_the_one_that_was_given_up()
    {
        var taught = new List<string>();
        GoToMap(5, teaches: true);
        // Listens only after GoToMap, so a lesson that the map itself has begun by then is not
        // counted.
        TutorialManager.OnTutorialStarted.Add(lesson => taught.Add(lesson.Name));
        foreach (var level in (int[])[1, 4])
        {
            SinglePlayerLogic.PlayLevel(level);
            // Each match is given up while its objective is still shown, before its lesson can
            // begin. A lesson left waiting would then turn up in the next match.
            PlayUntil(static () => Scenes.FindFirst<UiObjectivePanel>() is { isShown: true }, 30);
            Scenes.FindFirst<Hud>()._PauseMenu.OnClick(Scenes.FindFirst<Hud>()._PauseMenu._GiveUpBtn.Object);
            PlayUntil(static () => Screen<PostMatchFailPanel>(), 10);
            Screen<PostMatchFailPanel>().ExecuteBackButton();
            PlayUntil(static () => IsAtMap, 10);
        }
        SinglePlayerLogic.PlayLevel(1);
        PlayUntil(static () => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        StepSeconds(2);
        Assert.Empty(taught);
    }

    /// <summary>The back key used to spend what the lesson was about, and to pause.</summary>
    [Theory]
    [InlineData(4, PowerupType.FireBall)]
    [InlineData(6, PowerupType.FreezeBall)]
    public void The_back_key_puts_a_powerups_lesson_off_and_then_pauses(int level, PowerupType type)
    {
        GoToMap(level, teaches: true);
        SinglePlayerLogic.PlayLevel(level);
        PlayUntil(() => TutorialManager.GetActiveTutorialName() == "Tutorial" + type, 30);
        PressBack();
        // The lesson is gone but not marked as learned, so it can come again, and the powerup has
        // not been used.
        Assert.Equal((false, false, false), (TutorialManager.IsTutorialActive, TutorialManager.IsTutorialComplete("Tutorial" + type), PowerupManager.PowerupIsActive(type)));
        // The first press belongs to the lesson alone; only the second one may pause.
        Assert.False(Screen<PauseMenu>());
        PressBack();
        Assert.True(Screen<PauseMenu>());
        Assert.False(PowerupManager.PowerupIsActive(type));
    }

    [Fact]
    public void The_back_key_does_what_a_press_does_in_the_maps_lesson()
    {
        GoToMap(teaches: true, knowsMap: false);
        StepSeconds(1);
        Assert.Equal("TutorialHighlightSagaFirstLevel", TutorialManager.GetActiveTutorialName());
        // It says "here", and points there.
        var (frame, tile) = (GuiManager.Instance.tutorialPanel._SquareFrame, MapCamera.WorldToScreen(CareerMap.MapSlots[0].Transform.Position));
        Assert.True(frame.Object.Active);
        // The frame belongs to the widgets and the tile to the world, so they are compared on the
        // screen, without depth. Up to 30 pixels apart is near enough.
        Assert.InRange(Vector3.Distance(WidgetCamera.Current.Camera.WorldToScreen(frame.Position) with { Z = 0 }, tile with { Z = 0 }), 0, 30);
        PressBack();
        PlayUntil(static () => Screen<PreLevelPanel>(), 5);
    }

    /// <summary>Its gates ask for the same as those of the landscape, and open on both.</summary>
    [Fact]
    public void The_flat_map_leads_through_a_gate_into_a_level()
    {
        // Twenty levels with two balls each make 40 of the 60 that a city holds, enough for the
        // gate to open.
        GoToMap(LevelsOfACity, ballsEach: 2);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        GraskFSM.pInstance.ChangeState(States.MatchSelect);
        PlayUntil(() => Screen<CareerMapPanel>(), 10);
        var cities = Screen<CareerMapPanel>()._Table.Object.GetAllInChildren<MapItemSlot>();
        Assert.Equal(("40/60", "0/60"), (cities[0]._BallsWidget._Label.Text, cities[1]._BallsWidget._Label.Text));
        // Behind the closed gate a press on the second city must lead nowhere.
        cities[1].Press();
        StepSeconds(1);
        Assert.False(Screen<MatchSelectPanel>());

        var gate = Screen<CareerMapPanel>()._Table.Object.GetInChildren<GateSlot>();
        gate.Press();
        PlayUntil(() => Screen<UnlockGatePanel>(), 5);
        Assert.True(gate.locked);
        // The balls suffice, so the gate opens without payment and is entered in the profile by
        // its name.
        Screen<UnlockGatePanel>().OnUnlockedGate();
        Assert.Equal((false, "Indoor"), (gate.locked, Assert.Single(User.pUnlockedGates)));

        cities[1].Press();
        PlayUntil(() => Screen<MatchSelectPanel>(), 5);
        var levels = Screen<MatchSelectPanel>().table.Object.GetAllInChildren<MatchSlot>();
        // Numbers on the slots count from 1 and run on through the cities: index 20 reads "21". Of
        // its twenty levels only the first is open.
        Assert.Equal((20, "21", false, true), (levels.Count, levels[0].matchNumber.Text, levels[0].Locked, levels[1].Locked));
        // The locked level is pressed first and must do nothing; otherwise match 21 would begin
        // instead of 20.
        levels[1].Press();
        levels[0].Press();
        PlayUntil(static () => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        Assert.Equal((LevelsOfACity, Stage.Indoor), (StageManager.currentMatch, StageManager.currentStage));
        Assert.Empty(Scenes.FindAll<CareerMapPanel>());
        Assert.Empty(Scenes.FindAll<MatchSelectPanel>());
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>Enter, as everywhere.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(LevelsOfACity)]
    public void The_main_key_opens_the_next_level_and_then_plays_it(int levels)
    {
        GoToMap(levels);
        var keys = ScriptedInput.Install();
        // Moves the view to another place, so that the key has to find the next level itself and
        // cannot take what happens to be in sight.
        CareerMap.pInstance.CenterOnMap(40);
        StepSeconds(1);
        keys.Hit(Key.Enter);
        // With the first city won the next level lies behind a gate, so the key leads to the
        // gate's panel and there is nothing to play yet.
        if (levels == LevelsOfACity)
        {
            PlayUntil(() => Screen<UnlockGatePanel>(), 5);
            return;
        }
        PlayUntil(() => Screen<PreLevelPanel>(), 5);
        Assert.Equal(levels, StageManager.currentMatch);
        StepSeconds(1);
        keys.Hit(Key.Enter);
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.SinglePlayer, 5);
    }

    /// <summary>After a match he was taken for its kicker, and his place beside the gifts stayed empty.</summary>
    [Fact]
    public void Who_comes_from_a_match_stands_beside_his_gifts()
    {
        GoToMap(1);
        (Engine.Screen.Width, Engine.Screen.Height) = (1280, 720);
        SinglePlayerLogic.PlayLevel(1);
        PlayUntil(static () => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        // Leaves the match straight for the map, without the menu in between, so the player's
        // figure comes directly from the match.
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(static () => IsAtMap, 10);
        UICareerHud.Instance.OnClickGift();
        PlayUntil(() => Screen<GiftsPanel>(), 10);
        StepSeconds(1);
        Assert.Equal((true, PositionMode.ChallengeAcceptedFromLeft), (PlayerModelAligner.Instance.Object.Active, PlayerModelAligner.Instance.pCurrentPositionMode));
    }

    [Fact]
    public void A_gift_is_given_once_to_whoever_has_completed_its_level()
    {
        GoToMap();
        // Searches anew on each call, because the gift may have been taken off the map. It then
        // gives null, as the last line expects.
        MapClickableItem Gift() => Scenes.FindAll<MapClickableItem>().FirstOrDefault(static item => item._ID == 0);
        var cash = User.pSoftCurrency;
        Gift().OnPressed();
        Assert.Equal(cash, User.pSoftCurrency);
        Win(1);
        // The map is not entered again here, so the victory has to be copied into the matches
        // StageManager holds as well.
        StageManager.CurrentStageMatchInfo = [.. User.pCareerProgress];
        var box = Gift();
        // Two presses on the same object: 20 coins are paid, not 40.
        box.OnPressed();
        box.OnPressed();
        Assert.Equal((cash + 20, 20), (User.pSoftCurrency, User.TotalSCWinningsMisc));
        StepSeconds(2);
        // Hidden and brought back, the map must no longer hold the gift.
        CareerMap.HideMap();
        CareerMap.OnShopClosed();
        Assert.Null(Gift());
    }

    [Theory]
    [InlineData(false, "+5\nNew kit!")]
    [InlineData(true, "+5")]
    public void A_gift_tells_of_clothes_that_are_new(bool hasThem, string told)
    {
        // Twenty victories include index 19, the level to which the gift below belongs.
        GoToMap(LevelsOfACity);
        // A new player may have begun in just these.
        foreach (var piece in new[] { "Ember_Shirt_01", "Ember_Shorts_01", "Ember_Socks_01", "Ember_Shoes_01" })
            if (hasThem) User.AddToOwnedItems(piece, 1, inSave: false);
            else User.PlayerOwnedItems.Remove(piece);
        var gift = Scenes.FindAll<MapGift>().Single(static item => item._ID == LevelsOfACity - 1);
        gift.OnPressed();
        Assert.Equal(told, gift._Amount.Text);
        // It was seen from the side, as a line.
        Assert.InRange(Vector3.Dot(gift._Amount.Transform.Forward, CareerMap.pInstance._CameraAnim.Transform.Forward), 0.99f, 1.01f);
    }

    [Theory]
    [InlineData(19, 3, 500, false, false)]
    [InlineData(20, 1, 49, false, true)]
    [InlineData(20, 1, 50, true, true)]
    [InlineData(20, 2, 0, true, false)]
    public void A_city_opens_for_balls_or_gold_once_all_levels_before_it_are_won(int levels, int ballsEach, int gold, bool opens, bool isForSale)
    {
        // The cases are 19 levels with 57 balls, 20 with 20 and 20 with 40. The first lacks a
        // level, and neither balls nor gold help; the second needs 50 gold, so 49 is too little;
        // the third opens by its balls.
        GoToMap(levels, ballsEach);
        User.HardCurrency = gold;
        var first = CareerMap.MapSlots[LevelsOfACity];
        first.OnMatchSlotPressed.Raise(LevelsOfACity);
        PlayUntil(() => Screen<UnlockGatePanel>(), 5);
        var gate = Screen<UnlockGatePanel>();
        // Just one of the three buttons may stand there: buy, go on for nothing, or merely close.
        Assert.Equal((isForSale, opens && !isForSale, !isForSale && !opens), (gate._SkipButton.ActiveSelf, gate._ContinueButton.ActiveSelf, gate._OkayButton.ActiveSelf));
        // With 49 gold the purchase is tried all the same and has to be refused.
        if (isForSale) gate.OnSkipGate();
        else if (opens) gate.OnUnlockedGate();
        StepSeconds(0.5f);
        Assert.Equal(opens, User.pUnlockedGates.Contains("Indoor"));
        Assert.Equal(opens, (bool)Screen<CityUnlockPanel>());
        Assert.False(Screen<PreLevelPanel>());
        // The panel of the new city leaves by itself, and the first level opens after it.
        StepSeconds(4);
        Assert.False(Screen<CityUnlockPanel>());
        Assert.Equal(opens, (bool)Screen<PreLevelPanel>());
        // Only the purchase costs anything: 50 less 50 leaves 0. Opened by balls or not at all,
        // the gold stays as it was.
        Assert.Equal(opens && isForSale ? 0 : gold, User.HardCurrency);
    }

    /// <summary>It was lost for good by the ×, by a look into the locker room and with the end of the program.</summary>
    /// <param name="way">Where the player goes from the result; nowhere if he closes the game.</param>
    [Theory]
    [InlineData(20, 1, "The Old Hall", States.CareerMap)]
    [InlineData(20, 1, "The Old Hall", "")]
    [InlineData(80, 1, "every arena", States.LockerRoom)]
    [InlineData(80, 3, "240", States.MainMenu)]
    public void The_end_of_a_city_is_celebrated_once_and_leads_on(int levels, int ballsEach, string next, string way)
    {
        GoToMap();
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        Win(levels, ballsEach);
        // Writing victories into the profile celebrates nothing by itself. The note is what the
        // map looks for, and it is saved so that it outlasts the program.
        CityVictory.Note();
        UserData.Save();
        Step(2);
        // An empty way stands for a closed game: it is launched again, and the celebration has to
        // come from what was saved.
        if (way.Length == 0) GoToMap(levels, ballsEach);
        else GraskFSM.pInstance.ChangeState(way);
        StepSeconds(1);
        if (GraskFSM.pInstance.current.name != States.CareerMap) GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(() => Screen<CityWonPanel>(), 10);
        Assert.True(AudioController.IsPlayingSound(Sounds.Win));
        Assert.Contains(next, Screen<CityWonPanel>()._Text.Text, StringComparison.Ordinal);
        // The picture of the city may come later than the panel, but within a second.
        PlayUntil(() => Screen<CityWonPanel>()._City.Texture, 1);
        Screen<CityWonPanel>().ExecuteBackButton();
        // Closing the panel lets the ball set out or a bag open, depending on the level, so both
        // are waited for and the bag is closed.
        PlayUntil(static () => !CareerMap.pMovePlayer || UIBagController.pIsBagShowing, 10);
        CloseBags();
        PlayUntil(static () => !CareerMap.pMovePlayer, 10);
        StepSeconds(3);
        Assert.False(Screen<CityWonPanel>());
        Assert.True(MapClickableItem.pAllowClick);
        // After 20 levels the way leads to the next gate; after 80 there is no further city.
        Assert.Equal(levels == LevelsOfACity, (bool)Screen<UnlockGatePanel>());
        Assert.Null(Array.Find(StageManager.CurrentStageMatchInfo, level => level.index == levels - 1 && CareerStage.CanShowBagItem(level.index)));

        // Entered again, the map must not celebrate the same victory a second time.
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        StepSeconds(4);
        Assert.False(Screen<CityWonPanel>());
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>On a busy machine the ball was over the next level before anybody had seen it halfway: the map waited for that, and took no press.</summary>
    [Fact]
    public void The_ball_arrives_however_long_its_frames_take()
    {
        GoToMap();
        ComeBackFromWinning(1);
        PlayUntil(static () => IsAtMap && CareerMap.pInstance.pBallMoveAnim.Object.Active, 10);
        // Nine frames, all but one a third of a second long, come to about 2.7 seconds. In so few
        // steps the ball can pass over any midpoint without a frame showing it there.
        foreach (var frame in new[] { 0.33f, 0.33f, 0.33f, 0.33f, 0.33f, 0.05f, 0.33f, 0.33f, 0.33f }) Step(1, frame);
        Assert.Equal((false, true), (CareerMap.pMovePlayer, MapClickableItem.pAllowClick));
    }

    /// <summary>Enter used to open the last level.</summary>
    [Fact]
    public void After_the_career_the_map_stands_where_a_ball_is_missing_and_celebrates_no_old_victory()
    {
        GoToMap(80, ballsEach: 3);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        // Takes the third ball from index 13 while the menu is up, so that the map finds the gap
        // when it is entered.
        User.pCareerProgress[13].matchBalls[2] = false;
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        StepSeconds(4);
        // All levels are won, but no victory was noted, so there is nothing to celebrate.
        Assert.False(Screen<CityWonPanel>());
        Assert.True(CareerMap.MapSlots[13].pCurrentLevelStanding);
        CareerMap.pInstance.PressNextLevel();
        PlayUntil(() => Screen<PreLevelPanel>(), 5);
        Assert.Equal(13, StageManager.currentMatch);
    }

    /// <summary>The player is led to the button; one press teaches it and puts the powerup in play, at no cost.</summary>
    [Theory]
    [InlineData(4, PowerupType.FireBall)]
    [InlineData(5, PowerupType.MultiBall)]
    [InlineData(6, PowerupType.FreezeBall)]
    public void A_lesson_puts_its_powerup_in_play_once(int level, PowerupType type)
    {
        GoToMap(level, teaches: true);
        CareerMap.MapSlots[level].OnSlotClick();
        PlayUntil(() => Screen<PreLevelPanel>(), 5);
        Click(WidgetCamera.Current.Camera.WorldToScreen(Screen<PreLevelPanel>()._PlayBtn.Transform.Position));
        PlayUntil(() => TutorialManager.GetActiveTutorialName() == "Tutorial" + type, 30);
        StepSeconds(1);
        var button = Scenes.FindFirst<PowerUpPanel>().PowerUpSlots.First(slot => slot.type == type).buttonCollider;
        var (gold, light) = (User.HardCurrency, GuiManager.Instance.tutorialPanel._CircularMasking.Transform.Position);
        // The middle of the light and the middle of the button have to coincide; depth is left
        // out, since the two lie in different layers.
        Assert.InRange(Vector3.Distance(light with { Z = 0 }, button.Transform.ToWorld(button.Center) with { Z = 0 }), 0, 0.01f);
        Click(WidgetCamera.Current.Camera.WorldToScreen(button.Transform.ToWorld(button.Center)));
        StepSeconds(2);
        Assert.False(TutorialManager.IsTutorialActive);
        Assert.True(TutorialManager.IsTutorialComplete("Tutorial" + type));
        // The gold was read before the press, so an unchanged sum shows that the powerup was free.
        Assert.Equal((true, gold), (PowerupManager.PowerupIsActive(type), User.HardCurrency));
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>
    /// Starts the game and stands on the map with the given number of levels won. With teaches the
    /// lessons are left to come; knowsMap then marks the map's first lesson as learned, so that it
    /// does not stand before the others.
    /// </summary>
    private void GoToMap(int levels = 0, int ballsEach = 1, bool teaches = false, bool knowsMap = true)
    {
        Launch("", () => (ReachabilityVerifier.ForcedStatus, TutorialManager._TutorialsComplete) = (ReachabilityStatus.NetVerified, teaches), teaches);
        if (teaches) ComeInAsGuest();
        PlayUntil(() => IsAtMenu, 10);
        // With teaches this flag was true during the launch. It is taken back only at the menu,
        // before the map is entered.
        TutorialManager._TutorialsComplete = false;
        if (teaches && knowsMap) Data.Persistent.MarkTutorialComplete("TutorialHighlightSagaFirstLevel");
        // The victories have to be in the profile before the state changes, because the map is
        // entered with them.
        Win(levels, ballsEach);
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(() => IsAtMap, 10);
        StepSeconds(2);
    }

    /// <summary>
    /// Replaces the whole career with indexes 0 to levels - 1. Two balls each give true, true,
    /// false; no levels give an empty career.
    /// </summary>
    private static void Win(int levels, int ballsEach = 1) => User.pCareerProgress =
        [.. Enumerable.Range(0, levels).Select(i => new MatchInfo { index = i, highScore = 300, matchBalls = [ballsEach > 0, ballsEach > 1, ballsEach > 2] })];

    /// <summary>
    /// Leaves the map if it is open, so that it is really entered anew, and sets pMovePlayer so
    /// that the ball travels to the next tile. It does not wait for the map; the caller does.
    /// </summary>
    private static void ComeBackFromWinning(int levels)
    {
        if (GraskFSM.pInstance.current.name == States.CareerMap) GraskFSM.pInstance.ChangeState(States.MainMenu);
        Win(levels);
        CareerMap.pMovePlayer = true;
        GraskFSM.pInstance.ChangeState(States.CareerMap);
    }

    /// <summary>
    /// Goes back once a second until no bag shows. The screen may not exist yet when the controller
    /// already reports a bag, hence the check.
    /// </summary>
    private void CloseBags()
    {
        while (UIBagController.pIsBagShowing)
        {
            StepSeconds(1);
            if (UiRewardsBagScreen.Instance) UiRewardsBagScreen.Instance.ExecuteBackButton();
        }
    }

    /// <summary>
    /// Waits 0.6 seconds after the key, so that a panel it closes or opens has time to settle
    /// before the test looks.
    /// </summary>
    private void PressBack()
    {
        ScriptedInput.Install().Hit(Key.Escape);
        StepSeconds(0.6f);
    }

    /// <summary>
    /// Takes a place in screen pixels and ignores its depth. Four frames leave room for the press,
    /// the release and what answers them.
    /// </summary>
    private void Click(Vector3 place)
    {
        ScriptedInput.Install().Press(new(place.X, place.Y)).Release();
        Step(4);
    }
}
