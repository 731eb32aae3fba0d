/*
 * Checks how bundles and data files are fetched from a content server and kept. The constructor
 * sets up shipped data, a configuration and a forced network status, then starts the managers.
 * From there on Answer serves requests from the server dictionary, which each test fills before it
 * starts a download. UiPrefetchManager works through lists of bundles, while UpdateManager
 * compares versions and tells listeners about new files.
 */
namespace Ostrelle.Game.Tests;

public class ContentUpdateTests : GameTest
{
    private readonly TemporaryData data;
    /// <summary>
    /// Maps the part of an address behind "/Data/" to its content; a name that isn't here is
    /// answered with a 404.
    /// </summary>
    private readonly Dictionary<string, string> server = [];
    private readonly List<string> updated = [];

    public ContentUpdateTests()
    {
        data = new TemporaryData().AddManifest(("old.gpak", "2", [])).AddBundle("resources.gpak").Add("Rules.xml", "<Rules/>");
        ProductSettings.pInstance = new ProductSettings { _AppName = "Game", _LivePath = "https://example.org/live" };
        Preferences.Set("Game.xml", "<ProductConfig><DataPath>https://example.org/files</DataPath></ProductConfig>");
        ProductConfig.Init(null);
        // Set before the verifier is added, so the network counts as verified whatever a request
        // would bring.
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        var host = new SceneObject("Net");
        host.Add<ReachabilityVerifier>();
        host.Add<ConnectivityMonitor>();
        host.Add<UiPrefetchManager>();
        new SceneObject("Updates").Add<UpdateManager>();
        ResourceManager.Init();
        Step(5);
        // Set after the first steps, so Answer sees just the requests a test causes from here on.
        Transfer.Script = Answer;
    }

    public override void Dispose()
    {
        data.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_game_that_ships_all_its_data_fetches_nothing()
    {
        var states = new List<UiPrefetchManager.State>();
        UiPrefetchManager.OnStateChanged.Add(states.Add);
        UiPrefetchManager.Init();
        UiPrefetchManager.StartSecondaryPrefetching();
        UpdateManager.CheckForUpdates();
        Step(10);
        Assert.Equal([UiPrefetchManager.State.Initializing, UiPrefetchManager.State.Initialized, UiPrefetchManager.State.DoneSecondary], states);
        Assert.Equal(UpdateManager.State.Done, UpdateManager.pInstance.pState);
        Assert.Empty(ResourceManager.pCache);
    }

    /// <summary>The handler for a verified network was added anew at each of them, and their number doubled.</summary>
    [Fact]
    public void Each_return_of_the_network_is_answered_once()
    {
        PlatformUtilities.LocalBuild = false;
        for (var i = 0; i < 5; i++) UiPrefetchManager.Init();
        var asked = 0;
        // Added after the five calls, so their own changes of state aren't counted. If each call
        // left a handler behind, the one event below would be answered several times.
        UiPrefetchManager.OnStateChanged.Add(state => asked += state == UiPrefetchManager.State.Initializing ? 1 : 0);
        Step(3);
        ReachabilityVerifier.OnStatusChanged.Raise(ReachabilityStatus.NetVerified);
        Assert.Equal(1, asked);
    }

    [Fact]
    public void Listed_files_are_fetched_once_in_their_newest_version()
    {
        PlatformUtilities.LocalBuild = false;
        server["PrefetchListSecondary.xml"] = "<PrefetchList><BundleNames><string>old.gpak</string><string>../evil.gpak</string><string>gone.gpak</string></BundleNames></PrefetchList>";
        // The server does offer the file that points outside, so its absence from the cache shows
        // a refusal and not a missing file.
        server["old.gpak"] = server["../evil.gpak"] = "content";
        UiPrefetchManager.StartSecondaryPrefetching();
        Step(30);
        Assert.Equal(UiPrefetchManager.State.DoneSecondary, UiPrefetchManager.pInstance.pState);
        Assert.Equal(["old.gpak"], ResourceManager.pCache.Keys);
        Assert.True(UiPrefetchManager.IsCached("old.gpak"));
        // The refused and the missing file count as dealt with, or the list would never be
        // finished.
        Assert.Equal("3/3", UiPrefetchManager.GetStatus());
    }

    [Fact]
    public void Readers_hear_of_a_new_file_once_it_is_there()
    {
        PlatformUtilities.LocalBuild = false;
        UpdateManager.AddUpdateListener("Rules.xml", updated.Add);
        // The same listener is added twice on purpose: it must hear of the file once.
        UpdateManager.AddUpdateListener("Rules.xml", updated.Add);
        UpdateManager.AddUpdateListener("Rules.xml", Fail);
        UpdateManager.RemoveUpdateListener("Rules.xml", Fail);
        UpdateManager.RemoveUpdateListener("Nobody's.xml", Fail);
        Assert.Equal("Trying to remove listener for an asset that does not exist : Nobody's.xml", Logged[^1].Text);
        // The cached version is "1" and the server's list says "2". This difference makes the file
        // be fetched.
        ResourceManager.AddToCache("Rules.xml", "1");
        server["VersionList.xml"] = "<ShippedAssets><Assets><Asset><Name>Rules.xml</Name><Hash>2</Hash></Asset></Assets></ShippedAssets>";
        server["Rules.xml"] = "<Rules New='1'/>";
        UpdateManager.CheckForUpdates();
        Step(40);
        Assert.Equal(["Rules.xml"], updated);
        // The new content is already stored, under the file's name in the preferences, once
        // listeners have heard.
        Assert.Equal("<Rules New='1'/>", Preferences.GetText("Rules.xml"));
        Assert.Equal("2", ResourceManager.pCache["Rules.xml"]);
    }

    /// <summary>
    /// Stands for a listener that was removed; being called at all fails the test.
    /// </summary>
    private static void Fail(string file) => Assert.Fail(file);

    private TransferReply Answer(TransferRequest request)
    {
        // Null leaves a request for a local file unanswered by the script.
        if (!Transfer.IsWeb(request.Address)) return null;
        // Six is the length of "/Data/", so what follows it is left, including any ".." in the
        // name.
        var name = request.Address[(request.Address.IndexOf("/Data/") + 6)..];
        return server.TryGetValue(name, out var content) ? new TransferReply(content) : TransferReply.Failure("404 Not Found");
    }
}
