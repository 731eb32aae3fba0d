/*
 * Answers with the profile of the player whose id is the call's data, or with false if there is
 * none. Show copies the stored JSON object member by member, leaving out the hidden ones, and
 * Write replaces the name and the friend code on the way.
 */
using System.Buffers;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Social;

/// <summary>Shows a player's profile to others, without what is only his business.</summary>
internal sealed class ProfileEndpoint(PlayerStore players)
{
    /// <summary>
    /// Compared with the names of top-level members only, exactly and with case.
    /// </summary>
    private static readonly string[] hidden = ["PurchaseHistroy", "BlockedUsers"];

    public void Map(EndpointMap endpoints) => endpoints.Post("/getUserByUUID", call => Task.FromResult(
        players.FindProfile(call.Data) is { } profile ? Show(call.Data, profile) : EndpointMap.False));

    private string Show(string id, string profile)
    {
        try
        {
            using var document = JsonDocument.Parse(profile);
            var buffer = new ArrayBufferWriter<byte>(profile.Length);
            // Disposing the writer flushes it, so its block must end before the buffer is read.
            using (var writer = new Utf8JsonWriter(buffer))
            {
                writer.WriteStartObject();
                foreach (var member in document.RootElement.EnumerateObject())
                    if (!hidden.Contains(member.Name)) Write(member, id, writer);
                writer.WriteEndObject();
            }
            return Encoding.UTF8.GetString(buffer.WrittenSpan);
        }
        catch (Exception e) when (Profile.IsUnreadable(e))
        {
            // Whatever was copied before the failure is dropped, and the answer is the same as for
            // an unknown player.
            return EndpointMap.False;
        }
    }

    private void Write(JsonProperty member, string id, Utf8JsonWriter writer)
    {
        // GetString would throw on a number or an object, so anything but a string counts as null:
        // a BuddyCode of 42 is written as null.
        var text = member.Value.ValueKind == JsonValueKind.String ? member.Value.GetString() : null;
        if (member.NameEquals("PlayerName")) writer.WriteString(member.Name, PlayerName.Shorten(text));
        // Guests are called by their codes, and under somebody else's a player would be taken for him.
        else if (member.NameEquals("BuddyCode")) writer.WriteString(member.Name, text is not null && players.IsCodeOf(id, text) ? text : null);
        else member.WriteTo(writer);
    }
}
