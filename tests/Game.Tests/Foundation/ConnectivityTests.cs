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
        Assert.Equal([true, false, false], heard);
    }
}
