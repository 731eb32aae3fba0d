/*
 * Shows how a finished match ended and turns the buttons into a rematch, a search for somebody
 * else or the way to the main menu. ShowPostMatch stores the match and its manager in the screen,
 * and OnShown fills the cards, the reward and the medals from them. After that OnFrame decides on
 * each frame which buttons can be pressed, while OnOtherPlayerExitingRoom marks an opponent who
 * goes later. The button handlers do nothing unless the screen is shown.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The result of an online match, and the ways on: again with the same people, with others, or home.</summary>
public sealed class UiOneVsOnePostMatch : GuiSingleton<UiOneVsOnePostMatch>
{
    /// <summary>The player wants another opponent.</summary>
    public static readonly Signal OnNewMatchButtonClicked = new();

    private const string Template = "onevsoneui.gpak/Panel - OneVsOnePostMatch";
    private const float _CountDuration = 1;

    public Label _MatchResultsText;
    public UiVersusCard _Player;
    public UiVersusCard _Opponent;

    /// <summary>Stand behind the winner.</summary>
    public SceneObject _PlayerWins;
    public SceneObject _OpponentWins;

    public CountLabelAnimator _RewardAmount;
    public CountLabelAnimator _Medal;
    public Label _MedalsWon;
    public Color _OnLoseMedalsColor = Color.Parse("#FF5A5A");
    public SceneObject _OpponentLeft;
    public Button _Rematch;
    public Button _NewMatch;
    public Button _BackBtn;

    /// <summary>The only way on from a new player's first match.</summary>
    public SceneObject _Continue;

    private KOTournamentStageMatch mMatch;
    private ZVGameManagerBase tournament;
    /// <summary>
    /// Picked out of the match by ShowResult; as long as it is null, OnFrame keeps the rematch
    /// button disabled.
    /// </summary>
    private KOTournamentPlayer opponent;

    public static void ShowPostMatch(KOTournamentStageMatch match, ZVGameManagerBase tournament) =>
        GuiManager.Open<UiOneVsOnePostMatch>(Template, screen => (screen.mMatch, screen.tournament) = (match, tournament));

    public static void HidePostmatch()
    {
        if (HasInstance() && Instance.isShown) Instance.Hide(true);
    }

    /// <summary>
    /// Asks CanPay second, so a hidden screen can't open the purchase window. The result stays up
    /// after the request.
    /// </summary>
    public void OnRematchRequested()
    {
        if (isShown && CanPay()) tournament.RequestRematch();
    }

    public void OnNewMatchClicked()
    {
        // Checked before anything is hidden, so a player who can't pay keeps the result and gets
        // the purchase window over it.
        if (!isShown || !CanPay()) return;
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

    public void OnOtherPlayerExitingRoom(Player player)
    {
        if (isShown && player == opponent) _OpponentLeft.SetActive(true);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (mMatch is not null) ShowResult();
    }

    private void ShowResult()
    {
        var isLeading = BasicsTutorialFlowManager.IsLeading;
        _Continue.SetActive(isLeading);
        _Rematch.Object.SetActive(!isLeading);
        _NewMatch.Object.SetActive(!isLeading);
        // The match must hold one local player and one other, because both are used below without
        // a null check.
        var players = mMatch.GetPlayersInMatch<KOTournamentPlayer>();
        var own = players.Find(static player => player.IsLocal);
        opponent = players.Find(static player => !player.IsLocal);
        // Any winner but the own player, or none at all, is shown as a defeat.
        var hasWon = mMatch.GetWinner() == own;
        _MatchResultsText.Text = Localization.Get(hasWon ? "youWin" : "you_lose");
        Show(_Player, own, hasWon);
        Show(_Opponent, opponent, !hasWon);
        _PlayerWins.SetActive(hasWon);
        _OpponentWins.SetActive(!hasWon);
        // Catches an opponent who went before the result was shown; later exits come through
        // OnOtherPlayerExitingRoom.
        _OpponentLeft.SetActive(opponent.HasLeft || opponent.IsAway);
        _RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(hasWon ? mMatch.GetRewardAmount : 0), _CountDuration);
        CountMedals(own, hasWon);
        if (hasWon) AudioController.PlaySFX("Crowd_Cheer_3");
    }

    /// <summary>Bots make up their minds once they have seen the result.</summary>
    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        // Without a match the list is empty and no bot is asked.
        foreach (var bot in mMatch?.GetPlayersInMatch<KOTournamentBotPlayer>() ?? []) bot.RequestRematchOrLeaveRoom();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (!isShown) return;
        _Player.Leave();
        _Opponent.Leave();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!isShown || mMatch is null) return;
        // A rematch needs a reachable room, an opponent who is still there, and a local player
        // whose own status is Ended. Checked on each frame, since any of these can change while
        // the result is up.
        _Rematch.Enabled = ZVPhotonPlayer.CanReachRoom && opponent && !opponent.HasLeft && !opponent.IsAway && ZVPhotonPlayer.LocalPlayer is { pStatus: Player.Status.Ended };
        _NewMatch.Enabled = ZVMultiplayerManager.pIsWithinReach;
    }

    private static void Show(UiVersusCard card, KOTournamentPlayer player, bool hasWon)
    {
        // Show has to come first: it sets the player by whom Place finds the figure. The other way
        // round, Place would move the figure of the card's former player.
        card.Show(player, player.Score);
        card.Place(hasWon ? PositionMode.PostChallenge : PositionMode.FailChallenge);
    }

    private void CountMedals(KOTournamentPlayer own, bool hasWon)
    {
        var (game, tier) = (KOTournamentManager.CurrentGameType, mMatch.GetStage);
        // Losses are made negative, so one figure serves both the text and the count. A change of
        // zero is written as +0.
        var change = hasWon ? MedalSystemManager.GetAmountOnWinForMode(game, tier) : -MedalSystemManager.GetAmountOnLoseForMode(game, tier);
        _MedalsWon.Text = change.ToString("+0;-0", CultureInfo.CurrentCulture);
        _MedalsWon.Color = hasWon ? Color.Parse("#B6F03C") : _OnLoseMedalsColor;
        // CurrentMedal already contains the change, so the former count is worked out backwards:
        // 120 after a win of 20 gives 100, and 105 after a loss of 15 gives 105 + 15 = 120. Never
        // starts below zero.
        _Medal.StartCountAnimation(new CountLabelAnimator.CountLabelData(own.CurrentMedal, Math.Max(0, own.CurrentMedal - change)), _CountDuration);
    }

    /// <summary>
    /// Only compares the balance with the bet and takes nothing; a balance equal to the bet is
    /// enough. On a refusal it opens the purchase window itself, so callers just stop.
    /// </summary>
    private bool CanPay()
    {
        if (UserData.pInstance.SoftCurrency >= mMatch.GetBetAmount) return true;
        PurchaseManager.Instance.ShowPurchaseUI(CurrencyType.SoftCurrency, null);
        return false;
    }
}
