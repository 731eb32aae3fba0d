/*
 * Relays bytes between TCP clients and a server, with one PassAsync for each direction of a line.
 * While IsPulled is set, what arrives is read and dropped, so both ends still believe in the
 * connection.
 */
using System.Net;
using System.Net.Sockets;

namespace Ostrelle.Backend.Tests;

/// <summary>Between a client and a server: what is pulled passes nothing on, and tells neither side.</summary>
internal sealed class Plug : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly EndPoint server;

    public Plug(EndPoint server)
    {
        this.server = server;
        // Address knows its port only after this.
        listener.Start();
        _ = AcceptAsync();
    }

    public IPEndPoint Address => (IPEndPoint)listener.LocalEndpoint;

    /// <summary>
    /// Noticed only when bytes arrive.
    /// </summary>
    public bool IsPulled { get; set; }

    public void Dispose() => listener.Dispose();

    private async Task AcceptAsync()
    {
        while (true)
        {
            TcpClient outer;
            try
            {
                outer = await listener.AcceptTcpClientAsync();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // Dispose has ended the listening.
                return;
            }
            var inner = new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Unspecified);
            await inner.ConnectAsync(server);
            var stream = new NetworkStream(inner, ownsSocket: true);
            _ = PassAsync(outer.GetStream(), stream);
            _ = PassAsync(stream, outer.GetStream());
        }
    }

    private async Task PassAsync(NetworkStream from, NetworkStream to)
    {
        var buffer = new byte[4096];
        var isCut = false;
        try
        {
            while (await from.ReadAsync(buffer) is > 0 and var count)
            {
                // Once something is dropped the direction stays cut, even if IsPulled is reset:
                // going on after a gap would garble the stream.
                isCut |= IsPulled;
                if (!isCut) await to.WriteAsync(buffer.AsMemory(0, count));
            }
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException)
        {
            // One side has gone.
        }
        // A cut direction keeps the end to itself, too.
        if (!isCut) to.Close();
    }
}
