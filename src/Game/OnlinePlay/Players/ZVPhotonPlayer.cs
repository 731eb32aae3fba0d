using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>A player whose properties lie in the room.</summary>
public class ZVPhotonPlayer : Player
{
    public const string PROPPREFIX_PlayerData = RoomKeys.Player;
    public const string PROPKEY_BuddyCode = "BCD";
    public const string PROPKEY_CountryName = "CNK";

    /// <summary>In seconds.</summary>
    private const double BetweenAttempts = 5;

    /// <summary>What the room calls the player's properties; they are read in every frame.</summary>
    private readonly Dictionary<string, string> roomKeys = [];

    private ZVPhotonView mPhotonView;
    private bool mIsLocal;

    /// <summary>When this game last said that he is lost, by the server's clock.</summary>
    private double givenUpAt;

    public static List<ZVPhotonPlayer> Players => PlayerManager.GetPlayersAs<ZVPhotonPlayer>();

    public static ZVPhotonPlayer LocalPlayer => PlayerManager.GetLocalPlayer<ZVPhotonPlayer>();

    public ZVPhotonView pPhotonView => mPhotonView ? mPhotonView : mPhotonView = Get<ZVPhotonView>();

    /// <summary>That of his view, which he has in all games.</summary>
    public override int ID
    {
        get => pPhotonView ? mPhotonView.ViewId : -1;
        set => ZVDebug.LogError("Not Allowed to set photon id manually");
    }

    public override bool IsLocal => mIsLocal;

    public override bool IsMaster => ZVMultiplayerManager.pMasterID == ID;

    /// <summary>Whether this game speaks for the player: for its own one, and as master for the bots.</summary>
    public bool IsMine => pPhotonView && mPhotonView.IsMine;

    public string BuddyCode
    {
        get => GetProperty<string>(PROPKEY_BuddyCode);
        set => SetProperty(PROPKEY_BuddyCode, value);
    }

    public string CountryID
    {
        get => GetProperty<string>(PROPKEY_CountryName);
        set => SetProperty(PROPKEY_CountryName, value);
    }

    /// <summary>A player who can't reach the room knows it before the others do.</summary>
    public override AppStatus pAppStatus
    {
        get => IsLocal && !CanReachRoom ? AppStatus.OutOfFocus : base.pAppStatus;
        set => base.pAppStatus = value;
    }

    public static bool CanReachRoom => ZVMultiplayerManager.pIsWithinReach && ZVMultiplayerManager.pIsConnected && ZVMultiplayerManager.pIsInRoom;

    public static ZVPhotonPlayer GetPlayerWithPhotonID(int actor) => Players.Find(player => player.GetPhotonID() == actor);

    /// <summary>The actor who owns the player's view.</summary>
    public int GetPhotonID() => pPhotonView ? mPhotonView.OwnerId : -1;

    public string GetFormattedKey(string key)
    {
        if (!roomKeys.TryGetValue(key, out var roomKey)) roomKeys[key] = roomKey = $"{PROPPREFIX_PlayerData}{ID:D4}{key}";
        return roomKey;
    }

    public override T GetProperty<T>(string key, T defaultValue) => ZVMultiplayerManager.GetRoomProperty(GetFormattedKey(key), defaultValue);

    public override void SetProperty(string key, object value) => ZVMultiplayerManager.SetRoomProperty(GetFormattedKey(key), value);

    public override void SetProperty(Dictionary<string, object> properties) =>
        ZVMultiplayerManager.SetRoomProperty(properties.ToDictionary(property => GetFormattedKey(property.Key), static property => property.Value));

    public override void Init()
    {
        base.Init();
        foreach (var (key, value) in RoomNetwork.Client.Room.Properties)
            if (RoomKeys.TryReadPlayers(key, out var id, out var ownKey) && id == ID) Learn(ownKey, value);
        mIsLocal = !pPhotonView.IsSceneView && mPhotonView.IsMine;
        if (mIsLocal) Introduce();
    }

    /// <summary>Only the master can send a player away, himself included; a bot leaves so as well.</summary>
    public void DisconnectPermanently()
    {
        if (!ZVMultiplayerManager.pIsMaster) return;
        var news = new Dictionary<string, object> { [PROPKEY_AppStatus] = (int)AppStatus.Disconnected };
        if (pStatus <= Status.InMenu) news[PROPKEY_PlayerStatus] = (int)Status.Exited;
        SetProperty(news);
        pPhotonView.Call(nameof(RPCPlayerDisconnectedPermenantly), CallTarget.All, isBuffered: true);
    }

    /// <summary>Whose seat in the room has been given up can't come back, even if no master saw him go.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        // A master whose game was changed may keep it to himself that somebody is back.
        if (IsLocal && IsAway && CanReachRoom) StopOutOfFocusSimulation();
        if (!IsBot && ZVMultiplayerManager.pIsMaster && RoomNetwork.Client.Room.Find(GetPhotonID()) is null && pAppStatus != AppStatus.Disconnected) DisconnectPermanently();
    }

    /// <summary>Who is back at the last moment plays on. The server refuses to send him away, and the others would wait for him for ever.</summary>
    protected override void OnOutOfFocusTimedOut()
    {
        if (RoomNetwork.Client.Room.Find(GetPhotonID()) is { IsInactive: false })
        {
            StopOutOfFocusSimulation();
            return;
        }
        // Who has told of an absence before he went has more time than that says. The server knows it and refuses, and asking in each frame would be too much.
        if (ZVMultiplayerManager.pServerTime - givenUpAt < BetweenAttempts) return;
        givenUpAt = ZVMultiplayerManager.pServerTime;
        ZVMultiplayerManager.MasterLog($"[Simulation] Player, {Name} Out Of Focus Time Out, declaring disconnected permanently", "Player");
        DisconnectPermanently();
    }

    protected override void SetScore(int score)
    {
        if (IsMine) base.SetScore(score);
    }

    /// <summary>One write, so that nobody knows the player by halves.</summary>
    private void Introduce() => SetProperty(new Dictionary<string, object>
    {
        [NameKey] = UserData.GetName(),
        [UserIdKey] = UserData.GetPlayerID(),
        [PROPKEY_CountryName] = UserData.pInstance.Country,
        [PROPKEY_BuddyCode] = UserData.pInstance.BuddyCode,
        [PROPKEY_PlayerStatus] = (int)Status.InitCompleted,
    });

    /// <summary>The server takes that status only for who can't be reached, whatever the master's game says.</summary>
    [Callable]
    private void RPCPlayerDisconnectedPermenantly()
    {
        if (NetworkView.CurrentCall.IsFromMaster && GetTold(PROPKEY_AppStatus, AppStatus.None) == AppStatus.Disconnected) PlayerManager.FCALLPlayerDisconnectedPermanently(this);
    }
}
