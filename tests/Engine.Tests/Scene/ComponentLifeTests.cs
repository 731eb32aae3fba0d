/*
 * Checks when and in what order components get their callbacks. Probes write their callbacks into
 * one shared list, and Probe.Take returns and empties it, so an assertion sees what happened since
 * the last Take. Waking and switching happen inside the call that causes them, while begin and the
 * frame callbacks come with Step. Some tests let a probe change the scene or throw from inside a
 * callback.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ComponentLifeTests : EngineTest
{
    [Fact]
    public void Callbacks_come_parents_first_and_in_order()
    {
        var template = SceneObject.Template("A");
        template.Add<Probe>(p => (p.Label, p.HearsFrames) = ("a", true));
        Probe.Make("b", template, hearsFrames: true);
        // A template sleeps: adding components to it calls nothing, and only its clone wakes.
        Assert.Empty(Probe.Calls);

        var copy = template.Clone();
        Assert.Equal(["a wake", "a on", "b wake", "b on"], Probe.Take());
        Step();
        Assert.Equal(["a begin", "b begin", "a frame", "b frame", "a late", "b late"], Probe.Take());
        copy.Destroy();
        // Destroy merely marks the object, which still gets the whole next frame before it is
        // gone.
        Assert.True(copy);
        Step();
        // This step includes a physics step, heard ahead of the frame callbacks. The destruction
        // comes last, and both probes are switched off before either is removed.
        Assert.Equal(["a step", "b step", "a frame", "b frame", "a late", "b late", "a off", "b off", "a removed", "b removed"], Probe.Take());
        Assert.True(copy == null);
    }

    [Fact]
    public void A_component_may_switch_its_object_off_while_waking()
    {
        var template = SceneObject.Template("Panel");
        template.Add<Probe>(p => p.Label = "p");
        Probe.Make("c", template);
        // The function given to Clone runs before the copy wakes, early enough to set what happens
        // in that wake.
        var panel = template.Clone(null, null, o => o.Get<Probe>()!.When("wake", p => p.Object.SetActive(false)));
        Step();
        // Switching off during its own wake holds back p's on and the child's whole wake until the
        // panel is active again.
        Assert.Equal(["p wake"], Probe.Take());
        panel.SetActive(true);
        Step();
        Assert.Equal(["p on", "c wake", "c on", "p begin", "c begin"], Probe.Take());
    }

    [Fact]
    public void A_disabled_component_wakes_but_hears_nothing_else()
    {
        var o = new SceneObject();
        // Add runs this setup before the wake. Were Enabled cleared after Add, the probe would
        // already have heard that it is on.
        var probe = o.Add<Probe>(p => (p.Enabled, p.HearsFrames) = (false, true));
        Step();
        Assert.Equal([" wake"], Probe.Take());
        probe.Enabled = true;
        Step();
        Assert.Equal([" on", " begin", " frame", " late"], Probe.Take());
    }

    [Fact]
    public void Everything_wakes_also_when_objects_move_meanwhile()
    {
        var elsewhere = new SceneObject("Elsewhere");
        var template = SceneObject.Template("Root");
        foreach (var name in new[] { "a", "b", "c" }) Probe.Make(name, template);
        // While a wakes, it leaves the list of children being woken. Walking that list by index
        // would then skip b.
        template.Clone(null, null, o => o.Children[0].Get<Probe>()!.When("wake", p => p.Object.SetParent(elsewhere)));
        Assert.Equal(["a wake", "a on", "b wake", "b on", "c wake", "c on"], Probe.Take());
    }

    [Fact]
    public void Moving_under_an_inactive_parent_switches_off()
    {
        var park = new SceneObject("Park");
        park.SetActive(false);
        var spare = Probe.Make("s");
        Probe.Take();
        spare.Object.SetParent(park);
        // ActiveSelf keeps the object's own switch; Active also depends on the parents.
        Assert.Equal((true, false), (spare.Object.ActiveSelf, spare.Object.Active));
        spare.Object.SetParent(null);
        Assert.Equal(["s off", "s on"], Probe.Take());
    }

    [Fact]
    public void One_failing_callback_ends_only_itself()
    {
        var logged = new List<string>();
        Log.Written.Add((text, _, kind) => logged.Add($"{kind} {text}"));
        // The exception must be logged once and must not keep b from its frame.
        Probe.Make("a", hearsFrames: true).When("frame", _ => throw new InvalidOperationException("broken"));
        Probe.Make("b", hearsFrames: true);
        Step();
        Assert.Contains("b frame", Probe.Take());
        Assert.Equal(["Exception InvalidOperationException: broken"], logged);
    }

    [Fact]
    public void Callbacks_run_in_order_of_creation_even_if_woken_late()
    {
        var first = new SceneObject("First");
        first.SetActive(false);
        first.Add<Probe>(p => (p.Label, p.HearsFrames) = ("1", true));
        Probe.Make("2", hearsFrames: true);
        Step();
        first.SetActive(true);
        Step();
        // Drops the wake and begin of the late probe, so that the last step alone shows the order
        // of the frames.
        Probe.Take();
        Step();
        Assert.Equal(["1 frame", "2 frame"], Probe.Take().Where(c => c.EndsWith("frame")));
    }
}
