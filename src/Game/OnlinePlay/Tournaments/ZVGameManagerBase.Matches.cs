namespace Ostrelle.Game;

/// <summary>The tournament's matches: who plays where, and who goes on to the next stage.</summary>
public abstract partial class ZVGameManagerBase
{
    protected readonly List<KOTournamentStageMatch> mTournamentMatches = [];

    /// <summary>The one that this game's player takes part in.</summary>
    protected KOTournamentStageMatch mLocalMatch;

    /// <summary>In seconds. Some machines need long for the stadium, and who drops out may come back.</summary>
    private const float LongestWait = 90;

    /// <summary>Seconds for which the others have let this player wait in his match, all steps together.</summary>
    private float heldUp;

    /// <summary>Seconds since any match of the tournament has taken a step.</summary>
    private float standstill;

    /// <summary>Until the next player comes. A host has a bot after 7 at the latest, or after 12 if his machine hangs.</summary>
    private const float LongestPause = 15;

    private float pause;

    /// <summary>Seconds since all players were there.</summary>
    private float startWait;

    /// <summary>Each has his seat.</summary>
    public bool pAllPlayersJoined => PlayerManager.Count == mArena._PlayersCount && PlayerManager.Players.TrueForAll(player => FindMatchOf(player) is not null);

    /// <summary>Everybody has come, and the first matches may begin.</summary>
    public bool pIsTournamentStarted { get; private set; }

    /// <summary>
    /// The player's first match has had all its players: from then on whoever goes has lost, and there is no way back to the search. What is left
    /// until the kick-off belongs to the match, or friends could drop out there in turn and win for nothing.
    /// </summary>
    public bool HasBegun => mLocalMatch is not null && (mLocalMatch.IsFull || mLocalMatch.pStage != FirstStage);

    /// <summary>No match comes of this room, and its host is to blame. Whoever leaves it has lost nothing, and is led to no other one of that host.</summary>
    protected bool HasWaitedInVain => pause > LongestPause || heldUp > LongestWait || IsAtStandstill || mLocalMatch is { IsUnplayable: true };

    protected bool IsPlaying => HasBegun && !mLocalMatch.IsOver;

    /// <summary>His last match is over, and what becomes of the room changes nothing for him.</summary>
    private bool IsLocalPlayerThrough => mLocalMatch.IsOver && !(mLocalMatch.HasLocalWinner && mLocalMatch.pStage > TournamentStages.Final);

    /// <summary>The winner of another match, who is to be the next opponent, never comes: that match isn't played, or the master doesn't let him on.</summary>
    private bool IsAtStandstill => mLocalMatch is not null && !IsLocalPlayerThrough && standstill > LongestWait + mArena._PlayDuration;

    /// <summary>The server has given his seat up, so his only opponent has won. For who was alone there is nothing to wait for.</summary>
    private bool IsDecidedWithoutPlayer => !mLocalMatch.IsOver
        && (mLocalMatch.MaxPlayersCount == 1 || mLocalMatch.pPlayersCountInMatch <= 2 && ZVMultiplayerManager.pIsConnected);

    private TournamentStages FirstStage => PlayersCountInStages.FindTournamentStage(mArena._PlayersCount, mArena._PlayersPerMatch);

    public override void OnRoomPropertiesChanged(Dictionary<string, object> changed)
    {
        foreach (var match in mTournamentMatches) match.OnRoomPropertiesUpdated(changed);
    }

    /// <summary>From the first stage to the final.</summary>
    protected void CreateTournamentStageMatches()
    {
        ClearMatches();
        for (var matches = mArena._PlayersCount / Math.Max(1, mArena._PlayersPerMatch); matches > 0; matches = mArena._PlayersPerMatch > 1 ? matches / mArena._PlayersPerMatch : 0)
            for (var group = 1; group <= matches; group++)
                CreateStageMatch(PlayersCountInStages.FindTournamentStage(matches * mArena._PlayersPerMatch, mArena._PlayersPerMatch), group);
    }

