/*
 * Checks the components that turn game events into sound: menu music, collisions, pitch glides and
 * footsteps. The constructor listens to the sound system, so each started clip lands in one list
 * in order, and most tests compare that list with what should have been heard. Where loudness or
 * pitch matters, the test reads it from the source itself.
 */
namespace Ostrelle.Game.Tests;

public sealed class SoundComponentTests : AudioTest
{
    private readonly List<string> started = [];

    public SoundComponentTests() => SoundSystem.Started.Add(source => started.Add(source.Clip.Name));

    [Fact]
    public void The_menu_music_goes_from_its_intro_into_its_loop_and_is_left_alone()
    {
        var menu = new SceneObject("Menu");
        menu.Add<ZVBackgroundMusicComponent>(m => (m._Intro, m._Loop) = ("Intro", "Loop"));
        StepSeconds(1.1f);
        Assert.Equal(["Intro", "Loop"], started);
        StepSeconds(3);
        // Switching the menu off and on must not start the intro again, so the list is the same as
        // before.
        menu.SetActive(false);
        menu.SetActive(true);
        Assert.Equal(["Intro", "Loop"], started);
        Assert.True(AudioController.IsPlayingCategory("MainMenu"));
    }

    [Fact]
    public void A_ball_is_heard_the_nearer_the_louder()
    {
        new SceneObject("Eye") { Tag = Camera.MainTag, Transform = { Position = new Vector3(0, 0, -60) } }.Add<Camera>();
        var volumes = new List<float>();
        SoundSystem.Started.Add(source => volumes.Add(source.Volume));
        var relay = new SceneObject("Relay").Add<CollisionAnnouncer>();
        var post = new SceneObject("Post");
        post.Add<CollisionAudioController>(c => (c.audioID, c.announcer, c.useOnTrigger, c.useVolumeScale) = ("Kick", relay, true, true));
        Step();
        relay.OnTrigger.Raise(null, null);
        // The post is at the origin, 60 from the eye, and sounds at a quarter of full volume.
        Assert.Equal(0.25f, Assert.Single(volumes), 0.001f);
        // Now the post is 80 from the eye and the trigger adds no sound.
        post.Transform.Position = new Vector3(0, 0, 20);
        relay.OnTrigger.Raise(null, null);
        relay.OnCollision.Raise(null, null);
        Assert.Single(volumes);
        // Back at the distance that was heard before, so the silence after Destroy is due to the
        // lost component and not to the range.
        post.Transform.Position = Vector3.Zero;
        post.Destroy();
        Step();
        relay.OnTrigger.Raise(null, null);
        Assert.Single(volumes);
    }

    [Fact]
    public void Only_the_ball_makes_a_wall_sound()
    {
        new SceneObject("Wall").Add<BoxCollider>().Object.Add<CollisionAudioController>(c => c.audioID = "Kick");
        // Both bodies drop onto the wall from the same height; with one Kick in the list, the name
        // decides which of them is heard.
        foreach (var name in new[] { "Shoe", "ball" })
            new SceneObject(name) { Transform = { Position = new Vector3(0, 3, 0) } }.Add<SphereCollider>().Object.Add<Body>();
        StepSeconds(1.5f);
        Assert.Equal(["Kick"], started);
    }

    [Fact]
    public void A_pitch_glides_after_its_delay_and_the_sound_stops()
    {
        var glide = new SceneObject("Glide").Add<ZVTweenPitch>(t =>
            (t._SoundName, t._StartDelay, t._TransitionTime, t._AudioScale, t._StopWhenDone) = ("Cheer", 0.5f, 0.2f, 2, true));
        glide.PlayAndTween(loop: true);
        var source = AudioController.GetAudioSourceByCategory("SFX")[0];
        // Still inside the delay of 0.5 seconds, so the pitch has not moved from 1.
        StepSeconds(0.45f);
        Assert.Equal(1, source.Pitch);
        // At 60 steps a second, nine steps lead to 0.6 seconds, halfway through the glide from 1
        // to 2. Six more reach its end at 0.7.
        Step(9);
        Assert.InRange(source.Pitch, 1.3f, 1.9f);
        Step(6);
        Assert.Equal(2, source.Pitch, 0.001f);
        Assert.False(source.IsPlaying);
        glide.Tween(null);
        Assert.Equal((LogKind.Error, "Audio Source in null"), Assert.Single(Logged));
    }

    [Fact]
    public void Steps_sound_as_the_shoes_that_were_worn_at_the_start()
    {
        var kicker = new SceneObject("Kicker").Add<AudioToolkitAnimationEvents>(a =>
            (a._PlayerFootsteps, a._CowBoyFootsteps) = ([new AudioItem { Name = "Step" }], [new AudioItem { Name = "Kick" }]));
        Mannequin.Instance.shoes = new Shoes { ID = "CowBoy_Shoes" };
        // The cowboy shoes are already on, yet the plain step sounds, because the choice is made
        // in Init. It then holds through the change of shoes until DeInit brings the plain step
        // back.
        kicker.PlayFootstep();
        kicker.Init();
        Mannequin.Instance.shoes = new Shoes { ID = "Plain_Shoes" };
        kicker.PlayFootstep();
        kicker.DeInit();
        kicker.PlayFootstep();
        Assert.Equal(["Step", "Kick", "Step"], started);
    }
}
