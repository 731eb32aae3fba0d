using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>
/// Runs the player's side of a tournament: his stake, and how far he is. The hooks bring the screens; each says with which call
/// they let the player on, and until there are any, he goes on at once.
/// </summary>
public partial class KOTournamentManager : ZVGameManagerBase
{
    /// <summary>What is being played.</summary>
    public static GameType CurrentGameType;

    /// <summary>The arena's number; -1 outside of tournaments.</summary>
    public static int CurrentTier = -1;

    private MatchStake stake;

    public static StageManager.Mode Mode => OnlineMode.Current.IsCup ? StageManager.Mode.Tournament : StageManager.Mode.PvP;

    [Runtime] public KOTournamentPlayer LocalPlayer { get; private set; }

    /// <summary>Who leaves now loses what he has put in.</summary>
    public bool HasStake => HasBegun && stake is { IsOpen: true };

    /// <summary>What his last match has cost him. Who has won has lost nothing, and a player's first duel is free.</summary>
    public int LostCash => Math.Max(0, stake.Cash);

    /// <summary>The key of what he is told before he leaves.</summary>
    /// <param name="usual">As long as he has won nothing.</param>
    public string FindWarning(string usual) => stake.HasReachedFinal ? "exit_final" : usual;

    /// <summary>The last screen before the countdown has gone.</summary>
    public static void SetStatusReadyToPlay(KOTournamentPlayer player) => player.Release(Player.Status.ReadyToPlay);

    public void SetStatusCountDownDone() => LocalPlayer.Release(Player.Status.PlayerCountDownDone);

    /// <summary>The time is up, and the last shot has been taken.</summary>
    public void SetStatusEnded()
    {
        // Who was only back for the final whistle may sit in his next match by now.
        if (mLocalMatch.GetStatus() != ZVMatch.Status.Started) return;
        // Bots follow the average, and his first match is far easier than those to come: they would beat him again and again.
        if (BasicsTutorialFlowManager.IsFirstMatchOver) LocalPlayer.AvgScore = UserData.pInstance.UpdateMultiplayerAvgScore(mArena._Name, mArena._Id, LocalPlayer.Score);
        LocalPlayer.Release(Player.Status.Ended);
    }

    /// <summary>The winner has seen his way through the tournament.</summary>
    public void EnterNextStage() => LocalPlayer.Release(Player.Status.EnteringGamePlay);

    /// <summary>Without a connection nobody tells him that he has left: he knows.</summary>
    public void OnQuitGame()
    {
        if (ZVPhotonPlayer.CanReachRoom) LocalPlayer.pStatus = Player.Status.Exited;
        else LocalPlayer.FCALLPropertyUpdated(new() { [Player.PROPKEY_PlayerStatus] = (int)Player.Status.Exited });
    }

    public override void DeInit()
    {
        LeaveStake();
        base.DeInit();
        CurrentTier = -1;
    }

    /// <summary>What has become of his stake he learns at his next start: the server may have been down.</summary>
    protected override void OnQuitting()
    {
        if (HasBegun) stake?.Leave();
        else stake?.GiveBack();
        base.OnQuitting();
    }

    public override void JoinTournament(Arena arena)
    {
        LeaveStake();
        base.JoinTournament(arena);
    }

    protected override void OnJoiningTournament()
    {
        stake = new MatchStake(mArena, CurrentGameType);
        base.OnJoiningTournament();
    }

    protected override void OnPlayersReadyForRematch()
    {
        stake = new MatchStake(mArena, CurrentGameType);
        base.OnPlayersReadyForRematch();
    }

    protected override void OnPlayersAddingToRoom(Player player)
    {
        base.OnPlayersAddingToRoom(player);
        if (!player.IsLocal) return;
        LocalPlayer = (KOTournamentPlayer)player;
        LocalPlayer.SetProperty(new Dictionary<string, object>
        {
            [KOTournamentPlayer.AvgScoreKey] = UserData.pInstance.GetMultiplayerAvgScore(mArena._Name),
            [KOTournamentPlayer.MedalKey] = MedalSystemManager.GetCurrentMedalCount(),
        });
    }

    /// <summary>The match may be over as soon as it is full: if the opponent has left by then.</summary>
    protected override void AddPlayersToMatch(KOTournamentPlayer player, KOTournamentStageMatch match)
    {
        if (match.pPlayersCountInMatch > 0 && (player.IsLocal || match.HasLocalPlayer))
            stake.Take(FindFriend(player.IsLocal ? match.GetPlayersInMatch<KOTournamentPlayer>()[0] : player), isSearching: match.pPlayersCountInMatch + 1 < match.MaxPlayersCount);
        base.AddPlayersToMatch(player, match);
    }

    /// <summary>In whose record the match counts, if anybody keeps one.</summary>
    protected virtual string FindFriend(KOTournamentPlayer opponent) => "";

    protected override void MatchEnded(KOTournamentStageMatch match)
    {
        if (match.HasLocalPlayer)
        {
            if (match.HasLocalWinner && match.pStage == TournamentStages.SemiFinal) stake.ReachFinal();
            else stake.Settle(match.HasLocalWinner, match.pStage == TournamentStages.Final);
            OnLocalMatchEnded.Raise();
        }
        base.MatchEnded(match);
    }

    protected override void MatchAborted(KOTournamentStageMatch match)
    {
        if (match.HasLocalPlayer) stake.Settle(hasWon: false, match.pStage == TournamentStages.Final);
        base.MatchAborted(match);
    }

    /// <summary>Everybody gets back what he has put in.</summary>
    protected override void OnTournamentCancelled()
    {
        stake.GiveBack();
        OnLocalPlayerMatchAborted(mLocalMatch);
    }

    /// <summary>What he has put in is lost, or in doubt.</summary>
    protected override void OnLeftBehind()
    {
        stake.Settle(hasWon: false, mLocalMatch.pStage == TournamentStages.Final);
        OnLocalPlayerMatchAborted(mLocalMatch);
    }

    /// <summary>Ends in <see cref="SetStatusReadyToPlay"/>.</summary>
    protected override void OnLocalPlayerEnteringGamePlay(KOTournamentStageMatch match) => SetStatusReadyToPlay(LocalPlayer);

    /// <summary>Ends in <see cref="SetStatusCountDownDone"/>.</summary>
    protected override void OnLocalMatchPlayersReadyToPlay(KOTournamentStageMatch match) => SetStatusCountDownDone();

    /// <summary>Tells each shot to <see cref="KOTournamentPlayer.OnShotEnd"/>. When the match's time is over, it ends in <see cref="SetStatusEnded"/>.</summary>
    protected override void OnLocalPlayerMatchStarted(KOTournamentStageMatch match) => match.OnMatchTimeOver = SetStatusEnded;

    protected override void OnLocalPlayerMatchAborted(KOTournamentStageMatch match) => DeInit();

    /// <summary>Who goes before his match is decided has lost it. If it never began, he has everything back.</summary>
    private void LeaveStake()
    {
        if (HasBegun && !HasWaitedInVain) stake?.Settle(hasWon: false, isFinal: false);
        else stake?.GiveBack();
    }
}
