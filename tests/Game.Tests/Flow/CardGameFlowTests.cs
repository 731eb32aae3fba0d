/*
 * Plays the card game and the single free kick from the menu to the payout, and checks that
 * prizes, prices and free runs are settled once whatever way the player leaves. Open and
 * EnterFromTheMenu start the game afresh and lead in; Hit and HitCard shoot and collect a card,
 * the latter choosing it through the random seed, and Reach waits for a state of FreeKickManager.
 * Launching again takes the place of a restart, so those tests see only what was saved. Player,
 * Game and Shots are looked up at each use, because a launch or a new scene replaces them.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The card game from the menu and back, with all that ships.</summary>
public sealed class CardGameFlowTests : FlowTest
{
    private const float Patience = 30;

    /// <summary>
    /// 9 to the side passes the goal and so is a sure miss.
    /// </summary>
    private static readonly Vector3 wide = new(9, 2, 0);

    private static FreeKickManager Game => FreeKickManager.Instance;

    private static FreeKickMiniGamePanel Screen => Game._MiniGamePanel;

    private static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    private static UserData Player => UserData.pInstance;

    [Fact]
    public void A_run_is_won_saved_from_a_joker_banked_and_paid_once()
    {
        EnterFromTheMenu();
        // A ball that finds no zone of the goal brings no stars, yet the card counts.
        Shots.goal._TriggeringCollidersParent.Clear();
        Assert.Empty(Game.pRewardsCollects);
        Hit();
        PlayUntil(() => Game.pCurrentStageData is not null, Patience);
        // This first card is left to chance. A joker wins nothing, so the index stays 0 and the
        // run is begun again below.
        if (Game.pCurrentStageData.IsJoker) Assert.Equal(0, Game.pRewardIndex);
        Reach(FreeKickState.PRE_WON, FreeKickState.PRE_MISS);
        if (Game.pRewardIndex == 0) BeginAgain();
        while (Game.pRewardIndex < 2) HitCard(joker: false);
        var stage = Game.pRewardIndex;

        // From here the script chooses: two cards are won, and the joker must not take them away
        // once the player has paid to go on.
        HitCard(joker: true);
        Reach(FreeKickState.MISSED);
        Player.AddHardCurrency(100);
        var gold = Player.HardCurrency;
        // Both presses come in the same step; only one price may be gone, and the run stays at its
        // stage.
        Press(Screen._PayAndContinueBtn, twice: true);
        Assert.Equal(gold - Game.GetContinueCost().Cost, Player.HardCurrency);
        Assert.Equal(stage, Game.pRewardIndex);

        PlayUntil(() => Shots.AcceptingSwipes, Patience);
        Assert.True(PauseGroup.Instance._BackButton.Enabled);
        // Noted before collecting, as the expected payout; the money itself comes only with the
        // final button, so the balance is read between the two.
        var prizes = Game.GetTotalPrize();
        Press(Screen._CollectRewardsBtn, twice: true);
        Assert.Equal(FreeKickState.COMPLETED, Game.pFreeKickState);
        var (cash, before) = (Player.SoftCurrency, Player.HardCurrency);
        Press(Screen._FinalCollectBtn, twice: true);
        StepSeconds(1);
        Assert.Equal((cash + prizes.Cash, before + prizes.Gold), (Player.SoftCurrency, Player.HardCurrency));
        Assert.Equal(FreeKickState.READY, Game.pFreeKickState);
        Leave();

        // The second visit of the day is paid for.
        EnterFromTheMenu(isFree: false);
        before = Player.HardCurrency;
        // Two clicks on Play must start and charge one run.
        Game._GamePanel.HandleOnFreeKickPlayClicked();
        Game._GamePanel.HandleOnFreeKickPlayClicked();
        Assert.Equal(before - Game.GetRetryCost(), Player.HardCurrency);
        Kick(wide);
        BeginAgain();
        // BeginAgain gives exactly the price that its button takes, so the balance equals the one
        // after the first payment.
        Assert.Equal(before - Game.GetRetryCost(), Player.HardCurrency);
        Kick(wide);
        Reach(FreeKickState.MISSED);
        // "That was the joker", it said.
        Assert.Equal(Localization.Get("miss"), Screen._Verdict.Text);
        Leave();
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_single_free_kick_pays_once_for_what_it_hits(bool leaves)
    {
        Open(knowsAll: true);
        Game.InitializeFreeKick();
        PlayUntil(static () => Shots && Shots.AcceptingSwipes, Patience);
        // Without the keeper the kick can't be stopped on its way to the prize.
        Shots.goalieController.Object.SetActive(false);
        Hit();
        PlayUntil(() => Game.GetRewards.Count > 0, Patience);
        // The reward has to be read before WON, because the list is emptied once it is paid.
        var (reward, cash) = (Assert.Single(Game.GetRewards, static prize => prize.Kind == ItemListType.CROWNS).Amount, Player.SoftCurrency);
        // Quitting here, after the hit and before WON, must neither lose the reward nor pay it
        // twice.
        if (leaves) PauseGroup.Instance.OnQuitMatch();
        var heard = Listen();
        Reach(FreeKickState.WON);
        Assert.Single(heard, Sounds.Prize);
        Assert.Equal(cash + reward, Player.SoftCurrency);
        Assert.Empty(Game.GetRewards);
        // Both ways out are pressed after the payment: the back key, or Collect twice. The balance
        // must stay as it is.
        if (leaves) PressBackKey(ScriptedInput.Install());
        else Press(Game._FreeKickPanel._CollectRewardsBtn.Get<Button>(), twice: true);
        PlayUntil(() => IsAtMenu && !Game._FreeKickPanel.isShown, Patience);
        Assert.Equal(cash + reward, Player.SoftCurrency);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>A miss was better than such a goal, which ended the game for a quarter of an hour.</summary>
    [Fact]
    public void A_free_kick_that_wins_nothing_is_taken_again()
    {
        Open(knowsAll: true);
        Game.InitializeFreeKick();
        // A low ball through the middle scores without a prize, the other misses. Both must offer
        // a replay and a way out, but no waiting time.
        foreach (var (target, end) in new[] { (new Vector3(0, 0.5f, 0), FreeKickState.WON), (wide, FreeKickState.MISSED) })
        {
            PlayUntil(static () => Shots && Shots.AcceptingSwipes, Patience);
            Shots.goalieController.Object.SetActive(false);
            Kick(target);
            Reach(end);
            var panel = Game._FreeKickPanel;
            Assert.Equal((true, false, true), (panel._ReplayBtn.Object.Active, panel._NextFreeKickObject.Active, panel._CloseBtn.Object.Active));
            Press(panel._ReplayBtn, twice: true);
        }
        // The last kick of the loop went 9 to the right, so the panel must name that side.
        Assert.Equal(Localization.Get("miss_right"), Game._FreeKickPanel._MissReason.Get<Label>().Text);
        Leave();
    }

    /// <summary>Only the card game kept invitations away.</summary>
    [Fact]
    public void Friends_wait_until_the_free_kick_is_over()
    {
        Open(knowsAll: true);
        Game.InitializeFreeKick();
        PlayUntil(static () => Shots && Shots.AcceptingSwipes, Patience);
        // Checked while a shot is open; the news may return only after the game is closed.
        Assert.False(FriendManager.pAreNewsWelcome);
        Game.HandleOnCloseClicked();
        PlayUntil(static () => FriendManager.pAreNewsWelcome, Patience);
    }

    /// <summary>The amount used to stand below the last of the false prizes, and "GOAL!" on the big screen above a joker.</summary>
    [Fact]
    public void A_card_names_what_it_holds_when_it_shows_it_and_only_a_prize_is_cheered()
    {
        var cheers = 0;
        EnterFromTheMenu();
        // Subscribed before the first card, so the prize brings the count to 1 and the joker must
        // leave it there.
        Goal.OnCheer.Add(() => cheers++);
        HitCard(joker: false);
        Assert.Equal(1, cheers);
        PlayUntil(static () => Shots.AcceptingSwipes, Patience);
        // It mustn't wait for the end, since the turning of the card is watched from its start.
        HitCard(joker: true, waits: false);
        var card = Scenes.FindAll<Collectibles>().First(static c => c._MeshRenderer.Get<RendererMaterialsFlipper>().IsPlaying);
        // The condition also asserts at each poll: the text is hidden just as long as the card
        // turns. It ends when the text appears.
        PlayUntil(() =>
        {
            Assert.Equal(card._MeshRenderer.Get<RendererMaterialsFlipper>().IsPlaying, !card._TextMesh.Object.Active);
            return card._TextMesh.Object.Active;
        }, 3);
        Assert.Equal(1, cheers);
    }

    /// <summary>He gets what the way out would have given him: all prizes between two shots, a consolation after a joker.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Whoever_loses_his_game_finds_his_prizes_at_the_next_start_once(bool meetsJoker, bool hasCollected)
    {
        EnterFromTheMenu();
        HitCard(joker: false);
        if (meetsJoker)
        {
            HitCard(joker: true);
            Reach(FreeKickState.MISSED);
        }
        else PlayUntil(static () => Shots.AcceptingSwipes, Patience);
        if (hasCollected) Press(Screen._CollectRewardsBtn);
        // Both currencies are added up, since prizes may come in either and only the total is
        // compared.
        var (money, prizes) = (Player.SoftCurrency + Player.HardCurrency, Game.GetTotalPrize());
        // A joker leaves the consolation; otherwise all prizes are due, even if Collect was
        // pressed but not the final button.
        var due = meetsJoker ? Game.GetConsolationPrize() : prizes.Cash + prizes.Gold;
        Assert.True(due > 0);
        Step();
        // The first start has to pay what is due, the second must add nothing.
        for (var starts = 0; starts < 2; starts++)
        {
            ComeToTheMenu();
            Assert.Equal(money + due, Player.SoftCurrency + Player.HardCurrency);
        }
    }

    [Fact]
    public void A_bag_among_the_prizes_is_opened_at_the_next_start()
    {
        ComeToTheMenu();
        var things = Player.PlayerOwnedItems.Count;
        // The prize is written into the profile and saved, as if a run had been cut off, so that
        // the next launch has a bag to open.
        Player.CardPrizes = [new(CurrencyType.Bag, 1, BagManager.BagID_Premium)];
        UserData.Save();
        ComeToTheMenu();
        Assert.True(Player.PlayerOwnedItems.Count > things);
        PlayUntil(static () => UIBagController.pIsBagShowing, 5);
    }

    /// <summary>"PLAY 20 gold" used to flash up in between, and the pause stood above "You win!".</summary>
    [Fact]
    public void What_a_run_has_won_is_seen_before_the_next_one_is_offered()
    {
        EnterFromTheMenu();
        HitCard(joker: false);
        HitCard(joker: false, hasBag: true);
        PlayUntil(static () => Shots.AcceptingSwipes, Patience);
        Assert.True(PauseGroup.Instance.Object.Active);
        Press(Screen._CollectRewardsBtn);
        Assert.False(PauseGroup.Instance.Object.Active);
        Press(Screen._FinalCollectBtn, twice: true);
        // Four seconds are looked through in steps of 0.1, so a panel that only flashes up is
        // caught too.
        for (var seconds = 0f; seconds < 4; seconds += 0.1f)
        {
            StepSeconds(0.1f);
            Assert.False(Game._GamePanel.isShown || Screen.isShown);
        }
        Assert.True(UiRewardsBagScreen.Instance.isShown);
        // The next run may be offered only after the bag's screen has been closed.
        UiRewardsBagScreen.Instance.Hide(false);
        PlayUntil(static () => Game._GamePanel.isShown, 2);
    }

    [Fact]
    public void Only_whoever_has_won_all_cards_hears_a_fanfare()
    {
        EnterFromTheMenu();
        for (var card = 1; card < Game.GetStageLength(); card++) HitCard(joker: false);
        // Listening starts after all cards but the last, so the fanfare must come from that one.
        var heard = Listen();
        HitCard(joker: false, waits: false);
        Reach(FreeKickState.COMPLETED);
        Assert.Single(heard, Sounds.Win);
        Press(Screen._FinalCollectBtn);
        PlayUntil(static () => Game.pFreeKickState == FreeKickState.READY, Patience);
        // The free run is used, so the second one needs its price.
        Player.AddHardCurrency(Game.GetRetryCost());
        Game._GamePanel.HandleOnFreeKickPlayClicked();
        HitCard(joker: false);
        heard.Clear();
        Press(Screen._CollectRewardsBtn);
        // After an early end there is the button's click and then the prize, in this order and
        // without the fanfare.
        Assert.Equal([GuiButton.defaultSoundID, Sounds.Prize], heard);
    }

    /// <summary>Without the pause above the results nothing answered it there.</summary>
    [Fact]
    public void The_back_key_leads_on_from_results_and_asks_before_prizes_are_lost()
    {
        EnterFromTheMenu();
        var input = ScriptedInput.Install();
        HitCard(joker: false);
        HitCard(joker: true);
        Reach(FreeKickState.MISSED);
        PressBackKey(input);
        // On a joker the back key only opens the question; the state changes when it is answered
        // with Okay.
        Assert.Equal(FreeKickState.MISSED, Game.pFreeKickState);
        Assert.True(GuiManager.Instance.Popup.isShown);
        Press(GuiManager.Instance.Popup._OkayButtonUI);
        Reach(FreeKickState.COMPLETED);
        Player.AddHardCurrency(Game.GetRetryCost());
        Press(Screen._RetryBtn);
        HitCard(joker: false);
        PlayUntil(static () => Shots.AcceptingSwipes, Patience);
        Press(Screen._CollectRewardsBtn);
        // Here the results are already collected, so the back key leads straight on to the offer
        // of a new run.
        PressBackKey(input);
        PlayUntil(static () => Game._GamePanel.isShown, 5);
    }

    /// <summary>It promised energy where money was to hang.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_free_kick_shows_first_what_will_hang_there(int missingEnergy)
    {
        Open(knowsAll: true);
        // The saved waiting time is begun by hand, and RecoverTimer makes the game read it.
        new CoolDown("MiniGameTimer", static () => TimeSpan.FromDays(1)).Begin();
        Game.RecoverTimer();
        // 0 leaves the energy untouched and 1 takes one away; the panel must agree with the pitch
        // in both cases.
        PlayerIOManager.Energy.LostEnergy(missingEnergy);
        Game.InitializeFreeKick();
        // Several rounds, because a single one could match by luck.
        for (var shots = 0; shots < 5; shots++)
        {
            Reach(FreeKickState.READY_TO_PLAY, FreeKickState.READY);
            var panel = Game._FreeKickPanel;
            // The icons are noted before Play, as the panel shows them, and then compared with
            // what hangs in the scene. Both sides are sorted, since the order of scene objects
            // means nothing here.
            List<string> shown = ["CashIcon", "CoinIcon 1", panel._EnergyPrize.SpriteName];
            Press(panel._PlayBtn);
            PlayUntil(static () => Shots.AcceptingSwipes, Patience);
            Assert.Equal(shown.Order(), Scenes.FindAll<Collectibles>().Select(static item => item.Name switch
            {
                nameof(CollectibleType.GAME_CURRENCY) => "CashIcon", nameof(CollectibleType.CASH_CURRENCY) => "CoinIcon 1", _ => "EnergyIcon",
            }).Order());
            Game.InitializeFreeKick();
        }
    }

    /// <summary>The way through the stages used to tell of the last run.</summary>
    [Fact]
    public void A_new_run_begins_at_its_first_card()
    {
        EnterFromTheMenu();
        HitCard(joker: false);
        HitCard(joker: true);
        Reach(FreeKickState.MISSED);
        Press(Screen._CollectConsolationBtn);
        Reach(FreeKickState.COMPLETED);
        Player.AddHardCurrency(Game.GetRetryCost());
        Press(Screen._RetryBtn);
        PlayUntil(static () => Shots.AcceptingSwipes, Patience);
        // After one won card and a joker, the first milestone must again be the one being shot at
        // and not one that is done.
        Assert.Equal((true, false), (Screen._WinningMilestones[0]._TakingShot.Active, Screen._WinningMilestones[0]._Completed.Active));
    }

    /// <summary>Who had kicked wide used to keep all prizes if he said so in time, and couldn't leave afterwards.</summary>
    [Theory]
    [InlineData("waits", 0, true)]
    [InlineData("waits", 1, true)]
    [InlineData("wide", 0, false)]
    [InlineData("wide", 0.5f, false)]
    [InlineData("wide", 1.8f, false)]
    [InlineData("wide", 5, false)]
    [InlineData("joker", 0, false)]
    [InlineData("joker", 5, false)]
    [InlineData("prize", 0, true)]
    [InlineData("prize", 3, true)]
    public void Whoever_leaves_gets_what_his_last_shot_has_left_him(string shot, float seconds, bool keepsAll)
    {
        EnterFromTheMenu();
        HitCard(joker: false);
        PlayUntil(static () => Shots.AcceptingSwipes, Patience);
        // Neither branch waits for the outcome, so the seconds below decide how far the shot has
        // come when the player quits.
        if (shot == "wide") Kick(wide);
        else if (shot != "waits") HitCard(joker: shot == "joker", waits: false);
        StepSeconds(seconds);
        var money = Player.SoftCurrency + Player.HardCurrency;
        PauseGroup.Instance.OnQuitMatch();
        Reach(FreeKickState.COMPLETED);
        var (prizes, consolation) = (Game.GetTotalPrize(), Game.GetConsolationPrize());
        // The card won first counts in each case; only "prize" adds a second, which makes 2.
        Assert.Equal((keepsAll, shot == "prize" ? 2 : 1), (Game.IsRunWon, Game.pRewardIndex));
        if (keepsAll) Press(Screen._FinalCollectBtn);
        // All prizes need the final button, while the consolation is there without a press.
        Assert.Equal(money + (keepsAll ? prizes.Cash + prizes.Gold : consolation), Player.SoftCurrency + Player.HardCurrency);
        if (!keepsAll) PauseGroup.Instance.OnQuitMatch();
        else Game.HandleOnCloseClicked();
        PlayUntil(() => IsAtMenu && !Screen.isShown, Patience);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>Who pressed both buttons used to pay for a shot that never came.</summary>
    [Fact]
    public void Nothing_is_sold_on_the_way_out()
    {
        EnterFromTheMenu();
        HitCard(joker: false);
        HitCard(joker: true);
        Reach(FreeKickState.MISSED);
        Player.AddHardCurrency(100);
        var gold = Player.HardCurrency;
        Game.HandleOnCloseClicked();
        // Nothing is stepped between closing and paying, so the button is pressed while the game
        // is already on its way out.
        Press(Screen._PayAndContinueBtn);
        PlayUntil(() => IsAtMenu && !Screen.isShown, Patience);
        Assert.Equal(gold, Player.HardCurrency);
    }

    /// <summary>While the next cards are dealt the pitch still knew the last kick, and all prizes but a consolation were gone.</summary>
    [Fact]
    public void Whoever_closes_the_game_between_two_shots_keeps_his_prizes()
    {
        EnterFromTheMenu();
        HitCard(joker: false);
        // Makes sure that the game is closed in the gap after a won card and before the next shot
        // is ready.
        Assert.False(Shots.AcceptingSwipes);
        var (money, prizes) = (Player.SoftCurrency + Player.HardCurrency, Game.GetTotalPrize());
        Application.Quit();
        ComeToTheMenu();
        Assert.Equal(money + prizes.Cash + prizes.Gold, Player.SoftCurrency + Player.HardCurrency);
    }

    /// <summary>Who had won a card with it used to have both, the prize and another free run.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_free_run_is_used_up_though_the_game_is_closed_during_its_first_shot(bool hits)
    {
        EnterFromTheMenu();
        if (hits) Hit();
        else Kick(wide);
        // It waits only until the ball is struck, so the game is closed while the shot is still
        // undecided.
        PlayUntil(static () => Shots.Kicked, Patience);
        Application.Quit();
        // A second timer of the same name reads what was saved; if it runs, the free run has been
        // used.
        var time = new CoolDown("MiniGameTimer", static () => TimeSpan.FromDays(1));
        time.Read();
        Assert.True(time.IsRunning);
    }

    /// <summary>The day's free run used to come back to whoever left before his first ball was down.</summary>
    [Fact]
    public void A_free_run_is_used_up_by_its_first_kick()
    {
        EnterFromTheMenu();
        Kick(wide);
        PauseGroup.Instance.OnQuitMatch();
        PlayUntil(() => IsAtMenu && UiMainMenu.Instance.isShown && !Screen.isShown, Patience);
        // With isFree false this waits for the offer to play, which doesn't come if a free run
        // starts instead.
        EnterFromTheMenu(isFree: false);
    }

    /// <summary>It is hit without a look, and began a run for gold.</summary>
    [Fact]
    public void Enter_buys_no_run()
    {
        Open(knowsAll: true);
        new CoolDown("MiniGameTimer", static () => TimeSpan.FromDays(1)).Begin();
        Game.RecoverTimer();
        EnterFromTheMenu(isFree: false);
        Player.AddHardCurrency(100);
        var gold = Player.HardCurrency;
        // The panel gets time to settle, so that Enter meets it ready and not on its way in.
        StepSeconds(2);
        ScriptedInput.Install().Hit(Key.Enter);
        StepSeconds(0.5f);
        Assert.Equal(gold, Player.HardCurrency);
    }

    /// <summary>Whoever closed the game or left before his first kick had paid for nothing.</summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(false, false, true)]
    [InlineData(false, true, false)]
    [InlineData(false, true, true)]
    [InlineData(true, false, false)]
    [InlineData(true, false, true)]
    public void What_a_run_costs_comes_back_once_to_whoever_ends_it_without_a_kick(bool kicks, bool isRetry, bool leaves)
    {
        Open(knowsAll: true);
        new CoolDown("MiniGameTimer", static () => TimeSpan.FromDays(1)).Begin();
        Game.RecoverTimer();
        EnterFromTheMenu(isFree: false);
        Player.AddHardCurrency(100);
        Game._GamePanel.HandleOnFreeKickPlayClicked();
        // The retry case loses the first paid run with a wide ball and buys the next from the
        // results, so the other way of paying is covered.
        if (isRetry)
        {
            Kick(wide);
            BeginAgain();
        }
        // Read after paying: without a kick the price must come back on top, with one the balance
        // stays.
        var gold = Player.HardCurrency + (kicks ? 0 : Game.GetRetryCost());
        if (kicks) Kick(wide);
        // With a kick the run is ended in mid-flight, without one when the ball is ready.
        PlayUntil(() => kicks ? Shots.Kicked : Shots.AcceptingSwipes, Patience);
        if (leaves)
        {
            PauseGroup.Instance.OnQuitMatch();
            PlayUntil(() => IsAtMenu && !Screen.isShown, Patience);
            Assert.Equal(gold, Player.HardCurrency);
        }
        // The refund is due at most once: a second start must show the same balance.
        for (var starts = 0; starts < 2; starts++)
        {
            ComeToTheMenu();
            Assert.Equal(gold, Player.HardCurrency);
        }
    }

    /// <summary>The menu was about to pay what the last run had left, and paid the price of the new one back.</summary>
    [Fact]
    public void Whoever_hurries_from_the_menu_into_the_next_run_pays_for_it()
    {
        Open(knowsAll: true);
        new CoolDown("MiniGameTimer", static () => TimeSpan.FromDays(1)).Begin();
        Player.AddHardCurrency(100);
        Player.CardPrizes = [new(Money.Gold, 20, Bag: null)];
        UserData.Save();
        // The 20 owed from the last run are added here, so the end must show them paid and one
        // price taken.
        var gold = Player.HardCurrency + 20;
        // ComeToTheMenu would wait until the saved prizes are paid; this test has to get into the
        // next run before that.
        Launch("", static () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified);
        PlayUntil(() => IsAtMenu && UiMainMenu.Instance.isShown, Patience);
        TutorialManager._TutorialsComplete = true;
        UiMainMenu.Instance.HandleOnMiniGameClicked();
        PlayUntil(() => Game._GamePanel && Game._GamePanel.isShown, Patience);
        Game._GamePanel.HandleOnFreeKickPlayClicked();
        StepSeconds(3);
        Assert.Equal(gold - Game.GetRetryCost(), Player.HardCurrency);
    }

    [Fact]
    public void Lessons_lead_through_the_first_run_and_then_it_goes_on()
    {
        EnterFromTheMenu(knowsAll: false);
        LearnUntil(static () => TutorialManager.IsTutorialComplete("TutorialFKCollect"));
        // The lessons end only after at least two cards, and the run must then go on with another
        // shot.
        Assert.True(Game.pRewardIndex >= 2);
        PlayUntil(static () => Shots.AcceptingSwipes, Patience);
        Leave();
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Fact]
    public void Whoever_collects_while_the_last_lesson_speaks_of_it_has_collected()
    {
        EnterFromTheMenu(knowsAll: false);
        LearnUntil(static () => TutorialManager.GetActiveTutorialName() == "TutorialFKCollect");
        StepSeconds(1);
        var button = Screen._CollectRewardsBtn.Get<BoxCollider>();
        // The button's centre is turned into a place on the screen and tapped there, so the press
        // has to get past whatever the lesson lays over it.
        var place = WidgetCamera.Current.Camera.WorldToScreen(button.Transform.ToWorld(button.Center));
        ScriptedInput.Install().Tap(new Vector2(place.X, place.Y));
        Reach(FreeKickState.COMPLETED);
        Assert.True(TutorialManager.IsTutorialComplete("TutorialFKCollect"));
    }

    /// <summary>Plays and reads every lesson. A second joker ends the run, unless he pays.</summary>
    private void LearnUntil(Func<bool> isDone)
    {
        // At most twelve shots, so lessons that don't come to their end fail the test and don't
        // hang it.
        for (var shots = 0; shots < 12 && !isDone(); shots++)
        {
            PlayUntil(static () => Shots.AcceptingSwipes, Patience);
            StepSeconds(0.5f);
            Hit();
            PlayUntil(static () => Shots.IsOver, Patience);
            // This wait also acts: ReadOn runs at each poll, closes lessons and pays for jokers
            // until the next shot is open.
            PlayUntil(() => isDone() || ReadOn(), Patience);
        }
        Assert.True(isDone());

        static bool ReadOn()
        {
            // It pays only when no lesson is active, so a lesson about the joker is read first.
            if (Game.pFreeKickState == FreeKickState.MISSED && TutorialManager.GetActiveTutorialName().Length == 0)
            {
                Player.AddHardCurrency(100);
                Press(Screen._PayAndContinueBtn);
            }
            // "TutorialFKAimCard" is left standing, all others are finished at once; it must not
            // stop the next shot.
            if (TutorialManager.GetActiveTutorialName() is { Length: > 0 } lesson && lesson != "TutorialFKAimCard") TutorialManager.FinishTutorial();
            return Shots.AcceptingSwipes;
        }
    }

    private static List<string> Listen()
    {
        List<string> heard = [];
        // The returned list goes on filling after this call, so a test may clear it and watch the
        // next step alone.
        SoundSystem.Started.Add(source => heard.Add(source.Clip.Name));
        return heard;
    }

    private static void Press(Component button, bool twice = false)
    {
        button.Object.Send("OnClick");
        // The second press follows with no step between, as quickly as a double click can come.
        if (twice) button.Object.Send("OnClick");
    }

    private void PressBackKey(ScriptedInput input)
    {
        StepSeconds(1);
        input.Hit(Key.Escape);
        StepSeconds(0.5f);
    }

    private void ComeToTheMenu()
    {
        Launch("", static () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified);
        // Leftover prizes are paid at the menu, and CardPrizes becomes null with that. Balances
        // read after this call therefore include them.
        PlayUntil(() => IsAtMenu && Player.CardPrizes is null, 10);
    }

    private void Open(bool knowsAll)
    {
        ComeToTheMenu();
        // Set after the launch and before the card game opens, so that lessons interrupt only
        // those tests that ask for them.
        TutorialManager._TutorialsComplete = knowsAll;
        if (knowsAll) return;
        // Whoever comes to the menu by himself has had his first shots: only from here on is he taught.
        TutorialManager.Teaches = true;
        Scenes.FindFirst<TutorialManager>().Object.Clone();
    }

    private void EnterFromTheMenu(bool isFree = true, bool knowsAll = true)
    {
        // A free entry launches the game anew; otherwise the caller has to be at the menu already,
        // with the free run used.
        if (isFree)
        {
            Open(knowsAll);
        }
        StepSeconds(1);
        UiMainMenu.Instance.HandleOnMiniGameClicked();
        // The second click checks by the way that a hasty player opens the game only once.
        UiMainMenu.Instance.HandleOnMiniGameClicked();
        // A free run goes straight to the first shot, a paid one stops at the panel with its
        // price.
        if (isFree) PlayUntil(() => Shots && Shots.AcceptingSwipes, Patience);
        else PlayUntil(() => Game.pFreeKickState == FreeKickState.READY && Game._GamePanel.isShown, Patience);
    }

    private void Leave()
    {
        Game.HandleOnCloseClicked();
        // Closing twice must do no more than closing once.
        Game.HandleOnCloseClicked();
        PlayUntil(() => IsAtMenu && UiMainMenu.Instance.isShown && !Screen.isShown, Patience);
    }

    private void BeginAgain()
    {
        Reach(FreeKickState.MISSED);
        // Exactly the price is added, so the balance after the press is what it was before the
        // call.
        Player.AddHardCurrency(Game.GetRetryCost());
        Press(Screen._RetryBtn, twice: true);
    }

    /// <summary>
    /// Several states mean that any one will do. A passing state must be awaited before the one
    /// that follows it, or the wait may run out.
    /// </summary>
    private void Reach(params FreeKickState[] states) => PlayUntil(() => states.Contains(Game.pFreeKickState), Patience);

    private void Kick(Vector3 target)
    {
        PlayUntil(static () => Shots && Shots.AcceptingSwipes, Patience);
        // Returns as soon as the kick is raised; callers wait themselves for the flight or the
        // result they need.
        Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = target });
    }

    /// <summary>The script doesn't leave it to the ball whether it meets something.</summary>
    private void Hit()
    {
        Kick(new Vector3(0, 1.4f, 0));
        PlayUntil(static () => Shots.Kicked, Patience);
        // The prize is collected by a direct call once the ball is struck, so the outcome doesn't
        // hang on where it flies.
        Scenes.FindFirst<Collectibles>().OnCollect();
    }

    /// <summary>Kicks between the cards; one of them opens as the script wants it.</summary>
    private void HitCard(bool joker, bool waits = true, bool hasBag = false)
    {
        Kick(new Vector3(0, 1.4f, 0));
        PlayUntil(static () => Shots.Kicked, Patience);
        // Seeds are tried in turn until the game has taken a card; one whose first roll doesn't
        // fit is skipped.
        for (var seed = 0; Game.pCurrentStageData is null; seed++)
        {
            // The roll from 1 to 100 must be 91 or more for a joker, 66 to 80 for a bag and at
            // most 30 for a plain prize. A roll of 72, say, suits only hasBag.
            Chance.Seed(seed);
            // The joker is the last card of the deck. A bag comes before it, from the second card on.
            if (Chance.Inclusive(1, 100) is var roll && (hasBag ? roll is <= 65 or > 80 : joker ? roll <= 90 : roll > 30)) continue;
            // The trial above has used up the first number; seeding again lets the game draw the
            // same one.
            Chance.Seed(seed);
            Scenes.FindFirst<Collectibles>().OnCollect();
        }
        Assert.Equal(joker, Game.pCurrentStageData.IsJoker);
        if (!waits) return;
        Reach(FreeKickState.PRE_WON, FreeKickState.PRE_MISS);
        // After a prize it also waits for NONE, past the show of the card. A joker stops at
        // PRE_MISS, and callers go on to MISSED themselves.
        if (!joker) Reach(FreeKickState.NONE);
    }
}
