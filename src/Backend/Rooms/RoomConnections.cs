using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>Lets the hub get at its connections themselves, so that a message to many is put into bytes once.</summary>
internal sealed class RoomConnections(ILogger<DefaultHubLifetimeManager<RoomHub>> log) : DefaultHubLifetimeManager<RoomHub>(log)
{
    public override Task OnConnectedAsync(HubConnectionContext connection)
    {
        connection.Features.Set(connection);
        return base.OnConnectedAsync(connection);
    }
}

internal static class RoomServices
{
    /// <summary>The longest value has 64 KB; a message may hold some.</summary>
    private const int LargestMessage = 256 * 1024;

    public static void AddRooms(this IServiceCollection services, RoomServer server, RoomDoor door)
    {
        services.AddSingleton(server).AddSingleton(door).AddSingleton<HubLifetimeManager<RoomHub>, RoomConnections>();
        services.AddSignalR(static options =>
        {
            options.MaximumReceiveMessageSize = LargestMessage;
            options.ClientTimeoutInterval = SignalRRoute.LongestSilence;
            options.KeepAliveInterval = SignalRRoute.BetweenSigns;
        }).AddMessagePackProtocol();
    }
}
