namespace Ostrelle.Engine.Tests;

public sealed class ComponentLifeTests : EngineTest
{
    [Fact]
    public void CallbacksComeParentsFirstAndInOrder()
    {
        var template = SceneObject.Template("A");
        template.Add<Probe>(p => (p.Label, p.HearsFrames) = ("a", true));
        Probe.Make("b", template, hearsFrames: true);
        Assert.Empty(Probe.Calls);

        var copy = template.Clone();
        Assert.Equal(["a wake", "a on", "b wake", "b on"], Probe.Take());
        Step();
        Assert.Equal(["a begin", "b begin", "a frame", "b frame", "a late", "b late"], Probe.Take());
        copy.Destroy();
        Assert.True(copy);
        Step();
        Assert.Equal(["a step", "b step", "a frame", "b frame", "a late", "b late", "a off", "b off", "a removed", "b removed"], Probe.Take());
        Assert.True(copy == null);
    }

    [Fact]
    public void AComponentMaySwitchItsObjectOffWhileWaking()
    {
        var template = SceneObject.Template("Panel");
        template.Add<Probe>(p => p.Label = "p");
        Probe.Make("c", template);
        var panel = template.Clone(null, null, o => o.Get<Probe>()!.When("wake", p => p.Object.SetActive(false)));
        Step();
        Assert.Equal(["p wake"], Probe.Take());
        panel.SetActive(true);
        Step();
        Assert.Equal(["p on", "c wake", "c on", "p begin", "c begin"], Probe.Take());
    }

    [Fact]
    public void ADisabledComponentWakesButHearsNothingElse()
    {
        var o = new SceneObject();
        var probe = o.Add<Probe>(p => (p.Enabled, p.HearsFrames) = (false, true));
        Step();
        Assert.Equal([" wake"], Probe.Take());
        probe.Enabled = true;
        Step();
        Assert.Equal([" on", " begin", " frame", " late"], Probe.Take());
    }

    [Fact]
    public void EverythingWakesAlsoWhenObjectsMoveMeanwhile()
    {
        var elsewhere = new SceneObject("Elsewhere");
        var template = SceneObject.Template("Root");
        foreach (var name in new[] { "a", "b", "c" }) Probe.Make(name, template);
        template.Clone(null, null, o => o.Children[0].Get<Probe>()!.When("wake", p => p.Object.SetParent(elsewhere)));
        Assert.Equal(["a wake", "a on", "b wake", "b on", "c wake", "c on"], Probe.Take());
    }

    [Fact]
    public void MovingUnderAnInactiveParentSwitchesOff()
    {
        var park = new SceneObject("Park");
        park.SetActive(false);
        var spare = Probe.Make("s");
        Probe.Take();
        spare.Object.SetParent(park);
        Assert.Equal((true, false), (spare.Object.ActiveSelf, spare.Object.Active));
        spare.Object.SetParent(null);
        Assert.Equal(["s off", "s on"], Probe.Take());
    }

    [Fact]
    public void OneFailingCallbackEndsOnlyItself()
    {
        var logged = new List<string>();
        Log.Written.Add((text, _, kind) => logged.Add($"{kind} {text}"));
        Probe.Make("a", hearsFrames: true).When("frame", _ => throw new InvalidOperationException("broken"));
        Probe.Make("b", hearsFrames: true);
        Step();
        Assert.Contains("b frame", Probe.Take());
        Assert.Equal(["Exception InvalidOperationException: broken"], logged);
    }

    [Fact]
    public void CallbacksRunInOrderOfCreationEvenIfWokenLate()
    {
        var first = new SceneObject("First");
        first.SetActive(false);
        first.Add<Probe>(p => (p.Label, p.HearsFrames) = ("1", true));
        Probe.Make("2", hearsFrames: true);
        Step();
        first.SetActive(true);
        Step();
        Probe.Take();
        Step();
        Assert.Equal(["1 frame", "2 frame"], Probe.Take().Where(c => c.EndsWith("frame")));
    }
}
