using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;
using Ostrelle.Backend.Accounts;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Protocol;

/// <summary>Reads requests and turns those away whose signature does not fit or whose id belongs to another game.</summary>
/// <param name="rations">None where there is one player only.</param>
internal sealed class RequestReader(string secret, PlayerKeys keys, Rations? rations, TimeProvider clock)
{
    /// <summary>Then its line ends.</summary>
    private static readonly TimeSpan longestBody = TimeSpan.FromMinutes(1);

    /// <summary>Whoever he says he is.</summary>
    public static (string Id, string Key) ReadCaller(HttpRequest request) => (request.Headers[Signature.PlayerHeader].ToString(), request.Headers[Signature.KeyHeader].ToString());

    public async Task<Call> ReadAsync(HttpRequest request)
    {
        var (id, key) = ReadCaller(request);
        if (id.Length is 0 or > Call.LongestId || !IsSigned(request, id)) throw new RefusedException(501, "Hash Check Failed");
        var data = HttpMethods.IsPost(request.Method) && request.HasFormContentType ? await ReadDataAsync(request) : "{}";
        return new Call(id, $"{request.HttpContext.Connection.RemoteIpAddress}", request.Headers["Tolv-Token"].ToString(), data, $"{request.Scheme}://{request.Host}")
        {
            IsOperators = keys.IsOperators(key),
            Spend = cost => rations?.Spend(request.HttpContext, cost) ?? true,
        };
    }

    /// <summary>Asks the database whether the caller is who he says.</summary>
    public async Task CheckAsync(HttpRequest request)
    {
        var (id, key) = ReadCaller(request);
        var isNew = !keys.Knows(id);
        if (isNew && rations?.AdmitsPlayer(request.HttpContext) == false) throw RefusedException.TooManyPlayers;
        if (!await keys.OpensAsync(id, key)) throw new RefusedException(501, Signature.Refusal);
        // While the database is away nobody begins, and his game asks again and again.
        if (isNew) rations?.CountPlayer(request.HttpContext);
    }

    private async Task<string> ReadDataAsync(HttpRequest request)
    {
        if (rations is not null) await AwaitPlaceAsync(request.HttpContext, rations);
        try
        {
            return (await request.ReadFormAsync())["data"].ToString();
        }
        catch (InvalidDataException)
        {
            throw Call.Unreadable;
        }
    }

    /// <summary>What the request brings stays in the memory until the answer has left, so both together have a minute.</summary>
    private async Task AwaitPlaceAsync(HttpContext http, Rations rations)
    {
        var patience = new CancellationTokenSource(longestBody, clock);
        http.Response.RegisterForDispose(patience);
        http.Response.RegisterForDispose(patience.Token.Register(http.Abort));
        http.Response.RegisterForDispose(await rations.AwaitBodyAsync(http));
    }

    /// <summary>The nonce may repeat or go back: a client restarts it from its own clock.</summary>
    private bool IsSigned(HttpRequest request, string id)
    {
        var expected = Signature.Compute(id, secret, request.Headers[Signature.NonceHeader].ToString());
        return CryptographicOperations.FixedTimeEquals(
            Encoding.ASCII.GetBytes(expected), Encoding.ASCII.GetBytes(request.Headers[Signature.DigestHeader].ToString()));
    }
}
