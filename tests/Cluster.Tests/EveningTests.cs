using System.Diagnostics;
using Ostrelle.Cluster.Tests.Simulation;

namespace Ostrelle.Cluster.Tests;

public sealed class EveningTests
{
    /// <summary>The players need a process of their own: beside other tests their games would stand still for seconds, and lose their lines.</summary>
    [Fact]
    public async Task When_a_process_dies_its_matches_are_cancelled_and_nothing_else_is_lost()
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Evening).Assembly.Location, "soak", "200", "1"]) { RedirectStandardError = true, RedirectStandardOutput = true };
        using var evening = Process.Start(start)!;
        var (said, failure) = (evening.StandardOutput.ReadToEndAsync(), evening.StandardError.ReadToEndAsync());
        if (!evening.WaitForExit(TimeSpan.FromMinutes(4))) evening.Kill();
        Assert.True(evening.ExitCode == 0, await failure);
        Assert.Contains("cancelled", await said);
    }
}
