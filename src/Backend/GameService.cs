using System.Runtime.InteropServices;
using System.Xml;
using System.Xml.Linq;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Rooms;
using Ostrelle.Backend.Social;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;
using Ostrelle.Rooms;

namespace Ostrelle.Backend;

/// <summary>The running web service, inside the game's process or on its own.</summary>
public sealed class GameService : IAsyncDisposable
{
    private const int RequestsForHealth = 50;
    private const int LargestWaiting = 64 * 1024;

    private static readonly TimeSpan betweenRoomSteps = TimeSpan.FromSeconds(0.25);
    private static readonly TimeSpan longestEnd = TimeSpan.FromSeconds(8);

    private readonly WebApplication application;
    private readonly IDatabase database;
    private readonly Timer roomTime;
    private readonly RoomLife? roomLife;

    private GameService(WebApplication application, IDatabase database, ServiceOptions options)
    {
        this.application = application;
        this.database = database;
        Rooms = application.Services.GetRequiredService<RoomServer>();
        if (!options.IsPlayersOwn) Counters.Watch(Rooms);
        roomLife = options.IsPlayersOwn ? null : new RoomLife(database, Rooms);
        roomTime = new Timer(_ => Rooms.Step(), null, betweenRoomSteps, betweenRoomSteps);
        Address = application.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
    }

    /// <summary>Without a trailing slash.</summary>
    public string Address { get; }

    /// <summary>For a game in the same process, which needs no socket to get there.</summary>
    public RoomServer Rooms { get; }

    /// <param name="rooms">For who needs them before the service is up.</param>
    /// <param name="database">None for the file that the options name. It goes with the service.</param>
    public static async Task<GameService> StartAsync(ServiceOptions options, TimeProvider? clock = null, RoomServer? rooms = null, IDatabase? database = null)
    {
        clock ??= TimeProvider.System;
        database ??= new Database(options.Database);
        var builder = CreateBuilder(options);
        var population = new Population(options.Leagues);
        var keys = new PlayerKeys(database, population, options.OperatorKey);
        var accounts = new AccountStore(database, population);
        var players = new PlayerStore(database, accounts, population, clock);
        var leaguePlayers = new LeaguePlayers(database, believesMedals: options.IsPlayersOwn);
        rooms ??= new RoomServer(clock, RoomLife.ReadEarlier(database), options.Rooms);
        rooms.FinalEntered = (code, city, seats) => _ = leaguePlayers.ExpectAsync(code, city, seats);
        builder.Services.AddSingleton(options).AddSingleton<Lines>().AddSingleton<SparingLog>().AddRooms(rooms, new RoomDoor(keys, players, database.MostRequests));
        var application = builder.Build();
        var log = application.Services.GetRequiredService<SparingLog>();
        var turns = new Turns(database.MostRequests);
        // A game that runs its own service is the only one there.
        var rations = options.IsPlayersOwn ? null : new Rations(options, keys, turns, log);
        if (rations is not null) application.UseForwardedHeaders(TrustProxies(options)).Use(application.Services.GetRequiredService<Lines>().AdmitAsync).Use(rations.AdmitAsync);
        application.UseRouting();

        var endpoints = new EndpointMap(application, new RequestReader(options.Secret, keys, rations, clock), rations, turns, log);
        new StartupEndpoint(options.Country, clock).Map(endpoints);
        new AccountEndpoints(accounts, keys).Map(endpoints);
        new ProfileEndpoint(players).Map(endpoints);
        new FriendEndpoints(database, players, clock).Map(endpoints);
        new GiftEndpoints(database, players, clock).Map(endpoints);
        new ChallengeEndpoints(database, players, clock).Map(endpoints);
        new BotEndpoints(database).Map(endpoints);
        var boards = new BoardStore(database);
        var rivals = new Rivals(boards, options.Leagues, options.HasRivals ? population.Players : []);
        var rounds = new Rounds(database, boards, rivals, options.Leagues, clock);
        new BoardEndpoints(boards, rounds, options.Leagues, leaguePlayers, keys, options.ScrambleKey).Map(endpoints);
        new LevelResults(database, players).Map(endpoints);
        new AwardEndpoints(new AwardStore(database, clock), rounds, options.AwardPath).Map(endpoints);
        new ImageEndpoints(new ImageStore(database, population)).Map(endpoints);

        // By any other way a request waits until something happens, and a proxy takes a service for dead that doesn't answer.
        application.MapHub<RoomHub>(SignalRRoute.Path, static options => options.Transports = HttpTransportType.WebSockets);
        MapOpenAddresses(application, database, rations, log, options);

        // A new service has thousands of scores of invented players to write. Players would wait for that.
        if (!options.IsPlayersOwn) await rounds.CatchUpAsync();
        await application.StartAsync();
        return new GameService(application, database, options);
    }

