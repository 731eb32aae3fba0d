using System.Buffers;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Protocol;

namespace Ostrelle.Backend.Social;

/// <summary>Shows a player's profile to others, without what is only his business.</summary>
internal sealed class ProfileEndpoint(PlayerStore players)
{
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
                if (!hidden.Contains(member.Name)) member.WriteTo(writer);
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }
}
