using System.Net;
using Npgsql;
using Ostrelle.Backend;

namespace Ostrelle.Cluster;

/// <summary>What an operator can set beside the settings of a single service. "docs/service.md" tells of each.</summary>
/// <param name="Redis">Where the services of a cluster find each other; empty for one on its own.</param>
/// <param name="At">The number by which the proxy leads players here.</param>
/// <param name="Silo">Where the other services reach this one.</param>
internal sealed record MemberOptions(ServiceOptions Service, string Redis, int At, IPEndPoint Silo)
{
    public static MemberOptions Read(string[] arguments)
    {
        if (Array.Exists(arguments, static argument => argument.Contains("password=", StringComparison.OrdinalIgnoreCase)))
            throw new SettingException("Everybody on the machine can read the command line: passwords belong in appsettings.json or in the environment.");
        var settings = new Settings(arguments);
        var redis = settings.Text(nameof(Redis)) ?? "";
        var at = settings.Count(nameof(At), 0);
        var silo = settings.Read(nameof(Silo), "an IP address and a port, such as 10.0.0.2:11111", IPEndPoint.Parse, new IPEndPoint(IPAddress.Loopback, 11111));
        var hasDatabase = IsConnection(settings.Text(nameof(ServiceOptions.Database)));
        var service = ServiceOptions.Read(settings);
        if (!hasDatabase) throw new SettingException("Set the database: Database in appsettings.json, or OSTRELLE_Database in the environment, as \"Host=…;Database=…;Username=…;Password=…\".");
        if (redis.Length > 0 && at == 0) throw new SettingException("Set the number of this service in the cluster: --At or OSTRELLE_At.");
        return new(service, redis, at, silo);
    }

    /// <summary>It may have a password, so nobody repeats it.</summary>
    private static bool IsConnection(string? text)
    {
        try
        {
            return new NpgsqlConnectionStringBuilder(text).Host is not null;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }
}
