using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// A match of the tree. It compares what it shows with how the match stands, and tells one piece of news after the other.
/// </summary>
public sealed class KOStageMatchUI : Component
{
    private const float Pause = 0.35f;
    private const float ResultPause = 0.9f;
    private const float GrowTime = 0.3f;

    public TournamentStages Stage;

    /// <summary>Counted from 1 within the stage, as the match's.</summary>
    public int _Group = 1;

    public KOTreePlayer _Player1;
    public KOTreePlayer _Player2;
    public Label _Status;
    public Color _WinTextColor = Color.Parse("#FFC533");

    /// <summary>Holds the match. Its size tells at first sight what is played now.</summary>
    public SceneObject _Card;

    /// <summary>Shines around the match that the player of this game plays next.</summary>
    public SceneObject _Own;

    /// <summary>So large is that one, beside the others of its round.</summary>
    public float _OwnSize = 1.06f;

    /// <summary>The card's size until both players have won the matches before, beside its size while they play.</summary>
    public float _LaterSize = 1;

    /// <summary>And when the match is over.</summary>
    public float _OverSize = 1;

    /// <summary>The spot that stays where it is while the card grows, from its middle: at the window's edge it keeps its margin, and beside other matches its room.</summary>
    public Vector2 _Still;

    /// <summary>Names a later stage until the first player has got there.</summary>
    public SceneObject _Unreached;

    /// <summary>What is told of a match that has players or looks for them.</summary>
    public SceneObject _News;

    /// <summary>What shines on the lines to the next match.</summary>
    public List<SceneObject> _Way = [];

    /// <summary>Stands between the players from when both are there until one has won.</summary>
    [Clips("Ready", "Reset")] public Anim3D _Player2ReadyAnim;

    private KOTournamentStageMatch mMatch;
    private int shownSeconds;

    /// <summary>Of possible players; none for later matches.</summary>
    private IReadOnlyList<Texture> pictures = [];

    /// <summary>The result has been shown.</summary>
    [Runtime] public bool IsDecided { get; private set; }

    /// <summary>Both players have been shown.</summary>
    [Runtime] public bool IsReady { get; private set; }

    /// <summary>The player of this game has lost here.</summary>
    [Runtime] public bool IsLost { get; private set; }

    public bool HasOwnPlayer => Array.Exists(Places, static place => place.IsOwn);

    public int PlayersShown => Array.FindAll(Places, static place => place.IsTaken).Length;

    private KOTreePlayer[] Places => [_Player1, _Player2];

    /// <param name="possible">Pictures of possible players, for the first matches.</param>
    public void Begin(KOTournamentStageMatch match, IReadOnlyList<Texture> possible)
    {
        (mMatch, IsDecided, IsReady, IsLost, pictures, shownSeconds) = (match, false, false, false, possible, -1);
        foreach (var place in Places) place.Await(pictures);
        Mark();
        Say("waiting_for_players", Color.White);
        _Player2ReadyAnim.Play("Reset");
    }

    public void LightWay(bool on)
    {
        foreach (var line in _Way) line.SetActive(on);
    }

    public bool Shows(KOTournamentStageMatch match) => mMatch == match;

    public KOTreePlayer Find(KOTournamentPlayer player) => Array.Find(Places, place => place.Player == player);

    /// <summary>What is to be shown next; none if all has been.</summary>
    /// <param name="findLast">The match that a player has won before.</param>
    public IEnumerator FindNews(Func<KOTournamentPlayer, KOStageMatchUI> findLast)
    {
        if (mMatch is null) return null;
        var players = mMatch.GetPlayersInMatch<KOTournamentPlayer>();
        if (!IsDecided && Array.Find(Places, place => place.IsTaken && !players.Contains(place.Player)) is { } left) return Lose(left);
        if (players.Find(player => player.pAvatarPicture && !Find(player)) is { } next && findLast(next) is var last && FindFree(last) is { } free)
            return Welcome(free, next, last ? last.Find(next) : null);
        if (!IsReady && Array.TrueForAll(Places, static place => place.IsTaken)) return Announce();
        return !IsDecided && mMatch.IsOver ? Decide() : null;
    }

