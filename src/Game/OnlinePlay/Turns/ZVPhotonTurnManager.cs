namespace Ostrelle.Game;

/// <summary>
/// Players who act one after the other. A turn is over when each of them has made his move. All of it lies in the room, so that
/// every game hears of it in the same order; whoever was listed first begins.
/// </summary>
public class ZVPhotonTurnManager : RoomBehaviour
{
    /// <summary>Before the id of the player whose time it tells: when it began, in milliseconds of the room's clock.</summary>
    public const string PlayerTurnStartTime = "PTstart";

    private const string TurnKey = Rooms.RoomKeys.Turn;

    /// <summary>Before the id of the player: the last turn in which he has made his move.</summary>
    private const string FinishedKey = "Finished";

    private bool mCheckRemainingTimeInPlayerTurn;

    public int MaxTurns { get; protected set; }

    /// <summary>Seconds that a player has for his move.</summary>
    public float EachTurnDuration { get; protected set; }

    /// <summary>Counted from 1; 0 until the first one begins.</summary>
    public int Turn { get; private set; }

    public Player CurrentPlayerInTurn { get; private set; }

    public bool IsLocalPlayerTurn { get; private set; }

    public bool IsCompletedByAll => PlayerManager.Players.TrueForAll(HasFinished);

    public bool IsFinishedByMe => HasFinished(Player.GetLocalPlayer());

    /// <summary>-1 while there is no turn.</summary>
    public float ElapsedTimeInPlayerTurn => ZVMultiplayerManager.pIsInRoom && Turn > 0 ? unchecked(Now - GetPlayerTurnStart(CurrentPlayerInTurn.ID)) / 1000f : -1;

    public float RemainingSecondsInPlayerTurn => EachTurnDuration - ElapsedTimeInPlayerTurn;

    private static int Now => unchecked((int)(long)(ZVMultiplayerManager.pServerTime * 1000));

    /// <summary>The master lets the next turn begin.</summary>
    public void BeginTurn() => ZVMultiplayerManager.SetRoomProperty(TurnKey, Turn + 1);

    /// <summary>The local player has made his move, a property of the room: everybody hears of it and of the turn's end at once.</summary>
    public void SendMove(string key, object move) =>
        ZVMultiplayerManager.SetRoomProperty(new Dictionary<string, object> { [key] = move, [FinishedKey + Player.GetLocalPlayer().ID] = Turn });

    public Player GetNextPlayerTo(Player player)
    {
        var players = PlayerManager.Players;
        return players[(players.IndexOf(player) + 1) % players.Count];
    }

    public int GetPlayerTurnStart(int playerId) => ZVMultiplayerManager.GetRoomProperty(PlayerTurnStartTime + playerId, 0);

    public void SetPlayerTurnStarTime() => ZVMultiplayerManager.SetRoomProperty(PlayerTurnStartTime + CurrentPlayerInTurn.ID, Now);

    public override void OnRoomPropertiesChanged(Dictionary<string, object> changed)
    {
        if (changed.GetValueOrDefault(TurnKey) is int turn && turn > Turn) OnTurnBegins(turn);
        if (Turn > 0 && changed.ContainsKey(FinishedKey + CurrentPlayerInTurn.ID)) OnPlayerFinished(CurrentPlayerInTurn);
    }

    protected override void OnFrame()
    {
        if (mCheckRemainingTimeInPlayerTurn && RemainingSecondsInPlayerTurn <= 0) OnPlayerTurnTimeEnds();
    }

    protected virtual void OnTurnBegins(int turn)
    {
        Turn = turn;
        GiveTurnTo(PlayerManager.Players[0]);
    }

    /// <summary>In every game, before the local player hears that it is his own turn.</summary>
    protected virtual void OnPlayerTurnBegins(Player player) { }

    protected virtual void OnLocalPlayerTurnBegins()
    {
        IsLocalPlayerTurn = mCheckRemainingTimeInPlayerTurn = true;
        SetPlayerTurnStarTime();
    }

    protected virtual void OnLocalPlayerTurnEnds() => IsLocalPlayerTurn = mCheckRemainingTimeInPlayerTurn = false;

    /// <summary>Only in the game of the player whose turn it is.</summary>
    protected virtual void OnPlayerTurnTimeEnds() => StopPlayerTurnTime();

    protected virtual void OnAllPlayersCompletedMaxTurns() { }

    /// <summary>He has made his move in time.</summary>
    protected void StopPlayerTurnTime() => mCheckRemainingTimeInPlayerTurn = false;

    private bool HasFinished(Player player) => ZVMultiplayerManager.GetRoomProperty(FinishedKey + player.ID, 0) == Turn;

    private void GiveTurnTo(Player player)
    {
        CurrentPlayerInTurn = player;
        OnPlayerTurnBegins(player);
        if (player.IsLocal) OnLocalPlayerTurnBegins();
    }

    private void OnPlayerFinished(Player player)
    {
        if (player.IsLocal) OnLocalPlayerTurnEnds();
        if (!IsCompletedByAll) GiveTurnTo(GetNextPlayerTo(player));
        else if (Turn == MaxTurns) OnAllPlayersCompletedMaxTurns();
        else if (ZVMultiplayerManager.pIsMaster) BeginTurn();
    }
}
