/*
 * Applies volume, mute, pitch and loop to the source at once, without waiting for the track's
 * routine. The track's own volume is kept apart from what the source gets, so that it can be
 * multiplied anew whenever the layer's or the master volume changes.
 */
namespace Ostrelle.Game;

public class BasicAudioTrackController : AudioTrackController
{
    private float _volume = 1;

    public BasicAudioTrackController(AudioTrack track, SoundSource source, float volume) : base(track, source)
    {
        // The signal reports only changes, so a layer that is already muted has to be asked about
        // here.
        if (AudioManager.Instance.IsMuted(track.layerType)) OnMute(true);
        Volume = volume;
    }

    /// <summary>The track's own; its layer's and that of everything come on top.</summary>
    public float Volume
    {
        get => _volume;
        set
        {
            _volume = value;
            // An own volume of 0.8 with the layer at 0.5 and the master at 0.5 gives the source
            // 0.2, while _volume stays 0.8.
            if (audioSource) audioSource.Volume = value * AudioManager.Instance.LayerVolume(track.layerType) * AudioManager.MasterVolume;
        }
    }

    /// <summary>The source gives it back with the track.</summary>
    public float Pitch
    {
        get => audioSource.Pitch;
        set => audioSource.Pitch = value;
    }

    public bool Loop
    {
        get => audioSource.Loops;
        set => audioSource.Loops = value;
    }

    /// <summary>What <see cref="GetFloat"/> gives for an unknown name.</summary>
    protected virtual float Unknown => 0;

    /// <summary>
    /// Setting the same value again runs the setter, which multiplies it with the present volumes.
    /// </summary>
    public override void OnVolumeUpdate() => Volume = _volume;

    /// <summary>
    /// AudioManager.Reset leaves the pitch alone, so without this the next track on the source
    /// would inherit it.
    /// </summary>
    public override void OnCleanup() => Pitch = 1;

    public override void OnMute(bool muted) => audioSource.IsMuted = muted;

    public override void SetFloat(string name, float value)
    {
        if (name.ToLowerInvariant() == "volume") Volume = value;
        else Reject(name);
    }

    public override float GetFloat(string name)
    {
        if (name.ToLowerInvariant() == "volume") return Volume;
        Reject(name);
        return Unknown;
    }

    public override void SetBool(string name, bool value)
    {
        switch (name.ToLowerInvariant())
        {
            case "loop": Loop = value; break;
            // Lasts only until the layer's mute next changes, which overwrites it.
            case "mute": audioSource.IsMuted = value; break;
            default: Reject(name); break;
        }
    }

    public override bool GetBool(string name)
    {
        switch (name.ToLowerInvariant())
        {
            case "loop": return Loop;
            case "mute": return audioSource.IsMuted;
            default: Reject(name); return false;
        }
    }

    private static void Reject(string name) => ZVDebug.LogWarning($"The specified property name \"{name.ToLowerInvariant()}\" was not recognized.");
}
