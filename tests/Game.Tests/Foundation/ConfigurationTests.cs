/*
 * Checks what the game makes of its configuration: stored values and defaults, scene names, newer
 * versions and announced maintenance. UseVersion sets the installed version, and Publish stores a
 * configuration with another one and loads it. ProductVersionController.Init comes after both, and
 * its answers are then compared. Tests that depend on time put their own clock in place of the
 * device's.
 */
namespace Ostrelle.Game.Tests;

public class ConfigurationTests : GameTest
{
    /// <summary>
    /// The key is the app's name with ".xml", so it must match the _AppName set in UseVersion.
    /// </summary>
    private const string Stored = "Game.xml";

    public ConfigurationTests() => UseVersion("1.2.3");

    [Fact]
    public void A_stored_configuration_counts_before_the_callback_returns()
    {
        Preferences.Set(Stored, """
            <ProductConfig><DebugMask>1,4</DebugMask><LogPriority>Mid</LogPriority><TargetFrameRate>50</TargetFrameRate>
              <DebugDevices><DebugDeviceInfo><DeviceID>other</DeviceID></DebugDeviceInfo></DebugDevices>
              <PlatformVersions><Name>Android</Name><Version>2.0</Version><AppUpdateURL>https://example.org</AppUpdateURL></PlatformVersions>
              <Save>https://example.org/keep</Save></ProductConfig>
            """);
        var ready = false;
        ProductConfig.Init(() => ready = true);
        Assert.True(ready);
        // The mask's numbers are values to be combined, not bit positions: 1 and 4 give 5.
        Assert.Equal((Priority.Mid, (Mask)5), (ZVDebug.pLogPriority, ZVDebug.pMask));
        var config = ProductConfig.pInstance;
        Assert.Equal((50, "https://example.org/keep", "https://example.org"), (config.TargetFrameRate, config.Save, config.PlatformVersions[0].UpdateURL));
    }

    [Fact]
    public void A_broken_stored_configuration_is_dropped_and_the_defaults_hold()
    {
        // Set before Init, because the default save address is built from it.
        ProductConfig.ServiceAddress = "http://127.0.0.1:9";
        Preferences.Set(Stored, "<ProductConfig><TargetFrameRate>5</Prod");
        ProductConfig.Init(null);
        Assert.False(Preferences.Has(Stored));
        // The broken text did name a frame rate of 5, but nothing of it is kept: the default of 30
        // holds.
        Assert.Equal((30, "http://127.0.0.1:9/save"), (ProductConfig.pInstance.TargetFrameRate, ProductConfig.pInstance.Save));
    }

    [Fact]
    public void A_tag_leads_to_its_scene()
    {
        var config = new GameConfig();
        Assert.Null(config.GetSceneName("menu"));
        config._Scenes = [new() { _Tag = "Match", _Default = "Pitch" }, new() { _Tag = "Menu", _Default = "Main", _Mobile = "MainMobile" }];
        // Tags match in any case. "match" has no mobile scene and falls back to its default,
        // "menu" takes the mobile one, and "shop" gives null and a line in the log.
        Assert.Equal(["Pitch", "MainMobile", null], new[] { "match", "menu", "shop" }.Select(config.GetSceneName));
        Assert.Equal(["Scenes list is empty. Please populate the necessary data.", "Could not find tag : shop"], Logged.Select(static line => line.Text));
    }

    [Fact]
    public void Without_a_list_of_testers_devices_nobody_is_looked_for()
    {
        Publish("1.2.3");
        Assert.Contains(Logged, line => line.Text == "No Debug devices specified.");
    }

    /// <summary>
    /// A higher last number is new but not forced, while a higher first or second one is forced.
    /// From 2.0.0 to 1.5.0 the 5 doesn't count, as the first number is lower. A bare "2" is read as
    /// a version too.
    /// </summary>
    [Theory]
    [InlineData("1.2.3", "1.2.4", true, false)]
    [InlineData("1.2.3", "1.3.0", true, true)]
    [InlineData("1.2.3", "1.2.3", false, false)]
    [InlineData("1.2.3", "1.1.9", false, false)]
    [InlineData("2.0.0", "1.5.0", false, false)]
    [InlineData("1.2.3", "2", true, true)]
    public void A_newer_version_is_seen_and_a_large_step_is_forced(string current, string published, bool isNew, bool isForced)
    {
        UseVersion(current);
        Publish(published);
        ProductVersionController.Init(null, showUiOnReady: false);
        Assert.Equal(isNew, ProductVersionController.IsNewVersionAvailable(out var info, CheckSkipDate: true));
        // The pattern also covers a null info, which then counts as not forced.
        Assert.Equal(isForced, info is { ForceUpdate: true });
    }

