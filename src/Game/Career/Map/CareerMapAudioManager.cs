/*
 * Plays one looping track at a time and sets its volume from the camera's z between the markers of
 * the current city. FadeBGMusic starts the track, then on each call either moves one city on or
 * back, or adjusts the volume. StopAllCareerMapSFX ends this, and the next FadeBGMusic starts
 * again with the remembered city.
 */
namespace Ostrelle.Game;

/// <summary>Each city has its own sounds: loudest in its middle, and almost silent where the next one begins.</summary>
public sealed class CareerMapAudioManager : BaseBehaviour
{
    private const string Category = "Enviormental";

    public static bool _FadeBGStarted;

    /// <summary>One for each city, in their order.</summary>
    public List<string> _SoundTracks = [];

    public float _MinVolume = 0.05f;
    public float _MaxVolume = 1;

    /// <summary>The city that is heard; it outlasts a visit.</summary>
    private int mVisibleStageIndex;
    private SoundSource mAudio;

    public void FadeBGMusic(List<CareerStage> cities, Transform camera)
    {
        if (mVisibleStageIndex >= Math.Min(cities.Count, _SoundTracks.Count) || AudioController.SoundMuted) return;
        var city = cities[mVisibleStageIndex];
        var (place, start, end, middle) =
            (camera.Position.Z, city._StartMarker.Transform.Position.Z, city._EndMarker.Transform.Position.Z, city.Transform.Position.Z);
        if (!_FadeBGStarted)
        {
            _FadeBGStarted = true;
            Play(mVisibleStageIndex, 1);
        }
        // A far jump takes several calls, one city each; a new track stays at volume 0 until a
        // later call sets it.
        if (place > end && mVisibleStageIndex + 1 < Math.Min(cities.Count, _SoundTracks.Count)) GoTo(mVisibleStageIndex + 1);
        else if (place < start && mVisibleStageIndex > 0) GoTo(mVisibleStageIndex - 1);
        else if (mAudio)
        {
            // Measured from the nearer marker: with start 0, middle 50 and end 100, place 80 gives
            // (80 - 100) / (50 - 100) = 0.4.
            var edge = (place - start) / (end - start) < 0.5f ? start : end;
            mAudio.Volume = Math.Clamp((place - edge) / (middle - edge), _MinVolume, _MaxVolume);
        }
    }

    public void StopAllCareerMapSFX()
    {
        foreach (var track in _SoundTracks) AudioController.Stop(track);
        (_FadeBGStarted, mAudio) = (false, null);
    }

    private void GoTo(int city)
    {
        // Must come before the index changes, or the old track would play on.
        AudioController.Stop(_SoundTracks[mVisibleStageIndex]);
        mVisibleStageIndex = city;
        Play(city, 0);
    }

    private void Play(int city, float volume) => mAudio = AudioController.PlayMusic(_SoundTracks[city], Category, loop: true, volume);
}
