using System.Collections;

namespace Ostrelle.Game;

/// <summary>Waits for the next heartbeat of another player's game and tells when it fails, and once, when it is back.</summary>
public sealed class BeatInfo
{
    private readonly Component mParent;
    private readonly Action<BeatInfo> mBeatFailed;
    private readonly Action<BeatInfo> mBeatRevived;
    private readonly string mDebugMetaInfo;
    private Routine mHeartBeatFailTimerRoutine;
    private bool mWasRevivedPreviously;

    /// <summary>By the room's clock, as the next one is; the device's is that of the same moment.</summary>
    private DateTime mLastReceivedBeat;
    private DateTime mLastRecievedDeviceTime;
    private DateTime mPredictedHeartBeat;

    /// <param name="firstWindow">Seconds until the first beat is due.</param>
    public BeatInfo(
        Component parent, int id, Action<BeatInfo> onFailed, Action<BeatInfo> onRevived, float firstWindow, DateTime lastBeat,
        float latencyMargin, bool startsMissed, string metaInfo)
    {
        (mParent, ID, mBeatFailed, mBeatRevived, mDebugMetaInfo) = (parent, id, onFailed, onRevived, metaInfo);
        StartTimer(lastBeat, lastBeat.AddSeconds(firstWindow), latencyMargin);
        pHasMissed = startsMissed;
        ZVDebug.Log(Mask.Networking, $"{this} is listened for");
    }

    /// <summary>The other's actor.</summary>
    public int ID { get; }

    /// <summary>The last beat that was expected has not come.</summary>
    public bool pHasMissed { get; set; }

    /// <summary>How late a beat may be, in seconds, as its sender says.</summary>
    public float LatencyMargin { get; private set; }

    /// <summary>The room's time, as far as the last beat told it.</summary>
    public DateTime pRoomTime => Clock.UtcNow.AddSeconds(-pTimeDifference);

    /// <summary>How long ago the beat that was expected should have come at the latest; below 0 as long as it may still come.</summary>
    public TimeSpan GetTimeElapsedSinceMiss() => pRoomTime - mPredictedHeartBeat.AddSeconds(LatencyMargin);

    private double pTimeDifference => (mLastRecievedDeviceTime - mLastReceivedBeat).TotalSeconds;

    public void StartTimer(DateTime lastBeat, DateTime nextBeat, float latencyMargin)
    {
        StopTimer();
        if (pHasMissed && !mWasRevivedPreviously)
        {
            ZVDebug.Log(Mask.Networking, $"{this} revived");
            mBeatRevived?.Invoke(this);
            (pHasMissed, mWasRevivedPreviously) = (false, true);
        }
        (mLastReceivedBeat, mLastRecievedDeviceTime, mPredictedHeartBeat, LatencyMargin) = (lastBeat, Clock.UtcNow, nextBeat, latencyMargin);
        mHeartBeatFailTimerRoutine = mParent.StartRoutine(FailAfter(latencyMargin + (float)(nextBeat - lastBeat).TotalSeconds));
    }

    public void StopTimer()
    {
        mParent.StopRoutine(mHeartBeatFailTimerRoutine);
        mHeartBeatFailTimerRoutine = null;
    }

    public override string ToString() => $"Beat Info [Meta: {mDebugMetaInfo}], ID {ID}";

    private IEnumerator FailAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        ZVDebug.Log(Mask.Networking, $"{this} failed after {seconds} sec");
        mBeatFailed(this);
        pHasMissed = true;
    }
}
