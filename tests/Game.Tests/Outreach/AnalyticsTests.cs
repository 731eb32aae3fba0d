/*
 * Checks which analytics events reach a vendor and what is added to them. A Vendor handed to Tell
 * keeps the names it receives in Reports, so each test compares that list after sending.
 */
namespace Ostrelle.Game.Tests;

public sealed class AnalyticsTests : GameTest
{
    private static ZVAnalyticEventsData Names => ZVAnalyticEventsData.pInstance;

    [Fact]
    public void Funnel_steps_are_reported_once_in_their_order_on_the_first_launch()
    {
        var vendor = new Vendor();
        ZVAnalyticsManager.Init();
        ZVAnalyticsManager.Tell(vendor);
        // Six steps make three reports. _ProductConfigReady comes too late, after _MainScreen; the
        // second _MainScreen is a repeat; and "no step" is not in the funnel.
        foreach (var step in (string[])[Names._InitialLoading, Names._MainScreen, Names._ProductConfigReady, Names._MainScreen, "no step", "level1_click"])
            ZVAnalyticsManager.SendFunnelEvent(Names._GameProgressFunnel, step);
        Assert.Equal(["loading_start", "main_screen", "level1_click"], vendor.Reports);
        Assert.Equal((1, 0), (Preferences.GetInt(ZVAnalyticsManager.LaunchCount), Preferences.GetInt("NewUser", -1)));

        // Without the saved step _MainScreen would be next again, but the second Init makes this
        // the second launch, so the count stays at three.
        Preferences.Delete("StepNumber");
        ZVAnalyticsManager.Init();
        ZVAnalyticsManager.SendFunnelEvent(Names._GameProgressFunnel, Names._MainScreen);
        Assert.Equal(3, vendor.Reports.Count);
    }

    [Fact]
    public void An_event_tells_who_plays_what_version()
    {
        var vendor = new Vendor();
        ZVAnalyticsManager.Tell(vendor);
        var values = new Dictionary<string, object> { ["uuid"] = "somebody", [Names._ScoreKey] = 300 };
        ZVAnalyticsManager.SendCustomEvent(Names._LevelStart, values);
        Assert.Equal(["levelStart"], vendor.Reports);
        // The caller's own dictionary is filled in: "uuid" is overwritten, "uniqueID" is added,
        // and the score is left as it was.
        Assert.Equal(("NotYetLoggedIn", Device.Id, 300), (values["uuid"], values["uniqueID"], values["scoreNumber"]));
    }
}
