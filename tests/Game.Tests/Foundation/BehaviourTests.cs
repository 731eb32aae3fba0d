/*
 * Checks three base classes: a singleton that is found or made on demand, a host that runs
 * routines for code without a component, and a data asset that hands out a copy.
 */
using System.Collections;

namespace Ostrelle.Game.Tests;

public class BehaviourTests : GameTest
{
    private sealed class Service : Singleton<Service>;

    private sealed class Prices : ReadOnlyDataAsset<Prices>
    {
        public int Shirt;
    }

    [Fact]
    public void A_singleton_is_found_in_the_scene_before_one_is_made()
    {
        Assert.False(Service.HasInstance());
        var placed = new SceneObject("Placed").Add<Service>();
        Assert.Same(placed, Service.Instance);

        placed.Object.DestroyNow();
        Assert.False(Service.HasInstance());
        var made = Service.Instance;
        Assert.Equal("Service", made.Name);
        Assert.True(made.Object.SurvivesSceneLoads);
        Assert.Same(made, Service.Instance);
    }

    [Fact]
    public void Code_without_a_component_runs_and_stops_its_routines_on_the_lasting_host()
    {
        var steps = 0;
        IEnumerator Count()
        {
            while (true)
            {
                steps++;
                yield return null;
            }
        }
        // The routine runs to its first yield at once and then once a step: 1 + 2 = 3. The two
        // steps after the stop add nothing.
        var routine = UtBehaviour.RunRoutine(Count());
        Step(2);
        UtBehaviour.Stop(routine);
        Step(2);
        Assert.Equal(3, steps);

        UtBehaviour.pInstance.Object.DestroyNow();
        UtBehaviour.RunRoutine(Count());
        Assert.Contains((LogKind.Error, "UtBehaviour not initialized."), Logged);
    }

    [Fact]
    public void Readers_of_a_data_asset_cannot_change_it()
    {
        var prices = new Prices { Shirt = 5 };
        var copy = prices.ReadOnlyCopy;
        copy.Shirt = 0;
        // The copy was made at the first read, so this change stays unseen until the refresh,
        // which also discards the 0 written into the copy.
        prices.Shirt = 7;
        Assert.Same(copy, prices.ReadOnlyCopy);
        prices.RefreshReadOnlyObject();
        Assert.Equal(7, prices.ReadOnlyCopy.Shirt);
    }
}
