using System.Collections;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>
/// Who can be reached. Only the master acts on it: a player who has gone is out of focus until he is back or his time is over.
/// </summary>
public sealed partial class ZVPhotonNetworkManager
{
    private static readonly Wait betweenLooks = Wait.RealSeconds(0.25f);

    /// <summary>What has been reported of each actor: whether he was inactive.</summary>
    private readonly Dictionary<int, bool> reported = [];
    private int mPrevMasterPhotonId = -1;
    private Routine mActivityMonitor;

    /// <summary>The master's actor; -1 if it isn't known.</summary>
    public int pMasterPhotonID
    {
        get => pRoomProperties.GetValueOrDefault(ZVMultiplayerRoomProperty.MasterID) as int? ?? -1;
        set => SetRoomProperty(ZVMultiplayerRoomProperty.MasterID, value);
    }

    public int pMasterID => ZVPhotonPlayer.GetPlayerWithPhotonID(pMasterPhotonID) is var master && master ? master.ID : -1;

    public int GetPreviousMasterPhotonId() => mPrevMasterPhotonId;

    public override void OnPlayerEntered(RoomPlayer player)
    {
        ZVDebug.Log(Mask.Networking, $"Connected: {player}");
        Raise(ZVNetworkEventCode.OtherPlayerConnected, player);
    }

    public override void OnMasterSwitched(RoomPlayer master)
    {
        if (pIsMaster)
        {
            mPrevMasterPhotonId = pMasterPhotonID;
            pMasterPhotonID = master.Actor;
            PlayerNotReachableViaPhoton(mPrevMasterPhotonId);
            TakeOverWatch();
        }
        ZVDebug.Log(Mask.Networking, $"Master switched to {master}");
    }

    public void OnPhotonPlayerActivityChanged(RoomPlayer player)
    {
        ZVDebug.Log(Mask.Networking, $"Activity changed: {player}");
        if (player.IsInactive) PlayerNotReachableViaPhoton(player.Actor);
        else if (pIsMaster && ZVPhotonPlayer.GetPlayerWithPhotonID(player.Actor) is var back && back) back.StopOutOfFocusSimulation();
    }

    /// <summary>The old master may be this game, which has just come back to its room.</summary>
    public void PlayerNotReachableViaPhoton(int actorNumber)
    {
        var player = ZVPhotonPlayer.GetPlayerWithPhotonID(actorNumber);
        ZVDebug.Log(Mask.Networking, $"Player not reachable: {actorNumber}");
        if (player && !player.IsLocal && pIsMaster) player.StartOutOfFocusSimulation(pRoomTime);
    }

    public void OnPlayerDisconnectedPermanently(Player player)
    {
        if (player.IsLocal)
        {
            mJoinCount = 0;
            mRoomStartTime = -1;
            return;
        }
        ZVDebug.Log(Mask.Networking, $"Player Disconnected Permanently: {player}");
        Raise(ZVNetworkEventCode.OtherPlayerDisconnected, player);
    }

    /// <summary>Whom the old master had reported is unknown here: everybody is reported again.</summary>
    private void TakeOverWatch() => reported.Clear();

    private void WatchActivity()
    {
        StopWatchingActivity();
        reported.Clear();
        mActivityMonitor = StartRoutine(MonitorActivity());
    }

    private void StopWatchingActivity()
    {
        StopRoutine(mActivityMonitor);
        mActivityMonitor = null;
    }

    private IEnumerator MonitorActivity()
    {
        while (true)
        {
            var players = Client.Room?.Players;
            for (var i = 0; i < players?.Count; i++)
            {
                var player = players[i];
                if (reported.TryGetValue(player.Actor, out var wasInactive) && wasInactive == player.IsInactive) continue;
                reported[player.Actor] = player.IsInactive;
                OnPhotonPlayerActivityChanged(player);
            }
            yield return betweenLooks;
        }
    }
}
