using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// The screens around an online match: "duel-arenas" for a beginner and "duel-choice" for who may play everywhere, "duel-search" and
/// "duel-found" before it, "duel-won" after it. The same for four players: "duel-search4", "duel-found4" and "duel-won4"; "duel-tie" is for who isn't among the best of them. "duel-cup" is
/// the tree of a cup, "duel-cup-later" after its first round, "duel-cup4" that of a short one.
/// </summary>
internal sealed class DuelScene : ScreenShow
{
    private const float PotTime = 1.2f;
    private const float CountTime = 1.4f;

    private const string own = "You";

    private static readonly (string Name, string Country, string Shirt, string Hair)[] opponents =
        [("Maximilian", "DE", "Meadow_Shirt_01", "Quiff"), ("Theo", "FR", "Ember_Shirt_01", "Afro"), ("Oskar", "SE", "Night_Shirt_01", "Long")];

    protected override IEnumerator Open()
    {
        AddBackground();
        ScreenStage.AddBags();
        yield return ScreenStage.Load();
        (PlayerIOManager.UserData.SoftCurrency, PlayerIOManager.UserData.Country) = (40, "GB");
        if (Part is "arenas" or "choice")
        {
            if (Part == "choice") (UserData.pInstance.TotalMedals, UserData.pInstance.SoftCurrency) = (900, 180);
            AddTopBar(States.OneVsOne);
            UiStageSelection.ShowStageSelection(States.OneVsOne);
            yield break;
        }
        yield return AddFootballers();
        if (Part.StartsWith("cup", StringComparison.Ordinal)) ShowTree(Bring("kotreeui.gpak", "Panel - KOTreeUI").Get<UIKOTournamentTree>()!);
        else if (Part == "tie") ShowTie(Bring("onevsoneui.gpak", "Panel-1vs3MatchTiePopUp").Get<FourPlayersMatchTie>()!);
        else if (Part.StartsWith("won", StringComparison.Ordinal)) ShowResult(Bring("onevsoneui.gpak", "Panel - OneVsOnePostMatch").Get<UiOneVsOnePostMatch>()!);
        else ShowMeeting(Bring("onevsoneui.gpak", "Panel - OneVsOnePreMatch").Get<UiOneVsOnePreMatch>()!);
    }

    private int Prize => Part.EndsWith('4') ? 36 : 18;

    private UiVersusLayout Choose(UiVersusLayout two, UiVersusLayout four) => UiVersusLayout.Choose(Part.EndsWith('4') ? 4 : 2, two, four);

    private void ShowMeeting(UiOneVsOnePreMatch screen)
    {
        screen.Show(true);
        var players = Choose(screen._2PlayersMatchInfo, screen._4PlayersMatchInfo);
        players.Own.ShowOwn(10);
        foreach (var card in players.Opponents) card.Search();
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
        players.Own.ShowOwn(860);
        players.Own.ShowResult(hasWon: true, 1);
        players.Own.Place(PositionMode.PostChallenge);
        foreach (var (index, card) in players.Opponents.Index())
        {
            Fill(card, index, PositionMode.FailChallenge);
            card._Amount.Text = $"{640 - index * 170}";
            card.ShowResult(hasWon: false, index + 2);
        }
        players.Arrange();
        screen._RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(Prize), CountTime);
        players.Own.CountMedals(362, 366, screen._WonMedalsColor, CountTime);
        foreach (var card in players.Opponents) card.CountMedals(8, 6, screen._OnLoseMedalsColor, CountTime);
    }

    private static void ShowTie(FourPlayersMatchTie screen)
    {
        Dress(2, last =>
        {
            screen.Fill([Lead("Mia"), Lead("Jonas"), new(3, Localization.Get("you"), UserData.pPicture, 310, true), new(4, opponents[2].Name, null, 120, false, last)], 10);
            screen.Show(true);
        });

        static FourPlayersMatchTie.Standing Lead(string name) => new(1, name, Picture.Decode(ScreenStage.PictureOf(name)), 480, false);
    }

    private void ShowTree(UIKOTournamentTree screen)
    {
        screen.Show(true);
        screen._ArenaName.Text = Localization.Get("arena_STREET");
        var first = Part == "cup4" ? TournamentStages.SemiFinal : TournamentStages.QuarterFinal;
        screen.ShowFrom(first);
        screen.Layout._RunnersUpRewardAmount.Text = "16";
        screen.Layout._RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(56), CountTime);
        screen.Layout._RunnerUp.SetActive(true);
        foreach (var match in screen._KOTournamentStageInfo) match.Begin(null, []);
        Seat(first, ["Mia", "Jonas", own, "Maximilian", "Zoë", "Theo", "Lina", "Oskar"]);
        if (Part == "cup-later")
        {
            foreach (var (index, match) in screen._KOTournamentStageInfo.Where(match => match.Stage == first).Index())
            {
                match._Player1.ShowScore(240 + 50 * index);
                match._Player2.ShowScore(170 - 30 * index);
                match.ShowResult(match._Player1, won: 0, lost: 2);
            }
            Seat(first - 1, ["Mia", own, "Zoë", "Lina"]);
        }
        screen.LightWay();

        void Seat(TournamentStages stage, string[] players)
        {
            foreach (var (place, name) in FindPlaces(stage).Zip(players))
                place.Show(name == own ? Localization.Get("you") : name, name == own ? UserData.pPicture : Picture.Decode(ScreenStage.PictureOf(name)), UserData.GetCountryFlag("DE"), name == own);
            foreach (var match in screen._KOTournamentStageInfo.Where(match => match.Stage == stage)) StartRoutine(match.Announce());
        }

        List<KOTreePlayer> FindPlaces(TournamentStages stage) => screen.Layout.Object.GetAllInChildren<KOTreePlayer>().FindAll(place => place.GetInParents<KOStageMatchUI>()!.Stage == stage);
    }

    private static void Fill(UiVersusCard card, int index, PositionMode mode)
    {
        var (name, country, _, _) = opponents[index];
        card._Details.SetActive(true);
        (card._Name.Text, card._Level.Text, card._Amount.Text, card._Country.Texture) = (name, "6", "10", UserData.GetCountryFlag(country));
        Dress(index, figure => card.Place(figure, mode));
    }

    private static void Dress(int index, Action<PrototypeChallenger> callback)
    {
        var (name, _, shirt, hair) = opponents[index];
        var outfit = FigureScene.Wear(shirt);
        outfit.hair = (Hair)CatalogueManager.GetArticleByID(ArticleType.hair, hair);
        ChallengerMannequin.Instance.CreateNewChallenger(name);
        ChallengerMannequin.Instance.LoadChallengerOutfit(name, outfit.DifferFrom(UserData.pInstance.GetCustomizationName(UserData.SHIRT_KEY)), callback);
    }
}
