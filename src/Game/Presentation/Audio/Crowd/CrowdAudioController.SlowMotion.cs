using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// While the kicker waits for the flick the stadium's sound slows down; it winds up again with the finger and is itself
/// when the foot meets the ball. Before the last kick it falls silent instead.
/// </summary>
public sealed partial class CrowdAudioController
{
    private const float LowestPitch = 0.3f;
    private const float SlowingDelay = 0.5f;
    private const float SlowingTime = 1;
    private const float SilencingTime = 0.15f;
    private const string EndSound = "FireworksExplode";

    public float bulletTimeAudioScale = 0.45f;

    private float currentPitch = 1;

    /// <summary>The finger has caught up with the slowed sound and leads it from then on.</summary>
    private bool reachedCurrentPitch;

    private bool isSilent;
    private Routine slowing;

    public void StartBulletTimeAudio()
    {
        reachedCurrentPitch = false;
        if (!place) place = Scenes.FindFirst<PlaceSound>();
        StopRoutine(slowing);
        slowing = StartRoutine(SlowDown());
    }

    public void StopBulletTimeAudio()
    {
        StopRoutine(slowing);
        AudioController.PlaySFX(EndSound);
    }

    /// <param name="pitch">How far the flick has come; 1 is the kick.</param>
    public void UpdateCrowdPitch(float pitch)
    {
        Silence(CrowdMood.IsLastKick && pitch is > 0 and < 1);
        reachedCurrentPitch |= pitch >= currentPitch;
        if (reachedCurrentPitch) StopRoutine(slowing);
        SetPitch(Math.Clamp(reachedCurrentPitch ? pitch : currentPitch, LowestPitch, 1));
    }

    /// <summary>A held breath makes the kick and the cheer after it twice as large; what is left is the place around the stands.</summary>
    private void Silence(bool isOn)
    {
        if (isSilent == isOn) return;
        isSilent = isOn;
        if (isOn) AudioController.Stop(CrowdVoice.ClapIn);
        foreach (var source in (SoundSource[])[lowDroneObject, highDroneObject, song])
            if (source) (source.IsMuted, source.Glide) = (isOn, isOn ? SilencingTime : FadingTime);
    }

    private IEnumerator SlowDown()
    {
        var steps = SlowingTime / Clock.StepLength;
        var step = (bulletTimeAudioScale - currentPitch) / steps;
        yield return Wait.Seconds(SlowingDelay);
        for (var i = 0; i < (int)steps; i++)
        {
            SetPitch(currentPitch + step);
            yield return null;
        }
        SetPitch(bulletTimeAudioScale);
    }

    private void SetPitch(float pitch)
    {
        currentPitch = pitch;
        if (place) place.Pitch = pitch;
        if (lowDroneObject) lowDroneObject.Pitch = pitch;
        if (highDroneObject) highDroneObject.Pitch = pitch;
        foreach (var (source, clip) in oneOffSounds)
            if (source && source.Clip == clip) source.Pitch = pitch;
    }
}
