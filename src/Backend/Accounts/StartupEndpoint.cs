/*
 * Answers a post to "/startup" with defaults made for the current moment, then sets the caller's
 * address, the time, and one country that is the same for all callers.
 */
using System.Globalization;
using System.Text.Json;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Accounts;

/// <summary>Tells a starting game the time, the player's country and when the boards are reset.</summary>
internal sealed class StartupEndpoint(string country, TimeProvider clock)
{
    /// <summary>
    /// The serializer skips public fields unless told otherwise.
    /// </summary>
    private static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    public void Map(EndpointMap endpoints) => endpoints.Post("/startup", call => Task.FromResult(Answer(call.Address)));

    private string Answer(string address)
    {
        // Read once, so that both forms of the time name the same second.
        var now = clock.GetUtcNow();
        var data = ClientInitData.CreateDefaults(now.UtcDateTime);
        data.userIpAddress = address;
        data.userCountry = country;
        data.isoTime = now.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);
        data.unixTime = now.ToUnixTimeSeconds();
        return JsonSerializer.Serialize(data, withFields);
    }
}
