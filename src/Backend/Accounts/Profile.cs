using System.Globalization;
using System.Text.Json;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Accounts;

/// <summary>A player's profile as his game sent it, and what the service reads of it; the rest is the game's business.</summary>
internal sealed record Profile(string Json, PlayerCard Card, string? GuestId, string? SocialId)
{
    private static readonly CultureInfo english = CultureInfo.GetCultureInfo("en-US");

    public required Lineage Lineage { get; init; }

    public required int Sessions { get; init; }

    public required int Goals { get; init; }

    /// <summary>An operator has changed it, and the player's game has not taken that yet.</summary>
    public bool IsOperators { get; init; }

    /// <summary>Tells the branches of a player's progress apart.</summary>
    public string Branch => Lineage.Latest ?? Card.BuddyCode ?? "";

    /// <summary>Reads the caller's own profile: it names him as a guest ("UUID") and, once linked, by the social account ("FBID").</summary>
    public static Profile ReadOwn(Call call)
    {
        var profile = Read(call);
        return (profile.GuestId ?? profile.SocialId) is null || call.CallerId == profile.GuestId || call.CallerId == profile.SocialId
            ? profile
            : throw new RefusedException(500, "The profile is another player's");
    }

    public static Profile Read(Call call)
    {
        try
        {
            return Read(call.CallerId, call.Data);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            // The second kind is a text that ends in half a character.
            throw new RefusedException(500, "The profile can't be read");
        }
    }

    public static Profile Read(string player, string json)
    {
        using var document = JsonDocument.Parse(json);
        var profile = document.RootElement;
        if (profile.ValueKind != JsonValueKind.Object) throw new JsonException();
        return new Profile(json, ReadCard(player, profile), Text(profile, "UUID"), Text(profile, "FBID"))
        {
            Lineage = Lineage.Read(profile.TryGetProperty("CustomData", out var data) ? Text(data, Lineage.Key) : null),
            Sessions = Number(profile, "SessionCount"),
            Goals = Number(profile, "TotalGoals"),
        };
    }

    /// <summary>Whether this profile was played on from the other one.</summary>
    /// <param name="isReturning">
    /// The game has been in line with the service before. Where an older game doesn't tell the lineage, the same player with
    /// more sessions is believed then.
    /// </param>
    public bool HasGrownFrom(Profile other, bool isReturning) => Lineage.IsKnown && other.Lineage.IsKnown
        ? Lineage.Includes(other.Lineage)
        : isReturning && !other.IsOperators && Card.BuddyCode == other.Card.BuddyCode && Sessions >= other.Sessions;

    /// <summary>
    /// Whether this profile counts, of two that were played on apart from each other: on this machine he has shot more goals.
    /// One that has nothing in common with the kept one has just begun anew, or is a guest's who comes back to his account.
    /// </summary>
    public bool Outplays(Profile kept) => !kept.IsOperators && Lineage.Meets(kept.Lineage) && Goals > kept.Goals;

    private static PlayerCard ReadCard(string player, JsonElement profile) => new()
    {
        Id = player,
        Name = PlayerName.Shorten(Text(profile, "PlayerName")),
        IsGuest = PlayerCard.IsGuestId(player),
        UsesAvatarPicture = profile.TryGetProperty("UseAvatarPic", out var picture) && picture.ValueKind == JsonValueKind.True,
        BuddyCode = PlayerName.Shorten(Text(profile, "BuddyCode")),
        Country = PlayerCard.Short(Text(profile, "Country")) ?? "NoCountry",
        NotificationId = profile.TryGetProperty("CustomData", out var data) ? PlayerCard.Short(Text(data, "OneSignalID")) : null,
        TournamentsWon = Number(profile, "TotalTournamentsWon"),
        TournamentsPlayed = CountTournaments(profile),
        Medals = Number(profile, "CurrentMedals"),
        LastCheckIn = PlayerCard.WriteTime(DateTime.TryParse(
            Text(profile, "LastCheckinTime"), english, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var moment) ? moment : default),
    };

    private static int CountTournaments(JsonElement profile)
    {
        var played = 0;
        if (!profile.TryGetProperty("_GameModeInfo", out var modes) || modes.ValueKind != JsonValueKind.Object) return played;
        foreach (var name in (ReadOnlySpan<string>)["TwoRounds", "ThreeRounds"])
            if (modes.TryGetProperty(name, out var mode) && mode.ValueKind == JsonValueKind.Object
                && mode.TryGetProperty("_Tiers", out var tiers) && tiers.ValueKind == JsonValueKind.Array)
                foreach (var tier in tiers.EnumerateArray()) played += Number(tier, "_mTotalMatches");
        return played;
    }

    private static string? Text(JsonElement from, string name) =>
        from.ValueKind == JsonValueKind.Object && from.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString() : null;

    private static int Number(JsonElement from, string name) =>
        from.ValueKind == JsonValueKind.Object && from.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) ? number : 0;
}