    /// <summary>"Update" used to do nothing where the published version had no address of its own.</summary>
    [Theory]
    [InlineData(null, "https://ostrelle.example/")]
    [InlineData("https://example.org/get", "https://example.org/get")]
    public void An_update_always_leads_somewhere(string address, string opened)
    {
        GameDataConfig.Use("WebSite:https://ostrelle.example");
        // Without an address of its own the update opens the WebSite setting, with a slash added
        // at its end.
        new VersionUpdateInfo { UpdateURL = address }.OpenStore();
        Assert.Equal([opened], Application.Host.Opened);
    }

    [Fact]
    public void A_declined_update_stays_quiet_for_a_day()
    {
        Publish("1.2.4");
        ProductVersionController.Init(null, showUiOnReady: false);
        var clock = new SetClock { Now = new DateTimeOffset(2024, 5, 1, 23, 0, 0, TimeSpan.Zero) };
        Clock.Device = clock;
        // The note holds the declined version and the moment, parted by a comma.
        Preferences.Set(ProductVersionController.NotificationKey, "1.2.4,2024-05-01T22:00:00Z");
        Assert.False(ProductVersionController.IsNewVersionAvailable(out _, CheckSkipDate: false));
        Assert.True(ProductVersionController.IsNewVersionAvailable(out _, CheckSkipDate: true));
        // From 23:00 the clock moves to 01:00, just three hours after the note at 22:00. That is
        // enough, because the calendar day counts and not 24 hours.
        clock.Now = clock.Now.AddHours(2);
        Assert.True(ProductVersionController.IsNewVersionAvailable(out _, CheckSkipDate: false));
    }

    [Fact]
    public void A_maintenance_window_is_announced_as_often_as_wanted()
    {
        Clock.Device = new SetClock { Now = new DateTimeOffset(2024, 5, 1, 7, 0, 0, TimeSpan.Zero) };
        // The server's time fails to arrive, so the device's clock set above is what counts.
        ServerTime.OnStartupEvent(WebServiceEvent.ERROR, "", null);
        var window = new ServerDownScheduled
        {
            StartTime = "05/04/2024 12:00 PM", EndTime = "05/04/2024 02:00 PM", ModifiedTime = "04/30/2024 08:00 AM", NoticeBeforeInDays = 3, DisplayCount = 2,
            Message = [new ServerDownMessage { Locale = "de-DE", Text = "anders", TimeFormat = "HH:mm" }],
        };
        ServerDown.Use(new ServerDown { Scheduled = window });
        // The window opens in three days and five hours, so a notice of three days is too early
        // and one of four days is due.
        Assert.False(ServerDownScheduled.ShouldShowMessage());
        window.NoticeBeforeInDays = 4;
        // Asking has an effect: each yes uses up one of the two displays, so the third answer is
        // no.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => ServerDownScheduled.ShouldShowMessage()));
        // A new time of change makes it a new announcement, and the count begins again.
        window.ModifiedTime = "05/01/2024 08:00 AM";
        Assert.True(ServerDownScheduled.ShouldShowMessage());
        // StartTime now holds the time in the message's own format, so 12:00 PM with its date has
        // become "12:00".
        Assert.Equal(("anders", "12:00"), (window.GetMessage().Text, window.StartTime));
    }

    /// <summary>
    /// Replaces the whole settings object. The platform must be the one Publish names, or the two
    /// versions wouldn't be compared.
    /// </summary>
    private static void UseVersion(string version) => ProductSettings.pInstance = new ProductSettings
    {
        _AppName = "Game", Products = [new ProductSettings.ProductInfo { Platform = Platform.Android, Version = version }],
    };

    private static void Publish(string version)
    {
        Preferences.Set(Stored, $"<ProductConfig><PlatformVersions><Name>Android</Name><Version>{version}</Version></PlatformVersions></ProductConfig>");
        ProductConfig.Init(null);
    }
}
