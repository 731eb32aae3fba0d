/*
 * Send turns a request into an HTTP message, reads the answer piece by piece and hands the outcome
 * to the transfer. Failures on the way, from a malformed address to an answer that is too long,
 * end in the transfer's error, because the task is not watched for exceptions. Encode builds the
 * form body that Compose labels as such by default.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Ostrelle.Engine;

/// <summary>Carries transfers over HTTP. Requests that the game has forgotten still reach the server.</summary>
internal static class HttpSender
{
    private const string FormType = "application/x-www-form-urlencoded";
    private const string ContentType = "Content-Type";

    /// <summary>The game has time-outs of its own, which may stand still with game time.</summary>
    private static readonly TimeSpan longestAnswer = TimeSpan.FromMinutes(30);

    /// <summary>
    /// Sends run on several threads and share this one client with its pooled connections. Header
    /// values go out as UTF-8, since other than ASCII would otherwise make the request fail.
    /// </summary>
    private static readonly Lazy<HttpClient> client = new(static () => new HttpClient(new SocketsHttpHandler
    {
        UseCookies = false,
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        RequestHeaderEncodingSelector = static (_, _) => Encoding.UTF8,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    });

    public static async Task Send(TransferRequest request, Transfer transfer)
    {
        try
        {
            using var message = Compose(request);
            using var patience = new CancellationTokenSource(longestAnswer);
            // Returning at the headers leaves the body unbuffered, so Read can count it as it
            // comes. The same token limits both stages.
            using var reply = await client.Value.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
            var bytes = await Read(reply.Content, request.Limit, transfer, patience.Token).ConfigureAwait(false);
            transfer.Finish(bytes, (int)reply.StatusCode < 400 ? "" : $"{(int)reply.StatusCode} {reply.ReasonPhrase}");
        }
        catch (Exception e)
        {
            // An empty error would mean success, so an exception without a message gives its type
            // name.
            transfer.Finish([], e.Message.Length > 0 ? e.Message : e.GetType().Name);
        }
    }

    /// <summary>
    /// The pairs ("a b", "1&amp;2") and ("c", null) become "a+b=1%262&amp;c=". A real plus is
    /// escaped to %2B first, so it can't be taken for a space.
    /// </summary>
    public static byte[] Encode(IReadOnlyList<(string Name, string Value)> form)
    {
        var text = new StringBuilder();
        foreach (var (name, value) in form)
            text.Append(text.Length > 0 ? "&" : "").Append(Escape(name)).Append('=').Append(Escape(value));
        return Encoding.ASCII.GetBytes(text.ToString());

        static string Escape(string? part) => Uri.EscapeDataString(part ?? "").Replace("%20", "+");
    }

    private static HttpRequestMessage Compose(TransferRequest request)
    {
        var message = new HttpRequestMessage(new HttpMethod(request.Method), request.Address);
        if (request.Body is not null)
        {
            message.Content = new ByteArrayContent(request.Body);
            message.Content.Headers.ContentType = new MediaTypeHeaderValue(FormType);
        }
        foreach (var (name, value) in request.Headers)
            if (name.Equals(ContentType, StringComparison.OrdinalIgnoreCase))
            {
                // The content type belongs to the body's headers. The form type goes first, so
                // that the caller's replaces it; without a body the header is dropped.
                message.Content?.Headers.Remove(ContentType);
                message.Content?.Headers.TryAddWithoutValidation(ContentType, value);
            }
            else message.Headers.TryAddWithoutValidation(name, value);
        return message;
    }

    private static async Task<byte[]> Read(HttpContent content, int limit, Transfer transfer, CancellationToken patience)
    {
        using var source = await content.ReadAsStreamAsync(patience).ConfigureAwait(false);
        using var copy = new MemoryStream();
        var total = content.Headers.ContentLength;
        var part = new byte[16 * 1024];
        for (int count; (count = await source.ReadAsync(part, patience).ConfigureAwait(false)) > 0;)
        {
            // Checked before the write, on unpacked bytes: with a limit of 65536, an answer of
            // just that size passes and one byte more throws.
            if (copy.Length + count > limit) throw new IOException($"The answer has more than {limit} bytes.");
            copy.Write(part, 0, count);
            if (total > 0) transfer.Progress = Math.Min(1, copy.Length / (float)total);
        }
        return copy.ToArray();
    }
}
