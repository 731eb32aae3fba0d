using System.Buffers;
using System.Text;
using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;

namespace Ostrelle.Backend.Boards;

/// <summary>
/// What players have reached on each level, out of their profiles. The order stays as it is there: the last level of a
/// friend is his place on the map.
/// </summary>
internal sealed class LevelResults(Func<string, string?> findProfile)
{
    private const string Score = "highScore";
    private const string Balls = "matchBalls";
    private const int MostBalls = 10;
    private const int MostLevels = 200;

    /// <summary>To read the profiles of so many is as much work as a usual request.</summary>
    private const int PlayersForOne = 20;

    private static readonly string[] members = [Score, Balls, "matchID", "stageID", "index"];

    public void Map(EndpointMap endpoints) => endpoints.Post("/levelLeaderboard", call => Task.FromResult(Answer(call)));

    private string Answer(Call call)
    {
        var ids = call.ReadTexts();
        call.Charge(ids.Count / PlayersForOne);
        var (answer, levels) = (new ArrayBufferWriter<byte>(), new ArrayBufferWriter<byte>());
        using var results = new Utf8JsonWriter(answer);
        results.WriteStartObject();
        foreach (var id in ids)
            if (findProfile(id) is { } profile && TryPick(profile, levels))
            {
                results.WritePropertyName(id);
                results.WriteRawValue(levels.WrittenSpan, skipInputValidation: true);
            }
        results.WriteEndObject();
        results.Flush();
        return Encoding.UTF8.GetString(answer.WrittenSpan);
    }

    /// <summary>False leaves out a player whose profile can't be read: his friends see the others.</summary>
    private static bool TryPick(string profile, ArrayBufferWriter<byte> levels)
    {
        levels.ResetWrittenCount();
        using var picked = new Utf8JsonWriter(levels);
        try
        {
            using var document = JsonDocument.Parse(profile);
            picked.WriteStartArray();
            if (document.RootElement.TryGetProperty("CareerProgress", out var all) && all.ValueKind == JsonValueKind.Array)
                foreach (var level in all.EnumerateArray().Take(MostLevels))
                    if (level.ValueKind == JsonValueKind.Object) Pick(level, picked);
            picked.WriteEndArray();
            return true;
        }
        catch (Exception e) when (Profile.IsUnreadable(e))
        {
            return false;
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
    private static bool IsNumber(JsonElement value, int most) => value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) && number <= most;

    private static bool IsBalls(JsonElement value) =>
        value.ValueKind == JsonValueKind.Array && value.GetArrayLength() <= MostBalls && value.EnumerateArray().All(static ball => ball.ValueKind is JsonValueKind.True or JsonValueKind.False);
}
