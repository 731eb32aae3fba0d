/*
 * Compares the rooms of the service with a SignalR hub that only passes bytes on. MeasureAsync
 * starts both servers, fills eight Rooms and eight Groups with four clients apiece, times them in
 * eight alternating runs and divides the best time of the rooms by that of the groups. A Room
 * keeps calling Deliver on its clients until the last writes have reached everybody, while a Group
 * counts messages as its connections receive them. MeetAsync has to finish before PlayAsync, and
 * one PlayAsync before the next on the same object, because the progress of a run is kept in
 * fields.
 */
using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Ostrelle.Backend;
using Ostrelle.Backend.Tests;
using Ostrelle.Rooms;

namespace Ostrelle.Bench;

/// <summary>
/// The time that writes to rooms of four take until everybody has them, over real sockets, against messages of the same size to
/// groups of a hub that does nothing else.
/// </summary>
internal sealed class RoomEventsVsBare : Figure
{
    private const string Secret = "bench";
    private const int Rooms = 8;
    private const int Members = 4;
    /// <summary>
    /// A run makes 8 * 4 * 500 = 16,000 writes on either side. In the groups each goes to four
    /// receivers, which makes 64,000 messages.
    /// </summary>
    private const int EventsEach = 500;
    private const int Runs = 8;

    public override string Name => "room-events-vs-bare";

    public override double Aim => 2;

    public override double Measure() => MeasureAsync().GetAwaiter().GetResult();

