/*
 * Plays a single clip through a routine that compares the controller's state with the source once
 * a frame. The controller says what is wanted, and the routine pauses, resumes or stops the source
 * to match.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>One clip, heard alike from everywhere.</summary>
public class BasicAudioTrack : AudioTrack
{
    public SoundClip clip;
    public float volume = 1;
    public bool loop;
    public bool mute;

    /// <summary>Seconds in which it comes and goes.</summary>
    public float glide;

    /// <summary>One entry, which is none without a clip.</summary>
    [Runtime]
    public override List<SoundClip> Clips
    {
        // The list is made anew at each call, so adding to it doesn't change the track; only the
        // setter does.
        get => [clip];
        set => clip = value.Count > 0 ? value[0] : null;
    }

    public override AudioTrackController GetController(SoundSource source) => new BasicAudioTrackController(this, source, volume);

    public override IEnumerator GetInstructionSet(SoundSource source, AudioTrackController controller)
    {
        if (AudioManager.Instance.IsMuted(layerType)) source.IsMuted = true;
        source.Clip = clip;
        Prepare(source);
        source.Play();
        // A controller begins as Stopped, which would end the loop below before its first turn.
        controller.Play();
        // Tells a source that is silent because it was paused here from one that has run out.
        var isPaused = false;
        while (controller.state is not (AudioTrackState.Stopped or AudioTrackState.Canceled))
        {
            if (source.IsPlaying)
            {
                if (controller.state == AudioTrackState.Paused)
                {
                    source.Pause();
                    isPaused = true;
                }
            }
            else if (isPaused)
            {
                if (controller.state == AudioTrackState.Playing)
                {
                    source.Resume();
                    isPaused = false;
                }
            }
            else if (!loop || controller.state != AudioTrackState.Playing)
            {
                // The clip has run out, so listeners are told; the exit skips the Stop below,
                // which is for a controller that was stopped or canceled.
                controller.Complete();
                yield break;
            }
            else yield return null;
            yield return null;
        }
        source.Stop();
    }

    /// <summary>The controller has set the volume, with those of the layer and of everything.</summary>
    protected virtual void Prepare(SoundSource source) => (source.Loops, source.Glide) = (loop, glide);
}
