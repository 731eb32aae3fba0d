/*
 * Plays clips on a figure and reads from its arm's x which one moves it and how far it has come.
 * Kick runs once from 0 to 1, Run loops from 10 to 11 and Fall stays at its end after going from
 * 20 to 21, each in one second, so the part after the point is the clip's time. Tests reach a
 * clip's clock, speed and events through player[name]. Events call Hear by its name on the
 * EventCounter that sits on the same object.
 */
using static Ostrelle.Engine.Tests.AnimationFixture;

namespace Ostrelle.Engine.Tests;

public sealed class ClipPlayerTests : EngineTest
{
    private readonly ClipPlayer player;
    private readonly Transform arm;
    private readonly EventCounter ears;

    public ClipPlayerTests()
    {
        var figure = Figure(out arm);
        ears = figure.Add<EventCounter>();
        player = figure.Add<ClipPlayer>();
        player.Add(Slide("Kick", 0, 1));
        player.Add(Slide("Run", 10, 11, wrap: WrapMode.Loop));
        player.Add(Slide("Fall", 20, 21, wrap: WrapMode.Clamp));
    }

    private float X => arm.LocalPosition.X;

    [Fact]
    public void Play_cuts_over_and_goes_on_from_the_present_time()
    {
        player.Play("Run");
        StepSeconds(0.5f);
        // Play doesn't rewind: Kick goes on from 0.5 and comes to 0.75 after a quarter of a
        // second.
        player["Kick"]!.Time = 0.5f;
        player.Play("Kick");
        StepSeconds(0.25f);
        Assert.Equal(0.75f, X, 2);
        Assert.False(player["Run"]!.Enabled);
    }

    /// <summary>The new clip runs from its beginning meanwhile. A clip that ends within the fade must not carry the figure off.</summary>
    [Theory]
    [InlineData("Run", 0.5f, 10.5f)]
    [InlineData("Kick", 3, 1)]
    public void A_fade_leads_from_the_old_pose_into_the_new_clip(string next, float seconds, float end)
    {
        player.Play("Fall");
        StepSeconds(2);
        // For Kick the fade of 1.5 seconds outlasts the clip's one second, and x still has to end
        // at 1. For Run, 10.5 after half a second shows that its clock started with the fade, not
        // after it.
        player.FadeTo(next, next == "Kick" ? 1.5f : 0.2f);
        Step();
        Assert.InRange(X, 19, 21);
        StepSeconds(seconds);
        Assert.Equal(end, X, 1);
        Assert.False(player["Fall"]!.Enabled);
    }

