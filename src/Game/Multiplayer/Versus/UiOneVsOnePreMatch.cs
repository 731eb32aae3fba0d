/*
 * Keeps the player company while an opponent is sought, then presents the two to each other.
 * ShowPreMatch hands over the arena and the way back, and Search puts the screen into its waiting
 * state. SetPlayerData notes the opponent, and OnFrame calls Meet once his picture is there. If he
 * leaves while the screen is shown, OnPlayerDisconnect starts the search again.
 */
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>The players meet: the own one stands there, and the opponent comes in from the other side as soon as there is one.</summary>
public sealed class UiOneVsOnePreMatch : GuiSingleton<UiOneVsOnePreMatch>
{
    private const string Template = "onevsoneui.gpak/Panel - OneVsOnePreMatch";
    private const string SearchLoop = "Versus_Searching_For_Opponent_Loop";
    private const float PotTime = 1.2f;

    public Label _Header;

    /// <summary>What the winner gets.</summary>
    public CountLabelAnimator _Reward;
    public Button _BackBtn;

    public UiVersusCard _Player;
    public UiVersusCard _Opponent;

    /// <summary>Stands where the opponent will be.</summary>
    [Clips("Idle", "Found")] public Anim3D _SearchAnim;

    private Arena mArenaSelected;
    private Action onBack;
    /// <summary>
    /// Null while nobody has been handed over; Search clears it.
    /// </summary>
    private KOTournamentPlayer opponent;

    /// <summary>He has been seen to come in.</summary>
    private bool isFound;

    /// <param name="onBack">The player doesn't want to wait any longer.</param>
    public static void ShowPreMatch(Arena arena, Action onBack) => GuiManager.Open<UiOneVsOnePreMatch>(Template, screen =>
    {
        (screen.mArenaSelected, screen.onBack) = (arena, onBack);
        if (screen.isShown) screen.Search();
    });

    public static void HidePreMatch()
    {
        if (HasInstance() && Instance.isShown) Instance.Hide(true);
    }

    /// <summary>
    /// Only notes who it is; OnFrame brings him in. Search forgets him, so this has to be called
    /// after the search has begun.
    /// </summary>
    public void SetPlayerData(KOTournamentPlayer player)
    {
        if (!player.IsLocal) opponent = player;
    }

    /// <summary>Gone before the match: somebody else may come.</summary>
    public void OnPlayerDisconnect(Player player)
    {
        if (isShown && player == opponent) Search();
    }

    public void OnBackButton()
    {
        // Once the opponent is found there is no way back, even if a press arrives after Meet has
        // hidden the button.
        if (!isShown || isFound) return;
        Hide(true);
        onBack();
    }

    protected override void OnShown()
    {
        base.OnShown();
        // The arena may still be missing here; ShowPreMatch then starts the search itself when it
        // finds the screen shown.
        if (mArenaSelected is not null) Search();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        // Comes before the check below, so the looping sound ends whenever this method runs.
        AudioController.Stop(SearchLoop);
        if (!isShown) return;
        _Player.Leave();
        _Opponent.Leave();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Waits for the picture, so that the opponent's card isn't opened without it. Meet sets
        // isFound, which keeps this from running again on the next frame.
        if (isShown && !isFound && opponent && opponent.pAvatarPicture) Meet();
    }

    private void Search()
    {
        (opponent, isFound) = (null, false);
        _Header.Text = Localization.Get("searching_opponent");
        // Until the first match is over, a new player gets no button to leave the search.
        _BackBtn.Object.SetActive(BasicsTutorialFlowManager.IsFirstMatchOver);
        // Back to zero with no counting time, because a search that follows a lost opponent finds
        // the full reward still on the label.
        _Reward.StartCountAnimation(new CountLabelAnimator.CountLabelData(0), 0);
        _Player.ShowOwn(mArenaSelected._BetAmount);
        _Opponent.Object.SetActive(false);
        _SearchAnim.Object.SetActive(true);
        _SearchAnim.Play("Idle");
        AudioController.PlaySFX(SearchLoop, loop: true, "SFX", volume: 1, pitch: 1, delay: 0);
    }

    private void Meet()
    {
        isFound = true;
        _BackBtn.Object.SetActive(false);
        _Header.Text = Localization.Get("opponentFound");
        _SearchAnim.Play("Found");
        AudioController.Stop(SearchLoop);
        AudioController.PlaySFX(Sounds.MatchFound);
        _Opponent.Object.SetActive(true);
        // Show before Place: the card finds the figure by its player, and a card without a player
        // would take the own figure.
        _Opponent.Show(opponent, mArenaSelected._BetAmount);
        _Opponent.Place(PositionMode.ChallengeAcceptedFromRight);
        _Reward.StartCountAnimation(new CountLabelAnimator.CountLabelData(mArenaSelected._WinnerAmount), PotTime);
    }
}
