using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>The envelope of every reply of the web service.</summary>
public sealed class ZVWebResponse
{
    /// <summary>The code of refusals that belong to normal play.</summary>
    public const int Expected = 508;

    /// <summary>The service takes nothing more from behind this address for a while. Later it may say yes.</summary>
    public const int TooMuch = 429;

    public int code = -1;
    public string message;

    /// <summary>
    /// The envelope in a text, or none, with the reply's data as JSON text. A text in it stands between quotes as it
    /// is, without escapes: its readers take the quotes off and go on with the rest.
    /// </summary>
    public static ZVWebResponse Read(string inText, out string outData)
    {
        outData = null;
        try
        {
            using var reply = JsonDocument.Parse(inText);
            if (reply.RootElement.ValueKind != JsonValueKind.Object) return null;
            if (reply.RootElement.TryGetProperty("data", out var data))
                outData = data.ValueKind == JsonValueKind.String ? $"\"{data.GetString()}\"" : data.GetRawText();
            return Json.Read<ZVWebResponse>(inText);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            // The second kind is a text that ends in half a character.
            return null;
        }
    }

    public static string GetErorMessage(int inCode) => inCode switch
    {
        200 => "Success",
        300 => "Warning - Suspicious operation",
        500 => "Internal Error",
        501 => "Hash Check Failed",
        502 => "Guest Init Failed",
        503 => "FB Connect Failed",
        504 => "Sync: Guest Sync Failed",
        505 => "Sync: FB Sync Failed",
        _ => "Unknown Error",
    };

    public override string ToString() => "Code : " + code + ", Message : " + message;
}
