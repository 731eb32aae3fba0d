/*
 * Holds the state that a track's routine polls, and passes on the mute and volume signals of
 * AudioManager that concern its track. Play, Pause, Stop and Cancel only set the state; the
 * routine does the work on the source. Subclasses override the empty hooks to act on the source
 * and to offer named properties.
 */
namespace Ostrelle.Game;

/// <summary>Steers one playing track; the track acts on it within a frame.</summary>
public class AudioTrackController
{
    protected readonly SoundSource audioSource;

    public readonly Signal<AudioTrackController> OnComplete = new();

    public AudioTrackController(AudioTrack track, SoundSource source)
    {
        (this.track, audioSource) = (track, source);
        // The signals are static, so they hold on to this controller until CleanUp takes the
        // handlers off again.
        AudioManager.OnMuteLayer.Add(OnMuteLayer);
        AudioManager.OnLayerVolumeUpdate.Add(OnLayerVolumeUpdate);
        AudioManager.OnMasterVolumeUpdate.Add(OnVolumeUpdate);
    }

    public AudioTrackState state { get; private set; } = AudioTrackState.Stopped;

    public AudioTrack track { get; }

    public void Play() => state = AudioTrackState.Playing;

    public void Pause() => state = AudioTrackState.Paused;

    public void Stop() => state = AudioTrackState.Stopped;

    public void Cancel() => state = AudioTrackState.Canceled;

    /// <summary>
    /// For a sound that ran out by itself: Stop and Cancel don't raise OnComplete.
    /// </summary>
    public void Complete()
    {
        state = AudioTrackState.Stopped;
        OnComplete.Raise(this);
    }

    /// <summary>The source goes back to where it came from.</summary>
    public void CleanUp()
    {
        AudioManager.OnMuteLayer.Remove(OnMuteLayer);
        AudioManager.OnLayerVolumeUpdate.Remove(OnLayerVolumeUpdate);
        AudioManager.OnMasterVolumeUpdate.Remove(OnVolumeUpdate);
        OnCleanup();
    }

    public virtual void OnVolumeUpdate() { }

    public virtual void OnMute(bool muted) { }

    public virtual void OnCleanup() { }

    // Properties by their names, in any case of letters.

    public virtual void SetFloat(string name, float value) { }

    public virtual void SetInt(string name, int value) { }

    public virtual void SetBool(string name, bool value) { }

    public virtual float GetFloat(string name) => 0;

    public virtual int GetInt(string name) => 0;

    public virtual bool GetBool(string name) => false;

    public virtual void OnMuteLayer(AudioTrackLayer layer, bool muted)
    {
        // The signal reaches the controllers of other layers too, so those not concerned drop out
        // here, as do those whose track is gone.
        if (track && track.layerType == layer) OnMute(muted);
    }

    private void OnLayerVolumeUpdate(AudioTrackLayer layer)
    {
        if (track && track.layerType == layer) OnVolumeUpdate();
    }
}
