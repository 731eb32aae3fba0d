using System.Text.Json;
using System.Text.Json.Nodes;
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
    private const int MostLevels = 1000;

    private static readonly string[] members = [Score, Balls, "matchID", "stageID", "index"];

    public void Map(EndpointMap endpoints) => endpoints.Post("/levelLeaderboard", call => Task.FromResult(Answer(call.Data)));

    private string Answer(string data)
    {
        string?[] ids;
        try
        {
            ids = JsonSerializer.Deserialize<string?[]>(data) ?? [];
        }
        catch (JsonException)
        {
            throw new RefusedException(500, "The list of players can't be read");
        }
        var results = new JsonObject();
        foreach (var id in ids.Distinct().Take(Call.MostTexts))
            if (id is not null && findProfile(id) is { } profile) results[id] = Read(profile);
        return results.ToJsonString();
    }

    private static JsonArray Read(string profile)
    {
        using var document = JsonDocument.Parse(profile);
        return document.RootElement.TryGetProperty("CareerProgress", out var levels) && levels.ValueKind == JsonValueKind.Array
            ? [.. levels.EnumerateArray().Take(MostLevels).Where(static level => level.ValueKind == JsonValueKind.Object).Select(Pick)]
            : [];
    }

    private static JsonObject Pick(JsonElement level) => new(
        from name in members
        where level.TryGetProperty(name, out var value) && (name == Balls ? IsBalls(value) : IsNumber(value, name == Score ? Board.MostInMatch : int.MaxValue))
        select KeyValuePair.Create(name, JsonSerializer.SerializeToNode(level.GetProperty(name))));

    /// <summary>A player's own game has written the profile: what isn't as it should be would spoil the whole list for his friends.</summary>
    private static bool IsNumber(JsonElement value, int most) => value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number) && number <= most;

    private static bool IsBalls(JsonElement value) =>
        value.ValueKind == JsonValueKind.Array && value.GetArrayLength() <= MostBalls && value.EnumerateArray().All(static ball => ball.ValueKind is JsonValueKind.True or JsonValueKind.False);
}
