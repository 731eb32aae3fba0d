/*
 * Checks the change from one scene to the next and the work that LevelInit does before a level
 * counts as ready. The constructor writes small scene bundles, registers a Transition scene in
 * code and starts ResourceManager. Its handlers then write each stage into the shared events list,
 * which the tests compare in order. Time moves only by Step and StepSeconds.
 */
namespace Ostrelle.Game.Tests;

public class LevelTests : GameTest
{
    private readonly TemporaryData data;
    private readonly List<string> events = [];

    public LevelTests()
    {
        // The files must be in place before ResourceManager.Init is called below.
        data = new TemporaryData().AddManifest().AddBundle("resources.gpak")
            .AddScene("Main", "<object name='Level'><LevelInit/></object>").AddScene("Map", "<object name='Level'><LevelInit/></object>");
        var transition = SceneObject.Template("Transition");
        new SceneObject("Gate", transition).Add<Transition>();
        Scenes.Define("Transition", () => transition);
        ProductSettings.pInstance = new ProductSettings();
        ResourceManager.Init();
        Step(5);
        // The handlers are added after the steps of start-up, so events holds only what a test
        // sets off.
        ResourceManager.OnLoadLevelRequested.Add(level => events.Add("asked " + level));
        ResourceManager.OnLevelLoadedEvent.Add(level => events.Add("loaded " + level));
        LevelInit.OnLevelReady.Add(level => events.Add("ready " + level));
    }

    public override void Dispose()
    {
        data.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_change_of_scene_goes_through_the_transition_and_ends_ready()
    {
        ResourceManager.LoadLevel("Main");
        // Two steps are enough to reach the transition but not the end of the load, so the state
        // in between can be seen.
        Step(2);
        Assert.Equal(("Transition", true), (Scenes.Current, ResourceManager.pIsLevelLoading));
        StepSeconds(1);
        Assert.Equal(["asked Main", "loaded Main", "ready Main"], events);
        Assert.Equal(("Main", "Startup"), (Scenes.Current, ResourceManager.pLastLevel));
        // Once the scene stands, its bundle is no longer held.
        Assert.Null(ResourceManager.GetResource("main.gpak"));
        Assert.False(Scenes.FindFirst<LevelInit>());

        ResourceManager.LoadLevel("Map");
        StepSeconds(1);
        // Map has a LevelInit too, yet no "ready Map" is expected: the OnLevelReady handler added
        // in the constructor is heard for the first scene only.
        Assert.Equal(["asked Map", "loaded Map"], events[3..]);
    }

    /// <summary>A scene that could not be loaded used to leave the game between two scenes for ever.</summary>
    [Fact]
    public void A_scene_that_is_missing_leads_back_to_the_last_one()
    {
        ResourceManager.LoadLevel("Main");
        StepSeconds(1);
        // Main is the last scene that loaded, so the failed change to Lost ends there, with the
        // loading flag cleared.
        ResourceManager.LoadLevel("Lost");
        StepSeconds(1.5f);
        Assert.Equal(("Main", "Main", false), (Scenes.Current, ResourceManager.pCurrentLevel, ResourceManager.pIsLevelLoading));
    }

    [Fact]
    public void A_game_whose_first_scene_is_missing_ends_with_a_word()
    {
        // No scene was loaded before this one, so instead of going back the game logs an error for
        // the player and quits.
        ResourceManager.LoadLevel("Lost");
        StepSeconds(1.5f);
        Assert.True(Application.HasQuit);
        Assert.Contains(Logged, l => l.Kind == LogKind.Error && l.Text.Contains("install the game again"));
    }

    [Fact]
    public void A_level_loads_its_bundles_in_order_and_waits_for_its_services()
    {
        data.AddBundle("a.gpak", "one").AddBundle("c.gpak", "two");
        var service = new SceneObject("Service").Add<WaitList>();
        // No b.gpak exists and the first entry of the wait list is null; neither may stop the
        // level, so c.gpak is still loaded and only the service holds it up.
        var level = new SceneObject("Level").Add<LevelInit>(l => (l._PreLoadBundles, l._WaitList) = (["a.gpak", "b.gpak", "c.gpak"], [null, service]));
        StepSeconds(0.5f);
        Assert.Equal(LevelInit.State.WaitList, level.pState);
        Assert.NotNull(ResourceManager.GetResource("c.gpak"));
        var dump = new StringWriter();
        level.Dump(dump);
        Assert.Contains("Service", dump.ToString());

        service._IsReady = true;
        Step();
        Assert.Equal(["ready Startup"], events);
        Assert.False(level.Object.Active);
    }
}
