/*
 * Carries a guest's account as JSON under the key names given in the attributes. Its members are
 * fields, which System.Text.Json handles only when told to include them.
 */
using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>A guest's account as the web service keeps it.</summary>
public class GuestPlayerData
{
    public string uuid;
    [JsonPropertyName("created_at")] public long CreatedAt;
    [JsonPropertyName("updated_at")] public long UpdatedAt;
    /// <summary>
    /// This value stays if the JSON lacks the key.
    /// </summary>
    [JsonPropertyName("locale")] public string Locale = "en-US";
    [JsonPropertyName("country")] public string Country = "NoCountry";
    [JsonPropertyName("data")] public string Data;
    [JsonPropertyName("ip_addr")] public string IpAddress;
    [JsonPropertyName("platform")] public string Platform;
    [JsonPropertyName("isBuyer")] public bool IsBuyer;
}
