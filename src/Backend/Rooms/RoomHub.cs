using System.Data.Common;
using Microsoft.AspNetCore.SignalR;
using Ostrelle.Backend.Protocol;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>Brings the messages of games on other machines to the rooms.</summary>
internal sealed class RoomHub(RoomServer rooms, RoomDoor door, SparingLog log) : Hub
{
    private Session? Session
    {
        get => Context.Items[typeof(Session)] as Session;
        set => Context.Items[typeof(Session)] = value;
    }

    /// <summary>Comes first, and once. False when the caller can't prove who he is.</summary>
    public async Task<bool> Enter(string? user, string? name, string? version, string? account, string? key)
    {
        var http = Context.GetHttpContext()!;
        var query = http.Request.Query;
        var caller = new Caller(user ?? "", name ?? "", version ?? "", account ?? "", key ?? "")
        {
            Network = Rations.FindNetwork(http.Connection.RemoteIpAddress), Travels = query.ContainsKey(SignalRRoute.Place), LostServer = query[SignalRRoute.Lost].ToString(),
        };
        if (!Context.Items.TryAdd(typeof(Caller), caller) || !await LetsInAsync(caller)) return false;
        // Who has given up meanwhile may be there again on another line, and would lose that one.
        if (Context.ConnectionAborted.IsCancellationRequested) return false;
        http.Features.Get<Protocol.Line>()?.LeadsToRoom = true;
        Session = await rooms.ConnectAsync(caller, new Line(Context.Features.Get<HubConnectionContext>()!, rooms.Limits.Unread));
        // If the line has ended just now, that found no session to close.
        if (Context.ConnectionAborted.IsCancellationRequested) Session.Close();
        return true;
    }

    /// <summary>The next message comes when this one is done.</summary>
    public Task Send(byte[]? message)
    {
        // No game says anything before it has entered.
        if (Session is null) Context.Abort();
        return Session?.ReceiveAsync(message) ?? Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        Session?.Close();
        return Task.CompletedTask;
    }

    /// <summary>While the database is away nobody gets in, and his game asks again.</summary>
    private async Task<bool> LetsInAsync(Caller caller)
    {
        try
        {
            return await door.LetsInAsync(caller);
        }
        catch (DbException e)
        {
            log.Report(e);
            return false;
        }
    }

    private sealed class Line(HubConnectionContext connection, int mostUnread) : IClientLine
    {
        private int unread;

        /// <summary>Nobody waits: one member who reads slowly must not hold up the others.</summary>
        public void Send(Packet packet)
        {
            var message = (SerializedHubMessage)(packet.Framed ??= new SerializedHubMessage(new Microsoft.AspNetCore.SignalR.Protocol.InvocationMessage(SignalRRoute.Receive, [packet.Bytes])));
            var writing = connection.WriteAsync(message);
            if (!writing.IsCompletedSuccessfully) _ = Watch(writing, packet.Bytes.Length);
        }

        public void Close() => connection.Abort();

        /// <summary>Whoever doesn't read at all must not fill the memory, either.</summary>
        private async Task Watch(ValueTask writing, int size)
        {
            if (Interlocked.Add(ref unread, size) > mostUnread) Close();
            await writing;
            Interlocked.Add(ref unread, -size);
        }
    }
}
