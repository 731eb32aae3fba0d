namespace Ostrelle.Game.Tests;

/// <summary>
/// Somebody who plays online matches by chance: he hesitates, misses, watches the tree, and wants to play again or not. He
/// stands in for the screens.
/// </summary>
internal sealed class OnlinePerson : KOTournamentManager
{
    /// <summary>What he scores with: few values make many ties.</summary>
    public int[] Points = [0, 10, 20, 30];
    public float WantsRematch = 0.5f;

    /// <summary>For the test, which has other classes than this game: "room round match winner" of each match that has ended here.</summary>
    public List<string> Results = [];

    private const int MostRounds = 2;

    private KOTournamentStageMatch match;
    private string room = "";
    private float nextShot;

    public static OnlinePerson Current { get; private set; }

    /// <summary>In seconds; negative after the final whistle.</summary>
    public static float TimeLeft => Current && Current.match?.GetStatus() == ZVMatch.Status.Started ? Current.match.GetMatchDuration - (float)Current.match.mMatchElapsedTime : float.MaxValue;

    /// <summary>Counts the rematches.</summary>
    public int Round { get; private set; }

    /// <summary>Nothing more will come for him in this round: "won", "lost", "left".</summary>
    public string Outcome { get; private set; } = "";

    /// <summary>What all his matches should have brought and cost so far.</summary>
    public static int Account { get; private set; }

    /// <summary>There was no way back into the match, so he can't know how it has ended for the others.</summary>
    public static bool IsLost { get; private set; }

    /// <summary>A match of his has had no result, and he has everything back.</summary>
    public static bool WasCalledOff { get; private set; }

    public string Describe() => $"{Outcome} round {Round} {(LocalPlayer ? LocalPlayer.pStatus : 0)} in "
        + string.Join(", ", mTournamentMatches.Select(static match => $"{match.pStage}{match.pGroupId}:{match.GetStatus()}({string.Join(' ', match.GetPlayersInMatch<KOTournamentPlayer>().Select(static player => $"{player.ID}={player.ToldStatus}{(player.IsAway ? "*" : "")}"))})"))
        + $" players {PlayerManager.Count}, {ZVMultiplayerManager.pConnectionState}{(ZVMultiplayerManager.pIsMaster ? " master" : "")}";

    public static void Begin(GameType game, ZVMatchArenaSettings.ZVMatchAreana arena, List<string> results, int[] points, float wantsRematch)
    {
        CurrentGameType = game;
        Current = new SceneObject("Tournament").Add<OnlinePerson>();
        (Current.Results, Current.Points, Current.WantsRematch) = (results, points, wantsRematch);
        Current.Init();
        Current.JoinTournament(arena);
    }

    /// <summary>Plays a duel in a friend's room, or in one of his own to which the friend comes.</summary>
    public static void Meet(string room, bool isHost)
    {
        TutorialManager._TutorialsComplete = true;
        CurrentGameType = GameType.WithFriends;
        Current = new SceneObject("Tournament").Add<OnlinePerson>();
        Current.Init();
        var arena = new ZVMatchArenaSettings.ZVMatchAreana { _Name = "STREET", _PlayersCount = 2, _PlayersPerMatch = 2, _PlayDuration = 60, _CountDownTime = 3, _PreMatchDuration = 5 };
        if (isHost) Current.CreatePrivateTournament(arena, room, [room.Split(';')[1]]);
        else Current.JoinPrivateTournament(room, arena);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (match?.GetStatus() != ZVMatch.Status.Started || LocalPlayer.MayReach >= Player.Status.Ended || (nextShot -= Clock.Delta) > 0) return;
        nextShot = Chance.Range(2f, 5f);
        LocalPlayer.OnShotEnd(Chance.Pick(Points), 1, 1);
    }

    protected override void OnJoiningTournament()
    {
        room = RoomNetwork.Client.Room.Name[..6];
        base.OnJoiningTournament();
    }

    protected override void OnNetworkEvenCallback(ZVNetworkEventCode eventCode, object[] eventObjects)
    {
        IsLost |= eventCode == ZVNetworkEventCode.JoinRoomFailed && HasBegun;
        base.OnNetworkEvenCallback(eventCode, eventObjects);
    }

    protected override void OnLocalPlayerEnteringGamePlay(KOTournamentStageMatch match) => After(3, () => SetStatusReadyToPlay(LocalPlayer));

    protected override void OnLocalMatchPlayersReadyToPlay(KOTournamentStageMatch match) => After(1, SetStatusCountDownDone);

    protected override void OnLocalPlayerMatchStarted(KOTournamentStageMatch match)
    {
        this.match = match;
        match.OnMatchTimeOver = () => After(1, SetStatusEnded);
    }

    protected override void MatchEnded(KOTournamentStageMatch match)
    {
        Results.Add($"{room} {Round} {match.pStage}{match.pGroupId} {(match.GetWinner() ? match.GetWinner().ID : 0)}");
        base.MatchEnded(match);
    }

    protected override void OnLocalPlayerMatchEnded(KOTournamentStageMatch match)
    {
        var hasWon = match.GetWinner() == LocalPlayer;
        if (hasWon && match.pStage != TournamentStages.Final)
        {
            After(3, EnterNextStage);
            return;
        }
        Finish(match, hasWon ? "won" : "lost");
        foreach (var bot in match.GetPlayersInMatch<KOTournamentBotPlayer>()) bot.RequestRematchOrLeaveRoom();
        if (Mode == StageManager.Mode.PvP && LikesToPlayAgain) After(4, RequestRematch);
    }

    protected override void OnRequestingRematch(KOTournamentPlayer player)
    {
        if (!player.IsLocal) After(4, () => AnswerRematch(LikesToPlayAgain));
    }

    protected override void OnPlayersReadyForRematch()
    {
        (Outcome, match) = ("", null);
        Round++;
        base.OnPlayersReadyForRematch();
    }

    protected override void OnLocalPlayerMatchAborted(KOTournamentStageMatch match)
    {
        Finish(match, "left");
        base.OnLocalPlayerMatchAborted(match);
    }

    protected override void OnTournamentCancelled()
    {
        var account = Account;
        base.OnTournamentCancelled();
        (Account, WasCalledOff) = (account, true);
    }

    private bool LikesToPlayAgain => Round < MostRounds && Chance.Value < WantsRematch;

    private void Finish(KOTournamentStageMatch match, string outcome)
    {
        Outcome = outcome;
        Account -= match.GetBetAmount;
        if (match.pStage == TournamentStages.Final && outcome == "won") Account += match.GetRewardAmount;
        else if (match.pStage == TournamentStages.Final || match.pStage == TournamentStages.SemiFinal && match.HasLocalWinner) Account += mArena._RunnerUpAmount;
    }

    private void After(float longest, Action act) => Delay(act, Chance.Range(0, longest));
}
