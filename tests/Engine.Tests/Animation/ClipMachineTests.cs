/*
 * Steps a ClipMachine through a small graph and reads from its state, its normalised time and the
 * arm's x what it plays. The constructor builds that graph anew for each test. Most clips have a
 * range of x to themselves, Idle 0 to 1, Happy 3, Dive 5 to 6 and Walk 10 to 11, so x alone gives
 * the clip and its progress away. Tests set parameters or triggers first, and a transition follows
 * with the next step. A state's own transitions stand beside it; those in the last list may be
 * taken from any state.
 */
using static Ostrelle.Engine.Tests.AnimationFixture;

namespace Ostrelle.Engine.Tests;

public sealed class ClipMachineTests : EngineTest
{
    private readonly ClipMachine machine;
    private readonly Transform arm;
    private readonly EventCounter ears;

    public ClipMachineTests()
    {
        var figure = Figure(out arm);
        ears = figure.Add<EventCounter>();
        var walk = Slide("Walk", 10, 11, 1, WrapMode.Loop);
        // One pass of Walk takes a second and leads two units along z, besides moving the arm.
        walk.Motion = new MotionTrack([Vector3.Zero, new Vector3(0, 0, 2)], [0]);
        machine = figure.Add<ClipMachine>(m => m.Graph = new ClipGraph(
            [
                new("Reset", ParameterKind.Trigger), new("Dive", ParameterKind.Trigger),
                new("Mood", ParameterKind.Int), new("Ready", ParameterKind.Bool), new("X", ParameterKind.Float), new("Y", ParameterKind.Float),
            ],
            [
                new("Idle", [new(Slide("Idle", 0, 1, 1, WrapMode.Loop))], [new("Happy", [new("Mood", Comparison.Equal, 1)])]),
                new("Happy", [new(Slide("Happy", 3, 3))], [new("Happier", [new("Ready")])]),
                new("Happier", [], []),
                new("Dive", [new(Slide("Dive", 5, 6, 0.5f, WrapMode.Once, new ClipEvent(0.5f, "Hear", "down")))], [new("Lying", [], ExitTime: 1)]),
                new("Lying", [], []),
                new("Walk", [new(walk)], []),
                new("Hands", [new(Slide("Left", -1, -1), new(-1, 0)), new(Slide("Mid", 0, 0), new(0, 0)), new(Slide("Right", 1, 1), new(1, 0))], [])
                {
                    // The three clips lie at -1, 0 and 1 along X, all at height 0, so Y has no say
                    // as long as it stays 0.
                    BlendX = "X", BlendY = "Y",
                },
            ],
            [
                new("Idle", [new("Reset")]), new("Dive", [new("Dive")], Fade: 0.1f), new("Walk", [new("Mood", Comparison.Equal, 7)]),
            ]));
    }

    private float X => arm.LocalPosition.X;

    [Fact]
    public void At_most_one_transition_is_taken_in_a_frame()
    {
        // Both conditions hold from the start, so a machine that followed transitions until none
        // was left would be in Happier after one frame.
        machine.Set("Mood", 1);
        machine.Set("Ready", true);
        Step();
        Assert.True(machine.IsIn("Happy"));
        Step();
        Assert.True(machine.IsIn("Happier"));
    }

    [Fact]
    public void Normalised_time_starts_at_zero_and_grows_past_one_for_one_shots_too()
    {
        machine.Trigger("Dive");
        Step();
        Assert.True(machine.IsIn("Dive"));
        // The frame that enters a state doesn't count towards its time.
        Assert.Equal(0, machine.NormalizedTime);
        machine.Play("Happy");
        StepSeconds(2.5f);
        // Happy lasts one second and doesn't loop, yet its time runs on to 2.5 while the pose
        // stays at its end.
        Assert.Equal(2.5f, machine.NormalizedTime, 2);
        Assert.Equal(3, X);
    }

