namespace Ostrelle.Game;

/// <summary>A match of the game, against one opponent or three: its shots, its clock, who leads, and how ties are broken.</summary>
public sealed partial class KOTournamentStageMatch : ZVKOTournamentStageMatch
{
    /// <summary>With the user id of the player who wins if nothing else decides.</summary>
    public const string PropKeyRandomWinnerUserId = Rooms.RoomKeys.DrawBegin;

    /// <summary>After the end of a period everybody has so long to finish his last shot, before those who are away are left behind.</summary>
    private const double GraceForTheAway = 1.5;

    /// <summary>Who is there and still doesn't end his period by then has ended it.</summary>
    private const float GraceForAll = 30;

    /// <summary>After so many seconds with a line there are no more old news.</summary>
    private const float LatestNews = 5;

    /// <summary>Bots are back sooner from a tie than from picking boosters.</summary>
    private const float ExtraTimePick = 0.1f;

    /// <summary>Raised after every shot with all players and their points, the best first.</summary>
    public readonly Signal<OrderedDictionary<KOTournamentPlayer, int>> OnLeadingPlayerScoreChange = new();

    /// <summary>The period is over for this game's player; he may finish his shot.</summary>
    public Action OnMatchTimeOver;

    public OrderedDictionary<KOTournamentPlayer, int> _PlayerScores = [];

    private readonly ZVMatchArenaSettings.ZVMatchAreana mArena;
    private readonly MultiplayerMatch mMultiplayerMatchData = new() { mMatchType = MatchData.Type.RealTimeMultiplayer };
    private readonly List<KOTournamentBotPlayer> mBotPlayers = [];
    private readonly string contentKey;
    private readonly string drawKey;

    private float mRoundDuration;
    private bool mIsPlayingExtraTime;
    private int mExtraTimeRoundCount;

    /// <summary>Of a period in which this game's player takes part, by the server's clock.</summary>
    private double earliestEnd;
    private bool isTimeOver;

    /// <summary>Seconds since then, with a line.</summary>
    private float overdue;
    private float mBotPowerupSelectionCountdown;
    private float mBotFinalCountdown;

    public KOTournamentStageMatch(ZVMatchArenaSettings.ZVMatchAreana arena, TournamentStages stage, int group)
    {
        (mArena, pStage, pGroupId) = (arena, stage, group);
        (contentKey, drawKey) = ($"{stage}{group}{Rooms.RoomKeys.ContentEnd}", $"{PropKeyRandomWinnerUserId}{stage}{group}");
        mRoundDuration = arena._PlayDuration;
    }

    /// <summary>A friend who doesn't come leaves one seat, while the match already waits.</summary>
    public override int MaxPlayersCount => mArena._PlayersPerMatch;

    public float pWaitTimeForBoosterSelection => BoosterManager.pEquipBoosterTimeout;

    /// <summary>In this period, as the next one.</summary>
    public float GetMatchDuration => mRoundDuration;

    public double GetRemainingTime => GetStatus() == Status.Started ? Math.Max(0, mRoundDuration - mMatchElapsedTime) : isTimeOver ? 0 : mRoundDuration;

    public float GetDuration => mArena._PlayDuration;

    public bool IsPlayingUnderExtraTime => mIsPlayingExtraTime;

    public int GetRewardAmount => mArena._WinnerAmount;

    public int GetBetAmount => mArena._BetAmount;

    public int GetStage => mArena._Id;

    protected override bool IsPrepared => hasContent;

    protected override int MostPoints => ScoreLimit.OfSeconds(mArena._PlayDuration + mExtraTimeRoundCount * mArena._ExtraTimeOnMatchTie);

    /// <summary>Nobody has ended before the final whistle, whatever a master whose game was changed says of somebody who is away.</summary>
    protected override bool IsAwaited(Player player) => ZVMultiplayerManager.pServerTime < earliestEnd || base.IsAwaited(player);

    protected override bool IsLost(Player player) => overdue > LatestNews && player.IsLost;

