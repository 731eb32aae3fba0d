/*
 * Checks how a service treats its operator: it refuses passwords on the command line, and it stops
 * quickly when told to. For the second, a real service process reaches PostgreSQL and Redis
 * through plugs, which are pulled once it runs. Then it gets the signal to terminate, and the time
 * until it exits is measured.
 */
using System.Diagnostics;
using System.Net.Sockets;
using Npgsql;
using Ostrelle.Backend;
using Ostrelle.Backend.Tests;
using Ostrelle.Cluster.Tests.Simulation;

namespace Ostrelle.Cluster.Tests;

/// <summary>What whoever runs a cluster sees of it.</summary>
public sealed class OperatorTests
{
    /// <summary>
    /// The refusal must name the command line but not repeat the password, as messages end up in
    /// logs.
    /// </summary>
    [Theory]
    [InlineData("--Database", "Host=db;Username=me;Password=hidden")]
    [InlineData("--Redis", "db:6379,password=hidden")]
    public void Passwords_are_refused_where_everybody_on_the_machine_can_read_them(string name, string value)
    {
        var refusal = Assert.Throws<SettingException>(() => MemberOptions.Read([name, value]));
        Assert.Contains("command line", refusal.Message);
        Assert.DoesNotContain("hidden", refusal.Message);
    }

    /// <summary>Whoever updates a cluster stops one service after the other, also on the day when a machine has died.</summary>
    [Fact]
    public async Task A_service_ends_within_ten_seconds_though_database_and_neighbours_are_silent()
    {
        var database = new NpgsqlConnectionStringBuilder(LocalServers.Connection("end"));
        LocalServers.MakeDatabase(database.Database!);
        // The host is the folder of the socket, and PostgreSQL names the socket file after its
        // port.
        using var toDatabase = new Plug(new UnixDomainSocketEndPoint($"{database.Host}/.s.PGSQL.5432"));
        // Cuts off the leading exclamation mark, which isn't part of the path.
        using var toRedis = new Plug(new UnixDomainSocketEndPoint(LocalServers.Redis[1..]));
        (database.Host, database.Port) = ("127.0.0.1", toDatabase.Address.Port);
        var start = new ProcessStartInfo("dotnet", [ServiceCluster.Service, "--Listen", "http://127.0.0.1:0", "--HasRivals", "false", "--At", "1", "--Silo", $"127.0.0.1:{ServiceCluster.FindPort(1)}"])
        {
            RedirectStandardOutput = true, WorkingDirectory = Path.GetTempPath(),
            Environment = { ["OSTRELLE_Secret"] = "secret", ["OSTRELLE_Database"] = database.ToString(), ["OSTRELLE_Redis"] = $"{toRedis.Address}" },
        };
        using var service = Process.Start(start)!;
        try
        {
            // Also ends when the output does, so a service that fails to start doesn't hang the
            // test.
            while (await service.StandardOutput.ReadLineAsync() is { } line && !line.StartsWith("The service listens", StringComparison.Ordinal)) { }
            toDatabase.IsPulled = toRedis.IsPulled = true;
            Assert.Equal(0, ProcessSignal.Send(service.Id, ProcessSignal.Terminate));
            var ending = Stopwatch.GetTimestamp();
            // Waits far longer than allowed, so that a slow end is reported with its time.
            Assert.True(service.WaitForExit(TimeSpan.FromSeconds(60)));
            Assert.InRange(Stopwatch.GetElapsedTime(ending).TotalSeconds, 0, 10);
        }
        finally
        {
            // Leaves no process behind when an assertion fails; after a normal exit it does
            // nothing.
            service.Kill();
        }
    }
}
