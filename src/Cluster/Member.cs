using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;
using Orleans.Configuration;
using Orleans.Runtime;
using Orleans.Serialization;
using Ostrelle.Backend;
using Ostrelle.Backend.Rooms;
using Ostrelle.Cluster.Rooms;
using Ostrelle.Cluster.Storage;
using Ostrelle.Rooms;
using StackExchange.Redis;

namespace Ostrelle.Cluster;

/// <summary>One service of several, with its part of the Orleans cluster in which they find each other's players and rooms.</summary>
internal sealed class Member : IAsyncDisposable
{
    private const string Name = "ostrelle";

    private readonly IHost? silo;
    private readonly Neighbours? neighbours;

    private Member(GameService service, IHost? silo, Neighbours? neighbours) => (Service, this.silo, this.neighbours) = (service, silo, neighbours);

    public GameService Service { get; }

    public static async Task<Member> StartAsync(MemberOptions options)
    {
        var database = new PostgresDatabase(options.Service.Database);
        if (options.Redis.Length == 0) return new(await GameService.StartAsync(options.Service, database: database), null, null);

        var rooms = new RoomServer(TimeProvider.System, limits: options.Service.Rooms) { Id = $"{options.At}.{Guid.NewGuid():N}" };
        var silo = BuildSilo(options, rooms);
        await silo.StartAsync();
        var neighbours = new Neighbours(rooms, database, silo.Services.GetRequiredService<IGrainFactory>(), silo.Services.GetRequiredService<IClusterMembershipService>(),
            silo.Services.GetRequiredService<ILogger<Neighbours>>());
        await neighbours.MeetAsync();
        return new(await GameService.StartAsync(options.Service, rooms: rooms, database: database), silo, neighbours);
    }

    public async ValueTask DisposeAsync()
    {
        if (neighbours is not null) await neighbours.DisposeAsync();
        // Players who are thrown out ask the others, who have to know by then that this one has ended.
        if (silo is not null) await silo.StopAsync();
        await Service.DisposeAsync();
        silo?.Dispose();
    }

    private static IHost BuildSilo(MemberOptions options, RoomServer rooms)
    {
        var builder = Host.CreateEmptyApplicationBuilder(new());
        // What it says of members that come and go is no fault. A grain that throws is one, and whoever has asked it takes that for silence.
        builder.Logging.AddConsole().SetMinimumLevel(LogLevel.Error).AddFilter("Orleans.Grain.InvokeException", LogLevel.Debug);
        builder.Services.AddSingleton(rooms);
        builder.UseOrleans(silo =>
        {
            var redis = ConfigurationOptions.Parse(options.Redis);
            silo.UseRedisClustering(clustering => clustering.ConfigurationOptions = redis);
            // The directory that lies in the members themselves forgets grains of healthy ones when another dies.
            silo.UseRedisGrainDirectoryAsDefault(directory => directory.ConfigurationOptions = redis);
            silo.ConfigureEndpoints(options.Silo.Address, options.Silo.Port, gatewayPort: 0);
            silo.Configure<ClusterOptions>(cluster => (cluster.ClusterId, cluster.ServiceId) = (Name, Name));
            silo.Configure<SiloOptions>(own => own.SiloName = rooms.Id);
            silo.Configure<SiloMessagingOptions>(static messages => messages.ResponseTimeout = TimeSpan.FromSeconds(5));
            // Players wait for the news that a member has died: it is there after 2 seconds, or 6 if the member hangs.
            silo.Configure<ClusterMembershipOptions>(static membership =>
            {
                membership.ProbeTimeout = membership.MaxProbeTimeout = TimeSpan.FromSeconds(1);
                membership.NumMissedProbesLimit = 3;
                // When all have died at once, nobody is left to notice: who starts then waits for them as long.
                membership.IAmAliveTablePublishTimeout = TimeSpan.FromSeconds(3);
                // One that wakes up after it was given up has to end before its players go on with matches that were called off.
                membership.TableRefreshTimeout = TimeSpan.FromSeconds(1);
            });
            silo.Services.AddSerializer(static serializer => serializer.AddJsonSerializer(static type => type.Assembly == typeof(RoomServer).Assembly));
        });
        return builder.Build();
    }
}
