using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Ostrelle.Backend.Protocol;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Accounts;

/// <summary>A player's profile as his game sent it, and what the service reads of it; the rest is the game's business.</summary>
internal sealed record Profile(string Json, PlayerCard Card, string? GuestId, string? SocialId)
{
    private static readonly JsonDocumentOptions strict = new() { AllowDuplicateProperties = false };
    private static readonly CultureInfo english = CultureInfo.GetCultureInfo("en-US");

    public required Lineage Lineage { get; init; }

    public required int Sessions { get; init; }

    public required int Goals { get; init; }

    /// <summary>How many have been won.</summary>
    public required int Levels { get; init; }

    /// <summary>What his friends are told of them.</summary>
    public required string LevelResults { get; init; }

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

    /// <summary>Looks at all of it, for others are shown it later.</summary>
    public static Profile Read(Call call)
    {
        if (Encoding.UTF8.GetByteCount(call.Data) > PlayerProfile.Largest) throw new RefusedException(500, "The profile is too large");
        try
        {
            using var document = JsonDocument.Parse(call.Data, strict);
            using var nowhere = new Utf8JsonWriter(Stream.Null);
            document.WriteTo(nowhere);
            return Read(call.CallerId, call.Data, document.RootElement);
        }
        catch (Exception e) when (IsUnreadable(e))
        {
            throw new RefusedException(500, "The profile can't be read");
        }
    }

    /// <summary>The second kind of failure is a text with half a character in it.</summary>
    public static bool IsUnreadable(Exception failure) => failure is JsonException or InvalidOperationException;

    public static Profile Read(string player, string json)
    {
        using var document = JsonDocument.Parse(json);
        return Read(player, json, document.RootElement);
    }

    private static Profile Read(string player, string json, JsonElement profile)
    {
        if (profile.ValueKind != JsonValueKind.Object) throw new JsonException();
        return new Profile(json, ReadCard(player, profile), Text(profile, "UUID"), Text(profile, "FBID"))
        {
            Lineage = Lineage.Read(profile.TryGetProperty("CustomData", out var data) ? Text(data, Lineage.Key) : null),
            Sessions = Number(profile, "SessionCount"),
            Goals = Number(profile, "TotalGoals"),
            Levels = CountLevels(profile),
            LevelResults = Boards.LevelResults.Pick(profile),
        };
    }

    /// <summary>The same with another friend code. It counts as played on, so that the player's game takes it.</summary>
    public Profile WithCode(string code)
    {
        var changed = JsonNode.Parse(Json)!.AsObject();
        changed["BuddyCode"] = code;
        if (changed["CustomData"] is not JsonObject) changed["CustomData"] = new JsonObject();
        changed["CustomData"]![Lineage.Key] = Lineage.Add(RandomNumberGenerator.GetHexString(8, lowercase: true)).ToString();
        return Read(Card.Id, changed.ToJsonString());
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

    /// <summary>Whether the other one has more of what never shrinks in play.</summary>
    public bool FallsShortOf(Profile other) => Goals < other.Goals || Levels < other.Levels;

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

    private static int CountLevels(JsonElement profile) => !profile.TryGetProperty("CareerProgress", out var levels) || levels.ValueKind != JsonValueKind.Array ? 0
        : levels.EnumerateArray().Count(static level => level.ValueKind == JsonValueKind.Object && level.TryGetProperty("matchBalls", out var balls)
            && balls.ValueKind == JsonValueKind.Array && balls.EnumerateArray().Any(static ball => ball.ValueKind == JsonValueKind.True));

    private static string? Text(JsonElement from, string name) =>
        from.ValueKind == JsonValueKind.Object && from.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString() : null;

    private static int Number(JsonElement from, string name) =>
        from.ValueKind == JsonValueKind.Object && from.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) ? number : 0;
}
