/*
 * Shows how a finished match ended and offers the ways on from it. ShowPostMatch hands over the
 * match and its tournament, and OnShown has ShowResult fill the cards once; from then on OnFrame
 * checks in each frame who is still there, and sets the buttons by it. ShowResult chooses
 * mCurrentPlayersInfo, on which OnFrame and CountMedals rely, so it has to run before them. A
 * rematch goes to the tournament and leaves the screen open, while the other ways hide it first.
 */
namespace Ostrelle.Game;

/// <summary>The result of an online match, and the ways on: again with the same people, with others, or home.</summary>
public sealed partial class UiOneVsOnePostMatch : GuiSingleton<UiOneVsOnePostMatch>
{
    /// <summary>The player wants other opponents.</summary>
    public static readonly Signal OnNewMatchButtonClicked = new();

    public const string Template = "onevsoneui.gpak/Panel - OneVsOnePostMatch";
    private const float _CountDuration = 1.4f;

    public Label _MatchResultsText;
    public UiVersusLayout _2PlayersMatchInfo;
    public UiVersusLayout _4PlayersMatchInfo;
    public CountLabelAnimator _RewardAmount;

    /// <summary>For winners.</summary>
    public SceneObject _Prize;

    /// <summary>For losers, in the same place: the stake that is gone.</summary>
    public SceneObject _Loss;
    public Label _LostAmount;
    public Color _WinColor = Color.Parse("#FFC533");
    public Color _WonMedalsColor = Color.Parse("#B6F03C");
    public Color _OnLoseMedalsColor = Color.Parse("#FF5A5A");
    public Button _Rematch;
    public Button _NewMatch;

    /// <summary>The looks of the button for another opponent: green when there is nobody left for a rematch.</summary>
    public PopupLook _Green;
    public PopupLook _Blue;

    public Button _BackBtn;

    /// <summary>For winners.</summary>
    public Button _ShareButton;

    /// <summary>The only way on from a new player's first match.</summary>
    public SceneObject _Continue;

    private bool isNewMatchGreen;

    private UiVersusLayout mCurrentPlayersInfo;
    /// <summary>
    /// Null until ShowPostMatch has handed one over; OnShown, OnAnimInComplete and OnFrame pass
    /// over their work until then.
    /// </summary>
    private KOTournamentStageMatch mMatch;
    private KOTournamentManager tournament;

    public static void ShowPostMatch(KOTournamentStageMatch match, KOTournamentManager tournament) =>
        GuiManager.Open<UiOneVsOnePostMatch>(Template, screen => (screen.mMatch, screen.tournament) = (match, tournament));

    public static void HidePostmatch()
    {
        if (HasInstance() && Instance.isShown) Instance.Hide(true);
    }

    public void OnRematchRequested()
    {
        // Only asks for the rematch: nothing is hidden here, so the player goes on seeing who is
        // still there.
        if (isShown && MatchStake.CanPay(mMatch.GetBetAmount)) tournament.RequestRematch();
    }

    /// <summary>Friends choose each other anew.</summary>
    public void OnNewMatchClicked()
    {
        if (tournament.pIsPrivateTournament)
        {
            // Checks isShown itself, so this way needs no check before it; nor is a stake asked
            // for, as no new match is sought.
            OnBackButtonClicked();
            return;
        }
        if (!isShown || !MatchStake.CanPay(mMatch.GetBetAmount)) return;
        Hide(true);
        ChallengerMannequin.Instance.ResetChallengers();
        OnNewMatchButtonClicked.Raise();
    }

    public void OnBackButtonClicked()
    {
        if (!isShown) return;
        Hide(true);
        UiStageSelection.Leave();
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Sets look and flag together, so that OnFrame compares with a known state even if the
        // button was green when the screen was last open.
        Propose(newMatch: false);
        if (mMatch is not null) ShowResult();
    }

