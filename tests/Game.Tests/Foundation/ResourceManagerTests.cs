/*
 * Checks how ResourceManager loads, shares, counts and drops bundles and raw files. In the
 * constructor's manifest a.gpak and b.gpak both need shared.gpak, which lets the tests follow the
 * reference count of a common dependency. Most tests ask through Load, whose callback Note writes
 * each answer into events, then step some frames and compare the list. The constructor clears that
 * list after start-up, so it begins empty in each test.
 */
using Ostrelle.Engine.Tests;

namespace Ostrelle.Game.Tests;

public class ResourceManagerTests : GameTest
{
    private readonly TemporaryData data;
    private readonly List<string> events = [];

    public ResourceManagerTests()
    {
        data = new TemporaryData();
        // The manifest names what each bundle needs; the files themselves hold only texts, each an
        // asset under its own name.
        data.AddManifest(("a.gpak", "1", ["shared.gpak"]), ("b.gpak", "2", ["shared.gpak"]), ("shared.gpak", "3", []))
            .AddBundle("a.gpak", "one", "two").AddBundle("b.gpak", "three").AddBundle("shared.gpak", "paint")
            .AddBundle("resources.gpak");
        ResourceManager.Init(() => events.Add("ready"));
        Step(5);
        Assert.Equal(["ready"], events);
        events.Clear();
    }

