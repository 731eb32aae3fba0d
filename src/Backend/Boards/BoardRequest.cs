using System.Globalization;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Boards;

/// <summary>What a game asks of a board. Numbers may also come as texts.</summary>
internal sealed class BoardRequest
{
    /// <summary>Names and addresses are shown to everybody, so nobody fills the boards with novels.</summary>
    private const int LongestText = 500;

    private readonly JsonElement body;

    private BoardRequest(JsonElement body) => this.body = body;

    /// <summary>Looks at all of it, as at a profile.</summary>
    public static BoardRequest Read(string data, string key)
    {
        try
        {
            var body = JsonSerializer.Deserialize<JsonElement>(Scrambling.Apply(Encoding.UTF8.GetString(Convert.FromBase64String(data)), key));
            using var nowhere = new Utf8JsonWriter(Stream.Null);
            body.WriteTo(nowhere);
            if (body.ValueKind == JsonValueKind.Object) return new BoardRequest(body);
        }
        catch (Exception e) when (e is FormatException || Profile.IsUnreadable(e))
        {
        }
        throw Call.Unreadable;
    }

    /// <summary>Empty when there is none.</summary>
    public string Text(string name)
    {
        if (!body.TryGetProperty(name, out var value) || value.ValueKind == JsonValueKind.Null) return "";
        var text = value.ValueKind == JsonValueKind.String ? value.GetString()! : value.GetRawText();
        return text.Length <= LongestText ? text : PlayerName.Cut(text, LongestText).ToString();
    }

    public string Required(string name) => Text(name) is { Length: > 0 } text ? text : throw Missing(name);

    public long Number(string name) => FindNumber(name) ?? throw Missing(name);

    public long? FindNumber(string name) =>
        long.TryParse(Text(name), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>What the game keeps in 32 bits; 0 when there is none.</summary>
    public int Count(string name) => (int)Math.Clamp(FindNumber(name) ?? 0, 0, int.MaxValue);

    public string?[] Texts(string name) => body.TryGetProperty(name, out var list) && list.ValueKind == JsonValueKind.Array
        ? [.. list.EnumerateArray().Select(static item => item.ValueKind == JsonValueKind.String ? item.GetString() : null)]
        : throw Missing(name);

    private static RefusedException Missing(string name) => new(500, $"The request lacks its \"{name}\"");
}
