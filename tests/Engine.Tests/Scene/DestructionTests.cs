/*
 * Checks how objects and components end. Destroy takes effect at the end of the frame, Destroy
 * with a delay follows game time, and DestroyNow acts at once. Destroyed things convert to false
 * and compare equal to null, although the C# reference still points to them.
 */
namespace Ostrelle.Engine.Tests;

public sealed class DestructionTests : EngineTest
{
    [Fact]
    public void A_destroyed_object_lives_until_the_frame_ends_and_reads_as_none_from_then_on()
    {
        var probe = Probe.Make("a");
        var child = new SceneObject("Child", probe.Object);
        var list = new List<SceneObject> { child };
        probe.Object.Destroy();
        Assert.True(probe && child);
        Step();
        Assert.False(probe);
        Assert.True(probe == null && !list[0] && !child.Transform);
        // The comparison above is an overloaded operator; the instance still exists, so its fields
        // can be read.
        Assert.Equal("a", probe!.Label);
        Assert.Equal("Child", child.Name);
    }

    [Fact]
    public void Destroying_with_a_delay_follows_game_time()
    {
        var o = new SceneObject();
        o.Destroy(0.5f);
        Clock.Scale = 0;
        StepSeconds(1);
        Assert.True(o);
        Clock.Scale = 1;
        StepSeconds(0.4f);
        Assert.True(o);
        // 0.4 and 0.2 seconds together pass the 0.5 asked for.
        StepSeconds(0.2f);
        Assert.False(o);
    }

    [Fact]
    public void An_object_that_destroys_itself_while_waking_is_told_so_once()
    {
        // Destroying itself in its wake must suppress on and begin, and the second DestroyNow,
        // from inside removed, must not bring another removed.
        new SceneObject().Add<Probe>(p => p.When("wake", q => q.Object.DestroyNow()).When("removed", q => q.Object.DestroyNow()));
        Step();
        Assert.Equal([" wake", " removed"], Probe.Take());
    }

    [Fact]
    public void A_component_goes_without_its_object()
    {
        var probe = Probe.Make("a");
        var (o, routine) = (probe.Object, probe.StartRoutine(Forever()));
        Probe.Take();
        probe.Destroy();
        Assert.Equal(probe, o.Get<Probe>());
        Step();
        Assert.Null(o.Get<Probe>());
        // The routine never ends by itself, so IsDone shows that the component's end stopped it.
        Assert.True(o && !probe && routine!.IsDone);
        // Begin still comes, because the component lives through the frame in which it was
        // destroyed.
        Assert.Equal(["a begin", "a off", "a removed"], Probe.Take());

        static System.Collections.IEnumerator Forever()
        {
            while (true) yield return null;
        }
    }

    [Fact]
    public void A_detached_child_no_longer_counts()
    {
        var parent = new SceneObject("Parent");
        var (a, b) = (new SceneObject("A", parent), new SceneObject("B", parent));
        a.Destroy();
        Assert.Equal(2, parent.Children.Count);
        b.SetParent(null);
        b.Destroy();
        // The detached b has left the list at once, whereas the destroyed a stays in it until the
        // step.
        Assert.Equal([a], parent.Children);
        Step();
        Assert.Empty(parent.Children);
    }
}
