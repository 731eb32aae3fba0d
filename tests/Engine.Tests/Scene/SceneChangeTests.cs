/*
 * Checks when a loaded scene takes over from the running one and what outlives the change. The
 * constructor defines "Main" for each test, with a Manager that keeps itself through loads and a
 * probe "a". Both write into the shared Probe.Calls, which Probe.Take hands over and empties, so
 * each assertion sees the calls since the last Take.
 */
namespace Ostrelle.Engine.Tests;

public sealed class SceneChangeTests : EngineTest
{
    private sealed class Manager : Component
    {
        public static Manager? Instance;

        protected override void OnWake()
        {
            Probe.Calls.Add("manager wake");
            // With a survivor present, the newcomer removes its object while waking, before its
            // turn to begin comes.
            if (Instance) Object.Destroy();
            else
            {
                Instance = this;
                Object.SurvivesSceneLoads = true;
            }
        }

        protected override void OnBegin() => Probe.Calls.Add("manager begin");
    }

    public SceneChangeTests() => Scenes.Define("Main", static () =>
    {
        var scene = SceneObject.Template("Main");
        new SceneObject("Manager", scene).Add<Manager>();
        Probe.Make("a", scene);
        return scene;
    });

    [Fact]
    public void The_new_scene_wakes_at_the_end_of_the_frame_and_starts_in_the_next()
    {
        var old = Probe.Make("old");
        Scenes.Loaded.Add(name => Probe.Calls.Add("loaded " + name));
        Probe.Take();
        var load = Scenes.Load("Main");
        // Load only asks for the change: the old scene still gets a whole frame, in which "old"
        // begins, before the swap.
        Assert.False(load.IsDone);
        Step();
        Assert.True(load.IsDone && !old);
        Assert.Equal(["old begin", "old off", "old removed", "manager wake", "a wake", "a on", "loaded Main"], Probe.Take());
        Step();
        Assert.Equal(["manager begin", "a begin"], Probe.Take());
    }

    [Fact]
    public void A_second_load_keeps_the_survivor_and_its_double_never_starts()
    {
        Scenes.Load("Main");
        Step(2);
        var (survivor, first) = (Manager.Instance, Scenes.Find("a"));
        var time = Clock.RealTime;
        Scenes.Load("Main");
        Probe.Take();
        Step(2);
        Assert.DoesNotContain("manager begin", Probe.Take());
        Assert.True(survivor && Manager.Instance == survivor && first == null);
        Assert.Equal(2, Scenes.Roots.Count);
        // SceneTime starts again with the second load, while real time runs on.
        Assert.True(Clock.RealTime > time && Clock.SceneTime < Clock.Time);
    }

    [Fact]
    public void An_unknown_scene_changes_nothing()
    {
        var old = new SceneObject("Old");
        var load = Scenes.Load("Nowhere");
        Step();
        Assert.True(old && load.IsDone);
        Assert.NotEqual("", load.Error);
    }
}
