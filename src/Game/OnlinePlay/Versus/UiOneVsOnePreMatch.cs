using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>The players meet: the own one stands there, and the others come in as soon as they are found.</summary>
public sealed class UiOneVsOnePreMatch : GuiSingleton<UiOneVsOnePreMatch>
{
    private const string Template = "onevsoneui.gpak/Panel - OneVsOnePreMatch";
    private const string SearchLoop = "Versus_Searching_For_Opponent_Loop";
    private const float PotTime = 1.2f;

    /// <summary>So long the player reads that everybody has come, while the last one walks in.</summary>
    private const float NewsTime = 1.4f;

    public Label _Header;

    /// <summary>What the winner gets.</summary>
    public CountLabelAnimator _Reward;
    public StakePot _Pot;
    public Button _BackBtn;
    public UiVersusLayout _2PlayersMatchInfo;
    public UiVersusLayout _4PlayersMatchInfo;

    private UiVersusLayout mCurrentPlayersInfo;
    private Arena mArenaSelected;
    private Action onBack;

    /// <summary>The name of the friend whom the player has invited.</summary>
    private string guest;
    private float newsLeft;

    /// <summary>Whoever has taken a seat in the player's match so far.</summary>
    private static List<KOTournamentPlayer> Opponents =>
        (ZVMatch.mLocalMatch?.GetPlayersInMatch<KOTournamentPlayer>() ?? []).FindAll(static player => !player.IsLocal);

    private bool IsComplete => mCurrentPlayersInfo.Opponents.All(static card => card.IsTaken);

    /// <param name="onBack">The player doesn't want to wait any longer.</param>
    /// <param name="guest">Whom he waits for; none if anybody may come.</param>
    public static void ShowPreMatch(Arena arena, Action onBack, string guest = null) => GuiManager.Open<UiOneVsOnePreMatch>(Template, screen =>
    {
        (screen.mArenaSelected, screen.onBack, screen.guest) = (arena, onBack, guest);
        if (screen.isShown) screen.Search();
    });

    public static void HidePreMatch()
    {
        if (HasInstance() && Instance.isShown) Instance.Hide(true);
    }

    /// <param name="seconds">As long as the guest may still take.</param>
    public void ShowPatience(int seconds) => WaitFor(guest, seconds);

    /// <summary>With the first opponent the stake is in, also while nothing can be seen of him yet.</summary>
    public void OnBackButton()
    {
        if (!isShown || Opponents.Count > 0) return;
        Hide(true);
        onBack();
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (mArenaSelected is not null) Search();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        AudioController.Stop(SearchLoop);
    }

    protected override void OnAnimOutComplete()
    {
        base.OnAnimOutComplete();
        if (mCurrentPlayersInfo) mCurrentPlayersInfo.Leave();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!isShown || mArenaSelected is null) return;
        if (newsLeft > 0 && (newsLeft -= Clock.Delta) <= 0) mCurrentPlayersInfo.Confront(true);
        var opponents = Opponents;
        _BackBtn.Object.SetActive(BasicsTutorialFlowManager.IsFirstMatchOver && opponents.Count == 0);
        foreach (var card in mCurrentPlayersInfo.Opponents)
            if (card.IsTaken && !opponents.Contains(card.Player)) Miss(card);
        foreach (var player in opponents)
            if (player.pAvatarPicture && !mCurrentPlayersInfo.Find(player) && mCurrentPlayersInfo.Opponents.FirstOrDefault(static card => !card.IsTaken) is { } card)
                Meet(player, card);
        if (mCurrentPlayersInfo._Versus.Object.Active) WatchOpponents(opponents);
    }

    private void WaitFor(string name, int seconds) => _Header.Text = string.Format(Localization.Get("waiting_for_back"), name, seconds);

    /// <summary>The match doesn't begin without somebody who may still come back.</summary>
    private void WatchOpponents(List<KOTournamentPlayer> opponents)
    {
        if (opponents.Find(static player => player.IsAway) is { } missing) WaitFor(missing.Name, missing.SecondsToReturn);
        else _Header.Text = Localization.Get("prep_match");
    }

    private void Search()
    {
        mCurrentPlayersInfo = UiVersusLayout.Choose(mArenaSelected._PlayersPerMatch, _2PlayersMatchInfo, _4PlayersMatchInfo);
        foreach (var card in mCurrentPlayersInfo.Opponents) card.Search();
        mCurrentPlayersInfo.ShowVersus(false);
        mCurrentPlayersInfo.ShowOwn(MatchStake.FeeFor(mArenaSelected, KOTournamentManager.CurrentGameType));
        _Pot.Object.SetActive(false);
        Await();
    }

    private void Await()
    {
        newsLeft = 0;
        mCurrentPlayersInfo._Pulse.SetActive(true);
        _Header.Text = guest is null ? Localization.Get("searching_opponent") : string.Format(Localization.Get("waiting_for_friend"), guest);
        AudioController.PlaySFX(SearchLoop, loop: true, "SFX", volume: 1, pitch: 1, delay: 0);
    }

    /// <summary>Gone before the match: somebody else may come.</summary>
    private void Miss(UiVersusCard card)
    {
        var wasComplete = IsComplete;
        card.Search();
        mCurrentPlayersInfo.Confront(false);
        if (!wasComplete) return;
        foreach (var waiting in mCurrentPlayersInfo._Players) waiting.TakeBack();
        _Pot.Object.SetActive(false);
        Await();
    }

    /// <summary>What the players put in flows from their cards into the pot, which isn't there before: nobody plays for nothing.</summary>
    private void FillPot()
    {
        _Pot.Object.SetActive(true);
        foreach (var card in mCurrentPlayersInfo._Players)
        {
            if (card.Fee == 0) continue;
            card.Pay(PotTime);
            _Pot.Collect(card._Amount.Transform, PotTime);
        }
        _Reward.StartCountAnimation(new CountLabelAnimator.CountLabelData(mArenaSelected._WinnerAmount, stringFormat: "N0"), PotTime);
    }

    private void Meet(KOTournamentPlayer player, UiVersusCard card)
    {
        card.Meet(player, mArenaSelected._BetAmount);
        AudioController.PlaySFX(Sounds.MatchFound);
        if (!IsComplete) return;
        Application.CallPlayer();
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._MatchMakingComplete);
        newsLeft = NewsTime;
        mCurrentPlayersInfo._Pulse.SetActive(false);
        _Header.Text = guest is null ? Localization.Get("opponentFound") : string.Format(Localization.Get("friend_joined"), guest);
        AudioController.Stop(SearchLoop);
        FillPot();
    }
}