    [Fact]
    public void A_trigger_stays_set_until_a_transition_takes_it()
    {
        // At speed 0 the clips stand still, so all that happens here comes from the triggers.
        machine.Speed = 0;
        machine.Trigger("Dive");
        machine.ResetTrigger("Dive");
        Step();
        Assert.True(machine.IsIn("Idle"));
        machine.Trigger("Dive");
        Assert.True(machine.GetBool("Dive"));
        Step();
        Assert.True(machine.IsIn("Dive"));
        Assert.False(machine.GetBool("Dive"));
    }

    [Fact]
    public void From_any_state_a_trigger_enters_the_current_state_again_but_a_value_does_not()
    {
        // Half a second brings Idle to 0.5, so the zero below shows that Reset has entered Idle
        // anew.
        StepSeconds(0.5f);
        machine.Trigger("Reset");
        Step();
        Assert.Equal(0, machine.NormalizedTime);
        machine.Set("Mood", 7);
        StepSeconds(0.5f);
        Assert.True(machine.IsIn("Walk"));
        // Mood stays 7 all the time. If that entered Walk again in each frame, its time would stay
        // at 0 instead of coming near 0.5.
        Assert.InRange(machine.NormalizedTime, 0.4f, 0.5f);
    }

    [Fact]
    public void An_exit_time_lets_the_clip_end_and_its_last_event_come_once()
    {
        // Dive lasts half a second, its event stands at its very end, and exit time 1 means a
        // whole pass. After 0.4 seconds neither is due; a second later both have happened, and the
        // event must not be lost to the transition or come twice.
        machine.Trigger("Dive");
        StepSeconds(0.4f);
        Assert.True(machine.IsIn("Dive"));
        StepSeconds(1);
        Assert.True(machine.IsIn("Lying"));
        Assert.Equal(["down"], ears.Heard);
    }

    [Fact]
    public void Switched_off_and_on_it_begins_again_with_its_values_but_no_trigger()
    {
        machine.Set("Mood", 1);
        machine.Trigger("Dive");
        machine.Object.SetActive(false);
        machine.Object.SetActive(true);
        Assert.True(machine.IsIn("Idle"));
        Assert.Equal(0, machine.NormalizedTime);
        // Mood is still 1 after the switch, so the first frame leads from Idle to Happy.
        Step();
        Assert.True(machine.IsIn("Happy"));
        machine.ResetAll();
        // Were Mood still 1, two frames would be enough to come to Happy again.
        Step(2);
        Assert.True(machine.IsIn("Idle"));
    }

    [Fact]
    public void A_machine_that_keeps_its_state_goes_on_when_switched_on_again()
    {
        machine.KeepsState = true;
        machine.Play("Walk", 0.5f);
        machine.Object.SetActive(false);
        machine.Object.SetActive(true);
        Assert.Equal(("Walk", 0.5f), (machine.Current, machine.NormalizedTime));
    }

    [Fact]
    public void Names_with_blanks_stand_in_quotes()
    {
        var reader = new ClipGraphReader("Map.graph", name => Slide(name, 0, 1));
        // A blank ends a name unless quotes hold it together. The line with "any" names a state
        // that is declared only further down, and the last line ends in a remark after #.
        var graph = reader.Read("trigger \"Get active\" Lock\nany -> \"Map- GetActive\" on \"Get active\"\nstate Map-Lock Shut\nstate \"Map- GetActive\" \"Open up\" speed 2 # the tile")!;
        Assert.Empty(reader.Messages);
        Assert.Equal(["Map-Lock", "Map- GetActive"], graph.States.Select(s => s.Name));
        Assert.Equal(("Open up", 2), (graph.States[1].Clips[0].Clip.Name, graph.States[1].Speed));
    }

    [Fact]
    public void A_frozen_machine_stands_still_and_still_takes_its_parameters()
    {
        machine.Play("Walk", 0.5f);
        machine.Speed = 0;
        StepSeconds(0.5f);
        // Play alone puts Walk at its middle, which is 10.5; half a second at speed 0 adds nothing
        // to the pose or to the way.
        Assert.Equal(10.5f, X, 3);
        Assert.Equal(Vector3.Zero, machine.Transform.LocalPosition);
        machine.Trigger("Reset");
        Step();
        Assert.True(machine.IsIn("Idle"));
    }