    [Fact]
    public void Stop_rewinds_the_clocks_and_keeps_the_pose()
    {
        player.Play("Kick");
        StepSeconds(0.5f);
        player.Stop();
        Step(5);
        Assert.Equal(0.5f, X, 2);
        // The clock is back at 0 while x is still 0.5, so stopping doesn't pose the figure again.
        Assert.Equal(0, player["Kick"]!.Time);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void A_once_clip_ends_in_its_last_pose_and_can_be_played_again()
    {
        // The second round works only because the end of the first has set the clock back to 0,
        // while the arm stays at 1.
        for (var round = 0; round < 2; round++)
        {
            player.Play("Kick");
            StepSeconds(0.9f);
            Assert.True(player.IsPlaying);
            StepSeconds(0.2f);
            Assert.Equal(1, X);
            Assert.False(player.IsPlaying);
            Assert.Equal(0, player["Kick"]!.Time);
        }
    }

    [Theory]
    [InlineData("Kick", 0, 0)]
    [InlineData("Kick", 0.25, 0.25)]
    [InlineData("Kick", 1, 1)]
    [InlineData("Fall", 1, 21)]
    public void A_state_scrubbed_by_hand_poses_at_once(string name, float time, float x)
    {
        var state = player[name]!;
        (state.NormalizedTime, state.Enabled, state.Weight) = (time, true, 1);
        player.Sample();
        // The state is enabled just for the call of Sample. The three frames that follow must then
        // change neither its time nor the pose, even where a clip stands at its end.
        state.Enabled = false;
        Assert.Equal(x, X, 4);
        Step(3);
        Assert.Equal(time, state.NormalizedTime, 4);
        Assert.Equal(x, X, 4);
    }

    [Fact]
    public void A_queued_clip_starts_when_the_running_one_ends_and_loses_no_time()
    {
        player.Play("Kick");
        player.PlayQueued("Run");
        StepSeconds(0.9f);
        Assert.InRange(X, 0.85f, 0.95f);
        StepSeconds(0.6f);
        // Of the 1.5 seconds Kick takes the first. The rest goes to Run, which is therefore at
        // 10.5; a start delayed to the next frame would fall behind.
        Assert.Equal(10.5f, X, 2);
        player.Play("Kick");
        player.PlayQueued("Fall");
        // A direct Play drops what was queued: had Fall still come, x would be 20 or more.
        player.Play("Run");
        StepSeconds(3);
        Assert.InRange(X, 10, 11);
    }

    [Fact]
    public void A_clamped_clip_stays_on_its_last_frame_and_plays_on()
    {
        player.Play("Fall");
        StepSeconds(3);
        Assert.Equal(21, X);
        // Unlike a clip that plays once, a clamped one still counts as playing after its end.
        Assert.True(player.IsPlaying);
    }

    [Theory]
    [InlineData(1, 3)]
    [InlineData(2, 6)]
    public void Events_come_once_a_pass_in_the_clips_own_time(float speed, int passes)
    {
        var state = player["Run"]!;
        state.Speed = speed;
        // The later event is added first, and they still have to come in the order of their times.
        state.AddEvent(0.9f, "Hear", "late");
        state.AddEvent(0, "Hear", "start");
        player.Play("Run");
        StepSeconds(3.01f);
        // The extra 0.01 seconds reach into the next pass and bring one more "start", which Take
        // leaves out. At speed 2, three seconds hold six passes.
        Assert.Equal(Enumerable.Repeat(new[] { "start", "late" }, passes).SelectMany(e => e), ears.Heard.Take(2 * passes));
        Assert.Equal(passes, ears.Heard.Count(e => e == "late"));
    }

    [Fact]
    public void An_event_may_start_its_own_clip_again()
    {
        player["Kick"]!.AddEvent(0.9f, "Hear", "end");
        player.PlayQueued("Kick");
        // The handler stops and restarts the clip while the player is still busy with that clip's
        // frame.
        ears.Then = () =>
        {
            player.Stop();
            player.Play("Kick");
        };
        StepSeconds(10);
        // Each round ends at its event after 0.9 seconds, which makes 11 rounds in 10 seconds, or
        // 10 if some time is lost at the restarts.
        Assert.InRange(ears.Heard.Count, 10, 11);
        Assert.True(player.IsPlaying);
    }

    [Fact]
    public void Sampling_fires_no_events()
    {
        player["Kick"]!.AddEvent(0.5f, "Hear", "middle");
        player.Play("Kick");
        // The clock jumps over the event at 0.5, and neither Sample nor the next frame may make up
        // for it.
        player["Kick"]!.Time = 0.6f;
        player.Sample();
        Step();
        Assert.Empty(ears.Heard);
    }

    [Fact]
    public void A_switched_off_object_pauses_its_clips()
    {
        player.Play("Kick");
        StepSeconds(0.25f);
        player.Object.SetActive(false);
        StepSeconds(2);
        player.Object.SetActive(true);
        StepSeconds(0.25f);
        // Two quarters of a second count; the two seconds in between don't.
        Assert.Equal(0.5f, X, 2);
    }

    [Fact]
    public void Halted_game_time_halts_the_clips()
    {
        player.Play("Run");
        StepSeconds(0.5f);
        Clock.Scale = 0;
        StepSeconds(1);
        Assert.Equal(10.5f, X, 2);
    }

    [Fact]
    public void A_clone_has_clips_and_a_clock_of_its_own()
    {
        player.Play("Kick");
        StepSeconds(0.5f);
        var twin = player.Object.Clone().Get<ClipPlayer>()!;
        // The clone is taken in the middle of Kick and still begins idle. A quarter of a second
        // later it is at 0.25 and the first figure at 0.75, so they share no clock.
        Assert.False(twin.IsPlaying);
        twin.Play("Kick");
        StepSeconds(0.25f);
        Assert.Equal(0.25f, twin.Object.Children[0].Transform.LocalPosition.X, 2);
        Assert.Equal(0.75f, X, 2);
    }

    [Fact]
    public void A_template_lists_the_clips()
    {
        var clip = Slide("Wave", 0, 1);
        // The template holds only the clip's name; the callback turns it into the clip. The player
        // is then taken from a clone of the loaded root, so the list has to survive cloning as
        // well.
        var loaded = TemplateLoader.Load("<object><ClipPlayer><Clips><item>Wave</item></Clips></ClipPlayer></object>", "a.ui.xml", (_, name) => name == "Wave" ? clip : null);
        Assert.Empty(loaded.Messages);
        Assert.True(loaded.Root!.Clone().Get<ClipPlayer>()!.Play("Wave"));
    }

    [Fact]
    public void A_clip_can_move_a_blend_shape()
    {
        var face = new SceneObject("Face", player.Object).Add<SkinnedRenderer>(r => r.Mesh = new Mesh
        {
            Shapes = [new BlendShape("Frown", []), new BlendShape("Smile", [])],
        });
        player.Add(new Clip { Name = "Win", Length = 1, Shapes = [new ShapeTrack("Face", "Smile", [0, 80])] });
        player.Play("Win");
        StepSeconds(0.5f);
        // The track finds the object and the shape by their names, here the second shape. Halfway
        // between 0 and 80 is 40, and the shape without a track stays at 0.
        Assert.Equal(40, face.GetShape(1), 0);
        Assert.Equal(0, face.GetShape(0));
    }

    [Fact]
    public void The_way_over_the_ground_moves_the_root_bone()
    {
        var root = new SceneObject("ROOT", player.Object);
        // The way leads from -3 to 0 along z, so half a second gives -1.5. The single angle holds
        // for the whole clip.
        player.Add(new Clip { Name = "In", Length = 1, Motion = new MotionTrack([new Vector3(0, 0, -3), Vector3.Zero], [90]) });
        player.Play("In");
        StepSeconds(0.5f);
        Assert.Equal(-1.5f, root.Transform.LocalPosition.Z, 2);
        Assert.Equal(90, root.Transform.LocalEuler.Y, 2);
        // The figure itself stays where it is, whereas a ClipMachine moves its own object by the
        // clip's way.
        Assert.Equal(Vector3.Zero, player.Transform.LocalPosition);
    }
}
