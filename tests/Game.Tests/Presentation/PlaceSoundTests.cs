/*
 * Checks that the looping tracks of a stadium object are played by sound sources on a separate
 * audio object, and that those sources follow what happens to the stadium. The constructor fills
 * the library with two tracks and steps twice, so each test starts with both playing. The tests
 * then destroy the stadium, load another scene or slow the sound down, and read the result through
 * Playing.
 */
namespace Ostrelle.Game.Tests;

public sealed class PlaceSoundTests : GameTest
{
    private readonly SceneObject ears;
    private readonly SceneObject stadium;

    public PlaceSoundTests()
    {
        (ears, stadium) = (new SceneObject("Audio"), new SceneObject("Stadium"));
        ears.Add<AudioManager>(static m => (m.baseAmount, m.cutoff) = (3, 3));
        var library = stadium.Add<AudioLibrary>();
        // The seconds become clip lengths, so the first test can tell the tracks apart by 2 and 3.
        foreach (var (name, seconds) in new[] { ("Sea", 2), ("Gulls", 3) })
            library.Add(name, new SceneObject(name, stadium).Add<BasicAudioTrack>(t => (t.clip, t.loop, t.layerType) = (new SoundClip(new short[44100 * seconds], 44100, 1), true, AudioTrackLayer.SFX)));
        stadium.Add<PlaceSound>();
        Step(2);
    }

    private SoundSource[] Playing => [.. ears.Components.OfType<SoundSource>().Where(static s => s.IsPlaying)];

    [Fact]
    public void A_place_is_heard_in_all_its_layers_until_its_stadium_goes()
    {
        Assert.Equal([2, 3], Playing.Select(static s => s.Clip!.Length).Order());
        stadium.DestroyNow();
        Step(2);
        Assert.Empty(Playing);
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_place_falls_silent_with_its_scene()
    {
        // The sources outlive the load here, so the silence cannot come from their being destroyed
        // with the old scene.
        ears.SurvivesSceneLoads = true;
        Scenes.Define("Menu", static () => SceneObject.Template("Menu"));
        Scenes.Load("Menu");
        Step(3);
        Assert.Empty(Playing);
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_place_slows_down_with_its_stands_and_the_next_one_begins_at_full_pace()
    {
        new SceneObject("Crowd").Add<CrowdAudioController>(static c => c.StartBulletTimeAudio());
        StepSeconds(2);
        Assert.Equal([0.45f, 0.45f], Playing.Select(static s => s.Pitch));
        stadium.DestroyNow();
        Step(2);
        // Stopped sources are checked too, since a pitch left at 0.45 would slow whatever they
        // play next.
        Assert.All(ears.Components.OfType<SoundSource>(), static s => Assert.Equal(1, s.Pitch));
    }
}