    protected virtual KOTournamentStageMatch CreateStageMatch(TournamentStages stage, int groupId)
    {
        var match = new KOTournamentStageMatch(mArena, stage, groupId);
        mTournamentMatches.Add(match);
        match.OnMatchStatusChanged.Add(this, OnMatchStatusChanged);
        return match;
    }

    public KOTournamentStageMatch GetStageMatchForGroup(TournamentStages stage, int groupId) =>
        mTournamentMatches.Find(match => match.pStage == stage && match.pGroupId == groupId);

    protected virtual void OnPlayersAddingToRoom(Player player)
    {
        var seated = (KOTournamentPlayer)player;
        seated.OnAssigningGroupId.Add(this, OnAssigningGroupIdForPlayer);
        seated.OnPlayerStatusChange.Add(OnPlayerStatusChanged);
        seated.OnAppStatusChange.Add(OnPlayerStatusChanged);
        if (seated.ToldGroup != 0) TakePlace(seated);
        if (player.IsBot) botsUnderWay = Math.Max(0, botsUnderWay - 1);
        RefreshBotJoinTimer();
    }

    protected virtual void OnPlayerDisconnectedPermanently(Player player) { }

    protected virtual void AddPlayersToMatch(KOTournamentPlayer player, KOTournamentStageMatch match)
    {
        if (player.IsLocal) (ZVMatch.mLocalMatch, mLocalMatch, heldUp) = (match, match, 0);
        if (match.pStage == FirstStage) player.Hold(pIsTournamentStarted ? Player.Status.EnteringGamePlay : Player.Status.WaitingGamePlaySetup);
        match.AddPlayersToMatch(player);
    }

    /// <summary>
    /// The hooks of the local player's match, in their order. They only show what happens and let the player on; the rules are
    /// elsewhere.
    /// </summary>
    protected virtual void OnLocalMatchPlayersReadyForMatch(KOTournamentStageMatch match) { }

    protected virtual void OnLocalPlayerEnteringGamePlay(KOTournamentStageMatch match) { }

    protected virtual void OnLocalMatchPlayersReadyToPlay(KOTournamentStageMatch match) { }

    protected virtual void OnLocalPlayerMatchStarted(KOTournamentStageMatch match) { }

    protected virtual void OnLocalMatchTied(KOTournamentStageMatch match) { }

    /// <summary>Without a winner to show: the player has left, or nobody is there any more.</summary>
    protected virtual void OnLocalPlayerMatchAborted(KOTournamentStageMatch match) { }

    protected virtual void OnLocalPlayerMatchEnded(KOTournamentStageMatch match) { }

    protected virtual void OnTournamentEnded(KOTournamentPlayer winner) { }

    /// <summary>Nobody goes on from here.</summary>
    protected virtual void MatchAborted(KOTournamentStageMatch match)
    {
        GetStageMatchForGroup(match.pStage - 1, NextGroup(match))?.AddVacantSeat();
        if (match.HasLocalPlayer) OnLocalPlayerMatchAborted(match);
    }

    protected virtual void MatchEnded(KOTournamentStageMatch match)
    {
        if (match.HasLocalPlayer) OnLocalPlayerMatchEnded(match);
        if (match.pStage != TournamentStages.Final || match.GetWinner() is not KOTournamentPlayer winner || !winner) return;
        if (winner.IsMine) winner.pTournamentsWonInSession++;
        OnTournamentEnded(winner);
    }

    /// <summary>The one that he was seated in last.</summary>
    private KOTournamentStageMatch FindMatchOf(Player player) => mTournamentMatches.FindLast(match => match.Has(player));

    protected void ClearMatches()
    {
        foreach (var match in mTournamentMatches) match.DeInit();
        mTournamentMatches.Clear();
        if (ZVMatch.mLocalMatch == mLocalMatch) ZVMatch.mLocalMatch = null;
        (mLocalMatch, pIsTournamentStarted, startWait, pause, vote, mWaitCountDown, HasAgreed) = (null, false, 0, 0, Vote.None, 0, false);
        ForgetWhatIsUnderWay();
    }