    public override void AddPlayersToMatch(Player player)
    {
        if (player is KOTournamentBotPlayer bot) mBotPlayers.Add(bot);
        base.AddPlayersToMatch(player);
    }

    public override void OnUpdate()
    {
        if (mPlayers.Count == 0 || IsOver) return;
        if (ZVMultiplayerManager.pIsMaster && ZVPhotonPlayer.CanReachRoom) Provide();
        CountForBots();
        WatchClock();
        base.OnUpdate();
    }

    /// <summary>
    /// Who has just got his line back has not heard yet how the others have ended, and who is back. Who plays alone and has ended needs nobody to tell
    /// him so.
    /// </summary>
    public override void AwaitLine()
    {
        base.AwaitLine();
        overdue = 0;
        if (MaxPlayersCount == 1 && GetStatus() == Status.Started && mPlayers[0] is KOTournamentPlayer { MayReach: >= Player.Status.Ended }) OnMatchEnded();
    }

    protected override void OnPlayersReadyForMatch()
    {
        mIsPlayingExtraTime = HasStarted;
        mRoundDuration = HasStarted ? mArena._ExtraTimeOnMatchTie : mArena._PlayDuration;
        mBotPowerupSelectionCountdown = HasStarted ? ExtraTimePick : pWaitTimeForBoosterSelection;
        mBotFinalCountdown = mArena._CountDownTime;
        isTimeOver = isDrawUnderWay = false;
        overdue = 0;
        drawn = null;
        foreach (var player in GetPlayersInMatch<KOTournamentPlayer>()) player.Hold(Player.Status.EnteringGamePlay);
        foreach (var bot in mBotPlayers) bot.BeginPeriod(this);
        base.OnPlayersReadyForMatch();
    }

    /// <summary>
    /// Whoever has no line at the kick-off hears of it much later. But nobody begins before he is ready, if he takes part. Who plays alone may end
    /// when he likes.
    /// </summary>
    protected override void OnPlayersReadyToPlay()
    {
        earliestEnd = MaxPlayersCount > 1 && Playing.Exists(static player => player.IsLocal) ? ZVMultiplayerManager.pServerTime + mRoundDuration : 0;
        base.OnPlayersReadyToPlay();
    }

    protected override void OnMatchStart()
    {
        foreach (var player in GetPlayersInMatch<KOTournamentPlayer>())
        {
            player.Release(Player.Status.StartedPlaying);
            player.RememberMedals();
            if (_PlayerScores.TryAdd(player, 0)) player.OnShotCompleted.Add(HandleOnShotCompleted);
        }
        base.OnMatchStart();
    }

    protected override void OnMatchTied()
    {
        foreach (var player in GetPlayersInMatch<KOTournamentPlayer>()) player.Hold(Player.Status.EnteringGamePlay);
        base.OnMatchTied();
    }

    /// <summary>Extra time as long as there is any left; then goals, and then the draw. Bots among themselves only draw.</summary>
    protected override void IdentifyWinner()
    {
        base.IdentifyWinner();
        if (mScoreTiedPlayers.Count == 0) return;
        var isLast = mExtraTimeRoundCount >= mArena._MaxExtraTimeAllowed;
        if (mScoreTiedPlayers.Exists(static player => !player.IsBot) && !isLast)
        {
            mExtraTimeRoundCount++;
            return;
        }
        var tied = GetTiedPlayersInMatch<KOTournamentPlayer>();
        var mostGoals = isLast ? tied.Max(static player => player.ToldGoals) : 0;
        SetWinner(isLast && tied.FindAll(player => player.ToldGoals == mostGoals) is [var best] ? best : FindDrawn(tied));
    }

    /// <summary>Or who comes after him: the master may have drawn somebody who isn't tied, or, if his game was changed, nobody again and again.</summary>
    private KOTournamentPlayer FindDrawn(List<KOTournamentPlayer> tied)
    {
        var first = mPlayers.FindIndex(player => player.UserID == drawn);
        return tied.MinBy(player => (mPlayers.IndexOf(player) - first + mPlayers.Count) % mPlayers.Count);
    }

