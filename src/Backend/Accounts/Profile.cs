using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Protocol;

namespace Ostrelle.Backend.Accounts;

/// <summary>What the service reads of a player's profile; the rest is the game's business.</summary>
internal static class Profile
{
    /// <summary>
    /// Makes sure that a text is one JSON object and belongs to the caller: a profile names its player as a guest
    /// ("UUID") and, once linked, by the social account ("FBID").
    /// </summary>
    public static void Check(Call call)
    {
        if (!TryReadOwners(call.Data, out var guest, out var social)) throw new RefusedException(500, "The profile can't be read");
        if (guest is null && social is null) return;
        if (call.CallerId != guest && call.CallerId != social) throw new RefusedException(500, "The profile is another player's");
    }

    private static bool TryReadOwners(string text, out string? guest, out string? social)
    {
        (guest, social) = (null, null);
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(text));
        try
        {
            if (!reader.Read() || reader.TokenType != JsonTokenType.StartObject) return false;
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                var isGuest = reader.ValueTextEquals("UUID"u8);
                var isSocial = reader.ValueTextEquals("FBID"u8);
                reader.Read();
                if (isGuest && reader.TokenType == JsonTokenType.String) guest = reader.GetString();
                else if (isSocial && reader.TokenType == JsonTokenType.String) social = reader.GetString();
                else reader.Skip();
            }
            return reader.TokenType == JsonTokenType.EndObject && !reader.Read();
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
