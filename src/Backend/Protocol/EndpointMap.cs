using System.Data.Common;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Protocol;

/// <summary>Puts a handler behind a path. A handler answers with the JSON text of the reply's "data".</summary>
/// <param name="rations">None where there is one player only.</param>
internal sealed class EndpointMap(WebApplication application, RequestReader reader, Rations? rations, Turns turns, SparingLog log)
{
    public const string True = "true";
    public const string False = "false";

    private const int Piece = 16 * 1024;

    public void Post(string path, Func<Call, Task<string>> handler) => application.MapPost(path, http => AnswerAsync(http, () => RunAsync(http, handler)));

    public void Get(string path, Func<Call, Task<string>> handler) => application.MapGet(path, http => AnswerAsync(http, () => RunAsync(http, handler)));

    /// <summary>Serves the picture of the id in the path as it is, to anybody: whoever shows pictures signs nothing.</summary>
    public void GetPicture(string path, Func<string, byte[]?> find) => application.MapGet(path, (HttpContext http, string id) => AnswerAsync(http, async () =>
    {
        byte[]? picture;
        using (await turns.TakeAsync(http)) picture = find(id);
        if (picture is null) http.Response.StatusCode = StatusCodes.Status404NotFound;
        else await WriteAsync(http, picture);
    }));

    public static Task RefuseAsync(HttpContext http, RefusedException refusal, SparingLog log)
    {
        // Often it is the operator's own doing: a proxy that he hasn't named, or another secret than the game's.
        var what = refusal.Code switch
        {
            StatusCodes.Status429TooManyRequests => "Somebody was refused who asks for too much",
            StatusCodes.Status500InternalServerError => "A request was refused that no honest game sends",
            StatusCodes.Status501NotImplemented => "A request was refused that has another Secret, or another player's id",
            _ => null,
        };
        if (what is not null) log.Warn(what, $"{http.Connection.RemoteIpAddress} ({refusal.Message})");
        return AnswerAsync(http, refusal);
    }

    private static Task AnswerAsync(HttpContext http, RefusedException refusal)
    {
        Counters.CountRefusal(refusal.Code);
        // Games ask again at once when the status says no. Who signs nothing looks at nothing else.
        if (refusal.Code == StatusCodes.Status429TooManyRequests && !http.Request.Headers.ContainsKey(Signature.DigestHeader)) http.Response.StatusCode = refusal.Code;
        return WriteAsync(http, $$"""{"code":{{refusal.Code}},"message":{{JsonSerializer.Serialize(refusal.Message)}}}""");
    }

    /// <summary>The turn begins when the whole request is here, and ends before the answer leaves: slow lines hold up nobody else.</summary>
    private async Task RunAsync(HttpContext http, Func<Call, Task<string>> handler)
    {
        var call = await reader.ReadAsync(http.Request);
        string data;
        using (await turns.TakeAsync(http))
        {
            await reader.CheckAsync(http.Request);
            data = await handler(call);
        }
        if (rations?.TakeRoom(http, data.Length) == false) throw RefusedException.TooMuch;
        Counters.CountRequest();
        await WriteAsync(http, """{"code":200,"message":"Success","data":""", data, "}");
    }

    private async Task AnswerAsync(HttpContext http, Func<Task> run)
    {
        try
        {
            await run();
        }
        catch (RefusedException refusal)
        {
            await RefuseAsync(http, refusal, log);
        }
        catch (BadHttpRequestException e)
        {
            Counters.CountRefusal(e.StatusCode);
            http.Response.StatusCode = e.StatusCode;
        }
        catch (Exception e) when (e is ConnectionResetException || e.InnerException is ConnectionAbortedException)
        {
            // The line has ended. Kestrel would look for the rest of the request, and report that it finds none.
            http.Abort();
        }
        catch (Exception e) when (e is not OperationCanceledException && !http.Response.HasStarted)
        {
            // The path stays out of the log: one of them is a password.
            log.Report(e);
            // Games ask again when the status says no.
            if (e is DbException away && Database.IsAway(away)) Counters.CountRefusal(http.Response.StatusCode = StatusCodes.Status503ServiceUnavailable);
            else await AnswerAsync(http, new RefusedException(500, "Internal Error"));
        }
    }

    /// <summary>Piece by piece: of what nobody reads, the server keeps no second copy.</summary>
    private static async Task WriteAsync(HttpContext http, byte[] picture)
    {
        (http.Response.ContentType, http.Response.ContentLength) = (Png.ReadSize(picture) is null ? "image/webp" : "image/png", picture.Length);
        for (var rest = picture.AsMemory(); rest.Length > 0; rest = rest[Math.Min(Piece, rest.Length)..])
            await http.Response.Body.WriteAsync(rest[..Math.Min(Piece, rest.Length)], http.RequestAborted);
    }

    private static Task WriteAsync(HttpContext http, params ReadOnlySpan<string> parts)
    {
        var length = 0;
        foreach (var part in parts) length += Encoding.UTF8.GetByteCount(part);
        (http.Response.ContentType, http.Response.ContentLength) = ("application/json", length);
        foreach (var part in parts) Encoding.UTF8.GetBytes(part, http.Response.BodyWriter);
        return http.Response.BodyWriter.FlushAsync().AsTask();
    }
}
