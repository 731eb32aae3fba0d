/*
 * Plays knock-out cups against bots, and checks the tree between the rounds, the money, the sounds
 * and what the player is asked before he leaves. A test enters from the menu, waits with Reach for
 * each state, and then either plays a round through WinMatch or settles it by acting on the bot.
 * Tree, Match and the player's data are shared and change as the cup goes on, so a value that is
 * compared later has to be kept in time.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A cup of two rounds, from the menu to the menu.</summary>
public sealed class CupFlowTests : LiveMatchFlowTest
{
    /// <summary>
    /// The prizes don't add up: 8 are paid for reaching the final, and winning it raises the sum to
    /// 28, so the final itself brings 20.
    /// </summary>
    private const int Prize = 28, SecondPrize = 8;

    /// <summary>
    /// There may be no tree yet, so the waits ask for it before they ask for anything in it.
    /// </summary>
    private static UIKOTournamentTree Tree => UIKOTournamentTree.Instance;

    private static PopupPanel Question => GuiManager.Instance.Popup;

    /// <summary>It lay over the tree, in which the next players were coming in.</summary>
    [Fact]
    public void News_of_his_rank_does_not_follow_the_player_into_the_next_cup()
    {
        Arrive();
        UiMainMenu.Instance.OnModeSelect(States.KOTournament);
        Reach(static () => Arenas && Arenas.isInteractive && Arenas._Grid.Object.Children.Count > 0, 10);
        // Becomes true if the popup reports its end without having been shown.
        var isOver = false;
        UiLBProgressPopup.ShowPopUp(UiLBProgressPopup.LBType.MyLeague, [new() { rank = 1, member = UserData.GetPlayerID() }], 2, () => isOver = true);
        ChooseArena();
        // Either outcome ends the wait. Only the next line tells them apart, as it allows no such
        // popup, not even an inactive one.
        Reach(() => isOver || Scenes.FindAll<UiLBProgressPopup>().Exists(static popup => popup.isShown), 10);
        Assert.Empty(Scenes.FindAll<UiLBProgressPopup>(includeInactive: true));
    }

    [Fact]
    public void Who_wins_both_rounds_has_won_the_cup_and_its_prize_once()
    {
        EnterFromTheMenu(States.KOTournament);
        // Has to listen before the first round, or the fanfare of the semi-final would be missed.
        var fanfares = ListenForFanfares();
        var semiFinal = WinMatch(TournamentStages.SemiFinal);
        // Kept before the final is played, to see afterwards that the finished match still has the
        // same points.
        var points = semiFinal._PlayerScores.Values.Max();
        Assert.Equal(Cash - Fee + SecondPrize, UserData.pInstance.SoftCurrency);
        WinMatch(TournamentStages.Final);
        // Without the first condition a score of 0 would equal 0 and prove nothing.
        Assert.True(points > 0 && semiFinal._PlayerScores.Values.Max() == points, "The tree tells other points than the match has ended with.");
        Reach(static () => Tree && Tree._End.Active, 20);
        Assert.Equal((true, false), (Tree._WinnerAnim.Active, Tree._SecondPlace.Active));
        Reach(static () => Tree._Prize.countLabel.Text == $"+{Prize}", 3);
        // Each of the two victories, the way to the final, and the cup.
        Assert.Equal(4, fanfares.Count);
        // The list is paired with itself moved by one, so four times give three gaps, and each
        // must be longer than 2.5 seconds.
        Assert.All(fanfares.Zip(fanfares.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 2.5f, "Two fanfares sound at a time."));
        Assert.Equal(Cash - Fee + Prize, UserData.pInstance.SoftCurrency);
        Assert.Equal(1, UserData.pInstance.TotalTournamentsWon);
        // A second cup has its champion, too.
        Reach(HasFigure, 2);
        // Closing the end must also remove the figure; only then does its return show that ShowEnd
        // has made it appear again.
        Tree._End.SetActive(false);
        Step(2);
        Assert.False(HasFigure());
        Tree.ShowEnd(hasWon: true, Prize);
        Reach(HasFigure, 2);
        // The left semi-final leads to the left place.
        Assert.True(Tree._KOTournamentStageInfo[^1]._Player1.IsOwn);
        Tree.HandleOnBackClicked();
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>Others still play, or his next opponent isn't there yet. "Back" used to cost him the cup without a word.</summary>
    [Fact]
    public void Who_can_still_win_the_cup_is_asked_before_he_gives_it_up()
    {
        EnterTheSecondKind(States.KOTournament);
        // The warning depends on the round that he has just won: after the quarter-final the
        // semi-final is still to come, after the semi-final only the final.
        foreach (var (stage, warning) in new[] { (TournamentStages.QuarterFinal, "exit_tournament"), (TournamentStages.SemiFinal, "exit_final") })
        {
            Reach(() => IsPlaying && Match.pStage == stage, 100);
            // His opponent leaves for good, which wins him the round without a shot and brings up
            // the tree.
            Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].DisconnectPermanently();
            Reach(static () => Tree && Tree.isShown && Tree.isInteractive, 20);
            AssertAsked(Tree.HandleOnBackClicked, warning);
        }
        // In the final itself he leaves by the pause menu, and is warned just as in the tree
        // before it.
        Reach(static () => IsPlaying, 100);
        AssertAsked(PauseGroup.Instance.OnExitClicked, "exit_final");

        static void AssertAsked(Action leave, string warning)
        {
            leave();
            Assert.Equal(Localization.Get(warning), Question.lblInfo.Text);
            // He declines, and so stays in the cup; the next round couldn't be reached otherwise.
            Question.CancelPanel();
        }
    }

    /// <summary>He read that somebody else had won, and what that had cost him.</summary>
    [Fact]
    public void Who_loses_the_final_reads_what_the_second_place_brings()
    {
        EnterFromTheMenu(States.KOTournament);
        WinMatch(TournamentStages.SemiFinal);
        Reach(static () => IsPlaying && Match.pStage == TournamentStages.Final, 60);
        // The bot gets a shot to its credit and the player never kicks, so the final is lost when
        // its time is up.
        Match.GetPlayersInMatch<KOTournamentBotPlayer>()[0].OnShotEnd(50, 1, 1);
        Reach(static () => Tree && Tree._End.Active, 120);
        Assert.Equal((false, true), (Tree._WinnerAnim.Active, Tree._SecondPlace.Active));
        Reach(static () => Tree._Prize.countLabel.Text == $"+{SecondPrize}", 3);
        Tree._Continue.Object.Send("OnClick");
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    [Fact]
    public void Who_loses_the_first_round_can_watch_the_final_or_enter_the_next_cup()
    {
        EnterFromTheMenu(States.KOTournament);
        // With a single medal left the defeat can show no more than the "-1" that is expected
        // below.
        UserData.pInstance.CurrentMedals = 1;
        var fanfares = ListenForFanfares();
        Reach(static () => IsPlaying, 60);
        Reach(static () => Tree && Tree.isShown && Tree._PlayAgain.Object.Active, 100);
        StepSeconds(0.1f);
        Assert.StartsWith("00:0", Tree._KOTournamentStageInfo[1]._Status.Text); // the others have played meanwhile
        // The last entry of the tree is the final, which the bots decide while he looks on.
        Reach(static () => Tree._KOTournamentStageInfo[^1].IsDecided, 120);
        Assert.Empty(fanfares);
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
        Assert.Equal("-1", Tree.Object.GetAllInChildren<KOTreePlayer>().Find(static place => place.IsOwn)._MedalInfo._Label.Text);
        // He enters again straight from the tree, and a second fee is due.
        Tree.OnNewMatchButtonClicked();
        Reach(static () => IsPlaying, 60);
        Assert.Equal(Cash - 2 * Fee, UserData.pInstance.SoftCurrency);
        PauseGroup.Instance.OnQuitMatch();
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>In the tree hair makes the head, and guests have no names to tell them apart.</summary>
    [Fact]
    public void Nobody_in_a_cup_of_eight_has_a_twin()
    {
        EnterTheSecondKind(States.KOTournament);
        // Eight players may be there before their looks are, so the wait is for both.
        Reach(static () => PlayerManager.Count == 8 && PlayerManager.GetPlayersAs<KOTournamentPlayer>().TrueForAll(static player => player.CustomisedAvatarData is not null), 60);
        // Each article is compared by itself: two players with different shirts but the same hair
        // would fail.
        foreach (var type in new[] { ArticleType.hair, ArticleType.face, ArticleType.shirt })
            Assert.Distinct(PlayerManager.GetPlayersAs<KOTournamentPlayer>().Select(player => player.CustomisedAvatarData[type]));
    }

    /// <summary>The tree said "180 to 180", and that one of them had won.</summary>
    [Fact]
    public void Bots_among_themselves_never_end_level()
    {
        EnterFromTheMenu(States.KOTournament);
        Reach(static () => Match?.GetStatus() == ZVMatch.Status.BeginningMatch, 60);
        // The semi-final in which the player has no part; here both scores come from the bots' own
        // sequences.
        var other = Scenes.FindFirst<RealTimeTournamentManager>().GetStageMatchForGroup(TournamentStages.SemiFinal, 2);
        var bots = other.GetPlayersInMatch<KOTournamentBotPlayer>();
        // Each turn has the bots begin their period anew. A single pair of scores might differ by
        // luck.
        for (var i = 0; i < 100; i++)
        {
            bots.ForEach(bot => bot.BeginPeriod(other));
            Step(2);
            // The points are worked out from the sequence that each bot has published; with two
            // bots, distinct means no draw.
            Assert.Distinct(bots.Select(static bot => Duels.Score(bot.GetProperty(KOTournamentBotPlayer.ScoringSequenceKey, "").FromJson<BotScoringShot[]>())));
        }
    }

    [Fact]
    public void Another_language_changes_every_card_and_keeps_the_chosen_one()
    {
        Arrive();
        UiMainMenu.Instance.OnModeSelect(States.KOTournament);
        Reach(static () => Arenas && Arenas.isShown && Arenas.isInteractive, 10);
        var cards = Arenas._Grid.Get<CenterOnChild>();
        // The last active card, since the first might be centred again merely by starting over.
        var chosen = Arenas._Grid.Object.Children.Last(static card => card.Active);
        cards.CenterOn(chosen);
        StepSeconds(1);
        Localization.Language = "Deutsch";
        StepSeconds(1);
        // The same card object must still be centred, with its label in the new language.
        Assert.Equal((chosen, Localization.Get("arena_" + chosen.Name)), (cards.Centered, chosen.Get<UiStageInfo>()._Label.Text));
        Assert.All(Arenas._LeftSelection._Names, static name => Assert.Equal("Zwei Runden", name.Text));
    }

    private static bool HasFigure() => Tree._WinnerAnim.GetInChildren<PrototypeChallenger>();

    /// <summary>When they have begun.</summary>
    private static List<float> ListenForFanfares()
    {
        // Returned empty and filled later by the handler, so the caller's list grows while the
        // game runs.
        var times = new List<float>();
        SoundSystem.Started.Add(source =>
        {
            if (source.Clip.Name == Sounds.Win) times.Add(Clock.Time);
        });
        return times;
    }

    private KOTournamentStageMatch WinMatch(TournamentStages stage)
    {
        Reach(() => IsPlaying && Match.pStage == stage, 60);
        // Held on to, because Match may be another one by the time the caller looks at the score.
        var match = Match;
        // One goal of his is then enough to win.
        KeepBotsFromScoring();
        while (IsPlaying) ShootWhenPossible();
        Assert.True(match.HasLocalWinner);
        return match;
    }
}
