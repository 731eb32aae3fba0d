using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using Ostrelle.Backend.Protocol;

namespace Ostrelle.Backend.Accounts;

/// <summary>What a game is told of another player, in lists of friends and strangers.</summary>
internal sealed record PlayerCard
{
    private static readonly JsonSerializerOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    [JsonPropertyName("_Name")] public string? Name { get; init; }

    [JsonPropertyName("_IsGuest")] public bool IsGuest { get; init; }

    [JsonPropertyName("_UseAvatarPic")] public bool UsesAvatarPicture { get; init; }

    [JsonPropertyName("_UUID")] public required string Id { get; init; }

    [JsonPropertyName("_BuddyCode")] public string? BuddyCode { get; init; }

    [JsonPropertyName("_Country")] public string Country { get; init; } = "NoCountry";

    [JsonPropertyName("_OneSignalID")] public string? NotificationId { get; init; }

    [JsonPropertyName("_TotalTournamentsWon")] public int TournamentsWon { get; init; }

    [JsonPropertyName("_TotalTournamentsPlayed")] public int TournamentsPlayed { get; init; }

    [JsonPropertyName("_CurrentMedals")] public int Medals { get; init; }

    [JsonPropertyName("_LastCheckinTime")] public string LastCheckIn { get; init; } = WriteTime(default);

    /// <summary>Others get it in their lists: none in place of a text that is longer than any real one.</summary>
    public static string? Short(string? text) => text is { Length: > Call.LongestId } ? null : text;

    /// <summary>Social accounts have numbers for ids.</summary>
    public static bool IsGuestId(string id) => !long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out _);

    public static string WriteTime(DateTime moment) => moment.ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);

    public string ToJson() => JsonSerializer.Serialize(this, options);
}
