using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Protocol;

/// <summary>Puts a handler behind a path. A handler answers with the JSON text of the reply's "data".</summary>
internal sealed class EndpointMap(WebApplication application, RequestReader reader)
{
    public const string True = "true";
    public const string False = "false";

    public void Post(string path, Func<Call, Task<string>> handler) => application.MapPost(path, http => Answer(http, handler));

    public void Get(string path, Func<Call, Task<string>> handler) => application.MapGet(path, http => Answer(http, handler));

    /// <summary>Serves the PNG of the id in the path as it is, to anybody: whoever shows pictures signs nothing.</summary>
    public void GetPicture(string path, Func<string, byte[]?> find) =>
        application.MapGet(path, (string id) => find(id) is { } png ? Results.Bytes(png, "image/png") : Results.NotFound());

    /// <summary>Games retry whatever has another status than 200; who signs nothing only looks at that.</summary>
    public static Task RefuseAsync(HttpContext http, RefusedException refusal)
    {
        Counters.CountRefusal(refusal.Code);
        var isGame = http.Request.Headers.ContainsKey(Signature.DigestHeader);
        http.Response.StatusCode = isGame ? StatusCodes.Status200OK : refusal.Code;
        return isGame ? WriteAsync(http, Refuse(refusal.Code, refusal.Message)) : Task.CompletedTask;
    }

    private async Task Answer(HttpContext http, Func<Call, Task<string>> handler)
    {
        string reply;
        try
        {
            reply = $$"""{"code":200,"message":"Success","data":{{await handler(await reader.ReadAsync(http.Request))}}}""";
            Counters.CountRequest();
        }
        catch (RefusedException refusal)
        {
            Counters.CountRefusal(refusal.Code);
            reply = Refuse(refusal.Code, refusal.Message);
        }
        catch (BadHttpRequestException e)
        {
            Counters.CountRefusal(e.StatusCode);
            http.Response.StatusCode = e.StatusCode;
            return;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // The trace names the handler. The path stays out of the log: one of them is a password.
            application.Logger.LogError(e, "A request failed");
            Counters.CountRefusal(500);
            reply = Refuse(500, "Internal Error");
        }
        await WriteAsync(http, reply);
    }

    private static async Task WriteAsync(HttpContext http, string reply)
    {
        var bytes = Encoding.UTF8.GetBytes(reply);
        http.Response.ContentType = "application/json";
        http.Response.ContentLength = bytes.Length;
        await http.Response.Body.WriteAsync(bytes);
    }

    private static string Refuse(int code, string message) =>
        $$"""{"code":{{code}},"message":{{JsonSerializer.Serialize(message)}}}""";
}