    /// <summary>What the screens show from now on; the player's own account is the manager's business.</summary>
    protected override void OnMatchEnded()
    {
        foreach (var player in GetPlayersInMatch<KOTournamentPlayer>())
        {
            // Nobody else may have come as far as the pitch.
            if (!HasStarted) player.RememberMedals();
            // What he scores from now on belongs to his next match.
            player.OnShotCompleted.Remove(HandleOnShotCompleted);
            // A bot is ready for that one at once; a person sees the results first.
            player.Hold(player.IsBot ? Player.Status.EnteringGamePlay : Player.Status.WaitingGamePlaySetup);
        }
        var winner = GetWinner();
        if (winner && OnlineMode.Current.IsForMedals)
            foreach (var player in GetPlayersInMatch<KOTournamentPlayer>())
                if (player.IsMine && (player != winner || pStage == TournamentStages.Final)) player.ShowResult(player == winner, mArena._Id);
        base.OnMatchEnded();
    }

    /// <summary>The clock runs in every game, also for the matches of others: any of them may become the master.</summary>
    private void WatchClock()
    {
        if (GetStatus() != Status.Started) return;
        foreach (var bot in mBotPlayers) bot.PlayUntil(Math.Min(mMatchElapsedTime, mRoundDuration));
        if (mMatchElapsedTime < mRoundDuration) return;
        var isWhistle = !isTimeOver;
        if (isWhistle)
        {
            isTimeOver = true;
            foreach (var bot in mBotPlayers) bot.Release(Player.Status.Ended);
            if (HasLocalPlayer) OnMatchTimeOver?.Invoke();
        }
        if (ZVMultiplayerManager.pIsMaster && mMatchElapsedTime > mRoundDuration + GraceForTheAway) EndForTheAway();
        // All games do so at the same time, also one that has just got its line back: once the winner sits in his next match, his points are gone.
        if ((overdue += Clock.Delta) > LatestNews && mMatchElapsedTime > mRoundDuration + GraceForAll) EndWithoutWord();
        // There are no news of either.
        if (isWhistle || mPlayers.Exists(IsLost)) Advance();
    }

    /// <summary>Whoever is away when all others have ended would keep them waiting.</summary>
    private void EndForTheAway()
    {
        var playing = Playing;
        if (!playing.TrueForAll(static player => player.IsAway || player.ToldStatus >= Player.Status.Ended)) return;
        foreach (var player in playing)
            if (player.pStatus < Player.Status.Ended) player.pStatus = Player.Status.Ended;
    }

    /// <summary>Each game does it by itself: the one that would have to say so may have been changed.</summary>
    private void EndWithoutWord()
    {
        foreach (var player in Playing)
            if (player.ToldStatus < Player.Status.Ended && !player.IsLocal) player.FCALLPropertyUpdated(new() { [Player.PROPKEY_PlayerStatus] = (int)Player.Status.Ended });
    }

    /// <summary>Bots pick boosters and count down as long as people may.</summary>
    private void CountForBots()
    {
        if (GetStatus() == Status.BeginningMatch && (mBotPowerupSelectionCountdown -= Clock.Delta) <= 0)
            foreach (var bot in mBotPlayers) bot.Release(Player.Status.ReadyToPlay);
        else if (GetStatus() == Status.PlayersReadyToPlay && (mBotFinalCountdown -= Clock.Delta) <= 0)
            foreach (var bot in mBotPlayers) bot.Release(Player.Status.PlayerCountDownDone);
    }

    private void HandleOnShotCompleted(KOTournamentPlayer player, int points)
    {
        _PlayerScores[player] = player.Score;
        _PlayerScores = new(_PlayerScores.OrderByDescending(static entry => entry.Value));
        OnLeadingPlayerScoreChange.Raise(_PlayerScores);
    }
}
