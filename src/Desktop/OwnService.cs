using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Ostrelle.Backend;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Storage;
using Ostrelle.Rooms;

namespace Ostrelle.Desktop;

/// <summary>
/// The web service that the game runs in its own process, for this machine only. It comes up beside the game, which
/// waits for it no longer than the first picture needs anyway, goes on offline and uses it as soon as it is there.
/// </summary>
internal sealed class OwnService : IDisposable
{
    private const string DatabaseFile = "service.db";

    /// <summary>Seconds after the first picture. Only a database that another program holds takes longer.</summary>
    private const float LongestWait = 1;

    private readonly RoomServer rooms = new(Clock.Device);
    private readonly Task<GameService?> start;
    private bool isSettled;

    public OwnService()
    {
        // The game has to know the address before anybody answers there.
        var door = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        door.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        Address = $"http://{door.LocalEndPoint}";
        var options = new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey,
            ScrambleKey = ProductSettings.pInstance._ScrambleKey,
            Database = Path.GetFullPath(DatabaseFile),
            Listen = Address,
            Door = door,
            Country = Country(),
            IsPlayersOwn = true,
        };
        start = Task.Run(() => Start(options));
        Follow();
    }

    public string Address { get; }

    /// <summary>They lie in this process as well, and need no database.</summary>
    public IRoute Rooms => new DirectRoute(rooms);

    /// <summary>For pictures, which are to show the same each time.</summary>
    public void Wait()
    {
        start.Wait();
        Follow();
    }

    /// <summary>
    /// Tells the game, before each frame, how the service stands. The first answer is for it to go on at once; then it asks by itself, as it
    /// would any service.
    /// </summary>
    public void Follow()
    {
        if (isSettled) return;
        // Asked for once: it may come up in between.
        var isOver = start.IsCompleted;
        var isUp = isOver && start.Result is not null;
        var status = isUp ? ReachabilityStatus.NetVerified
            : !isOver && Clock.RealTime < LongestWait ? ReachabilityStatus.PendingVerification
            : ReachabilityStatus.Offline;
        isSettled = isOver && ReachabilityVerifier.ForcedStatus == status;
        if (isSettled && !isUp) ProductConfig.ServiceAddress = "";
        ReachabilityVerifier.ForcedStatus = isSettled ? null : status;
    }

    /// <summary>One that is still waiting for its database goes with the process.</summary>
    public void Dispose()
    {
        if (start.IsCompleted) start.Result?.DisposeAsync().AsTask().Wait(TimeSpan.FromSeconds(2));
    }

    private async Task<GameService?> Start(ServiceOptions options)
    {
        try
        {
            var service = await StartOrBeginAnew(options with { Leagues = LeagueRules.Read(Path.Combine(ShippedData.Files, "GameDataConfig.xml")) });
            // The first request takes both sides long: better now than when the game waits for it.
            Transfer.Get(Address);
            return service;
        }
        catch (Exception e)
        {
            Log.Error($"The game's own web service can't start: {e.Message}");
            ProductConfig.IsServiceNewer = e is NewerDatabaseException;
            return null;
        }
    }

    /// <summary>A damaged database is kept aside: the player's progress lies in the game's own folder as well.</summary>
    private async Task<GameService> StartOrBeginAnew(ServiceOptions options)
    {
        try
        {
            return await GameService.StartAsync(options, rooms: rooms);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is 11 or 26)
        {
            var aside = $"{options.Database}.unreadable-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(options.Database, aside);
            Log.Error($"The web service's database can't be read and was kept as '{aside}': {e.Message}");
            return await GameService.StartAsync(options, rooms: rooms);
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
