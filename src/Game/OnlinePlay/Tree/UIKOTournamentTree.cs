using System.Collections;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>
/// All matches of a tournament. Players come in one by one, each match lights up when it is complete, and its winner moves on
/// to the next one. Between his matches the player is here.
/// </summary>
public sealed partial class UIKOTournamentTree : GuiSingleton<UIKOTournamentTree>
{
    /// <summary>The player wants another tournament of the same kind.</summary>
    public static readonly Signal OnNewMatchClicked = new();

    private const string Template = "kotreeui.gpak/Panel - KOTreeUI";
    private const string SearchLoop = "Versus_Searching_For_Opponent_Loop";

    /// <summary>So long the player sees whom he meets next.</summary>
    private const float PairingTime = 1.6f;
    private const float CountTime = 0.4f;
    private const float RoomTime = 0.3f;

    /// <summary>All matches. They step back from the way on that comes below them.</summary>
    public SceneObject _Tree;
    public CupLayout _TwoRounds;
    public CupLayout _ThreeRounds;
    public List<Texture> _SearchPictures = [];
    public Label _ArenaName;
    public Button _PlayAgain;

    /// <summary>While the line is down, the ribbon with its way out hangs there.</summary>
    public SceneObject _WaysOn;

    /// <summary>After the player's last match of a cup that ends for him in the final.</summary>
    public Button _Continue;

    private KOTournamentManager tournament;
    private Arena arena;
    private Action onPaired;

    /// <summary>Nothing of the tournament has been shown yet.</summary>
    private bool isNew;

    /// <summary>The round that is told of.</summary>
    private TournamentStages shown;
    private int playersShown;

    private static KOTournamentStageMatch Own => ZVMatch.mLocalMatch as KOTournamentStageMatch;

    [Runtime] public CupLayout Layout { get; private set; }

    /// <summary>From the first stage to the final.</summary>
    public List<KOStageMatchUI> _KOTournamentStageInfo => Layout._Matches;

    /// <summary>Nobody has come yet, or the player's way has ended.</summary>
    private bool mCanPlayerExitTournament => tournament is not { HasStake: true };

    private TournamentStages FirstStage => PlayersCountInStages.FindTournamentStage(arena._PlayersCount, arena._PlayersPerMatch);

    public static void ShowTree(Arena arena, KOTournamentManager tournament) => GuiManager.Open<UIKOTournamentTree>(Template, tree =>
    {
        (tree.arena, tree.tournament, tree.isNew) = (arena, tournament, true);
        if (tree.isShown) tree.ResetStageTree();
    });

    /// <summary>Tells the results, and what follows from them.</summary>
    /// <param name="onPaired">Called when the player has seen his next opponent; none if he is out.</param>
    public void ShowResults(Action onPaired)
    {
        this.onPaired = onPaired;
        OfferWayOn(_PlayAgain, onPaired is null && Own.pStage > TournamentStages.Final);
        if (!isShown) Show(true);
    }

    public void HandleOnBackClicked()
    {
        if (!isShown) return;
        if (mCanPlayerExitTournament) UiStageSelection.Leave();
        else GuiManager.Instance.Popup.ShowPanel(new PopupData
        {
            title = "exit_tournament_title", message = tournament.FindWarning("exit_tournament"), okayText = "leave", cancelText = "keep_playing", showOk = true, showCancel = true, onOkayClicked = UiStageSelection.Leave,
        }, localize: true);
    }

    public void OnNewMatchButtonClicked()
    {
        if (isShown && MatchStake.CanPay(arena._BetAmount)) OnNewMatchClicked.Raise();
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (arena is null) return;
        if (isNew) ResetStageTree();
        if (playersShown < arena._PlayersCount) AudioController.PlaySFX(SearchLoop, loop: true, "SFX", volume: 1, pitch: 1, delay: 0);
        StartRoutine(Tell());
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        StopAllRoutines();
        AudioController.Stop(SearchLoop);
        if (!isShown) return;
        KOTournamentPlayer.HideProfile();
        if (GuiManager.Instance.Popup.isShown) GuiManager.Instance.Popup.Hide(true);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        _WaysOn.SetActive(!UIPlayerConnectivityIssue.IsLineDown);
    }

