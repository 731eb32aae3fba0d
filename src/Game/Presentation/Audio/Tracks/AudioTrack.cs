/*
 * Pairs a controller with a routine for one source: AudioManager calls GetController first and
 * hands its result to GetInstructionSet with the same source.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>Something to hear, with its own settings.</summary>
public abstract class AudioTrack : Component, IAudioInstructionSet
{
    public AudioTrackLayer layerType;

    public abstract List<SoundClip> Clips { get; set; }

    public abstract AudioTrackController GetController(SoundSource source);

    public abstract IEnumerator GetInstructionSet(SoundSource source, AudioTrackController controller);
}
