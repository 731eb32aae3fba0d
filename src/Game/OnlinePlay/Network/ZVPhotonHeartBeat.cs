/*
 * Each game announces its next beat through Broadcast, and the receiving game restarts a BeatInfo
 * timer for the sender through Take. A player has one such timer, for the master; when it runs
 * out, he may ask for the master's role. The master has one for each other member, and a miss or a
 * revival starts or stops that player's out of focus simulation. Init has to come before the rest,
 * since routines, clock and roles all come from the manager.
 */
using System.Collections;
using System.Globalization;
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>
/// Lets master and players listen for each other's heartbeats, so that a silent player is out of focus and a silent master is
/// replaced. Ready to <see cref="Run"/>, but nobody starts it: the server of the rooms notices by itself who is away.
/// </summary>
public sealed class ZVPhotonHeartBeat : BaseBehaviour
{
    /// <summary>A new listener gives the other's game time to start its own.</summary>
    private const float FirstWindow = 25;

    /// <summary>
    /// Holds at most one listener for each actor, because AddMasterListener looks before it adds.
    /// </summary>
    private readonly List<BeatInfo> mMasterListeners = [];
    private float mLatencyOffset;
    private NetworkView mPhotonView;
    private ZVPhotonNetworkManager mParent;
    private Routine mBroadcasterMasterHeartBeat;
    private Routine mBroadcasterClientHeartBeat;
    private BeatInfo mClientListener;
    private Routine mMasterSwitchCoroutine;
    private DateTime mLastMasterOutOfFocus;

    /// <summary>When the master was last missed, by the room's clock.</summary>
    public DateTime pLastMasterOutOfFocus => mLastMasterOutOfFocus;

    /// <summary>The wait for the master's next beat; none in the master's own game.</summary>
    public BeatInfo ClientListener => mClientListener;

    /// <summary>
    /// Read anew at each use, but a running Broadcast keeps the interval that it was started with.
    /// </summary>
    private static float pMasterHeartBeatInterval => GameDataConfig.GetFloat("MasterHeartBeatIntervalSec", 2);

    private static float pClientHeartBeatInterval => GameDataConfig.GetFloat("ClientHeartBeatIntervalSec", 3);

    /// <summary>
    /// Goes out with each beat, so the receiver waits by the sender's margin: 2 seconds by default
    /// and an offset of 0.5 make 2.5.
    /// </summary>
    private float pLatencyMargin => GameDataConfig.GetFloat("MinHeartBeatLatency", 2) + mLatencyOffset;

    public void Init(ZVPhotonNetworkManager parent, NetworkView view) => (mParent, mPhotonView) = (parent, view);

    /// <summary>
    /// Counts from the next beat sent or the next listener made; a timer that is already running
    /// keeps its margin.
    /// </summary>
    public void SetOffsetLatency(float latency) => mLatencyOffset = latency;

    public void Run(bool master)
    {
        // A second run would otherwise overwrite the routine's field, and the first broadcaster
        // could no longer be stopped.
        Stop();
        // The routines belong to the manager, so Stop has to end them there too. The master's
        // beats go to all others, a player's beats to the master alone.
        if (master) mBroadcasterMasterHeartBeat = mParent.StartRoutine(Broadcast(nameof(OnListeningMasterHeartBeat), CallTarget.Others, asMaster: true, pMasterHeartBeatInterval));
        else mBroadcasterClientHeartBeat = mParent.StartRoutine(Broadcast(nameof(OnListeningClientHeartBeat), CallTarget.Master, asMaster: false, pClientHeartBeatInterval));
        GenerateDefaultBeatInfosFor(master);
    }

    public void Stop()
    {
        DestroyListeners();
        mParent.StopRoutine(mBroadcasterMasterHeartBeat);
        mParent.StopRoutine(mBroadcasterClientHeartBeat);
    }