    private static async Task<double> MeasureAsync()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-bench-").FullName;
        try
        {
            await using var service = await GameService.StartAsync(new ServiceOptions
            {
                Secret = Secret, Database = Path.Combine(folder, "bench.db"), HasRivals = false, Rooms = new RoomLimits { BytesAtOnce = int.MaxValue },
            });
            await using var bare = await BareHub.StartAsync();
            var rooms = await Task.WhenAll(Enumerable.Range(0, Rooms).Select(i => Room.MeetAsync(service.Address, "room" + i)));
            var groups = await Task.WhenAll(Enumerable.Range(0, Rooms).Select(i => Group.MeetAsync(bare.Urls.First(), "group" + i)));
            // The first run replaces both values. Keeping the smallest time leaves out runs that
            // were slowed by compilation or by other work.
            var (ours, theirs) = (double.MaxValue, double.MaxValue);
            // In turns, so that other work on the machine disturbs both alike.
            for (var run = 0; run < Runs; run++)
            {
                theirs = Math.Min(theirs, await TimeAsync(groups.Select(static group => group.PlayAsync())));
                ours = Math.Min(ours, await TimeAsync(rooms.Select(static room => room.PlayAsync())));
            }
            // 30 ms for the rooms against 20 ms for the groups would give 1.5, which is within the
            // aim of 2.
            return ours / theirs;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Needs a lazy sequence, as Select returns it: the tasks start only when WhenAll enumerates
    /// it, after the clock has been read. With a finished array the work would begin before the
    /// measurement.
    /// </summary>
    private static async Task<double> TimeAsync(IEnumerable<Task> all)
    {
        var start = Stopwatch.GetTimestamp();
        await Task.WhenAll(all);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private sealed class Room
    {
        private readonly RoomClient[] members = [.. Enumerable.Range(0, Members).Select(static _ => new RoomClient(TimeProvider.System))];
        /// <summary>
        /// Goes on from run to run and is never set back: the first run ends at 500, the second at
        /// 1000. So values left from an earlier run can't satisfy the wait in PlayAsync.
        /// </summary>
        private int written;

        /// <summary>
        /// Brings the members in one after the other. Each has to be connected before it asks for
        /// the room, and has to be in it before PlayAsync, because KeyOf reads member.Room.
        /// </summary>
        public static async Task<Room> MeetAsync(string address, string name)
        {
            var room = new Room();
            foreach (var (i, member) in room.members.Index())
            {
                var player = $"{name}-{i}";
                await GameRequest.JoinAsync(address, player, Secret);
                member.Connect(new SignalRRoute(address), new Caller(player, "", "1", player, "the key of " + player));
                await room.DeliverUntil(() => member.IsConnected);
                member.JoinOrCreate(name, new RoomOptions { MaxPlayers = Members });
                await room.DeliverUntil(() => member.Room is not null);
            }
            return room;
        }

        /// <summary>Everybody writes, until all have the last write of each.</summary>
        public Task PlayAsync() => Task.Run(async () =>
        {
            for (var i = 0; i < EventsEach; i++)
            {
                written++;
                foreach (var member in members) member.SetRoomProperties(new() { [KeyOf(member)] = written });
            }
            // Checks all sixteen pairs of reader and writer, and only for the last number; values
            // in between may be replaced unseen. A property that hasn't arrived yet is no int, so
            // the wait goes on.
            await DeliverUntil(() => members.All(member => members.All(other => member.Room!.Properties.GetValueOrDefault(KeyOf(other)) is int value && value == written)));
        });

        /// <summary>
        /// The actor number keeps the members' properties apart, so that they don't overwrite each
        /// other: actor 2 writes PDATA2001scr.
        /// </summary>
        private static string KeyOf(RoomClient member) => $"PDATA{member.Room!.Local.Actor}001scr";

        /// <summary>
        /// Tests the condition first, so a state already reached costs no delay. All members are
        /// served in every round, not just the one waited for, and the pauses count towards the
        /// time of the rooms.
        /// </summary>
        private async Task DeliverUntil(Func<bool> isReached)
        {
            while (!isReached())
            {
                foreach (var member in members) member.Deliver();
                await Task.Delay(1);
            }
        }
    }

    private sealed class Group
    {
        private readonly HubConnection[] members = new HubConnection[Members];
        private readonly byte[] message = new byte[24];
        private string name = "";
        private int received;
        private TaskCompletionSource isDone = new();

        public static async Task<Group> MeetAsync(string address, string name)
        {
            var group = new Group { name = name };
            for (var i = 0; i < Members; i++)
            {
                // SignalR allows negotiation to be skipped only where WebSockets are the sole
                // transport, hence the two options are set together.
                var member = group.members[i] = new HubConnectionBuilder()
                    .WithUrl(address + "/bare", static options => (options.Transports, options.SkipNegotiation) = (HttpTransportType.WebSockets, true))
                    .AddMessagePackProtocol().Build();
                member.On<byte[]>("Receive", _ => group.Count());
                await member.StartAsync();
                // InvokeAsync returns when the hub has finished Enter, so the member belongs to
                // the group before anything is sent to it.
                await member.InvokeAsync("Enter", name);
            }
            return group;
        }

        /// <summary>
        /// The counter and its completion source are renewed before the first send. SendAsync
        /// doesn't wait until the hub has passed a message on, so the end of the sending loops
        /// isn't the end of the run; isDone is.
        /// </summary>
        public async Task PlayAsync()
        {
            (received, isDone) = (0, new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously));
            await Task.WhenAll(members.Select(member => Task.Run(async () =>
            {
                for (var i = 0; i < EventsEach; i++) await member.SendAsync("Send", name, message);
            })));
            await isDone.Task;
        }

        /// <summary>
        /// Called from four connections that may receive at the same time, hence the interlocked
        /// increment. The sender gets its own message too, so a run is complete at 4 * 4 * 500 =
        /// 8000. Testing for equality completes the source once; a second SetResult would throw.
        /// </summary>
        private void Count()
        {
            if (Interlocked.Increment(ref received) == Members * Members * EventsEach) isDone.SetResult();
        }
    }

    private sealed class BareHub : Hub
    {
        /// <summary>
        /// The empty builder brings no server and no routing, so both are added here. Port 0 lets
        /// the system pick a free one, and Urls holds the real address only after the start. The
        /// clients must use MessagePack and the path /bare as well.
        /// </summary>
        public static async Task<WebApplication> StartAsync()
        {
            var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
            builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
            builder.Services.AddRoutingCore().AddSignalR().AddMessagePackProtocol();
            var application = builder.Build();
            application.UseRouting();
            application.MapHub<BareHub>("/bare");
            await application.StartAsync();
            return application;
        }

        public Task Enter(string group) => Groups.AddToGroupAsync(Context.ConnectionId, group);

        public Task Send(string group, byte[] message) => Clients.Group(group).SendAsync("Receive", message);
    }
}
