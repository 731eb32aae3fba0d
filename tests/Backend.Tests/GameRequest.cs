/*
 * Builds signed requests for a running service, outside the game. Make gives a complete request
 * and leaves the sending to the caller, and JoinAsync uses it to register a player. BeginAsync
 * writes to a socket itself, because an HttpClient wouldn't stop in the middle of a body.
 */
#nullable enable
using System.Net.Sockets;
using System.Text;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Tests;

/// <summary>A request as the game signs it.</summary>
internal static class GameRequest
{
    /// <summary>
    /// One counter serves the whole process. It is raised atomically, so requests made in parallel
    /// by several tests never share a number.
    /// </summary>
    private static long nonce;

    /// <summary>From now on the service knows somebody whose id is his friend code, too.</summary>
    public static async Task JoinAsync(string service, string player, string secret)
    {
        using var http = new HttpClient();
        // The player's id goes into the JSON unescaped, so it must not contain quotes or
        // backslashes.
        using var request = Make(service + "/initGuest", player, $$"""{"UUID":"{{player}}","BuddyCode":"{{player}}"}""", secret);
        (await http.SendAsync(request)).EnsureSuccessStatusCode();
    }

    /// <summary>The first bytes of a save. The rest never comes.</summary>
    public static async Task<TcpClient> BeginAsync(string service, string player, string secret)
    {
        // Only the port of the address is used; the connection always goes to the local machine.
        var sender = new TcpClient("127.0.0.1", new Uri(service).Port);
        // The header announces 90000 bytes but only the 5 of "data=" follow, so the service is
        // left waiting for the rest.
        await sender.GetStream().WriteAsync(Encoding.ASCII.GetBytes(
            $"POST /save HTTP/1.1\r\nHost: x\r\n{Signature.PlayerHeader}: {player}\r\n{Signature.NonceHeader}: 1\r\n{Signature.DigestHeader}: {Signature.Compute(player, secret, "1")}\r\n"
            + $"{Signature.KeyHeader}: the key of {player}\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: 90000\r\n\r\ndata="));
        // The connection stays open until the caller disposes of it, which is how he ends the
        // wait.
        return sender;
    }

    /// <param name="data">None for a GET.</param>
    public static HttpRequestMessage Make(string address, string caller, string? data, string secret, string? key = null)
    {
        var timer = $"{Interlocked.Increment(ref nonce)}";
        var request = new HttpRequestMessage(data is null ? HttpMethod.Get : HttpMethod.Post, address);
        request.Headers.Add("Tolv-Timer", timer);
        // The digest is made over the same number that goes out as Tolv-Timer. If the two
        // differed, the signature wouldn't match.
        request.Headers.Add("Tolv-Secure", Signature.Compute(caller, secret, timer));
        request.Headers.Add("Tolv-UUID", caller);
        // The default key follows from the caller's id. A guest who connects an account has to
        // pass his old key, as the caller is then the account.
        request.Headers.Add("Tolv-Key", key ?? "the key of " + caller);
        if (data is not null)
            request.Content = new FormUrlEncodedContent([new("Content-Type", "application/x-www-form-urlencoded"), new("data", data)]);
        return request;
    }
}
