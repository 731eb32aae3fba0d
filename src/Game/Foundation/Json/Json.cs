using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Ostrelle.Game;

/// <summary>
/// The one form in which records are stored and sent: compact, public members by name in the order of their
/// declaration, absent values as null, enumerations by name.
/// </summary>
public static class Json
{
    internal static readonly JsonSerializerOptions Options = MakeOptions();

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, value?.GetType() ?? typeof(T), Options);

    /// <summary>Malformed text throws a <see cref="JsonException"/>.</summary>
    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options);

    /// <summary>
    /// A list in which other players' games have had their say: an entry that can't be read is left out and spoils nothing for the
    /// rest. What is no list at all throws a <see cref="JsonException"/>.
    /// </summary>
    public static List<T> ReadList<T>(string text) where T : class => ReadList<T>(Read<JsonElement>(text));

    public static List<T> ReadList<T>(JsonElement list) where T : class =>
        list.ValueKind == JsonValueKind.Array ? [.. list.EnumerateArray().Select(TryRead<T>).OfType<T>()] : throw new JsonException("That is no list.");

    /// <summary>Some services send a record, or a list of them, as a text of its own: what stands in it.</summary>
    public static JsonElement Unquote(JsonElement value)
    {
        try
        {
            return value.ValueKind == JsonValueKind.String ? Read<JsonElement>(value.Deserialize<string>()) : value;
        }
        catch (JsonException)
        {
            return value;
        }
    }

    /// <summary>Finds out how to read and write these records and all that is in them: the first time takes long.</summary>
    internal static void Prepare(params ReadOnlySpan<Type> records)
    {
        HashSet<Type> known = [];
        foreach (var record in records) Learn(record);

        void Learn(Type type)
        {
            if (!known.Add(type)) return;
            var info = Options.GetTypeInfo(type);
            if (info.ElementType is { } element) Learn(element);
            foreach (var member in info.Properties) Learn(member.PropertyType);
        }
    }

    private static T TryRead<T>(JsonElement entry) where T : class
    {
        try
        {
            return Unquote(entry).Deserialize<T>(Options);
        }
        catch (JsonException e)
        {
            ZVDebug.LogWarning($"A {typeof(T).Name} can't be read and is left out: {e.Message}");
            return null;
        }
    }

    private static JsonSerializerOptions MakeOptions()
    {
        var options = new JsonSerializerOptions
        {
            IncludeFields = true,
            AllowTrailingCommas = true,
            ReadCommentHandling = JsonCommentHandling.Skip,
            NumberHandling = JsonNumberHandling.AllowReadingFromString | JsonNumberHandling.AllowNamedFloatingPointLiterals,
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepOwnData } },
            Converters = { new JsonStringEnumConverter(), new JsonDateConverter(), new JsonUntypedConverter() },
        };
        // Until then they remember nothing of what they find out.
        options.MakeReadOnly();
        return options;
    }

    /// <summary>
    /// Leaves out what the engine keeps in a data asset and what a record only points at, and what can't be read back.
    /// </summary>
    private static void KeepOwnData(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.Set is null || typeof(EngineObject).IsAssignableFrom(member.PropertyType) || IsEngines(member))
                type.Properties.RemoveAt(i);
        }
    }

    private static bool IsEngines(JsonPropertyInfo member) =>
        member.AttributeProvider is System.Reflection.MemberInfo { DeclaringType: { } owner } && owner.IsAssignableFrom(typeof(DataAsset));
}
