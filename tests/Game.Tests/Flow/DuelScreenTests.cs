/*
 * Plays duels and matches of four in stepped game time and compares what the widgets show with
 * what the players did. A test enters a match, waits with Reach for a state, and often reports
 * shots through OnShotEnd instead of kicking a ball, so that points and combos are known
 * beforehand. StepSeconds follows such a report because labels and animations need some frames to
 * catch up. Where a bot's goal would spoil the expected text, KeepBotsFromScoring comes before the
 * shot.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>What the player reads on the screens of a duel.</summary>
public sealed class DuelScreenTests : LiveMatchFlowTest
{
    /// <summary>
    /// The player's own card is at index 0, the opponent's at 1.
    /// </summary>
    private static List<UiPlayerInfo> Cards => UiHudOneVsOne.Instance._2Players._PlayersInfo;

    /// <summary>
    /// The index throws while no bot has joined, so wait for the opponent before using it.
    /// </summary>
    private static KOTournamentBotPlayer Bot => Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0];

    /// <summary>He has paid for it. At the highest combo it has nothing left to do.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_combo_booster_is_seen_beside_the_own_combo_until_that_is_full(bool isPicked)
    {
        EnterFromTheMenu(States.OneVsOne);
        // The booster has to be chosen after the players are ready and before play begins. Match
        // is null at first, hence the question mark.
        Reach(static () => Match?.GetStatus() == ZVMatch.Status.PlayersReadyToPlay, 40);
        if (isPicked) InGameSelectingBoosterPanel.mSelectedBoosters = [BoosterManager.GetRuleSetFor(PowerupType.ComboBooster)];
        Reach(static () => IsPlaying, 10);
        StepSeconds(0.2f);
        var combo = Cards[0]._MultiplierComponent;
        Assert.Equal((isPicked, false), (combo._Booster.Object.Active, combo._Max.Active));
        Assert.False(Cards[1]._MultiplierComponent._Booster);
        if (isPicked) Assert.Equal("+10%", combo._Booster._Label.Text);
        // With 5 as the last argument the combo is full: the progress reads 1, the sign for the
        // maximum comes on, and a picked booster goes.
        Own.OnShotEnd(120, 4, 5);
        StepSeconds(2);
        Assert.Equal((false, true, 1), (combo._Booster.Object.Active, combo._Max.Active, Cards[0]._OnFireProgress.Value));
        // With 3 the combo is below its top again, so a picked booster comes back.
        Own.OnShotEnd(0, 3, 3);
        StepSeconds(0.2f);
        Assert.Equal((isPicked, false), (combo._Booster.Object.Active, combo._Max.Active));
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>
    /// The cases are a combo, a plain hit and a miss. Points arrive already multiplied and are
    /// taken apart for the reader: 300 at multiplier 3 gives "+300" and "3x100", while multiplier 1
    /// leaves the second label empty.
    /// </summary>
    [Fact]
    public void An_opponents_shot_tells_its_points_and_how_they_came_about()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        KeepBotsFromScoring();
        foreach (var (points, multiplier, shown, combo) in new[] { (300, 3, "+300", "3x100"), (100, 1, "+100", ""), (0, 1, Localization.Get("miss"), "") })
        {
            Bot.OnShotEnd(points, multiplier, multiplier);
            StepSeconds(0.2f);
            Assert.Equal((shown, combo), (Cards[1]._ShotFeedback.Text, Cards[1]._ShotCombo.Text));
        }
    }

    [Fact]
    public void Tips_follow_each_other_from_the_choice_of_boosters_to_the_kick_off()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => InGameSelectingBoosterPanel.pIsShowing, 40);
        StepSeconds(1);
        var tips = Scenes.FindFirst<HeaderTextManager>();
        Assert.True(tips._TopTicker.Object.Active);
        var first = tips._TickerText.Text;
        // The same label carries the next tip, so a change of its text is what shows the step from
        // one to the other.
        Reach(() => tips._TickerText.Text != first, 10);
        Reach(static () => IsPlaying, 20);
        StepSeconds(1);
        // The header itself may be gone by now. That counts as hidden too, and is asked first so
        // that nothing is read from a missing object.
        Assert.False(tips && tips._TopTicker.Object.Active);
    }

    /// <summary>It stood there for five seconds, whatever the player chose.</summary>
    [Fact]
    public void The_word_about_the_second_kind_of_match_goes_when_one_turns_to_it()
    {
        Arrive();
        UserData.pInstance.TotalMedals = 12;
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        Reach(static () => Arenas && Arenas.isInteractive, 10);
        StepSeconds(1);
        // Compared to two decimals, since an animation sets the scale.
        Assert.Equal(1, Arenas._ToolTipAnim.Transform.LocalScale.X, 2);
        Arenas._RightSelection._Toggle.SetSilently(true);
        // Called by hand after the toggle is set, so that the screen takes in the new choice.
        Arenas.OnUpdatingToggle();
        StepSeconds(1);
        Assert.Equal(0, Arenas._ToolTipAnim.Transform.LocalScale.X, 2);
    }

    /// <summary>All four cards said at the kick-off that their player was the first.</summary>
    [Fact]
    public void Players_have_ranks_from_the_first_shot_on()
    {
        EnterMatchOfFour();
        KeepBotsFromScoring();
        StepSeconds(0.2f);
        var cards = UiHudOneVsOne.Instance._4Players._PlayersInfo;
        Assert.All(cards, static card => Assert.Equal("-", card._Rank.Text));
        // The bots stay at zero and share a place: one player with 40 points and three with none
        // give 1, 2, 2, 2, not 1 to 4.
        Own.OnShotEnd(40, 1, 2);
        StepSeconds(2);
        Assert.Equal(["1", "2", "2", "2"], cards.Select(static card => card._Rank.Text));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // with the last shot
    public void What_a_combo_does_is_told_while_there_is_time_for_one(bool isInTime)
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        KeepBotsFromScoring();
        // Once the clock stands at 0 the shot is the last one, and no combo can follow it.
        if (!isInTime) Reach(static () => Match.GetRemainingTime == 0, 70);
        Own.OnShotEnd(40, 1, 2);
        StepSeconds(0.2f);
        Assert.Equal(isInTime, UiHudOneVsOne.Instance._ComboToolTip.Object.Active);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the opponent leaves before the match begins
    public void Stakes_go_from_the_cards_into_the_pot_and_medals_count_on_every_card(bool isPlayed)
    {
        var tallies = 0;
        Arrive();
        // Listens before the match screen opens, so that the one tally expected below is not
        // missed.
        SoundSystem.Started.Add(source => tallies += source.Clip.Name == CountLabelAnimator.TallySound ? 1 : 0);
        UserData.pInstance.CurrentMedals = 20;
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        ChooseArena();
        Reach(static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isShown, 20);
        var pot = UiOneVsOnePreMatch.Instance;
        Assert.Equal((false, true), (pot._Pot.Object.Active, pot._2PlayersMatchInfo._Pulse.Active));
        Reach(() => pot._2PlayersMatchInfo._Versus.Object.Active, 20);
        // One text for each of the two cards, then the pot: both stakes have run down to 0 and the
        // pot holds 18.
        Assert.Equal(["0", "0", "18"], [.. pot._2PlayersMatchInfo._Players.Select(static card => card._Amount.Text), pot._Reward.Get<Label>().Text]);
        Assert.False(pot._2PlayersMatchInfo._Pulse.Active);
        Assert.Equal((1, false), (tallies, AudioController.IsPlayingSound(Sounds.CashLoop)));
        if (!isPlayed) Bot.DisconnectPermanently();
        Reach(static () => UiOneVsOnePostMatch.HasInstance() && UiOneVsOnePostMatch.Instance.isInteractive, 140);
        StepSeconds(2);
        foreach (var card in UiOneVsOnePostMatch.Instance._2PlayersMatchInfo._Players)
        {
            var change = card.Player.CurrentMedal - card.Player.MedalsBefore;
            // Compares two truths, so it checks both sides: the winner must have gained, and
            // anybody else must not.
            Assert.Equal(card.Player == Match.GetWinner(), change > 0);
            Assert.Equal(card.Player.CurrentMedal.ToString(), card._Level.Text);
            // The format writes the sign of a gain as well, so 8 would read "+8". A card without a
            // change is not checked.
            if (change != 0) Assert.Equal(change.ToString("+0;-0"), card._MedalsWon.Text);
        }
        Assert.Equal(20, Own.MedalsBefore);
        // Whoever has lost reads what that has cost.
        var result = UiOneVsOnePostMatch.Instance;
        // The player never shoots, so a match played to its end costs him the fee. If the opponent
        // leaves, no loss may be shown.
        Assert.Equal(isPlayed ? $"-{Fee}" : "", result._Loss.Active ? result._LostAmount.Text : "");
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>An opponent who has waited in the room is there before the screen is, and the player's stake in.</summary>
    [Fact]
    public void A_stake_is_not_missing_from_the_medals_that_a_player_enters_with()
    {
        Arrive();
        UserData.pInstance.CurrentMedals = 20;
        UiMainMenu.Instance.OnModeSelect(States.OneVsOne);
        ChooseArena();
        Reach(static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance._2PlayersMatchInfo._Versus.Object.Active, 40);
        // Makes sure that the stake is already paid; otherwise the check below would prove
        // nothing.
        Assert.True(UserData.pInstance.CurrentMedals < 20);
        var card = UiOneVsOnePreMatch.Instance._2PlayersMatchInfo.Own;
        // Given the fee, the card has to add it to the reduced medals and so arrive at 20 again.
        card.ShowOwn(Fee);
        Assert.Equal("20", card._Level.Text);
    }

    /// <summary>Their cards used to look like those of the others.</summary>
    [Fact]
    public void Who_is_out_fades_when_the_others_play_extra_time()
    {
        EnterMatchOfFour();
        KeepBotsFromScoring();
        // Set after all bots were held back, so that this one alone gets a shot that scores.
        Bot.SetProperty(KOTournamentBotPlayer.ScoringSequenceKey, """[{"_ScoringIndex":1}]""");
        Reach(static () => Bot.Score > 0, 2);
        // Draws level with the bot. These two go on into extra time, and the other two, still
        // without points, are out.
        Own.OnShotEnd(Bot.Score, 1, 1);
        Reach(static () => Match.IsPlayingUnderExtraTime && IsPlaying, 100);
        StepSeconds(0.2f);
        Assert.Equal([1, 1, 0.5f, 0.5f], UiHudOneVsOne.Instance._4Players._PlayersInfo.Select(static card => card._Card.Alpha));
    }

    /// <summary>It used to be back at the next start.</summary>
    [Fact]
    public void What_is_silenced_in_the_pause_stays_silent()
    {
        EnterFromTheMenu(States.OneVsOne);
        Reach(static () => IsPlaying, 40);
        var pause = PauseGroup.Instance;
        pause.ToggleBackContent();
        // Each box is clicked twice. The first click must leave the preference behind and the
        // second must remove it, since its presence is what is asked for.
        foreach (var (box, preference) in new[] { (pause._MusicToggle, "MusicMuted"), (pause._SFXToggle, "SoundMuted") })
            foreach (var isMuted in new[] { true, false })
            {
                box.Object.Send("OnClick");
                Assert.Equal(isMuted, Preferences.Has(preference));
            }
    }

    [Fact]
    public void A_weak_line_has_a_sign_for_each_degree()
    {
        var line = new DirectRoute(new RoomServer(Wall));
        EnterFromTheMenu(States.OneVsOne, rooms: line);
        Reach(static () => IsPlaying, 40);
        var signs = Scenes.FindFirst<UIPlayerConnectivityIssue>().mClientNetworkDrop;
        // The delay counts twice for a round trip: 0.4 makes 0.8 seconds. The last case returns to
        // a good line, where no sign may remain.
        foreach (var (delay, sign) in new[] { (0.4, signs.UILowGraphic), (0.8, signs.UIMediumGraphic), (1.6, signs.UIHighGraphic), (0.1, null) })
        {
            line.Delay = TimeSpan.FromSeconds(delay); // each way
            // SingleOrDefault throws if two signs are on at once, and gives null for none, which
            // matches the last case.
            Reach(() => signs.Object.Children.SingleOrDefault(static shown => shown.Active) == sign, 10);
        }
        // Even the longest delay must not have cut the connection.
        Assert.True(ZVMultiplayerManager.pIsConnected);
    }
}
