using System.Collections;
using System.Globalization;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>
/// Runs a tournament, of which a single match is the smallest kind: it finds a room, seats whoever comes, and leads the winners
/// from stage to stage. Every game of the room has its own and follows the same news. This part is about joining.
/// </summary>
public abstract partial class ZVGameManagerBase : RoomBehaviour
{
    private static readonly (int, int) newcomers = (5, 10);

    protected Arena mArena;

    /// <summary>Empty for public play.</summary>
    private string mPrivateTournamentName = "";
    private string[] mExpectedUserIds = [];

    /// <summary>Waits for the lobby; there is never more than one, or a second room would be entered later.</summary>
    private Routine joining;
    private bool mIsJoiningRoom;

    /// <summary>Among people who know each other: no bots, and nothing for the league.</summary>
    public bool pIsPrivateTournament => mPrivateTournamentName.Length > 0;

    private bool IsJoining => mIsJoiningRoom || joining is { IsDone: false };

    /// <summary>Again and again for each arena, if need be.</summary>
    public virtual void Init(params object[] args)
    {
        PlayerManager.OnPlayerInstantiatedInNetwork.AddOnce(OnPlayersAddingToRoom);
        PlayerManager.OnPlayerDisconnectingPermanently.AddOnce(OnPlayerDisconnectedPermanently);
        PlayerManager.OnTooLate.AddOnce(OnTooLate);
        ConnectivityMonitor.OnInternetStateChange.AddOnce(OnInternetStateChange);
        ZVMultiplayerManager.OnNetworkEventCall.AddOnce(OnNetworkEvenCallback);
    }

    /// <summary>Leaves the room, and ends the manager with its object.</summary>
    public virtual void DeInit()
    {
        PlayerManager.OnPlayerInstantiatedInNetwork.Remove(OnPlayersAddingToRoom);
        PlayerManager.OnPlayerDisconnectingPermanently.Remove(OnPlayerDisconnectedPermanently);
        PlayerManager.OnTooLate.Remove(OnTooLate);
        ConnectivityMonitor.OnInternetStateChange.Remove(OnInternetStateChange);
        ZVMultiplayerManager.OnNetworkEventCall.Remove(OnNetworkEvenCallback);
        Leave();
        ClearMatches();
        Object.Destroy();
    }

    public virtual void JoinTournament(Arena arena)
    {
        mArena = arena;
        // A room that has been asked for is as good as the next one.
        if (!mIsJoiningRoom) Leave();
        PlayerManager.Reset();
        StartJoining(JoinRoom);
    }

    public virtual void CreatePrivateTournament(Arena arena, string name, string[] expectedUserIds)
    {
        (mArena, mPrivateTournamentName, mExpectedUserIds) = (arena, name, expectedUserIds);
        if (pIsPrivateTournament) StartJoining(CreateRoom);
    }

    public virtual void JoinPrivateTournament(string name, Arena arena)
    {
        (mArena, mPrivateTournamentName) = (arena, name);
        StartJoining(JoinRoom);
    }

    public override void OnJoinedRoom()
    {
        if (mIsJoiningRoom) OnJoiningTournament();
        mIsJoiningRoom = false;
        heldUp = 0;
        RefreshBotJoinTimer();
    }

    /// <summary>The connection broke while a room was being entered.</summary>
    public override void OnJoinedLobby()
    {
        if (mIsJoiningRoom) JoinAgain();
    }

    /// <summary>Who is sent away before his match has begun looks for another one. Later there is none any more.</summary>
    public override void OnLeftRoom()
    {
        if (IsPlaying) OnTournamentCancelled();
        else if (!IsJoining && !pIsPrivateTournament && !HasBegun) JoinAgain();
    }

    /// <summary>The first steps in a new room.</summary>
    protected virtual void OnJoiningTournament()
    {
        PlayerManager.Seats = mArena._PlayersCount;
        CreateTournamentStageMatches();
        foreach (var match in mTournamentMatches) match.ReadRoom();
        PlayerManager.Init<GamePlayerManager>();
    }