    private void ResetStageTree()
    {
        (onPaired, playersShown, isNew) = (null, 0, false);
        _ArenaName.Text = Localization.Get("arena_" + arena._Name);
        ShowFrom(FirstStage);
        Layout._RunnersUpRewardAmount.Text = Utilities.GetNumInUSFormat(arena._RunnerUpAmount);
        Layout._RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(0, 0, "N0"), 0);
        Layout._RunnerUp.SetActive(false);
        _End.SetActive(false);
        OfferWayOn(_PlayAgain, false);
        OfferWayOn(_Continue, false);
        foreach (var box in _KOTournamentStageInfo) Begin(box, null);
        LightWay();
    }

    public void ShowFrom(TournamentStages first)
    {
        shown = first;
        var isLong = first == TournamentStages.QuarterFinal;
        Layout = isLong ? _ThreeRounds : _TwoRounds;
        _ThreeRounds.Object.SetActive(isLong);
        _TwoRounds.Object.SetActive(!isLong);
    }

    /// <summary>The player's way to the cup shines as long as he can win it.</summary>
    public void LightWay()
    {
        foreach (var box in _KOTournamentStageInfo) box.LightWay(IsOnWay(box));
    }

    private bool IsOnWay(KOStageMatchUI box) => box.HasOwnPlayer ? !box.IsLost
        : _KOTournamentStageInfo.Exists(last => last.Stage == box.Stage + 1 && (last._Group + 1) / 2 == box._Group && IsOnWay(last));

    private void Begin(KOStageMatchUI box, KOTournamentStageMatch match) => box.Begin(match, box.Stage == FirstStage ? _SearchPictures : []);

    /// <summary>One piece of news after the other, and when a stage is over, on to the next one.</summary>
    private IEnumerator Tell()
    {
        while (true)
        {
            foreach (var box in _KOTournamentStageInfo)
                if (tournament.GetStageMatchForGroup(box.Stage, box._Group) is var match && !box.Shows(match)) Begin(box, match);
            if (FindNews() is { } news)
            {
                yield return news;
                CountPot();
                LightWay();
            }
            else if (Own is { pStage: TournamentStages.Final, IsOver: true } && !_End.ActiveSelf) yield return Celebrate();
            else if (shown > TournamentStages.Final && _KOTournamentStageInfo.TrueForAll(box => box.Stage != shown || box.IsDecided)) shown--;
            else if (onPaired is not null && _KOTournamentStageInfo.Find(static box => box.Shows(Own)) is { IsReady: true, IsDecided: false }) yield return Pair();
            else yield return null;
        }
    }

    private IEnumerator FindNews()
    {
        foreach (var box in _KOTournamentStageInfo)
            if (box.Stage >= shown && box.FindNews(player => FindLast(player, box.Stage)) is { } news) return news;
        return null;
    }

    private KOStageMatchUI FindLast(KOTournamentPlayer player, TournamentStages stage) =>
        _KOTournamentStageInfo.Find(box => box.Stage == stage + 1 && box.Find(player));

    private void OfferWayOn(Button button, bool on)
    {
        button.Object.SetActive(on);
        ScaleTween.Begin(_Tree, RoomTime, Vector3.One * (on ? 0.9f : 1));
        MoveTween.Begin(_Tree, RoomTime, on ? new Vector3(0, 66, 0) : Vector3.Zero);
    }

    private IEnumerator Pair()
    {
        Application.CallPlayer();
        yield return Wait.Seconds(PairingTime);
        var next = onPaired;
        onPaired = null;
        next?.Invoke();
    }

    /// <summary>Everybody's fee goes into the pot.</summary>
    private void CountPot()
    {
        var players = _KOTournamentStageInfo.Where(box => box.Stage == FirstStage).Sum(static box => box.PlayersShown);
        if (players == playersShown) return;
        var (before, now) = (arena._WinnerAmount * playersShown / arena._PlayersCount, arena._WinnerAmount * players / arena._PlayersCount);
        playersShown = players;
        Layout._RewardAmount.StartCountAnimation(new CountLabelAnimator.CountLabelData(now, before, "N0"), CountTime);
        var isFull = players == arena._PlayersCount;
        Layout._RunnerUp.SetActive(isFull);
        if (isFull) AudioController.Stop(SearchLoop);
    }
}
