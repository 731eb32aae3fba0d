/*
 * Stopped and Canceled both end BasicAudioTrack's routine; Paused keeps it waiting.
 */
namespace Ostrelle.Game;

public enum AudioTrackState
{
    Playing, Paused, Stopped, Canceled,
}
