/*
 * Opens the panel of other games through MoreGamesManager and checks its arrows, its closing and
 * its behaviour offline. The constructor has to set up a verified connection first and then give
 * the manager some steps to get ready.
 */
namespace Ostrelle.Game.Tests;

public sealed class MoreGamesTests : ShippedScreenTest
{
    public MoreGamesTests()
    {
        Make<ReachabilityVerifier>();
        Make<ConnectivityMonitor>();
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        Make<MoreGamesManager>();
        Step(10);
    }

    /// <summary>A second opening used to reach into the first one's panel, and the launch popups waited for ever.</summary>
    [Fact]
    public void The_panel_opens_as_often_as_one_likes()
    {
        for (var i = 1; i <= 2; i++)
        {
            MoreGamesManager.ShowMoreGamesPanel();
            StepSeconds(0.5f);
            var panel = Root.GetInChildren<MoreGamesPanel>();
            Assert.True(MoreGamesPanel.IsMoreGamesShowing);
            // On the first page only the right arrow shows, and after one click only the left, so
            // there are two pages.
            Assert.Equal((false, true), (panel._LeftArrow.Active, panel._RightArrow.Active));
            panel.OnClickRightArrow();
            Assert.Equal((true, false), (panel._LeftArrow.Active, panel._RightArrow.Active));
            panel._Grid.GetInChildren<MoreGameItem>().HandleGetButton();
            StepSeconds(0.5f);
            Assert.False(MoreGamesPanel.IsMoreGamesShowing);
            // Getting a game closes the panel and hands one address to the host: 1 after the first
            // round, 2 after the second.
            Assert.Equal(i, Application.Host.Opened.Count);
        }
        Assert.DoesNotContain(Logged, static l => l.Kind is LogKind.Exception or LogKind.Error);
    }

    [Fact]
    public void Offline_it_does_not_open()
    {
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        // The constructor left the connection up, so the change needs a step to be noticed.
        Step();
        MoreGamesManager.ShowMoreGamesPanel();
        Assert.False(MoreGamesPanel.IsMoreGamesShowing);
    }
}