    /// <summary>Who had left by then has never heard of his seat and pays for nothing. So nobody wins against him either: the master sends him away.</summary>
    private void OnAssigningGroupIdForPlayer(ZVKOTournamentPlayer player)
    {
        seatsUnderWay.Remove(player);
        if (player.ToldGroup == ZVKOTournamentPlayer.GaveUpSeat || !player.HasLeft || FindMatchOf(player) is not null) TakePlace(player);
    }

    private void TakePlace(ZVKOTournamentPlayer player)
    {
        if (player.ToldGroup == ZVKOTournamentPlayer.GaveUpSeat)
        {
            if (!player.HasLeft || FindMatchOf(player) is { IsFull: true }) return;
            foreach (var left in mTournamentMatches) left.RemovePlayerFromMatch(player);
            PlayerManager.Remove(player);
            RefreshBotJoinTimer();
        }
        else if (GetStageMatchForGroup(player.ToldStage, player.ToldGroup) is { } match && IsDue(player, match)) AddPlayersToMatch((KOTournamentPlayer)player, match);
    }

    /// <summary>A master whose game was changed gives nobody a second seat, and nobody goes on without having won.</summary>
    private bool IsDue(Player player, KOTournamentStageMatch match) => !match.IsFull && (match.pStage == FirstStage ? FindMatchOf(player) is null
        : !match.Has(player) && mTournamentMatches.Exists(won => won.pStage == match.pStage + 1 && NextGroup(won) == match.pGroupId && won.GetWinner() == player));

    private void OnMatchStatusChanged(ZVMatch changed)
    {
        var match = (KOTournamentStageMatch)changed;
        standstill = 0;
        switch (match.GetStatus())
        {
            case ZVMatch.Status.Ended:
                MatchEnded(match);
                // The master may have known it a moment earlier, and have given him his next place.
                if (match.GetWinner() is KOTournamentPlayer winner && winner) TakePlace(winner);
                break;
            case ZVMatch.Status.Aborted when !match.GetWinner(): MatchAborted(match); break;
            case ZVMatch.Status.PlayersReadyForMatch when match.HasLocalPlayer: OnLocalMatchPlayersReadyForMatch(match); break;
            case ZVMatch.Status.BeginningMatch when match.HasLocalPlayer: OnLocalPlayerEnteringGamePlay(match); break;
            case ZVMatch.Status.PlayersReadyToPlay when match.HasLocalPlayer: OnLocalMatchPlayersReadyToPlay(match); break;
            case ZVMatch.Status.Started when match.HasLocalPlayer: OnLocalPlayerMatchStarted(match); break;
            case ZVMatch.Status.Tied when match.HasLocalPlayer: OnLocalMatchTied(match); break;
        }
    }

    /// <summary>
    /// Somebody is there and lets the others wait: no honest game takes so long. Only between the steps, for a match that is being played has
    /// its own clock.
    /// </summary>
    private bool IsHeldUp()
    {
        if (!pIsTournamentStarted) return false;
        if (mLocalMatch?.KeepsWaiting(ZVPhotonPlayer.LocalPlayer) == true) heldUp += Clock.Delta;
        standstill += Clock.Delta;
        return heldUp > LongestWait || IsAtStandstill;
    }

    /// <summary>Players are still missing, and the host does nothing about it. Or one comes and goes all the time.</summary>
    private bool IsForgotten()
    {
        if (pIsPrivateTournament || ZVMultiplayerManager.pIsMaster || startWait > 0) return false;
        pause += Clock.Delta;
        heldUp += Clock.Delta;
        return HasWaitedInVain;
    }

    private int NextGroup(ZVKOTournamentStageMatch match) => (match.pGroupId - 1) / mArena._PlayersPerMatch + 1;

    /// <summary>All games wait by themselves, so nobody has to say when it begins.</summary>
    private void WaitForStart()
    {
        if (pIsTournamentStarted || !pAllPlayersJoined || (startWait += Clock.Delta) < mArena._PreMatchDuration) return;
        (pIsTournamentStarted, heldUp, standstill) = (true, 0, 0);
        foreach (var player in PlayerManager.GetPlayersAs<KOTournamentPlayer>())
            if (FindMatchOf(player).pStage == FirstStage) player.Release(Player.Status.EnteringGamePlay);
    }
}
