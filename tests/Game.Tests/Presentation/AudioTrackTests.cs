/*
 * Plays tracks through an AudioManager and looks at the SoundSource components on its object,
 * since the outcome shows there: volume, mute, pause and mixer group. The controller returned by
 * Play steers one track, while the manager steers whole layers. Calls to play, pause or stop are
 * followed by a few steps before the source is examined. Libraries are looked up by name through a
 * static register.
 */
namespace Ostrelle.Game.Tests;

public sealed class AudioTrackTests : GameTest
{
    private readonly AudioManager manager;
    private readonly BasicAudioTrack track;

    public AudioTrackTests()
    {
        manager = new SceneObject("Audio").Add<AudioManager>(static m => (m.baseAmount, m.cutoff) = (2, 2));
        // 44100 samples at 44100 Hz make one second of silence, looped so that it does not end by
        // itself during a test.
        track = new SceneObject("Track").Add<BasicAudioTrack>(static t =>
            (t.clip, t.loop, t.layerType) = (new SoundClip(new short[44100], 44100, 1), true, AudioTrackLayer.SFX));
    }

    [Fact]
    public void A_track_can_be_paused_tuned_and_cancelled()
    {
        var playing = manager.Play<BasicAudioTrackController>(track);
        Step(2);
        var source = manager.Object.Components.OfType<SoundSource>().Single(static s => s.IsPlaying);
        manager.SetLayerVolume(AudioTrackLayer.SFX, 0.5f);
        playing.SetFloat("Volume", 0.5f);
        // The volumes of layer and track are multiplied: 0.5 × 0.5 = 0.25.
        Assert.Equal(0.25f, source.Volume);
        manager.MuteAll(true);
        Assert.Equal((true, true), (source.IsMuted, manager.IsMuted()));
        manager.MuteLayer(AudioTrackLayer.SFX, false);
        // Unmuting one layer makes the overall answer false although Music is still muted; ask for
        // the layer to learn about it.
        Assert.Equal((false, false, true), (source.IsMuted, manager.IsMuted(), manager.IsMuted(AudioTrackLayer.Music)));
        playing.Pause();
        Step(2);
        Assert.False(source.IsPlaying);
        playing.Play();
        Step(2);
        Assert.True(source.IsPlaying);
        manager.StopAllSourcesOnLayer(AudioTrackLayer.SFX);
        Step(3);
        Assert.False(source.IsPlaying);
        // A stopped source returns to full volume, or the 0.25 would carry over to the next track
        // that gets it.
        Assert.Equal(1, source.Volume);
    }

    /// <summary>They used to play on when he had switched the sound off.</summary>
    [Theory]
    [InlineData(AudioTrackLayer.Music, "MusicVolume")]
    [InlineData(AudioTrackLayer.SFX, "SFXVolume")]
    [InlineData(AudioTrackLayer.VoiceOver, "VOVolume")]
    public void Tracks_keep_to_the_players_own_volume(AudioTrackLayer layer, string volume)
    {
        track.layerType = layer;
        manager.Play(track);
        Step(2);
        // The layer decides the mixer group, and the group's volume parameter is the one the
        // player's setting acts on.
        Assert.Equal(volume, manager.Object.Components.OfType<SoundSource>().Single(static s => s.IsPlaying).Group?.VolumeParameter);
    }

    [Fact]
    public void A_library_is_known_by_its_name_while_it_lives()
    {
        var library = new SceneObject("Box").Add<AudioLibrary>(static l => (l._libName, l._global) = ("Stadium", true));
        library.Add("Hum", track);
        Step();
        Assert.Equal(track, AudioLibrary.Get("Stadium")["Hum"]);
        library.Object.DestroyNow();
        // The entry goes with the object at once, without another step.
        Assert.Null(AudioLibrary.Get("Stadium"));
    }
}
