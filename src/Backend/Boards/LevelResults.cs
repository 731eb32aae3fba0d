using System.Buffers;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Social;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// What players have reached on each level. It is kept beside their profiles, which are twenty times as long, and written with them. The
/// order stays as it is there: the last level of a friend is his place on the map.
/// </summary>
internal sealed class LevelResults(IDatabase database, PlayerStore players)
{
    private const string Score = "highScore";
    private const string Balls = "matchBalls";
    private const int MostBalls = 3;

    /// <summary>For who hasn't played since an older service: it kept none.</summary>
    private const string Keep = """
        INSERT INTO level_results (account, results)
        SELECT coalesce(connected, accounts.id), value ->> 'Levels' FROM json_each($0) AS picked JOIN accounts ON accounts.id = value ->> 'Id' WHERE TRUE ON CONFLICT DO NOTHING
        """;

    private static readonly string[] members = [Score, Balls, "matchID", "stageID", "index"];

    public void Map(EndpointMap endpoints) => endpoints.Post("/levelLeaderboard", AnswerAsync);

    /// <summary>Out of a profile, as a JSON list.</summary>
    public static string Pick(JsonElement profile)
    {
        var levels = new ArrayBufferWriter<byte>();
        using (var picked = new Utf8JsonWriter(levels))
        {
            picked.WriteStartArray();
            if (profile.TryGetProperty("CareerProgress", out var all) && all.ValueKind == JsonValueKind.Array)
                foreach (var level in all.EnumerateArray().Take(Career.Limits.Count))
                    if (level.ValueKind == JsonValueKind.Object) Pick(level, picked);
            picked.WriteEndArray();
        }
        return Encoding.UTF8.GetString(levels.WrittenSpan);
    }

    private async Task<string> AnswerAsync(Call call)
    {
        var ids = call.ReadTexts();
        var kept = ReadKept(ids);
        var missing = kept.Where(static player => player.Value is null).Select(player => new Kept(player.Key, Pick(player.Key))).Where(static player => player.Levels is not null).ToArray();
        if (missing.Length > 0) await database.WriteAsync(Keep, JsonSerializer.Serialize(missing));
        foreach (var player in missing) kept[player.Id] = player.Levels;

        // Megabytes for who has many friends: they are put together once.
        List<string> answer = ["{"];
        foreach (var id in ids)
            if ((players.FindInvented(id) is null ? kept.GetValueOrDefault(id) : Pick(id)) is { } levels)
                answer.AddRange(answer.Count > 1 ? "," : "", JsonSerializer.Serialize(id), ":", levels);
        return string.Concat([.. answer, "}"]);
    }

    /// <summary>Of all who have an account.</summary>
    private Dictionary<string, string?> ReadKept(IReadOnlyList<string> ids) => database.ReadAll(
        "SELECT value, results FROM json_each($0) AS asked JOIN accounts ON accounts.id = value LEFT JOIN level_results ON account = coalesce(connected, accounts.id)",
        static row => (Id: row.GetString(0), Levels: row.IsDBNull(1) ? null : row.GetString(1)), JsonSerializer.Serialize(ids)).ToDictionary(static row => row.Id, static row => row.Levels);

    /// <summary>None leaves out a player whose profile can't be read: his friends see the others.</summary>
    private string? Pick(string id)
    {
        try
        {
            using var profile = JsonDocument.Parse(players.FindProfile(id)!);
            return Pick(profile.RootElement);
        }
        catch (Exception e) when (Profile.IsUnreadable(e))
        {
            return null;
        }
    }

    private static void Pick(JsonElement level, Utf8JsonWriter picked)
    {
        picked.WriteStartObject();
        foreach (var name in members)
            if (level.TryGetProperty(name, out var value) && (name == Balls ? IsBalls(value) : IsNumber(value, name == Score ? Career.Limits.Max() : int.MaxValue)))
            {
                picked.WritePropertyName(name);
                value.WriteTo(picked);
            }
        picked.WriteEndObject();
    }

    /// <summary>A player's own game has written the profile: what isn't as it should be would spoil the whole list for his friends.</summary>
    private static bool IsNumber(JsonElement value, int most) => value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) && number >= 0 && number <= most;

    private static bool IsBalls(JsonElement value) =>
        value.ValueKind == JsonValueKind.Array && value.GetArrayLength() <= MostBalls && value.EnumerateArray().All(static ball => ball.ValueKind is JsonValueKind.True or JsonValueKind.False);

    private sealed record Kept(string Id, string? Levels);
}
