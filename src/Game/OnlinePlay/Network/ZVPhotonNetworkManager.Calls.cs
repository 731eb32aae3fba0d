using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>What the games of a room say to each other as a whole, and the log.</summary>
public sealed partial class ZVPhotonNetworkManager
{
    private const string LogPrefix = "ZVPhotonNetwork: ";

    private NetworkView mPhotonView;

    private string PlayerMetaInfo => $"UTC: {pRoomTime}, Log {ZVPhotonPlayer.LocalPlayer}:";

    public void SendDataToOthers(string key, object value) =>
        mPhotonView.Call(nameof(DataReceivedFromOther), CallTarget.Others, isBuffered: false, new Dictionary<string, object> { [key] = value });

    /// <summary>Calls a method of this object in the games of the room.</summary>
    public void FireRPC(string methodName, CallTarget target, params object[] parameters) => mPhotonView.Call(methodName, target, isBuffered: false, parameters);

    public void MasterLog(string message, string prefix)
    {
        if (pIsMaster) mPhotonView.Call(nameof(RPCVitalNetworkLog), CallTarget.All, isBuffered: true, $"{PlayerMetaInfo}[*Master Log] {message}", prefix);
    }

    /// <summary>Once a match has begun there is no way to end it: who is about to lose would get his stake back.</summary>
    [Callable]
    private void RPCForceLeaveRoom()
    {
        if (NetworkView.CurrentCall.IsFromMaster && Scenes.FindFirst<ZVGameManagerBase>() is not { HasBegun: true }) ZVMultiplayerManager.LeaveRoom(hasWaitedInVain: true);
    }

    [Callable]
    private void DataReceivedFromOther(Dictionary<string, object> data) => Raise(ZVNetworkEventCode.OnRecievingDataFromOthers, data);

    [Callable]
    private void RPCVitalNetworkLog(string message, string prefix) => LogVital(message, prefix);

    private static void LogVital(string message, string prefix = null) => Engine.Log.Message((string.IsNullOrEmpty(prefix) ? LogPrefix : prefix) + message);

    private static void LogError(string message) => Engine.Log.Error(LogPrefix + message);
}
