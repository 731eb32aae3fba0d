/*
 * Checks that PoolManager hands out numbered copies of a template, takes them back after a delay
 * and starts afresh once the pool is released.
 */
namespace Ostrelle.Game.Tests;

public class PoolTests : GameTest
{
    [Fact]
    public void Objects_are_reused_and_more_are_made_only_when_all_are_out()
    {
        var template = SceneObject.Template("Spark");
        template.Add<DespawnPooledObject>();
        var spawned = Enumerable.Range(0, 6).Select(_ => PoolManager.Spawn("sparks", template)).ToList();
        Assert.Equal(Enumerable.Range(1, 6).Select(n => $"sparks-{n}"), spawned.Select(o => o.Name));
        // With a delay of 2 seconds the object is still out at 1.9 and back in the pool at 2.1, so
        // the next Spawn returns it instead of a new copy.
        spawned[2].Get<DespawnPooledObject>().Init(2, "sparks");
        StepSeconds(1.9f);
        Assert.True(spawned[2].Active);
        StepSeconds(0.2f);
        Assert.Same(spawned[2], PoolManager.Spawn("sparks", template));

        Assert.True(PoolManager.ReleasePool("sparks"));
        // Objects still out go with the pool too, but only after a step.
        Step();
        Assert.False(spawned[0]);
        Assert.Equal("sparks-1", PoolManager.Spawn("sparks", template).Name);
        Assert.Null(PoolManager.Spawn("", template));
    }
}
