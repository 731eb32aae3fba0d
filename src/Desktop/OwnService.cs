using System.Globalization;
using Microsoft.Data.Sqlite;
using Ostrelle.Backend;
using Ostrelle.Backend.Boards;
using Ostrelle.Rooms;

namespace Ostrelle.Desktop;

/// <summary>
/// The web service that the game runs in its own process, for this machine only. It comes up beside the window; without
/// it the game is played offline.
/// </summary>
internal sealed class OwnService : IDisposable
{
    private const string DatabaseFile = "service.db";

    private readonly Task<GameService?> start;

    public OwnService()
    {
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey,
            ScrambleKey = ProductSettings.pInstance._ScrambleKey,
            Database = Path.GetFullPath(DatabaseFile),
            Country = Country(),
        };
        start = Task.Run(() => Start(options));
    }

    /// <summary>Waits until the service is up; empty when it could not start.</summary>
    public string Address => start.Result?.Address ?? "";

    /// <summary>Its rooms lie in this process as well; none when it could not start.</summary>
    public IRoute? Rooms => start.Result is { } service ? new DirectRoute(service.Rooms) : null;

    public void Dispose() => start.Result?.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(2));

    private static async Task<GameService?> Start(ServiceOptions options)
    {
        try
        {
            return await StartOrBeginAnew(options with { Leagues = LeagueRules.Read(Path.Combine(ShippedData.Files, "GameDataConfig.xml")) });
        }
        catch (Exception e)
        {
            Log.Error($"The game's own web service can't start: {e.Message}");
            return null;
        }
    }

    /// <summary>A damaged database is kept aside: the player's progress lies in the game's own folder as well.</summary>
    private static async Task<GameService> StartOrBeginAnew(ServiceOptions options)
    {
        try
        {
            return await GameService.StartAsync(options);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is 11 or 26)
        {
            var aside = $"{options.Database}.unreadable-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(options.Database, aside);
            Log.Error($"The web service's database can't be read and was kept as '{aside}': {e.Message}");
            return await GameService.StartAsync(options);
        }
    }

    /// <summary>The system's region, if there is a flag for it.</summary>
    private static string Country()
    {
        var culture = CultureInfo.InstalledUICulture;
        var code = culture.IsNeutralCulture || culture.Name.Length == 0 ? "" : new RegionInfo(culture.Name).TwoLetterISORegionName;
        return Bundle.Open(Path.Combine(ShippedData.Files, "countryflags.gpak"), out _) is { } flags && flags.Contains(code) ? code : "NoCountry";
    }
}
