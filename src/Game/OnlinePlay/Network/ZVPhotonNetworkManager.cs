using System.Collections;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>
/// The game's network: keeps it connected, brings it back into its room when the line broke, and turns what the rooms tell
/// into the game's events. This part is about the connection.
/// </summary>
public sealed partial class ZVPhotonNetworkManager : RoomBehaviour
{
    /// <summary>In the background the connection is kept for so long.</summary>
    private static readonly TimeSpan timeInBackground = TimeSpan.FromSeconds(0.25);

    private static readonly Wait second = Wait.Seconds(1);

    /// <summary>Giving up after the last attempt shows no popup.</summary>
    public bool DisableConnectingPopup = true;

    private bool mIsInPrivateRoom;
    private int mPrevRRC;
    private int mJoinCount;
    private int mRetryAttempt;
    private bool canShowConnectionRetryPopUp = true;
    private bool istryingtoconnectpopdisplayed;

    /// <summary>The room to go back to.</summary>
    private string mLastRoomName;

    /// <summary>When the game was last paused inside a room, or lost the internet.</summary>
    private DateTime mLastOutOfFocus;
    private string mLastDisconnectCause;
    private Routine mUpdateRRCCount;
    private Routine RetryConnection;

    /// <summary>All attempts have failed, though the internet is there. Whoever asks for a connection doesn't wait for its end.</summary>
    private Routine resting;
    private ZVPhotonHeartBeat mHeartBeat;
    private double connectedAt = double.MinValue;
    private ITimer hangUp;

    public bool pIsConnected => Client.IsConnected;

    public string pConnectionState => Client.State;

    public double pServerTicks => Client.Time;

    public int pPlayerTtl => mIsInPrivateRoom ? GameDataConfig.GetInt("PvtPlayerTtlmsec", 300000) : GameDataConfig.GetInt("PlayerTtlmsec", 25000);

    public int pRoomTtl => mIsInPrivateRoom ? GameDataConfig.GetInt("PvtRoomTtlmsec", 300000) : GameDataConfig.GetInt("RoomTtlmsec", 20000);

    private int pCurrentRRC => pIsConnected ? Client.Resent : 0;

    private int pRRCDelta => Math.Max(0, pCurrentRRC - mPrevRRC);

    private static float RetryWait => GameDataConfig.GetFloat("RetryWait", 5);

    /// <summary>Two games of the same player, who push each other out, must not do so all the time.</summary>
    private bool hasJustConnected => Clock.PreciseRealTime - connectedAt < RetryWait;

    private static RoomClient Client => RoomNetwork.Client;

    public bool pHasRoom => HasRoom || Client.IsJoining;

    /// <summary>The player is in a room, or was when the line broke.</summary>
    private bool HasRoom => !string.IsNullOrEmpty(mLastRoomName);

    public void Init(bool connectToServerOnInit)
    {
        ConnectivityMonitor.OnInternetStateChange.AddOnce(OnInternetStateChange);
        if (connectToServerOnInit) ConnectToServer(isSilent: true);
        mRoomOptionsTriedToJoin = new RoomOptions();
        RunNetworkQualityMonitor(true);
        PlayerManager.OnPlayerDisconnectingPermanently.AddOnce(OnPlayerDisconnectedPermanently);
    }

    /// <summary>The lost connection is made again, as any other.</summary>
    public void ReInit()
    {
        if (pIsConnected) Client.Disconnect();
    }

    public void ConnectToServer() => ConnectToServer(isSilent: false);

    public void ConnectToServer(bool isSilent)
    {
        if (pIsConnected || Client.IsConnecting || RetryConnection is not null) return;
        StopRoutine(resting);
        if (!mIsInPrivateRoom && mRetryAttempt >= GameDataConfig.GetInt("RetryLimit", 5)) GiveUp();
        else RetryConnection = StartRoutine(Connect(mRetryAttempt == 0 && !hasJustConnected ? 0 : RetryWait, isSilent));
    }

    public void AllowRetryConnectionMessageBox(bool state) => canShowConnectionRetryPopUp = state;

    public void SetHeartBeatLatency(float latency) => mHeartBeat.SetOffsetLatency(latency);

    public void SetPlayerName(string name) => Client.Rename(name);

    public void FetchFriendsStatus(string[] ids) => Client.FindFriends(ids);

    /// <summary>While it rests, all that has to be asked for again adds up.</summary>
    public void RunNetworkQualityMonitor(bool run)
    {
        if (run) mUpdateRRCCount ??= StartRoutine(WatchQuality());
        else
        {
            mPrevRRC = pCurrentRRC;
            StopRoutine(mUpdateRRCCount);
            mUpdateRRCCount = null;
        }
    }

    /// <summary>By the seconds that an answer takes, and half a second for each that had to be asked for again. After five of them the line counts as broken.</summary>
    public ZVMultiplayerManager.NetworkQuality GetNetworkQuality() =>
        (Client.Delay + 0.5f * pRRCDelta) switch
        {
            > 2.5 => ZVMultiplayerManager.NetworkQuality.VeryBad,
            > 1.2 => ZVMultiplayerManager.NetworkQuality.Bad,
            > 0.5 => ZVMultiplayerManager.NetworkQuality.Poor,
            _ => ZVMultiplayerManager.NetworkQuality.Good,
        };

