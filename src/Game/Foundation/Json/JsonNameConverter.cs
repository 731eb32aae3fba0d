using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>For what players have called themselves: it may come from a game that has been changed.</summary>
internal sealed class JsonNameConverter : JsonConverter<string>
{
    public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String ? PlayerName.Shorten(reader.GetString()) : throw new JsonException("Not a name.");

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
}
