/*
 * Shows the screens of online matches and cups with invented opponents and results, and without a
 * server. Open reads which screen is wanted from Part, loads what it needs and hands the screen to
 * one of the Show methods. Fill and Dress put names and clothed figures on the cards of a match.
 * For the tie and the cups, Portray first collects pictures of all rivals in a dictionary, from
 * which ShowTie and ShowTree take them.
 */
using System.Collections;
using Ostrelle.Backend.World;

namespace Ostrelle.Desktop;

/// <summary>
/// The screens around an online match: "duel-arenas" for a beginner and "duel-choice" for who may play everywhere, "duel-search" and
/// "duel-found" before it, "duel-won" and "duel-lost" after it. The same for four players: "duel-search4", "duel-found4" and "duel-won4"; "duel-tie" is for who isn't among the best of them. "duel-cup" is
/// the tree of a cup, "duel-cup-later" after its first round, "duel-cup-final" before its last one, "duel-cup-won" and "duel-cup-second" after it, "duel-cup4" that of a short one.
/// </summary>
internal sealed class DuelScene : ScreenShow
{
    /// <summary>
    /// Shared by the payments, the count of the reward and the wait in Confront, so that all of
    /// them end together.
    /// </summary>
    private const float PotTime = 1.2f;
    private const float CountTime = 1.4f;

    /// <summary>
    /// Marks the player among the rivals and is the key of his picture. On screen the localized
    /// word takes its place.
    /// </summary>
    private const string own = "You";

    private static readonly (string Name, string Country, string Shirt, string Hair)[] opponents =
        [("Guest-xk2d4nn", "DE", "Meadow_Shirt_01", "Quiff"), ("Maximilian", "FR", "Ember_Shirt_01", "Afro"), ("Guest-m4w7hqb", "SE", "Night_Shirt_01", "Long")];

    /// <summary>Who plays in a cup, with the numbers of their looks. Few of those whom one meets have a name.</summary>
    private static readonly (string Name, string Country, int Looks)[] rivals =
    [
        (own, "GB", 0), ("Guest-xk2d4nn", "DE", 5), ("Mia", "GB", 0), ("Guest-p7rk3qe", "US", 3),
        ("Guest-h9ztb4c", "FR", 6), ("Maximilian", "DE", 9), ("Guest-w5nqk8a", "SE", 10), ("Guest-m3yv7ds", "AU", 13),
    ];

    /// <summary>
    /// Filled by Portray and read by index, so a name that hasn't been portrayed throws.
    /// </summary>
    private readonly Dictionary<string, Texture> portraits = [];

    protected override IEnumerator Open()
    {
        AddBackground();
        ScreenStage.AddBags();
        yield return ScreenStage.Load();
        (PlayerIOManager.UserData.SoftCurrency, PlayerIOManager.UserData.Country) = (40, "GB");
        if (Part is "arenas" or "choice")
        {
            // Set before the selection opens, so that it finds a player with enough medals and
            // coins for more arenas.
            if (Part == "choice") (UserData.pInstance.TotalMedals, UserData.pInstance.SoftCurrency) = (900, 180);
            AddTopBar(States.OneVsOne);
            UiStageSelection.ShowStageSelection(States.OneVsOne);
            yield break;
        }
        yield return AddFootballers();
        // Has to finish before the screen is filled, since its seats and standings look their
        // pictures up at once.
        if (Part == "tie" || Part.StartsWith("cup", StringComparison.Ordinal)) yield return Portray();
        if (Part.StartsWith("cup", StringComparison.Ordinal)) ShowTree(Bring("kotreeui.gpak", "Panel - KOTreeUI").Get<UIKOTournamentTree>()!);
        else if (Part == "tie") ShowTie(Bring("onevsoneui.gpak", "Panel-1vs3MatchTiePopUp").Get<FourPlayersMatchTie>()!);
        else if (Part == "lost" || Part.StartsWith("won", StringComparison.Ordinal)) ShowResult(Bring("onevsoneui.gpak", "Panel - OneVsOnePostMatch").Get<UiOneVsOnePostMatch>()!);
        else ShowMeeting(Bring("onevsoneui.gpak", "Panel - OneVsOnePreMatch").Get<UiOneVsOnePreMatch>()!);
    }

    /// <summary>
    /// Nine tenths of stakes of 10 a player: 18 out of 20 for two, 36 out of 40 for four.
    /// </summary>
    private int Prize => Part.EndsWith('4') ? 36 : 18;

