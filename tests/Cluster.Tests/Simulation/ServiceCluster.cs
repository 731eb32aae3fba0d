using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Ostrelle.Rooms;

namespace Ostrelle.Cluster.Tests.Simulation;

/// <summary>Several processes of the service on this machine, and the balancer before them.</summary>
internal sealed class ServiceCluster : IRoute, IDisposable
{
    public const string Secret = "simulation";

    public static readonly string Service =
        typeof(ServiceCluster).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(static data => data.Key == "Service").Value!;
    private static int made;

    private readonly List<Member> members = [];
    private int turn;

    public string Database { get; } = $"cluster {++made}";

    public TimeSpan ProcessorTime => members.Aggregate(TimeSpan.Zero, static (sum, member) => sum + Process.GetProcessById(member.Id).TotalProcessorTime);

    /// <summary>Where the balancer leads the next request: in turns to all that run.</summary>
    public string Address => Running[(int)((uint)Interlocked.Increment(ref turn) % Running.Count)];

    private List<string> Running { get; set; } = [];

    public static async Task<ServiceCluster> StartAsync(int count)
    {
        var cluster = new ServiceCluster();
        LocalServers.MakeDatabase(cluster.Database);
        // The first one makes the tables, the others join it.
        cluster.members.AddRange(await Task.WhenAll(Enumerable.Range(1, count).Select(at => cluster.StartMemberAsync(at, count > 1))));
        cluster.Running = [.. cluster.members.Select(static member => member.Address)];
        return cluster;
    }

    public ILine Open(Caller caller, Inbox inbox, string place = IRoute.Anywhere) =>
        new SignalRRoute(place == IRoute.Anywhere ? Address : members[int.Parse(place) - 1].Address).Open(caller, inbox, place);

    /// <summary>It has no time to say goodbye.</summary>
    public void Kill(int at)
    {
        Running = [.. Running.Where(address => address != members[at - 1].Address)];
        Process.GetProcessById(members[at - 1].Id).Kill();
    }

    public void Dispose()
    {
        foreach (var member in members) member.Shell.StandardInput.Close();
    }

    /// <summary>The shell ends it when this process has gone, and leaves its output to it: that ends with the service.</summary>
    private async Task<Member> StartMemberAsync(int at, bool hasNeighbours)
    {
        List<string> words =
        [
            "-c", "\"$@\" & echo $!; exec >/dev/null; cat; kill -9 $! 2>/dev/null", "sh",
            "dotnet", Service, "--Listen", "http://127.0.0.1:0", "--HasRivals", "false",
            "--RequestsPerAddress", "0", "--NewPlayersPerAddress", "0",
        ];
        if (hasNeighbours) words.AddRange(["--At", $"{at}", "--Silo", $"127.0.0.1:{FindPort(at)}"]);
        var start = new ProcessStartInfo("sh", words) { RedirectStandardInput = true, RedirectStandardOutput = true, WorkingDirectory = Path.GetTempPath() };
        (start.Environment["OSTRELLE_Secret"], start.Environment["OSTRELLE_Database"]) = (Secret, LocalServers.Connection(Database));
        if (hasNeighbours) start.Environment["OSTRELLE_Redis"] = LocalServers.Redis;
        var shell = Process.Start(start)!;
        var id = int.Parse((await shell.StandardOutput.ReadLineAsync())!);
        while (await shell.StandardOutput.ReadLineAsync() is { } line)
            if (line.StartsWith("The service listens on ", StringComparison.Ordinal))
            {
                _ = shell.StandardOutput.ReadToEndAsync();
                return new(shell, id, line[(line.LastIndexOf(' ') + 1)..]);
            }
        throw new InvalidOperationException("A service hasn't started.");
    }

    /// <summary>Each gets another one, and none that the system gives away by itself until the service takes it.</summary>
    public static int FindPort(int at)
    {
        while (true)
            try
            {
                using var listener = new TcpListener(IPAddress.Loopback, Random.Shared.Next(2000, 3200) * 10 + at);
                listener.Start();
                return ((IPEndPoint)listener.LocalEndpoint).Port;
            }
            catch (SocketException)
            {
                // Somebody has it.
            }
    }

    private sealed record Member(Process Shell, int Id, string Address);
}
