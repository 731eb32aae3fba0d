/*
 * Checks when the game believes it is online. ReachabilityVerifier asks the service through
 * scripted transfers, and ConnectivityMonitor turns its status, together with a forced block, into
 * one answer and reports changes.
 */
using Ostrelle.Shared;

namespace Ostrelle.Game.Tests;

public class ConnectivityTests : GameTest
{
    [Fact]
    public void The_internet_is_there_when_the_service_answers_and_nobody_forces_it_down()
    {
        var heard = new List<bool>();
        ConnectivityMonitor.OnInternetStateChange.Add(heard.Add);
        Assert.False(ConnectivityMonitor.pIsInternetAvailable);
        ProductConfig.ServiceAddress = "https://example.org";
        var isUp = true;
        // The script reads isUp at each request, so changing the variable changes later replies.
        Transfer.Script = _ => isUp ? new TransferReply("") : TransferReply.Failure("gone");
        var host = new SceneObject("Net");
        host.Add<ReachabilityVerifier>();
        host.Add<ConnectivityMonitor>();
        Assert.Equal(ReachabilityStatus.PendingVerification, ReachabilityVerifier.Status);
        Step(3);
        Assert.True(ConnectivityMonitor.pIsInternetAvailable);

        ConnectivityMonitor.SetInternetState(isDown: true);
        Assert.False(ConnectivityMonitor.pIsInternetAvailable);
        ConnectivityMonitor.SetInternetState(isDown: false);
        isUp = false;
        StepSeconds(11);
        isUp = true;
        ConnectivityMonitor.SetInternetState(isDown: true);
        StepSeconds(11);
        // Neither lifting the block nor the service's return under a new block is reported as
        // true.
        Assert.Equal([true, false, false], heard);
    }

    /// <summary>Others behind his address may ask for so much that strangers are turned away: he read that there was no connection.</summary>
    [Fact]
    public void Who_is_known_finds_a_service_that_turns_strangers_away()
    {
        ProductConfig.ServiceAddress = "https://example.org";
        // A request must carry both the player's and the key's header to be answered, so a
        // verified status proves that the check sends them.
        Transfer.Script = static call => call.Headers.Contains((Signature.PlayerHeader, Device.Id)) && call.Headers.Contains((Signature.KeyHeader, Device.Key))
            ? new TransferReply("") : TransferReply.Failure("429");
        new SceneObject("Net").Add<ReachabilityVerifier>();
        Step(3);
        Assert.Equal(ReachabilityStatus.NetVerified, ReachabilityVerifier.Status);
    }
}
