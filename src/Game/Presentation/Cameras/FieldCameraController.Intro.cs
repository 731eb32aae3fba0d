using System.Collections;

namespace Ostrelle.Game;

/// <summary>The flight into the stadium.</summary>
public sealed partial class FieldCameraController
{
    private const float Arrived = 0.99998f;

    /// <summary>Puts the camera where a city's flight begins.</summary>
    public void SetupCamera(int stage)
    {
        if (stage == (int)Stage.FTUE) stage = CommonStage;
        if (stage >= m_stageCameraRecords.Count) return;
        var start = m_stageCameraRecords[stage].matchIntroKeyframes[0];
        transform.SetWorldPose(start.position, start.rotation);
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