    /// <summary>For a program that does nothing else: until it is told to end.</summary>
    public async Task WaitForEndAsync()
    {
        Console.WriteLine($"The service listens on {Address}");
        var end = new TaskCompletionSource();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        await end.Task;

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            new Thread(EndInAnyCase) { IsBackground = true }.Start();
            end.TrySetResult();
        }
    }

    /// <summary>What the end waits for may be away: a database, another service.</summary>
    private static void EndInAnyCase()
    {
        Thread.Sleep(longestEnd);
        Console.Error.WriteLine("The service has ended without an answer from all that it works with.");
        Environment.Exit(1);
    }

    public async ValueTask DisposeAsync()
    {
        await roomTime.DisposeAsync();
        await application.StopAsync();
        await application.DisposeAsync();
        if (roomLife is not null) await roomLife.DisposeAsync();
        database.Dispose();
    }

    private static WebApplicationBuilder CreateBuilder(ServiceOptions options)
    {
        // An empty builder reads no settings of its own, for inside the game the working folder is the player's.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // The host would put a trace into the log when it can't start, and then throws the same at us.
        builder.Logging.AddConsole().SetMinimumLevel(LogLevel.Warning).AddFilter("Microsoft.Extensions.Hosting.Internal.Host", LogLevel.None)
            // Each line that breaks while it brings something is a warning there.
            .AddFilter("Microsoft.AspNetCore.Server.Kestrel", LogLevel.Error);
        builder.WebHost.UseKestrelCore().UseUrls(options.Listen);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Limits.MaxRequestBodySize = options.LargestBody;
            if (options.IsPlayersOwn) return;
            var lines = kestrel.ApplicationServices.GetRequiredService<Lines>();
            kestrel.ConfigureEndpointDefaults(endpoint => endpoint.Use(next => line => lines.AdmitAsync(line, next)));
        });
        builder.WebHost.UseSockets(transport =>
        {
            // Of a body that waits for its turn, the rest stays on the way.
            transport.MaxReadBufferSize = LargestWaiting;
            if (options.Door is { } door) transport.CreateBoundListenSocket = _ => door;
        });
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, GuestLifetime>();
        return builder;
    }

    /// <summary>Who asks here signs nothing.</summary>
    private static void MapOpenAddresses(WebApplication application, IDatabase database, Rations? rations, SparingLog log, ServiceOptions options)
    {
        // The game asks here whether the service can be reached.
        application.MapGet("/", static () => "Ostrelle");

        // The operator's watchdog asks here. Anybody can, and each time a whole profile is written.
        application.MapGet("/health", async (HttpContext http) => rations?.Spend(http, RequestsForHealth) == false ? Results.StatusCode(StatusCodes.Status429TooManyRequests)
            : await database.IsWritableAsync() ? Results.Text("healthy") : Results.StatusCode(StatusCodes.Status503ServiceUnavailable));

        // What the operator announces, read anew each time. Games ask as they start.
        application.MapGet("/{product}/ServerDown.xml", () => Results.Text(ReadNotice(options.Notice, log), "text/xml"));
    }

    /// <summary>Games would pass over one with a mistake in it, and the operator never hear of that.</summary>
    private static string ReadNotice(string file, SparingLog log)
    {
        const string none = "<ServerDown/>";
        try
        {
            return File.Exists(file) ? XDocument.Load(file).ToString() : none;
        }
        catch (Exception e) when (e is XmlException or IOException)
        {
            log.Warn($"{file} can't be read, so nobody sees the notice", e.Message);
            return none;
        }
    }

    private static ForwardedHeadersOptions TrustProxies(ServiceOptions options)
    {
        var trust = new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto };
        foreach (var proxy in options.Proxies) trust.KnownProxies.Add(proxy);
        return trust;
    }

    /// <summary>Leaves the process to whoever runs the service: the signals that end a program are not its business.</summary>
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