    private UiVersusLayout Choose(UiVersusLayout two, UiVersusLayout four) => UiVersusLayout.Choose(Part.EndsWith('4') ? 4 : 2, two, four);

    private void ShowMeeting(UiOneVsOnePreMatch screen)
    {
        screen.Show(true);
        var players = Choose(screen._2PlayersMatchInfo, screen._4PlayersMatchInfo);
        players.ShowOwn(10);
        foreach (var card in players.Opponents) card.Search();
        // The cards are left searching here. The "found" screens go on and replace the search with
        // opponents.
        if (Part.StartsWith("search", StringComparison.Ordinal)) return;
        players._Pulse.SetActive(false);
        screen._Header.Text = Localization.Get("prep_match");
        foreach (var (index, card) in players.Opponents.Index())
        {
            card._SearchAnim.Object.SetActive(false);
            card.Fee = players.Own.Fee;
            Fill(card, index, PositionMode.ChallengeAcceptedFromRight);
        }
        screen._Pot.Object.SetActive(true);
        foreach (var card in players._Players)
        {
            card.Pay(PotTime);
            screen._Pot.Collect(card._Amount.Transform, PotTime);
        }
        screen._Reward.StartCountAnimation(new CountLabelAnimator.CountLabelData(Prize), PotTime);
        // Runs beside the payments, so that the players turn to each other only when the pot is
        // full.
        StartRoutine(Confront(players));
    }

    private static IEnumerator Confront(UiVersusLayout players)
    {
        yield return Wait.Seconds(PotTime);
        players.Confront(true);
    }

