using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.DependencyInjection;
using Ostrelle.Shared;

namespace Ostrelle.Rooms;

/// <summary>The way to a server on another machine.</summary>
/// <param name="service">The address of the web service that has the rooms.</param>
public sealed class SignalRRoute(string service) : IRoute
{
    public const string Path = "/rooms";

    /// <summary>Says in the address to which server it leads. A game that names none stays where it is.</summary>
    public const string Place = "at";

    /// <summary>Names the server that the player has lost.</summary>
    public const string Lost = "lost";

    /// <summary>The method that brings the server's messages.</summary>
    public const string Receive = "Receive";

    /// <summary>After so long without a sign, each side gives the other up.</summary>
    public static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(5);

    public static readonly TimeSpan BetweenSigns = TimeSpan.FromSeconds(1);

    public ILine Open(Caller caller, Inbox inbox, string place = IRoute.Anywhere)
    {
        var line = new Line($"{service}{Path}?{Place}={place}&{Lost}={Uri.EscapeDataString(caller.LostServer)}", inbox);
        line.Begin(caller);
        return line;
    }

    private sealed class Line(string address, Inbox inbox) : ILine
    {
        /// <summary>Beyond all that a room keeps and that happens while somebody is away.</summary>
        private const int LargestMessage = 8 * 1024 * 1024;

        private static readonly TimeSpan longestFarewell = TimeSpan.FromSeconds(1);

        private readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new UnboundedChannelOptions { SingleReader = true });
        private Task run = Task.CompletedTask;

        public void Send(byte[] message) => outgoing.Writer.TryWrite(message);

        /// <summary>The program may be about to end. For a thread of this kind it waits, and what was sent before still leaves.</summary>
        public void Close()
        {
            if (outgoing.Writer.TryComplete()) new Thread(() => Task.WaitAny([run], longestFarewell)).Start();
        }

        public void Begin(Caller caller) => run = Task.Run(() => RunAsync(caller));

        private async Task RunAsync(Caller caller)
        {
            var builder = new HubConnectionBuilder().WithUrl(address, options =>
            {
                (options.Transports, options.SkipNegotiation) = (HttpTransportType.WebSockets, true);
                // A known player gets through also where others behind his address ask for too much.
                (options.Headers[Signature.PlayerHeader], options.Headers[Signature.KeyHeader]) = (caller.Account, caller.Key);
            });
            builder.Services.AddSingleton<IHubProtocol>(new BoundedProtocol(new MessagePackHubProtocol(), LargestMessage));
            var connection = builder.Build();
            (connection.ServerTimeout, connection.KeepAliveInterval) = (LongestSilence, BetweenSigns);
            connection.On<byte[]>(Receive, inbox.Add);
            connection.Closed += error =>
            {
                inbox.Close(error?.Message ?? "The server has closed the connection.");
                Close();
                return Task.CompletedTask;
            };
            try
            {
                using (var patience = new CancellationTokenSource(LongestSilence))
                {
                    await connection.StartAsync(patience.Token);
                    if (!await EnterAsync(patience))
                    {
                        inbox.Close("The server doesn't know this player.");
                        return;
                    }
                }
                await foreach (var message in outgoing.Reader.ReadAllAsync()) await connection.SendAsync("Send", message);
                // Hanging up may overtake what was sent last. The server answers in order, and who is in already is told no and stays in.
                using var farewell = new CancellationTokenSource(longestFarewell);
                await EnterAsync(farewell);
            }
            catch (Exception e)
            {
                // Whatever it was, the connection is over, and the game will make another one.
                inbox.Close(e.Message);
            }
            finally
            {
                await connection.DisposeAsync();
            }

            Task<bool> EnterAsync(CancellationTokenSource patience) =>
                connection.InvokeAsync<bool>("Enter", caller.User, caller.Name, caller.Version, caller.Account, caller.Key, patience.Token);
        }
    }
}