    protected override void OnWake() => Screen.ShapeChanged.Add(Mark);

    /// <summary>A match may have run out of time while the player was on the pitch: until its winner is told, it must not look as if it had just begun.</summary>
    protected override void OnFrame()
    {
        if (mMatch is null || IsDecided || mMatch.GetStatus() != ZVMatch.Status.Started && mMatch.GetRemainingTime > 0) return;
        foreach (var place in Places) place.ShowScore(mMatch);
        var seconds = (int)Math.Ceiling(mMatch.GetRemainingTime);
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        (_Status.Text, _Status.Color) = ($"{seconds / 60:00}:{seconds % 60:00}", Color.White);
    }

    /// <summary>A winner stands on the side from which his way comes, whoever is there first.</summary>
    private KOTreePlayer FindFree(KOStageMatchUI last) => Array.Find(last && last._Group % 2 == 0 ? [_Player2, _Player1] : Places, static place => !place.IsTaken);

    private IEnumerator Welcome(KOTreePlayer place, KOTournamentPlayer player, KOTreePlayer last)
    {
        place.Seat(player);
        Mark();
        yield return place.Enter(last);
        yield return Wait.Seconds(Pause);
    }

    /// <summary>Gone before the match: somebody else may come.</summary>
    private IEnumerator Lose(KOTreePlayer place)
    {
        place.Await(pictures);
        Mark();
        IsReady = false;
        _Player2ReadyAnim.Play("Reset");
        Say("waiting_for_players", Color.White);
        yield break;
    }

    public IEnumerator Announce()
    {
        IsReady = true;
        Mark();
        Say("matchFound", _WinTextColor);
        _Player2ReadyAnim.Play("Ready");
        yield return Wait.Seconds(Pause);
    }

    /// <summary>Before the final only the loser's medals change.</summary>
    private IEnumerator Decide()
    {
        var winner = (KOTournamentPlayer)mMatch.GetWinner();
        foreach (var place in Places) place.ShowScore(mMatch);
        ShowResult(winner ? Find(winner) : null, (player, hasWon) => hasWon && Stage > TournamentStages.Final ? 0 : player.GetMedalsFor(hasWon, mMatch.GetStage));
        if (winner) yield return Wait.Seconds(ResultPause);
    }

    /// <param name="winner">None if nobody has won.</param>
    /// <param name="countMedals">How many a player gets or loses.</param>
    public void ShowResult(KOTreePlayer winner, Func<KOTournamentPlayer, bool, int> countMedals)
    {
        IsDecided = true;
        Mark();
        _Player2ReadyAnim.Play("Reset");
        IsLost = HasOwnPlayer && winner is not { IsOwn: true };
        foreach (var place in Places)
            if (place.IsTaken) place.ShowResult(place == winner, countMedals(place.Player, place == winner));
        if (!winner) return;
        _Status.Text = winner.IsOwn ? Localization.Get("you_won") : string.Format(Localization.Get("won"), winner._Name.Text);
        _Status.Color = winner._Score.Color = _WinTextColor;
    }

    private void Mark()
    {
        var isNext = !IsDecided && HasOwnPlayer;
        _Own.SetActive(isNext);
        var isFirst = pictures.Count > 0;
        var size = IsDecided ? _OverSize : isFirst || PlayersShown == Places.Length ? 1 : _LaterSize;
        if (isNext) size *= _OwnSize;
        ScaleTween.Begin(_Card, GrowTime, Vector3.One * size);
        MoveTween.Begin(_Card, GrowTime, new Vector3(_Still * (1 - size), 0));
        var isReached = isFirst || PlayersShown > 0;
        _Unreached.SetActive(!isReached);
        _News.SetActive(isReached);
    }

    private void Say(string key, Color color) => (_Status.Text, _Status.Color) = (Localization.Get(key), color);
}