    private void ShowResult()
    {
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._MatchResultKitty);
        var isLeading = BasicsTutorialFlowManager.IsLeading;
        _Continue.SetActive(isLeading);
        _Rematch.Object.SetActive(!isLeading);
        _NewMatch.Object.SetActive(!isLeading);
        // Cards are filled in this order: the local player gets the first one whatever his score,
        // the others follow from best to worst. With 2 points for him and 5 and 3 for others, the
        // cards read 2, 5, 3.
        var players = mMatch.GetPlayersInMatch<KOTournamentPlayer>().OrderByDescending(static player => player.IsLocal).ThenByDescending(static player => player.Score).ToArray();
        mCurrentPlayersInfo = UiVersusLayout.Choose(players.Length, _2PlayersMatchInfo, _4PlayersMatchInfo);
        foreach (var (card, player) in mCurrentPlayersInfo._Players.Zip(players)) Show(card, player, players);
        mCurrentPlayersInfo.Arrange();
        var hasWon = mMatch.HasLocalWinner;
        (_MatchResultsText.Text, _MatchResultsText.Color) = hasWon ? (Localization.Get("youWin"), _WinColor) : (Localization.Get("you_lose"), Color.White);
        _Prize.SetActive(hasWon);
        if (hasWon) _RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(mMatch.GetRewardAmount, stringFormat: "N0"), _CountDuration);
        // Depends on the money lost, not on hasWon: a loss of 500 is shown as -500, and with 0 the
        // sign stays hidden.
        _Loss.SetActive(tournament.LostCash > 0);
        _LostAmount.Text = Localization.Number(-tournament.LostCash);
        _ShareButton.Object.SetActive(hasWon && !isLeading);
        if (OnlineMode.Current.IsForMedals) CountMedals();
        if (hasWon) AudioController.PlaySFX("Crowd_Cheer_3");
    }

    /// <summary>Bots make up their minds once they have seen the result.</summary>
    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        foreach (var bot in mMatch?.GetPlayersInMatch<KOTournamentBotPlayer>() ?? []) bot.RequestRematchOrLeaveRoom();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (!isShown) return;
        KOTournamentPlayer.HideProfile();
        if (mCurrentPlayersInfo) mCurrentPlayersInfo.Leave();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!isShown || mMatch is null) return;
        var areAllThere = true;
        foreach (var card in mCurrentPlayersInfo._Players)
        {
            // A card without a player counts as gone, and that is tested first because the other
            // two tests need a player. Somebody who is only away counts too, but just for as long
            // as he is, since this is worked out anew in each frame.
            var hasGone = !card.Player || card.Player.HasLeft || card.Player.IsAway;
            card._OpponentLeft.SetActive(hasGone && card.Player is not { IsLocal: true });
            areAllThere &= !hasGone;
        }
        _Rematch.Enabled = areAllThere && ZVPhotonPlayer.CanReachRoom && ZVPhotonPlayer.LocalPlayer is { pStatus: Player.Status.Ended };
        _NewMatch.Enabled = ZVMultiplayerManager.pIsWithinReach;
        // The two are opposites while the look is right, so being equal means it is out of date.
        // Blue is false; when somebody goes, areAllThere becomes false too, and Propose turns the
        // button green once, not in every frame.
        if (isNewMatchGreen == areAllThere) Propose(newMatch: !areAllThere);
    }

    private void Propose(bool newMatch)
    {
        isNewMatchGreen = newMatch;
        (newMatch ? _Green : _Blue).ApplyTo(_NewMatch.Get<SpriteWidget>(), _NewMatch, _NewMatch.GetInChildren<Label>());
    }

    private void Show(UiVersusCard card, KOTournamentPlayer player, KOTournamentPlayer[] players)
    {
        var hasWon = player && player == mMatch.GetWinner();
        card.Show(player, player.Score);
        card.ShowResult(hasWon, player.RankAmong(players));
        card.Place(hasWon ? PositionMode.PostChallenge : PositionMode.FailChallenge);
    }

    /// <summary>Who had none has lost none. The room may have gone, and with it what the players would say themselves.</summary>
    private void CountMedals()
    {
        foreach (var card in mCurrentPlayersInfo._Players)
        {
            // Worked out for each card by itself, with 0 for an empty one, which is then skipped.
            // Somebody with 120 medals who gets -8 counts down from 120 to 112 in the losers'
            // colour.
            var medals = card.Player ? card.Player.GetMedalsFor(card.Player == mMatch.GetWinner(), mMatch.GetStage) : 0;
            if (medals == 0) continue;
            card.CountMedals(card.Player.MedalsBefore, card.Player.MedalsBefore + medals, medals > 0 ? _WonMedalsColor : _OnLoseMedalsColor, _CountDuration);
            if (medals > 0) AudioController.PlaySFX("Versus_Medals_Awarded");
        }
    }
}
