using System.Diagnostics;
using Npgsql;

namespace Ostrelle.Cluster.Tests;

/// <summary>The servers that a cluster needs, for the tests of one process, in a folder of their own. They end with the process, however it ends.</summary>
internal static class LocalServers
{
    private static readonly Lazy<string> postgres = new(StartPostgres);
    private static readonly Lazy<string> redis = new(StartRedis);

    /// <summary>Who is forgotten is let go of.</summary>
    private static readonly List<Process> shells = [];

    /// <summary>Leads to a database of this name, through a socket in the folder: no other machine gets there, and no port can be taken.</summary>
    public static string Connection(string database) => $"Host={postgres.Value};Database={database};Username=postgres";

    /// <summary>The socket of an empty Redis.</summary>
    public static string Redis => $"!{redis.Value}/socket";

    public static void MakeDatabase(string name)
    {
        using var source = NpgsqlDataSource.Create(Connection("postgres"));
        using var command = source.CreateCommand($"CREATE DATABASE \"{name}\"");
        command.ExecuteNonQuery();
    }

    private static string StartPostgres()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-postgres-").FullName;
        var programs = Directory.Exists("/usr/lib/postgresql") ? Directory.GetDirectories("/usr/lib/postgresql").Max() + "/bin/" : "";
        // PostgreSQL refuses to run as root.
        var user = Environment.IsPrivilegedProcess ? "setpriv --reuid postgres --regid postgres --clear-groups " : "";
        if (user.Length > 0) Process.Start("chown", ["postgres", folder]).WaitForExit();
        Start(folder, $"{user}{programs}initdb -D {folder}/data -U postgres -E UTF8 -A trust --no-sync && {{ {user}{programs}postgres -D {folder}/data -k {folder} -c listen_addresses= -c fsync=off -c max_connections=500 & }}",
            () => IsReady($"{folder}/data/postmaster.pid"));
        return folder;
    }

    /// <summary>While the folder is set up, the file comes and goes.</summary>
    private static bool IsReady(string status)
    {
        try
        {
            return File.ReadAllText(status).Contains("ready");
        }
        catch (IOException)
        {
            return false;
        }
    }

    private static string StartRedis()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-redis-").FullName;
        Start(folder, $"{{ redis-server --port 0 --unixsocket {folder}/socket --save '' & }}", () => File.Exists(folder + "/socket"));
        return folder;
    }

    /// <summary>The shell outlives this process by as long as it takes to clear up: it waits until nobody holds the other end of its input.</summary>
    /// <param name="command">Leaves the server running in the background.</param>
    private static void Start(string folder, string command, Func<bool> isReady)
    {
        // They refuse to start where the machine names a language that isn't installed.
        // PostgreSQL ends at once by the first signal, Redis by the second.
        var script = $"export LC_ALL=C; exec >{folder}/log 2>&1; {command}; cat; kill -QUIT $!; kill $!; wait; rm -rf {folder}";
        var shell = Process.Start(new ProcessStartInfo("sh", ["-c", script]) { RedirectStandardInput = true, WorkingDirectory = "/" })!;
        lock (shells) shells.Add(shell);
        for (var start = Stopwatch.GetTimestamp(); !isReady(); Thread.Sleep(10))
            if (shell.HasExited || Stopwatch.GetElapsedTime(start).TotalSeconds > 60) throw new InvalidOperationException($"A server doesn't start: {File.ReadAllText(folder + "/log")}");
    }
}
