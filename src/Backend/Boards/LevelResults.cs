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
    private static readonly string[] members = ["highScore", "matchBalls", "matchID", "stageID", "index"];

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
        foreach (var id in ids.Distinct())
            if (id is not null && findProfile(id) is { } profile) results[id] = Read(profile);
        return results.ToJsonString();
    }

    private static JsonArray Read(string profile)
    {
        using var document = JsonDocument.Parse(profile);
        return document.RootElement.TryGetProperty("CareerProgress", out var levels) && levels.ValueKind == JsonValueKind.Array
            ? [.. levels.EnumerateArray().Where(static level => level.ValueKind == JsonValueKind.Object).Select(Pick)]
            : [];
    }

    private static JsonObject Pick(JsonElement level) =>
        new(members.Where(name => level.TryGetProperty(name, out _)).Select(name => KeyValuePair.Create(name, JsonSerializer.SerializeToNode(level.GetProperty(name)))));
}
