/*
 * Tests what players notice when servers or lines fail. The first test runs a whole simulated
 * evening in a child process and judges it by exit code and output. The second drives two clients
 * by hand through joining, losing their lines and coming back, where each wait has to deliver the
 * client's messages itself.
 */
using System.Diagnostics;
using Ostrelle.Backend.Tests;
using Ostrelle.Cluster.Tests.Simulation;
using Ostrelle.Rooms;

namespace Ostrelle.Cluster.Tests;

public sealed class EveningTests
{
    /// <summary>The players need a process of their own: beside other tests their games would stand still for seconds, and lose their lines.</summary>
    [Fact]
    public async Task When_a_process_dies_its_matches_are_cancelled_and_nothing_else_is_lost()
    {
        // Starts this assembly's own Program with 200 players and one round.
        var start = new ProcessStartInfo("dotnet", [typeof(Evening).Assembly.Location, "soak", "200", "1"]) { RedirectStandardError = true, RedirectStandardOutput = true };
        using var evening = Process.Start(start)!;
        // Both streams are read while the child runs: a full pipe would block it, and it would
        // never exit.
        var (said, failure) = (evening.StandardOutput.ReadToEndAsync(), evening.StandardError.ReadToEndAsync());
        if (!evening.WaitForExit(TimeSpan.FromMinutes(4))) evening.Kill();
        Assert.True(evening.ExitCode == 0, await failure);
        Assert.Contains("cancelled", await said);
    }

    /// <summary>All lines had broken at once, and the balancer leads her to the other service.</summary>
    [Fact]
    public async Task Who_comes_back_elsewhere_hears_that_her_match_was_called_off()
    {
        using var cluster = await ServiceCluster.StartAsync(2);
        var (here, elsewhere) = (cluster.Address, cluster.Address);
        RoomClient[] players = [new(TimeProvider.System), new(TimeProvider.System)];
        foreach (var (i, player) in players.Index())
        {
            await GameRequest.JoinAsync(here, $"p{i}", ServiceCluster.Secret);
            await Connect(player, i, here);
            player.JoinOrCreate("room", new RoomOptions { MaxPlayers = 2, PlayerTime = TimeSpan.FromSeconds(1) });
            // The first player must be in the room before the second asks for one, so that both
            // meet in it.
            await Until(player, () => player.Room is not null);
        }
        foreach (var player in players)
        {
            player.Disconnect();
            await Until(player, () => player.LostRoom is not null);
        }
        // Longer than the PlayerTime of one second for which the room was asked to keep a place.
        await Task.Delay(TimeSpan.FromSeconds(2));
        await Connect(players[0], 0, elsewhere);
        Assert.True(players[0].HadEnded("room", players[0].LostRoom!.LostAt + 1));

        static Task Connect(RoomClient player, int number, string address)
        {
            player.Connect(new SignalRRoute(address), new Caller($"p{number}", $"p{number}", "1", $"p{number}", $"the key of p{number}"));
            return Until(player, () => player.IsConnected);
        }

        static async Task Until(RoomClient player, Func<bool> condition)
        {
            // Gives up after 1000 tries of 10 ms, so at least ten seconds. Deliver runs between
            // the checks, as the condition may depend on what it brings.
            for (var tries = 0; !condition(); tries++)
            {
                Assert.True(tries < 1000);
                await Task.Delay(10);
                player.Deliver();
            }
        }
    }
}
