/*
 * Writes moments as JSON text to the whole second and reads them back, bringing local ones to
 * universal time both ways. Write leaves the wording to ToText, which gives other callers the same
 * form.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>Moments as "2024-05-31T18:30:00", with a "Z" behind those in universal time.</summary>
internal sealed class JsonDateConverter : JsonConverter<DateTime>
{
    private const string Form = "yyyy-MM-ddTHH:mm:ss";

    public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // RoundtripKind goes by the text itself: "Z" gives universal time, an offset such as
        // "+02:00" a local moment that is then converted, and with neither the kind stays
        // unspecified and the hours untouched.
        if (reader.TokenType == JsonTokenType.String
            && DateTime.TryParse(reader.GetString(), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var moment))
            return moment.Kind == DateTimeKind.Local ? moment.ToUniversalTime() : moment;
        throw new JsonException("Not a moment in time.");
    }

    public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
        writer.WriteStringValue(ToText(value));

    public static string ToText(DateTime value)
    {
        if (value.Kind == DateTimeKind.Local) value = value.ToUniversalTime();
        var text = value.ToString(Form, CultureInfo.InvariantCulture);
        // An unspecified moment gets no "Z", so that reading it back does not turn it into
        // universal time.
        return value.Kind == DateTimeKind.Utc ? text + "Z" : text;
    }
}