    public override void OnConnected()
    {
        if (!mPhotonView)
        {
            mPhotonView = Object.Add<NetworkView>();
            mPhotonView.ViewId = ViewIds.Game;
            Object.Add<NetworkObjects>();
        }
        if (!mHeartBeat)
        {
            mHeartBeat = Object.Add<ZVPhotonHeartBeat>();
            mHeartBeat.Init(this, mPhotonView);
        }
        connectedAt = Clock.PreciseRealTime;
        Raise(ZVNetworkEventCode.InitComplete);
    }

    public override void OnConnectedToMaster()
    {
        if (!HasRoom)
        {
            MatchStake.ClearDoubt();
            JoinLobby(null);
            ShowConnectionRetryPopUp(false);
        }
        else
        {
            LogVital("Trying to rejoin last know room: " + mLastRoomName);
            Client.Rejoin(mLastRoomName);
        }
        mRetryAttempt = 0;
        ZVMultiplayerManager.OnNetworkEventCall.Raise(ZVNetworkEventCode.ConnectedToServer, null);
    }

    public override void OnLostServerKnown()
    {
        if (!HasRoom) MatchStake.ClearDoubt();
    }

    public override void OnConnectFailed(string cause)
    {
        LogVital("Failed to connect: " + cause);
        mLastDisconnectCause = cause;
        ConnectToServer(isSilent: false);
    }

    public override void OnDisconnected()
    {
        LogVital("Disconnected");
        mLastDisconnectCause = Client.Dismissal ?? "Disconnected by the server";
        if (mLastOutOfFocus != default && (Clock.LocalNow - mLastOutOfFocus).TotalMilliseconds >= pPlayerTtl)
        {
            CancelRejoin();
            mLastOutOfFocus = default;
        }
        ConnectToServer(isSilent: false);
    }

    protected override void OnPauseChanged(bool paused)
    {
        hangUp?.Dispose();
        if (!paused) return;
        if (pIsInRoom) mLastOutOfFocus = Clock.LocalNow;
        // No frames come any more, so the others must not wait for this player.
        hangUp = Clock.Device.CreateTimer(static _ => Client.Disconnect(), null, timeInBackground, Timeout.InfiniteTimeSpan);
    }

    private void OnInternetStateChange(bool isAvailable)
    {
        if (!isAvailable) mLastOutOfFocus = Clock.LocalNow;
        // The line has held meanwhile, so he was never away.
        else if (pIsConnected) mLastOutOfFocus = default;
        else ConnectToServer(isSilent: false);
    }

    private void GiveUp()
    {
        ZVDebug.LogError("All retry attempts failed");
        mRetryAttempt = 0;
        ShowConnectionLostPopUp(!DisableConnectingPopup && HasRoom);
        CancelRejoin();
        Raise(ZVNetworkEventCode.ConnectionLost, mLastDisconnectCause);
        // Without the internet it begins anew when that is back.
        if (RetryConnection is null && ConnectivityMonitor.pIsInternetAvailable) resting = StartRoutine(Rest());
    }

    /// <summary>After an outage all games come back: each has a time of its own.</summary>
    private IEnumerator Rest()
    {
        yield return new ZVWaitForSecondsRealtime(RetryWait * Chance.Range(3f, 12f));
        ConnectToServer(isSilent: true);
    }

    private IEnumerator Connect(float wait, bool isSilent)
    {
        ShowConnectionRetryPopUp(!isSilent);
        yield return new ZVWaitForSecondsRealtime(wait);
        mRetryAttempt++;
        LogVital("Connecting, attempt " + mRetryAttempt);
        RetryConnection = null;
        RoomNetwork.Connect();
    }

    /// <summary>The match that waits for its room hears that it is lost.</summary>
    private void CancelRejoin()
    {
        LogVital("Last room name " + mLastRoomName);
        if (!HasRoom) return;
        LogVital("Cancelling rejoin");
        mLastRoomName = null;
        Raise(ZVNetworkEventCode.JoinRoomFailed);
    }

    private IEnumerator WatchQuality()
    {
        while (true)
        {
            yield return second;
            mPrevRRC = pCurrentRRC;
        }
    }

    /// <summary>Only who is thrown out of a room has to wait; in the menus the line comes back by itself.</summary>
    private void ShowConnectionRetryPopUp(bool show)
    {
        if (show && (!canShowConnectionRetryPopUp || !HasRoom)) return;
        if (show != istryingtoconnectpopdisplayed)
        {
            if (show) GuiManager.ShowTransitionPanel("dialog_network_connection_retry_inprogress_message");
            else UiLoadingCursor.Show(false);
        }
        istryingtoconnectpopdisplayed = show;
    }

    private void ShowConnectionLostPopUp(bool show)
    {
        ShowConnectionRetryPopUp(false);
        if (show && GuiManager.HasInstance() && GuiManager.Instance.popupPanel)
            GuiManager.Instance.popupPanel.ShowPanel(new PopupData { title = "no_internet", message = "no_net_desc", okayText = "ok", showOk = true }, localize: true);
    }

    private static void Raise(ZVNetworkEventCode code, params object[] arguments) => ZVMultiplayerManager.OnNetworkEventCall.Raise(code, arguments);
}
