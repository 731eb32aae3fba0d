namespace Ostrelle.Game;

/// <summary>
/// What the master does for the room. Each frame he looks at what is missing and does that, so that a new master goes on where
/// the last one has stopped, and nothing is done twice.
/// </summary>
public abstract partial class ZVGameManagerBase
{
    /// <summary>Before a bot takes the last seat, the room is closed for so long, so that nobody comes at the same time.</summary>
    private const float ClosedBeforeBot = 1;

    private float mBotJoinTimer;

    /// <summary>Bots that have been announced and aren't there yet.</summary>
    private int botsUnderWay;

    /// <summary>The groups that have been given out and not been told yet.</summary>
    private readonly Dictionary<Player, int> seatsUnderWay = [];

    private int FreeSeats => mArena._PlayersCount - PlayerManager.Count - botsUnderWay;

    public override void OnPlayerEntered(Rooms.RoomPlayer player) => RefreshBotJoinTimer();

    public override void OnMasterSwitched(Rooms.RoomPlayer master)
    {
        ForgetWhatIsUnderWay();
        RefreshBotJoinTimer();
    }

    protected override void OnFrame()
    {
        if (mArena is null || mTournamentMatches.Count == 0) return;
        if (!ZVPhotonPlayer.CanReachRoom)
        {
            for (var i = 0; i < mTournamentMatches.Count; i++) mTournamentMatches[i].AwaitLine();
            return;
        }
        if (mLocalMatch is { IsUnplayable: true } || IsHeldUp())
        {
            OnTournamentCancelled();
            return;
        }
        if (IsForgotten())
        {
            JoinAgain();
            return;
        }
        WaitForStart();
        CountDownVote();
        if (ZVMultiplayerManager.pIsMaster)
        {
            if (!pIsTournamentStarted) SeatPlayers();
            AdvanceWinners();
            FillWithBots();
        }
        for (var i = 0; i < mTournamentMatches.Count; i++) mTournamentMatches[i].OnUpdate();
    }

    /// <summary>Waits for people again, before the next bot comes.</summary>
    protected void RefreshBotJoinTimer()
    {
        pause = 0;
        if (mArena is null || pIsPrivateTournament) return;
        mBotJoinTimer = FreeSeats <= 0 ? 0
            : BasicsTutorialFlowManager.IsFirstMatchOver ? mArena._BotJoinFrequency.GetRandomValue()
            : GameDataConfig.GetFloat("FirstMatchBotJoinTime", 0.5f);
    }

    /// <summary>Whoever has no place gets one. Who has left before his match had all its players makes room for somebody else.</summary>
    private void SeatPlayers()
    {
        foreach (var player in PlayerManager.GetPlayersAs<KOTournamentPlayer>())
            if (seatsUnderWay.ContainsKey(player)) continue;
            else if (FindMatchOf(player) is not { } match) Seat(player, player.HasLeft ? ZVKOTournamentPlayer.GaveUpSeat : FindFreeGroup());
            else if (player.HasLeft && !match.IsFull && match.pStage == FirstStage) Seat(player, ZVKOTournamentPlayer.GaveUpSeat);
    }

    private void Seat(KOTournamentPlayer player, int group)
    {
        seatsUnderWay[player] = group;
        player.AssignGroup(FirstStage, group);
    }

    private int FindFreeGroup() => mTournamentMatches.Find(match => match.pStage == FirstStage
        && match.pPlayersCountInMatch + seatsUnderWay.Values.Count(group => group == match.pGroupId) < mArena._PlayersPerMatch).pGroupId;

    private void ForgetWhatIsUnderWay()
    {
        botsUnderWay = 0;
        seatsUnderWay.Clear();
    }

    /// <summary>The last master may have written any place for them.</summary>
    private void AdvanceWinners()
    {
        foreach (var match in mTournamentMatches)
            if (match.pStage > TournamentStages.Final && match.GetStatus() == ZVMatch.Status.Ended && match.GetWinner() is KOTournamentPlayer winner && winner
                && FindMatchOf(winner) == match && (winner.pCurrentStage, winner.pGroupId) != (match.pStage - 1, NextGroup(match)))
                winner.AssignGroup(match.pStage - 1, NextGroup(match));
    }

    private void FillWithBots()
    {
        if (mBotJoinTimer <= 0 || FreeSeats <= 0) return;
        mBotJoinTimer -= Clock.Delta;
        if (mBotJoinTimer <= ClosedBeforeBot && FreeSeats == 1) CloseNewEntryToTournament();
        if (mBotJoinTimer > 0) return;
        botsUnderWay++;
        PlayerManager.AddBot();
        RefreshBotJoinTimer();
    }

    private static void CloseNewEntryToTournament()
    {
        if (RoomNetwork.Client.Room is { IsOpen: true } room) RoomNetwork.Client.SetRoomOptions(room.MaxPlayers, isOpen: false, isVisible: false);
    }
}
