using System.Collections;

namespace Ostrelle.Game;

/// <summary>The flight into the stadium.</summary>
public sealed partial class FieldCameraController
{
    private const float Arrived = 0.99998f;

    /// <summary>For authors: a flight's two points as objects that can be moved about.</summary>
    [Optional] public Transform m_debugMatchIntroKeyframe0;
    [Optional] public Transform m_debugMatchIntroKeyframe1;

    /// <summary>Puts the camera where a city's flight begins.</summary>
    public void SetupCamera(int stage)
    {
        if (stage == (int)Stage.FTUE) stage = CommonStage;
        if (stage >= m_stageCameraRecords.Count) return;
        var start = m_stageCameraRecords[stage].matchIntroKeyframes[0];
        transform.SetWorldPose(start.position, start.rotation);
    }

    /// <summary>Puts the two objects where the points of a city's flight are.</summary>
    public void PushToDebugMatchIntroKeyframes(int stage)
    {
        foreach (var (handle, point) in PairHandles(stage)) handle.SetWorldPose(point.position, point.rotation);
    }

    /// <summary>The flight goes by where the two objects are now.</summary>
    public void PullFromDebugMatchIntroKeyframes(int stage)
    {
        foreach (var (handle, point) in PairHandles(stage)) (point.position, point.rotation) = (handle.Position, handle.Rotation);
    }

    private IEnumerable<(Transform Handle, Keyframe Point)> PairHandles(int stage)
    {
        if (stage == (int)Stage.FTUE) yield break;
        var points = m_stageCameraRecords[stage].matchIntroKeyframes;
        if (m_debugMatchIntroKeyframe0) yield return (m_debugMatchIntroKeyframe0, points[0]);
        if (m_debugMatchIntroKeyframe1) yield return (m_debugMatchIntroKeyframe1, points[1]);
    }

    private void StartMatchIntro(int stage)
    {
        if (stage is (int)Stage.FTUE or (int)Stage.Career) stage = CommonStage;
        Object.SetActive(true);
        intro = StartRoutine(MatchIntro(stage));
    }

    /// <summary>The flight ends at the kicker, who may still be running up: its last point moves with him.</summary>
    private IEnumerator MatchIntro(int stage)
    {
        mState = State.MatchIntro;
        if (stage < m_stageCameraRecords.Count)
        {
            var record = m_stageCameraRecords[stage];
            var (start, middle) = (record.matchIntroKeyframes[0].rotation, record.matchIntroKeyframes[1].rotation);
            for (var time = 0f; record.matchIntroDuration > 0 && time < 1;)
            {
                time = Math.Min(time + Clock.Delta / record.matchIntroDuration, 1);
                var share = record.Ease(time);
                if (share >= Arrived) break;
                var (position, rotation) = KickCameraPose();
                transform.SetWorldPose(
                    record.PlaceAt(share, position),
                    Quaternion.Slerp(Quaternion.Slerp(start, middle, share), Quaternion.Slerp(middle, rotation, share), share));
                yield return null;
            }
        }
        SetState(State.PreKickUnlocked);
    }
}