    public override void Dispose()
    {
        data.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Those_who_ask_for_one_bundle_share_a_download_and_each_get_their_asset()
    {
        Load("a.gpak/one");
        // The capital A must lead to the same bundle: the loading list below has a single entry
        // for it, next to the dependency.
        Load("A.gpak/two");
        Load("a.gpak/missing");
        Assert.Equal(["a.gpak", "shared.gpak"], ResourceManager.pResourcesLoadingList.Select(r => r.mURL).Order());
        Step(4);
        Assert.Equal(["COMPLETE one", "COMPLETE two", "ERROR a.gpak/missing"], events);
        // Three asked, but the one whose asset is missing does not keep a hold on the bundle, so
        // the count is 2.
        Assert.Equal(2, ResourceManager.GetResource("a.gpak").pRefCount);

        Load("a.gpak/one");
        // No step lies between the request and this check: a bundle that is already loaded answers
        // within the call.
        Assert.Equal("COMPLETE one", events[3]);
    }

    [Fact]
    public void A_bundle_goes_with_the_last_who_uses_it()
    {
        for (var i = 0; i < 3; i++) Load("a.gpak/one");
        Step(4);
        // Three loads need three unloads. Only the last returns true, and it takes the dependency
        // along.
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => ResourceManager.Unload("a.gpak/one")));
        Assert.False(ResourceManager.IsAssetLoaded("a.gpak/one"));
        Assert.Null(ResourceManager.GetResource("shared.gpak"));
    }

    /// <summary>One unload used to take away the shared bundle of two early loads, and a forced one that of other bundles.</summary>
    [Fact]
    public void A_shared_bundle_stays_as_long_as_any_bundle_needs_it()
    {
        Load("a.gpak/one");
        Load("a.gpak/two");
        Load("b.gpak/three");
        Step(4);
        // Two loads hold a.gpak, so one unload leaves it and shared.gpak in place.
        Assert.False(ResourceManager.Unload("a.gpak/one"));
        Assert.NotNull(ResourceManager.GetResource("shared.gpak"));
        // Forcing drops a.gpak although "two" is still in use, but gives up only its own hold on
        // shared.gpak; b.gpak still has one.
        Assert.True(ResourceManager.Unload("a.gpak", forceUnload: true));
        Assert.NotNull(ResourceManager.GetResource("shared.gpak"));
        Assert.True(ResourceManager.Unload("b.gpak/three"));
        Assert.Null(ResourceManager.GetResource("shared.gpak"));
    }

    [Fact]
    public void A_shared_bundle_that_was_there_before_is_not_held_for_ever()
    {
        Load("shared.gpak");
        Step(4);
        Load("a.gpak/one");
        Load("a.gpak/two");
        Step(4);
        ResourceManager.Unload("a.gpak/one");
        ResourceManager.Unload("a.gpak/two");
        // The one hold left is that of the direct load at the top; those that came through a.gpak
        // are gone with it.
        Assert.Equal(1, ResourceManager.GetResource("shared.gpak").pRefCount);
    }

    [Fact]
    public void A_loaded_bundle_can_be_kept_whole_on_the_device()
    {
        // A bundle that is not loaded cannot be kept, so the first call returns false.
        Assert.False(ResourceManager.CacheBundle("a.gpak/one"));
        Load("a.gpak/one");
        Step(4);
        Assert.True(ResourceManager.CacheBundle("A.gpak/one"));
        // The copy must equal the shipped file byte for byte, and its hash is filed under the name
        // in small letters, although the call used a capital.
        Assert.Equal(File.ReadAllBytes(Path.Combine(ShippedData.Files, "a.gpak")), FileUtilities.ReadBytes("a.gpak"));
        Assert.Equal(ResourceManager.GetAssetBundleHash("a.gpak"), ResourceManager.pCache["a.gpak"]);
    }

    [Fact]
    public void Answers_may_load_and_unload_the_same_file()
    {
        ResourceManager.Load("a.gpak/one", (e, _, _, _) =>
        {
            // The callback hears other events as well, such as PROGRESS; without this check it
            // would load and unload more than once.
            if (e != ResourceEvent.COMPLETE) return;
            events.Add("first");
            Load("a.gpak/two");
            ResourceManager.Unload("a.gpak/one");
        });
        Load("a.gpak/one");
        Step(4);
        // The second request was already waiting, so it is answered before the one made inside the
        // callback. Three loads less one unload leave a count of 2.
        Assert.Equal(["first", "COMPLETE one", "COMPLETE two"], events);
        Assert.Equal(2, ResourceManager.GetResource("a.gpak").pRefCount);
    }

    [Fact]
    public void One_who_fails_over_an_answer_does_not_keep_the_others_from_theirs()
    {
        // What a callback throws is logged as an exception, and the next in line is still called.
        ResourceManager.Load("a.gpak/one", (_, _, _, _) => throw new InvalidOperationException("oops"));
        Load("a.gpak/two");
        Step(4);
        Assert.Equal(["COMPLETE two"], events);
        Assert.Contains((LogKind.Exception, "InvalidOperationException: oops"), Logged);
    }

    /// <summary>
    /// With one failure the second try brings the text; with two, both tries are used up and the
    /// error goes out. Only the first failure is followed by a retry, so there is one warning
    /// either way, and both requests share the download.
    /// </summary>
    [Theory]
    [InlineData(1, "COMPLETE text", 1)]
    [InlineData(2, "ERROR https://example.org/file.xml", 1)]
    public void A_download_is_tried_twice(int failures, string outcome, int warnings)
    {
        // The counter belongs to the test's parameter and falls with each try, so the replies turn
        // good once it is used up.
        Transfer.Script = _ => failures-- > 0 ? TransferReply.Failure("broken") : new TransferReply("text");
        ResourceManager.LoadRaw("https://example.org/file.xml", Note);
        ResourceManager.LoadRaw("https://example.org/file.xml", Note);
        Step(6);
        Assert.Equal([outcome, outcome], events);
        Assert.Equal(warnings, Logged.Count(l => l.Text.EndsWith(", Retrying")));
    }

    [Fact]
    public void A_slow_download_times_out_by_its_own_setting()
    {
        // The setting names the file after "WaitTime-" and gives 5 seconds. The reply would take
        // 1000 frames, so at 4.9 seconds nothing has happened and by 5.2 the error has come, with
        // no second wait.
        GameDataConfig.Use("WaitTime-slow.xml:5");
        Transfer.Script = _ => new TransferReply("late", frames: 1000);
        ResourceManager.LoadRaw("slow.xml", Note);
        StepSeconds(4.9f);
        Assert.Empty(events);
        StepSeconds(0.3f);
        Assert.Equal(["ERROR slow.xml"], events);
        Assert.Contains((LogKind.Error, "Time out while loading slow.xml"), Logged);
        Assert.Empty(ResourceManager.pResourcesLoadingList);
    }

    [Fact]
    public void A_bundle_arrives_without_a_dependency_that_is_missing()
    {
        // The manifest still lists shared.gpak, but its file is gone. That costs an error in the
        // log, not the bundle that needs it.
        File.Delete(Path.Combine(ShippedData.Files, "shared.gpak"));
        Load("a.gpak/one");
        Step(6);
        Assert.Equal(["COMPLETE one"], events);
        Assert.Contains((LogKind.Error, "Failed to load : shared.gpak"), Logged);
    }

    /// <summary>A change of scene used to drop what a lasting bundle was waiting for.</summary>
    [Fact]
    public void A_change_of_scene_drops_loads_but_lasting_ones_with_all_they_need()
    {
        Load("b.gpak/three");
        ResourceManager.Load("a.gpak/one", Note, dontDestroyOnLoad: true);
        // The request for b.gpak ends without any answer, not even an error, and its hold on
        // shared.gpak goes too; hence the count of 1 below.
        ResourceManager.KillAllLoads();
        Step(4);
        Assert.Equal(["COMPLETE one"], events);
        Assert.Equal(1, ResourceManager.GetResource("shared.gpak").pRefCount);
    }

    [Fact]
    public void Loads_that_run_beside_the_frame_end_the_same_way()
    {
        // Reads now run outside the frame, so no fixed number of steps is enough and either answer
        // may come first. The test therefore waits in real time and sorts the events.
        Transfer.ReadsInPlace = false;
        Load("a.gpak/one");
        Load("b.gpak/missing");
        CleanEngine.StepInRealTimeUntil(() => events.Count == 2);
        Assert.Equal(["COMPLETE one", "ERROR b.gpak/missing"], events.Order());
    }

    [Fact]
    public void Paths_without_a_file_are_refused_at_once()
    {
        Load("");
        ResourceManager.LoadRaw("", Note);
        // Nothing is stepped, so the refusals must come within the calls themselves.
        Assert.Equal(["ERROR ", "ERROR "], events);
        Assert.False(ResourceManager.Unload(""));
        // The bundle exists on disk but was never loaded here, and asking for its asset does not
        // load it.
        Assert.Null(ResourceManager.LoadAssetFromBundle<TextAsset>("a.gpak/one"));
    }

    /// <summary>
    /// Only a path with a .gpak part has a bundle, and its root is that file. Otherwise the root is
    /// the whole path and the asset its last part. The ending picks the type in capitals too, as
    /// .PNG shows.
    /// </summary>
    [Theory]
    [InlineData("mainmenu.gpak/Panel-MainMenu", "mainmenu.gpak", "mainmenu.gpak", "Panel-MainMenu", ResourceManager.ResourceType.Object)]
    [InlineData("folder/file", "folder/file", null, "file", ResourceManager.ResourceType.Object)]
    [InlineData("EnergyData.xml", "EnergyData.xml", null, "EnergyData.xml", ResourceManager.ResourceType.XML)]
    [InlineData("Localization.csv", "Localization.csv", null, "Localization.csv", ResourceManager.ResourceType.Text)]
    [InlineData("https://example.org/a.PNG", "https://example.org/a.PNG", null, "a.PNG", ResourceManager.ResourceType.RawImage)]
    public void Paths_tell_their_file_their_asset_and_their_kind(
        string path, string root, string bundle, string asset, ResourceManager.ResourceType type)
    {
        Assert.Equal(root, ResourceManager.GetRootAsset(path));
        Assert.Equal(bundle, ResourceManager.GetBundleName(path));
        Assert.Equal(asset, ResourceManager.GetAssetName(path));
        Assert.Equal(type, ResourceManager.GetResourceType(path));
    }

    private void Load(string path) => ResourceManager.Load(path, Note);

    /// <summary>
    /// An engine object is noted by its name, other content as it is, and a missing object by the
    /// URL. That is why errors read "ERROR a.gpak/missing". PROGRESS is left out because the number
    /// of such calls is of no interest here.
    /// </summary>
    private void Note(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent != ResourceEvent.PROGRESS) events.Add($"{inEvent} {(inObject is EngineObject asset ? asset.Name : inObject ?? inURL)}");
    }
}
