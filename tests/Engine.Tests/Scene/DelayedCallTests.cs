/*
 * Checks calls that a component schedules by name or by delegate, once or repeatedly. A fresh
 * Caller counts the calls it receives, and the tests let time pass with Step or StepSeconds.
 * Clock.Scale at 0 stops the game time that the delays run on.
 */
namespace Ostrelle.Engine.Tests;

public sealed class DelayedCallTests : EngineTest
{
    private sealed class Caller : Component
    {
        public int Calls;

        public void Call() => Calls++;
    }

    private readonly Caller caller;

    public DelayedCallTests() => caller = new SceneObject().Add<Caller>();

    [Fact]
    public void A_call_comes_in_game_time_also_when_its_object_is_off()
    {
        caller.Delay("Call", 0.5f);
        caller.Object.SetActive(false);
        caller.Enabled = false;
        Clock.Scale = 0;
        // A second at scale 0 uses up none of the delay; the 0.6 seconds after it exceed the 0.5
        // asked for.
        StepSeconds(1);
        Assert.True(caller.IsDelayed("Call"));
        Clock.Scale = 1;
        StepSeconds(0.6f);
        Assert.Equal((1, false), (caller.Calls, caller.IsDelayed("Call")));
    }

    [Fact]
    public void Zero_seconds_mean_the_next_frame()
    {
        var probe = Probe.Make("p", hearsFrames: true).When("frame", _ => { });
        probe.When("frame", p =>
        {
            // Removes this very action, so the call is requested in the first frame only.
            p.On.Clear();
            caller.Delay(caller.Call, 0);
        });
        Step();
        Assert.Equal(0, caller.Calls);
        Step();
        Assert.Equal(1, caller.Calls);
    }

    [Fact]
    public void Repeated_calls_keep_their_pace_until_cancelled_by_name_or_destroyed()
    {
        caller.Repeat(caller.Call, 0.1f, 0.25f);
        StepSeconds(1);
        // Calls fall at 0.1, 0.35, 0.6 and 0.85 seconds; the next would be at 1.1.
        Assert.Equal(4, caller.Calls);
        caller.CancelDelayed("Other");
        Assert.True(caller.IsDelayed("Call"));
        caller.CancelDelayed("Call");
        StepSeconds(1);
        Assert.Equal(4, caller.Calls);
        caller.Delay(caller.Call, 0.1f);
        caller.Destroy();
        StepSeconds(1);
        Assert.Equal(4, caller.Calls);
    }

    [Fact]
    public void Calls_quicker_than_frames_are_all_made_and_halt_with_game_time()
    {
        // Calls fall at 0.005, 0.015 and so on up to 0.995. The first delay of half an interval
        // keeps them off the one-second edge, where rounding could change the count.
        caller.Repeat(caller.Call, 0.005f, 0.01f);
        StepSeconds(1);
        Assert.Equal(100, caller.Calls);
        Clock.Scale = 0;
        StepSeconds(1);
        Assert.Equal(100, caller.Calls);
    }
}