    /// <summary>The roles have changed: others are to be listened for.</summary>
    public void ResetBeatInfosAs(bool master)
    {
        // The timers of the old role must end first, or they would still report misses.
        DestroyListeners();
        GenerateDefaultBeatInfosFor(master);
    }

    public void ResetMasterLastOutOfFocus() => mLastMasterOutOfFocus = default;

    /// <summary>
    /// Expects the old listeners to be gone: a new client listener replaces the field without
    /// stopping the timer of the one before. Without a room the master gets no listeners.
    /// </summary>
    public void GenerateDefaultBeatInfosFor(bool master)
    {
        if (!master)
            mClientListener = Listen(mParent.pMasterPhotonID, OnMasterMissingBeat, null, pMasterHeartBeatInterval, startsMissed: false, "Client Listener");
        else
            foreach (var player in RoomNetwork.Client.Room?.Players ?? [])
                if (!player.IsLocal) AddMasterListener(player.Actor);
    }

    public void AddMasterListener(int actor)
    {
        if (GetMasterListenerFor(actor) is not null) return;
        // OnMasterSwitched has treated the old master as out of reach, so his listener starts as
        // missed.
        var wasMaster = actor == mParent.GetPreviousMasterPhotonId();
        mMasterListeners.Add(Listen(actor, OnClientMissingBeat, OnClientBeatRevived, pClientHeartBeatInterval, wasMaster, "Master Listener"));
    }

    public void RemoveMasterListenerFor(int actor)
    {
        // The timer is stopped before the entry goes, since nobody could reach it afterwards. An
        // unknown actor changes nothing.
        GetMasterListenerFor(actor)?.StopTimer();
        mMasterListeners.RemoveAll(listener => listener.ID == actor);
    }

    public BeatInfo GetMasterListenerFor(int actor) => mMasterListeners.Find(listener => listener.ID == actor);

    /// <summary>
    /// Whether the beat counts depends on the call's own sender being master, not on the actor that
    /// comes along.
    /// </summary>
    [Callable]
    public void OnListeningMasterHeartBeat(string nextBeat, float latencyMargin, int actor)
    {
        if (!mParent.pIsMaster && NetworkView.CurrentCall.IsFromMaster) Take(mClientListener, nextBeat, latencyMargin);
    }

    /// <summary>
    /// The actor must be the sender of the call, so that nobody's beat restarts the timer of
    /// another player.
    /// </summary>
    [Callable]
    public void OnListeningClientHeartBeat(string nextBeat, float latencyMargin, int actor)
    {
        if (mParent.pIsMaster && actor == NetworkView.CurrentCall.Sender.Actor && !NetworkView.CurrentCall.Sender.IsLocal)
            Take(GetMasterListenerFor(actor), nextBeat, latencyMargin);
    }

    /// <summary>How far two places of a ring are apart, x being the higher one.</summary>
    internal static int Dist(int x, int y, int n) => Math.Min(x - y, y + n - x + 1);

    /// <summary>The old master's neighbours ask at once.</summary>
    internal static bool CanRequestMasterSwitch(int playerIndex, int masterIndex, int lastIndex, float latency) =>
        (Dist(Math.Max(playerIndex, masterIndex), Math.Min(playerIndex, masterIndex), lastIndex) - 1) * latency == 0;

    /// <summary>
    /// With the default intervals the first beat of a player is given 28 seconds (3 + 25), that of
    /// the master 27 (2 + 25). After that, each beat names the time of the next.
    /// </summary>
    private BeatInfo Listen(int actor, Action<BeatInfo> onFailed, Action<BeatInfo> onRevived, float interval, bool startsMissed, string meta) =>
        new(mParent, actor, onFailed, onRevived, interval + FirstWindow, mParent.pRoomTime, pLatencyMargin, startsMissed, meta);

    private void DestroyListeners()
    {
        mClientListener?.StopTimer();
        mClientListener = null;
        foreach (var listener in mMasterListeners) listener.StopTimer();
        mMasterListeners.Clear();
    }