    /// <summary>There was no room, or no way back into it. Whoever still searches goes on trying to connect.</summary>
    protected virtual void OnNetworkEvenCallback(ZVNetworkEventCode eventCode, object[] eventObjects)
    {
        if (eventCode == ZVNetworkEventCode.ConnectionLost && IsJoining) ZVMultiplayerManager.Init(connectToServerOnInit: true);
        if (eventCode != ZVNetworkEventCode.JoinRoomFailed) return;
        if (!HasBegun) JoinAgain();
        else if (IsLocalPlayerThrough) return;
        else if (RoomNetwork.HasLostServer) OnTournamentCancelled();
        else if (IsDecidedWithoutPlayer) mLocalMatch.OnLocalPlayerFailedToRejoinMatch();
        else OnLeftBehind();
    }

    /// <summary>It has gone with its server, or can't be played. Nobody has won, and nobody has lost.</summary>
    protected virtual void OnTournamentCancelled() { }

    /// <summary>
    /// Others play on without the player. Or he waits no longer for his line: then the server may have ended as well, and only the
    /// next connection tells.
    /// </summary>
    protected virtual void OnLeftBehind() { }

    protected override void OnFocusChanged(bool focused)
    {
        if (focused && mIsJoiningRoom) JoinAgain();
    }

    /// <summary>Nobody comes back from a closed window, so nobody need wait for him.</summary>
    protected override void OnQuitting()
    {
        Leave();
        RoomNetwork.Client.Disconnect();
    }

    protected void JoinAgain() => JoinTournament(mArena);

    /// <summary>The server had a seat for him, and the host has filled the match with players who aren't there. Or a bot has just come, which is rare.</summary>
    private void OnTooLate()
    {
        pause = float.PositiveInfinity;
        JoinAgain();
    }

    private void OnInternetStateChange(bool isAvailable)
    {
        if (isAvailable && mIsJoiningRoom) JoinAgain();
    }

    /// <summary>The others need not wait until the service notices.</summary>
    private void Leave()
    {
        if (!ZVMultiplayerManager.pHasRoom)
        {
            PlayerManager.DeInit();
            return;
        }
        if (ZVPhotonPlayer.CanReachRoom && ZVPhotonPlayer.LocalPlayer is var player && player && player.pStatus <= Player.Status.InMenu) player.pStatus = Player.Status.Exited;
        ZVMultiplayerManager.LeaveRoom(HasWaitedInVain);
    }

    private void StartJoining(Action request)
    {
        StopRoutine(joining);
        ClearMatches();
        mIsJoiningRoom = false;
        joining = StartRoutine(Join(request));
    }

    private IEnumerator Join(Action request)
    {
        while (!ZVMultiplayerManager.mIsInLobby) yield return null;
        mIsJoiningRoom = true;
        request();
    }

    private void JoinRoom()
    {
        if (pIsPrivateTournament)
        {
            ZVMultiplayerManager.JoinPrivateRoom(mPrivateTournamentName);
            return;
        }
        // The first match is against a bot that can be beaten: the room stays hidden, and its bracket finds no other.
        var isFirst = !BasicsTutorialFlowManager.IsFirstMatchOver;
        var (min, max) = isFirst ? newcomers : FindBracket(UserData.pInstance.CurrentMedals);
        var match = new Dictionary<string, object>
        {
            [ZVMultiplayerRoomProperty.MinSkillLevel] = min, [ZVMultiplayerRoomProperty.MaxSkillLevel] = max, [ZVMultiplayerRoomProperty.StageIndex] = mArena._Id,
        };
        // A single match may be for as many players as a cup.
        if (FirstStage != TournamentStages.Final) match[ZVMultiplayerRoomProperty.TournamentName] = $"{FirstStage}";
        ZVMultiplayerManager.JoinOrCreateRoom(match, mArena._PlayersCount, isOpen: !isFirst, isVisible: !isFirst);
    }

    private void CreateRoom() => ZVMultiplayerManager.CreatePrivateRoom(
        mPrivateTournamentName, new Dictionary<string, object> { [ZVMultiplayerRoomProperty.PrivateRoomName] = mArena._Name }, mExpectedUserIds);

    /// <summary>Players meet those who have about as many medals.</summary>
    private static (int Min, int Max) FindBracket(int medals)
    {
        foreach (var entry in GameDataConfig.GetString("MatchMakingMedalsRule", "0-30,31-70,71-150").Split(','))
        {
            var ends = Array.ConvertAll(entry.Split('-'), static end => int.TryParse(end, CultureInfo.InvariantCulture, out var number) ? number : 0);
            if (ends[0] <= medals && medals <= ends[^1]) return (ends[0], ends[^1]);
        }
        return (0, 0);
    }
}
