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
    public void ACallComesInGameTimeAlsoWhenItsObjectIsOff()
    {
        caller.Delay("Call", 0.5f);
        caller.Object.SetActive(false);
        caller.Enabled = false;
        Clock.Scale = 0;
        StepSeconds(1);
        Assert.True(caller.IsDelayed("Call"));
        Clock.Scale = 1;
        StepSeconds(0.6f);
        Assert.Equal((1, false), (caller.Calls, caller.IsDelayed("Call")));
    }

    [Fact]
    public void ZeroSecondsMeanTheNextFrame()
    {
        var probe = Probe.Make("p", hearsFrames: true).When("frame", _ => { });
        probe.When("frame", p =>
        {
            p.On.Clear();
            caller.Delay(caller.Call, 0);
        });
        Step();
        Assert.Equal(0, caller.Calls);
        Step();
        Assert.Equal(1, caller.Calls);
    }

    [Fact]
    public void RepeatedCallsKeepTheirPaceUntilCancelledByNameOrDestroyed()
    {
        caller.Repeat(caller.Call, 0.1f, 0.25f);
        StepSeconds(1);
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
    public void CallsQuickerThanFramesAreAllMadeAndHaltWithGameTime()
    {
        caller.Repeat(caller.Call, 0.005f, 0.01f);
        StepSeconds(1);
        Assert.Equal(100, caller.Calls);
        Clock.Scale = 0;
        StepSeconds(1);
        Assert.Equal(100, caller.Calls);
    }
}
