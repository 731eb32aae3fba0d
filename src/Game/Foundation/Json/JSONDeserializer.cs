namespace Ostrelle.Game;

/// <summary>Records from and to JSON, and a search for a key at any depth.</summary>
public static class JSONDeserializer
{
    public static T Get<T>(string json_data) => Json.Read<T>(json_data);

    public static string Set<T>(T json_obj) => Json.Write(json_obj);

    public static string GenerateJSON(object input) => Json.Write(input);

    public static Dictionary<string, object> FindInJSON(string json_data) => Json.Read<Dictionary<string, object>>(json_data);

    /// <summary>The value of the first key of this name; without a name, the whole map.</summary>
    public static object FindInJSON(string json_data, string searchTargetName)
    {
        var map = FindInJSON(json_data);
        return string.IsNullOrEmpty(searchTargetName) ? map : Search(map, searchTargetName);
    }

    /// <summary>Looks in the map itself first, then in the maps inside it and in lists made of maps.</summary>
    public static object Search(Dictionary<string, object> searchObject, string searchTargetName)
    {
        if (searchObject.TryGetValue(searchTargetName, out var found)) return found;
        foreach (var value in searchObject.Values)
            foreach (var inner in MapsIn(value))
                if (Search(inner, searchTargetName) is { } match) return match;
        return null;
    }

    private static IEnumerable<Dictionary<string, object>> MapsIn(object value) => value switch
    {
        Dictionary<string, object> map => [map],
        List<object> list when list.TrueForAll(static item => item is Dictionary<string, object>) => list.Cast<Dictionary<string, object>>(),
        _ => [],
    };
}