    /// <summary>
    /// Runs until it is stopped. While there is no room, or this game has the other role, it sends
    /// nothing and looks again in the next frame.
    /// </summary>
    private IEnumerator Broadcast(string method, CallTarget target, bool asMaster, float interval)
    {
        while (true)
        {
            if (RoomNetwork.Client.Room is { } room && mParent.pIsMaster == asMaster)
            {
                // The due time is by the room's clock, not the device's: a beat sent at 12:00:00
                // with an interval of 3 says 12:00:03. The invariant round-trip format lets Take
                // read it whatever the culture of either game.
                var next = mParent.pRoomTime.AddSeconds(interval).ToString("O", CultureInfo.InvariantCulture);
                // Not buffered, because a due time that has passed is of no use to somebody who
                // joins later.
                mPhotonView.Call(method, target, isBuffered: false, next, pLatencyMargin, room.Local.Actor);
                yield return Wait.RealSeconds(interval);
            }
            // Without this the loop would never give control back while there is nothing to send.
            yield return null;
        }
    }

    /// <summary>
    /// With no listener for the sender, or a time that can't be read, nothing is restarted and a
    /// timer under way runs on.
    /// </summary>
    private void Take(BeatInfo listener, string nextBeat, float latencyMargin)
    {
        if (listener is not null && DateTime.TryParse(nextBeat, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var next))
            listener.StartTimer(mParent.pRoomTime, next, latencyMargin);
    }

    private void OnMasterMissingBeat(BeatInfo beat)
    {
        if (mParent.pIsMaster) return;
        // A request still under way is replaced, so that there is one at a time.
        mParent.StopRoutine(mMasterSwitchCoroutine);
        mLastMasterOutOfFocus = mParent.pRoomTime;
        mMasterSwitchCoroutine = mParent.StartRoutine(SwitchMaster(beat.LatencyMargin));
    }

    private void OnClientMissingBeat(BeatInfo beat)
    {
        var player = ZVPhotonPlayer.GetPlayerWithPhotonID(beat.ID);
        // Only a player without a status is changed; one who is out of focus already keeps his
        // earlier time stamp.
        if (!mParent.pIsMaster || !player || player.pAppStatus != Player.AppStatus.None) return;
        // The margin counts as time away: with 2 seconds, a miss noticed at 12:00:10 is stamped
        // 12:00:08.
        var focusLost = mParent.pRoomTime.AddSeconds(-beat.LatencyMargin);
        mParent.MasterLog($"UTC:{mParent.pRoomTime}, client beat missed for {player}, forced status change to out of focus, with time stamp: {focusLost}", "");
        player.StartOutOfFocusSimulation(focusLost);
    }

    private void OnClientBeatRevived(BeatInfo beat)
    {
        var player = ZVPhotonPlayer.GetPlayerWithPhotonID(beat.ID);
        // Any status other than out of focus has another cause, and a beat doesn't end it.
        if (!mParent.pIsMaster || !player || player.pAppStatus != Player.AppStatus.OutOfFocus) return;
        mParent.MasterLog($"UTC:{mParent.pRoomTime}, client beat revived for {player}, stopping out of focus counter", "");
        player.StopOutOfFocusSimulation();
    }

    /// <summary>
    /// Does nothing if this game has become master or has lost its room. When the switch succeeds,
    /// the manager's OnMasterSwitched writes the new master's actor into the room's properties.
    /// </summary>
    private IEnumerator SwitchMaster(float latencyMargin)
    {
        var room = RoomNetwork.Client.Room;
        if (!mParent.pIsMaster && room is not null && CanRequestMasterSwitch(room.Local.Actor, mParent.pMasterPhotonID, room.Players.Count - 1, latencyMargin))
        {
            RoomNetwork.Client.SetMaster(room.Local);
        }
        yield return null;
    }
}
