namespace Ostrelle.Game;

/// <summary>Drives the state in which two players shoot in turns. Developers enter it by its name.</summary>
public sealed class TurnbasedMultiplayerLogic : StateBase, INetworkManagerCallbacks
{
    public const string TurnbasedUIPath = "turnbased.gpak/UITurnbased";

    /// <summary>Keeps apart from the rooms of other modes.</summary>
    private const string LobbyLevel = "Temp";

    public MatchLogic _MatchLogic;

    private UITurnbased mUITurnbased;
    private SoccerTurnManager mTurnManager;

    public override void Init()
    {
        base.Init();
        mTurnManager = new SceneObject("TurnManager").Add<SoccerTurnManager>();
        mTurnManager.Init(_MatchLogic);
        ResourceManager.Load<SceneObject>(TurnbasedUIPath, OnScreenLoaded);
        // The network has been there since the login.
        ZVMultiplayerManager.OnNetworkEventCall.Add(OnNetworkEvent);
        ZVMultiplayerManager.Init(connectToServerOnInit: true);
        if (ZVMultiplayerManager.mIsInLobby) OnJoiningLobby();
    }

    public override void DeInit()
    {
        base.DeInit();
        ZVMultiplayerManager.OnNetworkEventCall.Remove(OnNetworkEvent);
        LeaveRoom();
        mTurnManager.DeInit();
        if (mUITurnbased) mUITurnbased.Object.Destroy();
    }

    public void OnJoiningLobby() => ZVMultiplayerManager.JoinOrCreateRoom(new() { [ZVMultiplayerRoomProperty.SkillLevel] = LobbyLevel }, 2, isOpen: true, isVisible: true);

    public void OnConnectedToServer() => ZVMultiplayerManager.JoinLobby("", "");

    public void OnConnectionLost(object cause) => Leave();

    public void OnJoinRoomfailed() => Leave();

    /// <summary>Who leaves has lost.</summary>
    protected override void OnFrame()
    {
        if (!isRunning || !PlayerManager.Players.Exists(static player => !player.IsLocal && player.HasLeft)) return;
        if (mUITurnbased && mTurnManager.Turn > 0) mUITurnbased.End("youWin");
        else Leave();
    }

    protected override void OnQuitting()
    {
        if (!isRunning) return;
        LeaveRoom();
        RoomNetwork.Client.Disconnect();
    }

    /// <summary>Without a word the other one would wait as for somebody whose line is down.</summary>
    private static void LeaveRoom()
    {
        if (ZVPhotonPlayer.CanReachRoom && ZVPhotonPlayer.LocalPlayer is var player && player) player.pStatus = Player.Status.Exited;
        if (ZVMultiplayerManager.pIsInRoom) ZVMultiplayerManager.LeaveRoom();
    }

    private void Leave() => fsm.ChangeState(States.MainMenu);

    private void OnNetworkEvent(ZVNetworkEventCode code, object[] arguments)
    {
        // Then the match is on its way, and the sign soon gone.
        if (mUITurnbased && code != ZVNetworkEventCode.OtherPlayerConnected) mUITurnbased._ConnectionState.Text = code.ToString();
        ((INetworkManagerCallbacks)this).OnNetworkEventCallback(code, arguments);
    }

    private void OnScreenLoaded(SceneObject template)
    {
        if (!template) Log.Error("Failed to load bundle" + TurnbasedUIPath);
        else if (isRunning)
        {
            mUITurnbased = template.Clone(GuiManager.Instance._Root).Get<UITurnbased>();
            mUITurnbased.OnLeave = Leave;
            mUITurnbased.Follow(mTurnManager);
        }
    }
}
