using System.Buffers;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Social;

/// <summary>Shows a player's profile to others, without what is only his business.</summary>
internal sealed class ProfileEndpoint(PlayerStore players)
{
    /// <summary>Guests are called by their codes.</summary>
    private static readonly string[] names = ["PlayerName", "BuddyCode"];

    private static readonly string[] hidden = ["PurchaseHistroy", "BlockedUsers"];

    public void Map(EndpointMap endpoints) => endpoints.Post("/getUserByUUID", call => Task.FromResult(
        players.FindProfile(call.Data) is { } profile ? Show(profile) : EndpointMap.False));

    private static string Show(string profile)
    {
        using var document = JsonDocument.Parse(profile);
        var buffer = new ArrayBufferWriter<byte>(profile.Length);
        using (var writer = new Utf8JsonWriter(buffer))
        {
            writer.WriteStartObject();
            foreach (var member in document.RootElement.EnumerateObject())
                if (names.Contains(member.Name) && member.Value.ValueKind == JsonValueKind.String) writer.WriteString(member.Name, PlayerName.Shorten(member.Value.GetString()));
                else if (!hidden.Contains(member.Name)) member.WriteTo(writer);
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }
}
