using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>
/// The players of the room. Each game announces its own player, the master the bots; since announcements stay in the room,
/// everybody makes the same players in the same order, whenever he comes.
/// </summary>
public class PlayerManager : RoomBehaviour
{
    /// <summary>Raised with each player who has been made, initialised and listed.</summary>
    public static readonly Signal<Player> OnPlayerInstantiatedInNetwork = new();

    /// <summary>Raised when a player has left for good. He stays listed until he is removed.</summary>
    public static readonly Signal<Player> OnPlayerDisconnectingPermanently = new();

    /// <summary>Raised when all seats were taken before this game's own player had his.</summary>
    public static readonly Signal OnTooLate = new();

    private static readonly List<Player> mPlayers = [];
    private static PlayerManager mInstance;

    private NetworkView mView;

    public static bool pIsReady => mInstance;

    public static PlayerManager pInstance
    {
        get
        {
            if (!mInstance) Log.Error("PlayerManager Log: Not initialised, instance null");
            return mInstance;
        }
    }

    /// <summary>How many players there may be, bots included; 0 is any number.</summary>
    public static int Seats { get; set; }

    public static int Count => mPlayers.Count;

    /// <summary>A copy.</summary>
    public static List<Player> Players => [.. mPlayers];

    /// <summary>Makes the registry, or begins anew, and announces this game's player.</summary>
    public static void Init<T>() where T : PlayerManager, new()
    {
        if (!ZVMultiplayerManager.pIsInRoom)
        {
            Log.Error("PlayerManager Log: Failed to initialise, not in room");
            return;
        }
        if (!mInstance) mInstance = new SceneObject("PlayerManager") { SurvivesSceneLoads = true }.Add<T>();
        mInstance.Begin();
    }

    public static void DeInit()
    {
        Reset();
        if (mInstance) mInstance.Object.Destroy();
        mInstance = null;
    }

    public static void Reset()
    {
        foreach (var player in mPlayers) player.Object.Destroy();
        mPlayers.Clear();
    }

    public static void Remove(Player player)
    {
        if (!mPlayers.Remove(player)) Log.Error("PlayerManager Log: Player object not found");
        player.Object.Destroy();
    }

    /// <summary>Only the master can. The last one may have used up all numbers: then no match comes of this room.</summary>
    public static void AddBot()
    {
        if (!pInstance) return;
        if (RoomNetwork.Client.AllocateSceneViewId() is > 0 and var viewId) mInstance.Announce(viewId, isBot: true);
        else OnTooLate.Raise();
    }

    public static Player Find(int id) => mPlayers.Find(player => player.ID == id);

    public static T GetLocalPlayer<T>() where T : Player => mPlayers.Find(static player => player.IsLocal) as T;

    public static List<T> GetPlayersAs<T>() where T : Player => mPlayers.ConvertAll(static player => (T)player);

    public static void FCALLPlayerDisconnectedPermanently(Player player) => OnPlayerDisconnectingPermanently.Raise(player);

    /// <summary>Makes the component that plays a player.</summary>
    protected virtual Player OnInstantiate(SceneObject playerObject, bool isBot) => playerObject.Add<Player>();

    private void Begin()
    {
        if (!mView)
        {
            mView = Object.Add<NetworkView>();
            mView.ViewId = ViewIds.Registry;
        }
        Reset();
        Announce(RoomNetwork.Client.AllocatePlayerViewId(), isBot: false);
    }

    private void Announce(int viewId, bool isBot) => mView.Call(nameof(RPCInstantiatePlayerOverNetwork), CallTarget.All, isBuffered: true, viewId, isBot);

    /// <summary>Nobody can announce another one's player, and nobody but the master a bot.</summary>
    [Callable]
    private void RPCInstantiatePlayerOverNetwork(int viewId, bool isBot)
    {
        var call = NetworkView.CurrentCall;
        if (ViewIds.OwnerOf(viewId) != (isBot ? 0 : call.Sender.Actor) || isBot && !call.IsFromMaster)
        {
            Log.Warning($"PlayerManager Log: {call.Sender} can't announce the player {viewId}.");
            return;
        }
        if (Find(viewId)) return;
        if (Seats > 0 && mPlayers.Count >= Seats)
        {
            Log.Warning("PlayerManager Log: Room is already full");
            if (!isBot && call.Sender.IsLocal) OnTooLate.Raise();
            return;
        }
        var host = new SceneObject("NetworkPlayer" + viewId, Object);
        host.Add<ZVPhotonView>().ViewId = viewId;
        var player = OnInstantiate(host, isBot);
        player.Init();
        mPlayers.Add(player);
        OnPlayerInstantiatedInNetwork.Raise(player);
    }
}