    [Fact]
    public void The_clips_way_moves_the_object_along_its_own_axes()
    {
        // Turned by half a circle, the object's own z points along the parent's -z. Walk runs from
        // 0.25 to 1.75, across the loop's seam, and covers 1.5 times 2 units, hence -3. The part
        // before 0.25 doesn't count as way.
        machine.Transform.LocalEuler = new Vector3(0, 180, 0);
        machine.Play("Walk", 0.25f);
        StepSeconds(1.5f);
        Assert.True(Vector3.Distance(new Vector3(0, 0, -3), machine.Transform.LocalPosition) < 0.01f);
    }

    /// <summary>
    /// At 0.25 the mix is three quarters of Mid's 0 and one quarter of Right's 1. A value of 3 lies
    /// beyond the outermost clip and gets that clip alone.
    /// </summary>
    [Theory]
    [InlineData(-1, -1)]
    [InlineData(0, 0)]
    [InlineData(0.25, 0.25)]
    [InlineData(3, 1)]
    public void Two_values_mix_the_clips_around_them(float value, float x)
    {
        machine.Set("X", value);
        machine.Play("Hands");
        Step();
        Assert.Equal(x, X, 3);
    }

    [Fact]
    public void A_fade_leads_from_the_old_pose_into_the_new_clip()
    {
        StepSeconds(0.5f);
        var old = X;
        machine.Trigger("Dive");
        Step();
        Assert.Equal(old, X, 1);
        Step(3);
        // Halfway through the fade of 0.1 seconds, x lies between Idle's old 0.5 and Dive's 5.
        Assert.InRange(X, 2, 4);
        Step(4);
        // The fade is over and x is Dive's alone. It goes from 5 to 6 in half a second, so 5.2 to
        // 5.3 means that it has run for 0.1 to 0.15 seconds, that is, since the fade began.
        Assert.InRange(X, 5.2f, 5.3f);
    }

    [Fact]
    public void Head_and_hands_meet_their_targets()
    {
        var skeleton = Skeleton.Parse(File.ReadAllText(SkeletonTests.Shipped()));
        skeleton.Build(machine.Object);
        var hand = new Vector3(0.5f, 1.6f, 0.3f);
        machine.Reaching = targets =>
        {
            // The target is as far along x as along z, so a head above the origin has to turn by
            // 45 degrees about y.
            targets.LookAt = new Vector3(5, 1.7f, 5);
            (targets.RightHand, targets.RightHandWeight) = (hand, 1);
        };
        Step(30);
        Assert.True(Vector3.Distance(hand, machine.Object.FindDeep("Bip001_R_Hand")!.Transform.Position) < 0.001f);
        Assert.Equal(45, machine.Object.FindDeep("Bip001_Head")!.Transform.Euler.Y, 0);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var player = Figure(out _).Add<ClipPlayer>();
        player.Add(Slide("Run", 0, 1, 0.2f, WrapMode.Loop));
        player.Play("Run");
        machine.Play("Walk");
        // The first frames may still allocate what is needed only once, so they pass before the
        // count begins. The lambda is static and captures nothing that would count either.
        Step(50);
        Assert.Equal(0, Allocations.Of(static () => Step(200)));
    }

    [Fact]
    public void States_and_their_groups_are_announced()
    {
        var listener = machine.Object.Add<Listener>();
        machine.Trigger("Dive");
        Step(2);
        // Two frames bring one update of Dive and none of Idle, though the first frame began
        // there. Leaving is told before entering.
        Assert.Equal(["left Idle", "entered Dive", "updated Dive"], listener.Calls);
    }

    private sealed class Listener : StateListener
    {
        public readonly List<string> Calls = [];

        protected internal override void OnStateEntered(ClipMachine m, string state, int layer) => Calls.Add("entered " + state);

        protected internal override void OnStateLeft(ClipMachine m, string state, int layer) => Calls.Add("left " + state);

        protected internal override void OnStateUpdated(ClipMachine m, string state, int layer) => Calls.Add("updated " + state);
    }
}
