using Ostrelle.Cluster.Tests.Simulation;

namespace Ostrelle.Cluster.Tests;

public sealed class EveningTests
{
    [Fact]
    public Task When_a_process_dies_its_matches_are_cancelled_and_nothing_else_is_lost() => Task.Run(() => Evening.PlayAsync(players: 200, rounds: 1));
}
