/*
 * Checks particle systems, the calls that tell components whether they are in view, and trails, by
 * stepping frames without drawing. Settings are passed to Add as a function, so that they already
 * hold when the component wakes and may begin to play. Most expected values follow from rate, life
 * and duration in game time, with some room for the frame in which things begin or end.
 */
namespace Ostrelle.Engine.Tests;

public sealed class EffectTests : EngineTest
{
    [Fact]
    public void Particles_live_in_game_time_and_outlast_a_stop()
    {
        // 60 a second that live half a second make about 30 at a time.
        var system = Add(p => (p.Rate, p.Life, p.Loops, p.PlaysOnWake) = (60, new Vector2(0.5f), true, false));
        StepSeconds(0.2f);
        Assert.Equal(0, system.Count);
        system.Play();
        StepSeconds(1);
        Assert.InRange(system.Count, 28, 31);
        Clock.Scale = 0;
        // Lets the change of scale take hold before the count is taken that must then stand still
        // for 60 frames.
        Step(2);
        var before = system.Count;
        Step(60);
        Assert.Equal(before, system.Count);
        Clock.Scale = 1;
        system.Stop();
        Assert.False(system.IsPlaying);
        Assert.True(system.IsAlive);
        // Longer than the life of 0.5, so the last particle born before the stop is gone too.
        StepSeconds(0.6f);
        Assert.False(system.IsAlive);
    }

    [Fact]
    public void A_burst_plays_once_and_again_when_asked()
    {
        var system = Add(p => (p.Rate, p.Burst, p.Life, p.Loops, p.Duration) = (0, 20, new Vector2(0.3f), false, 0.1f));
        Step(2);
        Assert.Equal(20, system.Count);
        // The play of 0.1 and the life of 0.3 are both over by then.
        StepSeconds(0.5f);
        Assert.False(system.IsAlive);
        system.Play();
        Step(2);
        Assert.Equal(20, system.Count);
    }

    /// <summary>On slow machines, and in the frame after a load, nothing burst.</summary>
    [Fact]
    public void A_frame_longer_than_the_play_still_brings_the_burst()
    {
        var system = Add(p => (p.Rate, p.Burst, p.Life, p.Loops, p.Duration) = (0, 20, new Vector2(0.3f), false, 0.1f));
        // One frame of 0.25 passes the whole play of 0.1: it has ended, but its 20 particles must
        // be there.
        Step(1, 0.25f);
        Assert.Equal((20, false), (system.Count, system.IsPlaying));
        Step(2, 0.25f);
        Assert.False(system.IsAlive);
    }

    [Fact]
    public void Playing_stopping_and_clearing_reach_the_children_or_not()
    {
        var parent = Add(p => p.PlaysOnWake = false);
        var child = new SceneObject("Child", parent.Object).Add<ParticleSystem>(p => p.PlaysOnWake = false);
        parent.Play(withChildren: false);
        Assert.False(child.IsPlaying);
        parent.Play();
        // The rate is left at its default here, which must bring particles within half a second.
        StepSeconds(0.5f);
        Assert.True(child.Count > 0);
        parent.Clear(withChildren: false);
        Assert.True(child.Count > 0);
        parent.Clear();
        Assert.Equal(0, child.Count);
        parent.Stop();
        Assert.False(child.IsPlaying);
    }

    [Fact]
    public void Components_hear_when_their_renderer_enters_and_leaves_the_view()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var thing = new SceneObject("Thing");
        // The camera stands at the origin and looks along z, so the thing begins in view.
        thing.Transform.LocalPosition = new Vector3(0, 0, 5);
        thing.Add<MeshRenderer>(r => r.Mesh = Primitives.Box());
        var watcher = thing.Add<Watcher>();
        Step(2);
        // Turned half round, the camera has the thing behind it until that moves to the other
        // side.
        camera.Transform.LocalEuler = new Vector3(0, 180, 0);
        Step(2);
        thing.Transform.LocalPosition = new Vector3(0, 0, -5);
        Step();
        thing.Layer = 3;
        // The mask 1 holds only layer 0, so the thing on layer 3 leaves the view without moving.
        camera.Layers = 1;
        Step();
        Assert.Equal("seen gone seen gone", string.Join(' ', watcher.Heard));
    }

    private static ParticleSystem Add(Action<ParticleSystem> author) => new SceneObject("Particles").Add(author);

    /// <summary>A ball's trail is off while the ball is carried to its next place.</summary>
    [Fact]
    public void A_trail_that_was_off_begins_where_it_is_switched_on()
    {
        // With no width the bounds measure only the path.
        var trail = new SceneObject("Ball").Add<Trail>(t => t.Width = 0);
        Fly(Vector3.Zero);
        trail.Seconds = 0;
        Step(5);
        // If old points were kept, the trail would later be about 100 long.
        trail.Transform.Position = new Vector3(0, 0, 100);
        Step(2);
        trail.Seconds = 1;
        Fly(trail.Transform.Position);
        // Ten steps of 0.1 give a length of 1.
        Assert.Equal(1, trail.Bounds.Size.Z, 0.2f);

        void Fly(Vector3 from)
        {
            for (var i = 1; i <= 10; i++)
            {
                trail.Transform.Position = from + new Vector3(0, 0, i * 0.1f);
                Step();
            }
        }
    }

    private sealed class Watcher : Component
    {
        public readonly List<string> Heard = [];

        protected override void OnVisible() => Heard.Add("seen");

        protected override void OnInvisible() => Heard.Add("gone");
    }
}
