/*
 * Keeps a pool of sound sources and runs each playing track as a routine. Play takes a source from
 * the pool or makes one, has the track build a controller for it, and enters the pair in _inUse;
 * when the track's own routine ends, TakeBack cleans up the controller and then pools or destroys
 * the source. Stopping a track only cancels its controllers, so their sources come back by that
 * same path. Mute and volume are kept here and announced through static signals, to which the
 * controllers listen.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Lends sources to tracks and takes them back. The game's single sounds don't pass through here: this is for scenes that
/// bring their own libraries of tracks, as stadiums do.
/// </summary>
public sealed class AudioManager : Component
{
    /// <summary>
    /// Undefined is not listed, so MuteAll leaves it as it is and the overall IsMuted doesn't ask
    /// about it.
    /// </summary>
    private static readonly AudioTrackLayer[] layers = [AudioTrackLayer.Music, AudioTrackLayer.SFX, AudioTrackLayer.VoiceOver];

    public static readonly Signal<AudioTrackLayer, bool> OnMuteLayer = new();
    public static readonly Signal<AudioTrackLayer> OnLayerVolumeUpdate = new();
    public static readonly Signal OnMasterVolumeUpdate = new();

    private static AudioManager _Instance;

    /// <summary>Sources that are made at once.</summary>
    public int baseAmount;

    /// <summary>The most free ones that are kept.</summary>
    public int cutoff;

    private readonly List<SoundSource> _available = [];
    /// <summary>
    /// A track can play several times at once, so it has a list of pairs; TakeBack drops the key
    /// with the last of them.
    /// </summary>
    private readonly Dictionary<AudioTrack, List<(AudioTrackController Controller, SoundSource Source)>> _inUse = [];
    private readonly Dictionary<AudioTrackLayer, bool> _mutedLayers = [];
    private readonly Dictionary<AudioTrackLayer, float> _layerVolume = [];
    private float _masterVol = 1;

    public static AudioManager Instance => _Instance;

    public static float MasterVolume
    {
        get => Instance.masterVolume;
        set => Instance.masterVolume = value;
    }

    [Runtime]
    public float masterVolume
    {
        get => _masterVol;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_masterVol == value) return;
            _masterVol = value;
            OnMasterVolumeUpdate.Raise();
        }
    }

    public float LayerVolume(AudioTrackLayer layer) => _layerVolume.GetValueOrDefault(layer, 1);

    public void SetLayerVolume(AudioTrackLayer layer, float volume)
    {
        volume = Math.Clamp(volume, 0, 1);
        // A layer without an entry counts as 1, so setting 1 or 1.5 on an untouched one neither
        // stores nor announces anything.
        if (LayerVolume(layer) == volume) return;
        _layerVolume[layer] = volume;
        OnLayerVolumeUpdate.Raise(layer);
    }

    public bool IsMuted(AudioTrackLayer layer) => _mutedLayers.GetValueOrDefault(layer);

    /// <summary>Nothing is to be heard.</summary>
    public bool IsMuted() => Array.TrueForAll(layers, IsMuted);

    public void MuteLayer(AudioTrackLayer layer, bool muted)
    {
        if (IsMuted(layer) == muted) return;
        _mutedLayers[layer] = muted;
        OnMuteLayer.Raise(layer, muted);
    }

    public void MuteAll(bool muted) => Array.ForEach(layers, layer => MuteLayer(layer, muted));

    /// <summary>
    /// Gives null when the track's controller is of another type, though the track has been started
    /// by then.
    /// </summary>
    public T Play<T>(AudioTrack track) where T : AudioTrackController => Play(track) as T;

    /// <summary>One free source stays in reserve.</summary>
    public AudioTrackController Play(AudioTrack track)
    {
        // With two free the first is lent; with one or none a new source is made, and the Remove
        // below then finds nothing.
        var source = _available.Count > 1 ? _available[0] : Object.Add<SoundSource>();
        _available.Remove(source);
        // Reset doesn't touch the group, so it is set at each loan.
        source.Group = GroupOf(track.layerType);
        var controller = track.GetController(source);
        if (!_inUse.TryGetValue(track, out var users)) users = _inUse[track] = [];
        // Must come before the routine starts, since TakeBack looks the track up in _inUse and
        // would fail without the key.
        users.Add((controller, source));
        StartRoutine(Run(track, controller, source));
        return controller;
    }

    public void StopAllSourcesPlayingTrack(AudioTrack track)
    {
        if (!_inUse.TryGetValue(track, out var users)) return;
        // Cancel only sets a state, so neither this list nor _inUse changes while they are being
        // walked through.
        foreach (var (controller, _) in users) controller.Cancel();
    }

    public void StopAllSourcesOnLayer(AudioTrackLayer layer)
    {
        foreach (var track in _inUse.Keys)
            if (track.layerType == layer) StopAllSourcesPlayingTrack(track);
    }

    protected override void OnWake()
    {
        if (_Instance) ZVDebug.LogError("Singleton Error");
        _Instance = this;
        for (var i = 0; i < baseAmount; i++) _available.Add(Object.Add<SoundSource>());
    }

    protected override void OnRemoved()
    {
        ZVDebug.LogWarning("Audio Manager instance is nullifying events because it is being destroyed, please insure this was intended.");
        OnMuteLayer.Clear();
        OnLayerVolumeUpdate.Clear();
        OnMasterVolumeUpdate.Clear();
    }

    /// <summary>The player's own volume and mute come on top of those of the layers.</summary>
    private static SoundGroup GroupOf(AudioTrackLayer layer) => layer switch
    {
        AudioTrackLayer.Music => SoundSystem.Music,
        AudioTrackLayer.VoiceOver => SoundSystem.Speech,
        _ => SoundSystem.Effects,
    };

    private IEnumerator Run(AudioTrack track, AudioTrackController controller, SoundSource source)
    {
        yield return track.GetInstructionSet(source, controller);
        TakeBack(track, controller, source);
    }

    private void TakeBack(AudioTrack track, AudioTrackController controller, SoundSource source)
    {
        // A failing clean-up is only logged, so that the source still leaves _inUse.
        try
        {
            controller.CleanUp();
        }
        catch (Exception e)
        {
            ZVDebug.LogWarning(">>>>>>> caught exception: " + e.Message);
        }
        var users = _inUse[track];
        users.Remove((controller, source));
        if (users.Count == 0) _inUse.Remove(track);
        // A canceled source goes back to the pool even when its track is gone.
        if (!track && controller.state != AudioTrackState.Canceled)
        {
            ZVDebug.LogWarning("Warning: Trying to push back an AudioSource who's track is null. System will destroy the loose AudioSource to avoid memory leaks.");
            source.Destroy();
            return;
        }
        Reset(source);
        _available.Add(source);
        // With a cutoff of 3, a fourth free source costs the first in the list its place; with 0
        // even the one just returned is destroyed.
        while (_available.Count > cutoff)
        {
            _available[0].Destroy();
            _available.RemoveAt(0);
        }
    }

    /// <summary>All but the pitch.</summary>
    private static void Reset(SoundSource source)
    {
        source.Stop();
        (source.Clip, source.Volume, source.Loops, source.IsMuted, source.Glide) = (null, 1, false, false, 0);
        (source.Pan, source.SpatialBlend, source.Spread, source.Rolloff) = (0, 0, 0, SoundRolloff.Linear);
        (source.MinDistance, source.MaxDistance) = (0, float.MaxValue);
    }
}
