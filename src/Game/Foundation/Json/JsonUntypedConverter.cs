/*
 * Reads and writes values that are declared only as object. Reading picks the type by the JSON
 * token; lists and maps go back to the serializer with the same options, so their elements come
 * through this converter again. Writing uses the value's runtime type, with fractions and bare
 * objects handled apart.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>
/// Values whose type the record leaves open: they come back as int, long, double, text, bool, list or map.
/// </summary>
internal sealed class JsonUntypedConverter : JsonConverter<object>
{
    public override object Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.TokenType switch
    {
        JsonTokenType.Number => ReadNumber(ref reader),
        JsonTokenType.String => reader.GetString(),
        JsonTokenType.True => true,
        JsonTokenType.False => false,
        JsonTokenType.StartArray => JsonSerializer.Deserialize<List<object>>(ref reader, options),
        JsonTokenType.StartObject => JsonSerializer.Deserialize<Dictionary<string, object>>(ref reader, options),
        _ => null,
    };

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options)
    {
        switch (value)
        {
            case float number:
                WriteFraction(writer, number.ToString("R", CultureInfo.InvariantCulture));
                break;
            case double number:
                WriteFraction(writer, number.ToString("R", CultureInfo.InvariantCulture));
                break;
            // The serializer would look up the converter for object and land here again without
            // end, so a bare object is written as {} by hand.
            case not null when value.GetType() == typeof(object):
                writer.WriteStartObject();
                writer.WriteEndObject();
                break;
            default:
                JsonSerializer.Serialize(writer, value, value.GetType(), options);
                break;
        }
    }

    private static object ReadNumber(ref Utf8JsonReader reader)
    {
        // The narrowest type wins: 5 becomes an int and 3000000000 a long, while 5.0 fails both
        // attempts because of its point and becomes a double.
        if (reader.TryGetInt32(out var small)) return small;
        if (reader.TryGetInt64(out var large)) return large;
        return reader.GetDouble();
    }

    /// <summary>A whole number keeps its point: it has to come back as the fraction that it was.</summary>
    private static void WriteFraction(Utf8JsonWriter writer, string digits)
    {
        // NaN and the infinities don't end in a digit and JSON has no number for them, so they are
        // written as strings and come back as text. Of the rest, 3 becomes 3.0, while 2.5 and
        // 1E+20 stay as they are.
        if (!char.IsAsciiDigit(digits[^1])) writer.WriteStringValue(digits);
        else writer.WriteRawValue(digits.AsSpan().ContainsAny('.', 'E') ? digits : digits + ".0");
    }
}