    private void ShowResult(UiOneVsOnePostMatch screen)
    {
        screen.Show(true);
        screen._Continue.SetActive(false);
        var players = Choose(screen._2PlayersMatchInfo, screen._4PlayersMatchInfo);
        // Covers "won" and "won4", as Open brings no other names here.
        var hasWon = Part != "lost";
        players.Own.ShowOwn(hasWon ? 860 : 480);
        players.Own.ShowResult(hasWon, 1);
        players.Own.Place(hasWon ? PositionMode.PostChallenge : PositionMode.FailChallenge);
        foreach (var (index, card) in players.Opponents.Index())
        {
            // The poses are the reverse of the player's own: whoever lost gets FailChallenge.
            Fill(card, index, hasWon ? PositionMode.FailChallenge : PositionMode.PostChallenge);
            // Gives 640, 470 and 300. All are below the player's 860 after a win, and the first is
            // above his 480 after a loss.
            card._Amount.Text = $"{640 - index * 170}";
            card.ShowResult(!hasWon, index + 2);
        }
        players.Arrange();
        screen._Prize.SetActive(hasWon);
        screen._Loss.SetActive(!hasWon);
        // A loss ends here, so that neither the prize nor the medals are counted up.
        if (!hasWon)
        {
            (screen._MatchResultsText.Text, screen._MatchResultsText.Color, screen._LostAmount.Text) = (Localization.Get("you_lose"), Color.White, "-10");
            return;
        }
        screen._RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(Prize), CountTime);
        players.Own.CountMedals(362, 366, screen._WonMedalsColor, CountTime);
        foreach (var card in players.Opponents) card.CountMedals(8, 6, screen._OnLoseMedalsColor, CountTime);
    }

    /// <summary>As a match takes the pictures of its players.</summary>
    private IEnumerator Portray()
    {
        // One after another: each picture must be there before the next figure is dressed. The
        // names are keys both here and in the mannequin, so no two rivals may share one.
        foreach (var (name, _, looks) in rivals)
        {
            if (name == own) AvPhotoManager.Portray(UserData.GetPlayerID(), "Smile", picture => portraits[name] = picture);
            else ChallengerMannequin.Instance.Dress(name, new UserData { CustomizationData = Looks.Of(looks).Dress().ToDictionary(static slot => slot.Key, static slot => (string)slot.Value!) },
                figure => AvPhotoManager.Instance.TakeAvatarPic(figure, picture =>
                {
                    // The picture is kept first; then the figure has done its work and is removed.
                    portraits[name] = picture;
                    ChallengerMannequin.Instance.RemoveChallenger(name);
                }, isLarge: true));
            yield return Wait.Until(() => portraits.ContainsKey(name));
        }
    }

    private void ShowTie(FourPlayersMatchTie screen)
    {
        // The last player is shown as a figure instead of a picture, so the screen is filled only
        // when his clothes are loaded.
        Dress(2, last =>
        {
            // Two players share first place with 480 points, so the next one is third.
            screen.Fill([Lead(rivals[2].Name), Lead(rivals[3].Name), new(3, Localization.Get("you"), UserData.pPicture, 310, true), new(4, opponents[2].Name, null, 120, false, last)], 10);
            screen.Show(true);
        });

        FourPlayersMatchTie.Standing Lead(string name) => new(1, name, portraits[name], 480, false);
    }

    private void ShowTree(UIKOTournamentTree screen)
    {
        screen.Show(true);
        screen._ArenaName.Text = Localization.Get("arena_STREET");
        // A short cup starts one round later, with four of the rivals.
        var first = Part == "cup4" ? TournamentStages.SemiFinal : TournamentStages.QuarterFinal;
        screen.ShowFrom(first);
        screen.Layout._RunnersUpRewardAmount.Text = "16";
        screen.Layout._RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(56), CountTime);
        screen.Layout._RunnerUp.SetActive(true);
        foreach (var match in screen._KOTournamentStageInfo) match.Begin(null, []);
        Seat(first, rivals);
        // Rounds are decided in order, since each decision seats the players of the next one.
        // Stages count down towards the final, so first - 1 is the round after the first.
        if (Part is "cup-later" or "cup-final") Decide(first);
        if (Part == "cup-final") Decide(first - 1);
        screen.LightWay();
        if (Part == "cup-won") screen.ShowEnd(hasWon: true, 5600);
        if (Part == "cup-second") screen.ShowEnd(hasWon: false, 800);

        void Decide(TournamentStages stage)
        {
            foreach (var (index, match) in screen._KOTournamentStageInfo.Where(match => match.Stage == stage).Index())
            {
                // The first player of a match always leads: 240 to 170, then 290 to 140, and so
                // on. Seat relies on the same winners.
                match._Player1.ShowScore(240 + 50 * index);
                match._Player2.ShowScore(170 - 30 * index);
                match.ShowResult(match._Player1, static (_, hasWon) => hasWon ? 0 : -2);
            }
            // Keeps the winners, who are the first of each pair. After the first round the divisor
            // is 2 << 0 = 2, which leaves rivals 0, 2, 4 and 6; after the second it is 4, which
            // leaves 0 and 4. The player is rival 0 and so stays in to the end.
            Seat(stage - 1, rivals.Where((_, index) => index % (2 << (first - stage)) == 0));
        }

        void Seat(TournamentStages stage, IEnumerable<(string Name, string Country, int Looks)> players)
        {
            // Zip stops at the shorter list, so a round with four places takes the first four
            // rivals and ignores the rest.
            foreach (var (place, (name, country, _)) in FindPlaces(stage).Zip(players))
                place.Show(name == own ? Localization.Get("you") : name, portraits[name], UserData.GetCountryFlag(country), name == own);
            foreach (var match in screen._KOTournamentStageInfo.Where(match => match.Stage == stage)) StartRoutine(match.Announce());
        }

        // A place knows its round only through the match above it, so each must lie within one.
        // The order found in the tree decides who meets whom.
        List<KOTreePlayer> FindPlaces(TournamentStages stage) => screen.Layout.Object.GetAllInChildren<KOTreePlayer>().FindAll(place => place.GetInParents<KOStageMatchUI>()!.Stage == stage);
    }

    private static void Fill(UiVersusCard card, int index, PositionMode mode)
    {
        var (name, country, _, _) = opponents[index];
        card.ShowDetails(true);
        (card._Name.Text, card._Level.Text, card._Amount.Text, card._Country.Texture) = (name, "6", "10", UserData.GetCountryFlag(country));
        // The texts are there at once, while the figure takes its place on the card when its
        // outfit has loaded.
        Dress(index, figure => card.Place(figure, mode));
    }

    private static void Dress(int index, Action<PrototypeChallenger> callback)
    {
        var (name, _, shirt, hair) = opponents[index];
        var outfit = FigureScene.Wear(shirt);
        outfit.hair = (Hair)CatalogueManager.GetArticleByID(ArticleType.hair, hair);
        // The challenger is created under his name before an outfit is loaded for that same name.
        ChallengerMannequin.Instance.CreateNewChallenger(name);
        // DifferFrom gets the name of the player's current shirt, so the clothes loaded may not be
        // just those listed for the opponent.
        ChallengerMannequin.Instance.LoadChallengerOutfit(name, outfit.DifferFrom(UserData.pInstance.GetCustomizationName(UserData.SHIRT_KEY)), callback);
    }
}
