using System.Data.Common;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Ostrelle.Backend.Storage;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Protocol;

/// <summary>Puts a handler behind a path. A handler answers with the JSON text of the reply's "data".</summary>
internal sealed class EndpointMap(WebApplication application, RequestReader reader)
{
    public const string True = "true";
    public const string False = "false";

    public void Post(string path, Func<Call, Task<string>> handler) => application.MapPost(path, http => Answer(http, handler));

    public void Get(string path, Func<Call, Task<string>> handler) => application.MapGet(path, http => Answer(http, handler));

    /// <summary>Serves the picture of the id in the path as it is, to anybody: whoever shows pictures signs nothing.</summary>
    public void GetPicture(string path, Func<string, byte[]?> find) =>
        application.MapGet(path, (string id) => find(id) is { } picture ? Results.Bytes(picture, Png.ReadSize(picture) is null ? "image/webp" : "image/png") : Results.NotFound());

    public static Task RefuseAsync(HttpContext http, RefusedException refusal)
    {
        Counters.CountRefusal(refusal.Code);
        return WriteAsync(http, $$"""{"code":{{refusal.Code}},"message":{{JsonSerializer.Serialize(refusal.Message)}}}""");
    }

    private async Task Answer(HttpContext http, Func<Call, Task<string>> handler)
    {
        try
        {
            var data = await handler(await reader.ReadAsync(http.Request));
            Counters.CountRequest();
            await WriteAsync(http, """{"code":200,"message":"Success","data":""", data, "}");
        }
        catch (RefusedException refusal)
        {
            await RefuseAsync(http, refusal);
        }
        catch (BadHttpRequestException e)
        {
            Counters.CountRefusal(e.StatusCode);
            http.Response.StatusCode = e.StatusCode;
        }
        catch (DbException e) when (Database.IsAway(e) && !http.Response.HasStarted)
        {
            // Games ask again when the status says no.
            application.Logger.LogWarning("The database doesn't answer: {Reason}", e.Message);
            Counters.CountRefusal(http.Response.StatusCode = StatusCodes.Status503ServiceUnavailable);
        }
        catch (Exception e) when (e is not OperationCanceledException && !http.Response.HasStarted)
        {
            // The trace names the handler. The path stays out of the log: one of them is a password.
            application.Logger.LogError(e, "A request failed");
            await RefuseAsync(http, new RefusedException(500, "Internal Error"));
        }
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
