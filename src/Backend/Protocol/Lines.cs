using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;

namespace Ostrelle.Backend.Protocol;

/// <summary>
/// The open connections, web sockets too. Each takes one of the files that the process may open, also if nothing ever comes over it, and when there is
/// none left, nobody gets an answer. So one network has only a part of them. Proxies and this machine bring everybody's, and may have all: a web socket
/// that a proxy brings counts for its caller's network.
/// </summary>
internal sealed class Lines(ServiceOptions options, SparingLog log)
{
    private readonly HashSet<IPAddress> proxies = [.. options.Proxies.Select(static proxy => proxy.MapToIPv6())];
    private readonly Lock gate = new();

    /// <summary>Of each network, the oldest first.</summary>
    private readonly Dictionary<UInt128, List<Line>> networks = [];
    private int count;

    /// <summary>Lets a connection go on until it ends. It comes before all else.</summary>
    public async Task AdmitAsync(ConnectionContext connection, ConnectionDelegate next)
    {
        var line = new Line(connection, (connection.RemoteEndPoint as IPEndPoint)?.Address);
        try
        {
            // Its file is free only then: whoever doesn't read the last answer keeps it for minutes after all else has ended.
            await using var file = connection;
            if (Interlocked.Increment(ref count) > options.Lines)
            {
                log.Warn("All lines are taken", $"{options.Lines}");
                return;
            }
            connection.Features.Set(line);
            if (!IsEverybodys(line)) Add(line);
            await next(connection);
        }
        finally
        {
            Remove(line);
            Interlocked.Decrement(ref count);
        }
    }

    /// <summary>Lets a request go on. A web socket stays on its line to the end; after any other the proxy may bring somebody else's there.</summary>
    public async Task AdmitAsync(HttpContext http, RequestDelegate next)
    {
        var way = http.Features.Get<Line>()!;
        var line = new Line(way.Connection, http.Connection.RemoteIpAddress);
        if (http.Request.Headers.Upgrade.Count == 0 || !IsEverybodys(way) || IsEverybodys(line))
        {
            await next(http);
            return;
        }
        http.Features.Set(line);
        try
        {
            Add(line);
            await next(http);
        }
        finally
        {
            Remove(line);
        }
    }

    private bool IsEverybodys(Line line) =>
        line.Caller is { } caller
        && (IPAddress.IsLoopback(caller) || caller.Equals((line.Connection.LocalEndPoint as IPEndPoint)?.Address) || proxies.Contains(caller.MapToIPv6()));

    /// <summary>Where there are too many, who has the most loses his oldest one: a stranger keeps out nobody who lives behind the same address.</summary>
    private void Add(Line line)
    {
        Line? last = null;
        lock (gate)
        {
            if (!networks.TryGetValue(line.Network, out var lines)) networks[line.Network] = lines = [];
            lines.Add(line);
            if (lines.Count > options.LinesPerAddress) lines.Remove(last = FindSpare(lines));
        }
        if (last is null) return;
        log.Warn("One address has too many lines, and loses old ones", $"{last.Caller}");
        last.Connection.Abort();
    }

    /// <summary>Whoever lost the one to his room would drop out of his match. If there are no others, the newcomer goes himself.</summary>
    private static Line FindSpare(List<Line> lines)
    {
        var spare = lines.FindAll(static line => !line.LeadsToRoom);
        var greediest = spare.CountBy(static line => line.Player).MaxBy(static player => player.Value).Key;
        return spare.Find(line => line.Player == greediest)!;
    }

    private void Remove(Line line)
    {
        lock (gate)
            if (networks.TryGetValue(line.Network, out var lines) && lines.Remove(line) && lines.Count == 0) networks.Remove(line.Network);
    }
}

/// <summary>One open connection. Its requests find it among their features.</summary>
internal sealed class Line(ConnectionContext connection, IPAddress? caller)
{
    public ConnectionContext Connection { get; } = connection;

    public IPAddress? Caller { get; } = caller;

    public UInt128 Network { get; } = Rations.FindNetwork(caller);

    /// <summary>Whose it is. All that no known player has used count as those of one.</summary>
    public UInt128 Player { get; set; }

    /// <summary>A known player has come to the rooms over it. He has only one of these.</summary>
    public bool LeadsToRoom { get; set; }
}
