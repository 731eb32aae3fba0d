/*
 * Turns the text of an attribute or element into a value of a wanted type, which TryRead picks by
 * a chain of type tests. The readers below it give null for text they can't take, and TryRead
 * makes false of that null. Lists send each item back through TryRead. A type outside the chain is
 * asked through its own static TryParse, which may call TryRead again for its pieces, as Passage
 * does. What reflection finds out about a type is kept in static caches that all callers share.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>Reads the texts of attributes as the types of the members they set.</summary>
public static class MarkupValues
{
    /// <summary>The members of an enumeration that have a name of their own in templates.</summary>
    private static readonly ConcurrentDictionary<Type, Dictionary<string, object?>> names = new();

    /// <summary>
    /// The TryParse method of each type asked for so far. A type without one is kept as null, so
    /// that it isn't searched again.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, MethodInfo?> parsers = new();

    /// <summary>False when the text is no value of the type.</summary>
    public static bool TryRead(string text, Type type, out object? value)
    {
        value = null;
        // A nullable type reads as the type it wraps. No text stands for null itself, because null
        // means failure here.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string) || type == typeof(object)) value = text;
        else if (type == typeof(bool)) value = text switch { "true" => true, "false" => false, _ => null };
        else if (type.IsEnum) value = ReadEnum(text, type);
        else if (type == typeof(Border)) value = Numbers(text) is [var width] ? new Border(width, width, width, width) : null;
        else if (type == typeof(Vector2)) value = Numbers(text) is { Length: 1 or 2 } v ? new Vector2(v[0], v[^1]) : null;
        else if (type == typeof(Vector3))
            value = Numbers(text) switch { { Length: 1 } v => new Vector3(v[0]), { Length: 2 } v => new Vector3(v[0], v[1], 0), { Length: 3 } v => new Vector3(v[0], v[1], v[2]), _ => null };
        else if (type == typeof(Quaternion)) value = Numbers(text) is { Length: 3 } v ? Maths.FromEuler(v[0], v[1], v[2]) : null;
        else if (type == typeof(Color)) value = Color.TryParse(text, out var color) ? color : null;
        else if (type == typeof(Rect)) value = Numbers(text) is { Length: 4 } v ? new Rect(v[0], v[1], v[2], v[3]) : null;
        else if (type == typeof(Curve)) value = ReadCurve(text);
        else if (type.IsArray) value = ReadList(text, type.GetElementType()!, toArray: true);
        else if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)) value = ReadList(text, type.GetGenericArguments()[0], toArray: false);
        else if (type.IsPrimitive) value = ReadNumber(text, type);
        else value = Parse(text, type);
        return value is not null;
    }

    /// <summary>A member by its name in templates, or by its own whatever the case.</summary>
    private static object? ReadEnum(string text, Type type)
    {
        // Built at the first use of an enumeration, from the fields that carry a MarkupAttribute.
        // Two fields with the same markup name would make ToDictionary throw, so those names must
        // differ within a type.
        var own = names.GetOrAdd(type, static t => t.GetFields(BindingFlags.Static | BindingFlags.Public)
            .Where(static field => field.IsDefined(typeof(MarkupAttribute)))
            .ToDictionary(static field => field.GetCustomAttribute<MarkupAttribute>()!.Name, static field => field.GetValue(null)));
        // The markup name is compared exactly and goes first. Enum.TryParse then takes a member's
        // own name in any case, and also a number in digits.
        return own.GetValueOrDefault(text) ?? (Enum.TryParse(type, text, ignoreCase: true, out var member) ? member : null);
    }

    /// <summary>
    /// Reads through double, so "1e3" is a valid whole number. For an int, "2.0" gives 2 while
    /// "2.5" gives null; for a byte, "300" overflows in the conversion and gives null too.
    /// </summary>
    private static object? ReadNumber(string text, Type type)
    {
        if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) return null;
        try
        {
            return type == typeof(float) || type == typeof(double) || number == Math.Floor(number)
                ? Convert.ChangeType(number, type, CultureInfo.InvariantCulture)
                : null;
        }
        catch (OverflowException)
        {
            return null;
        }
    }

    /// <summary>
    /// Comma-separated numbers, with a point for decimals whatever the system's language. One bad
    /// part spoils the whole, and so does an empty text, which splits into one empty part. The
    /// caller checks the count: "5" gives one number, which TryRead spreads to 5 and 5 for a
    /// Vector2.
    /// </summary>
    private static float[]? Numbers(string text)
    {
        var parts = text.Split(',');
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }

    /// <summary>Items separated by semicolons.</summary>
    private static object? ReadList(string text, Type item, bool toArray)
    {
        // Splitting an empty text would give one empty item, so it is made an empty list here.
        // Empty items elsewhere stay: "1;2;" has a third one, which fails as a number and with it
        // the list.
        var texts = text.Length == 0 ? [] : text.Split(';', StringSplitOptions.TrimEntries);
        var array = Array.CreateInstance(item, texts.Length);
        for (var i = 0; i < texts.Length; i++)
        {
            if (!TryRead(texts[i], item, out var value)) return null;
            array.SetValue(value, i);
        }
        // The typed array is also what the List is constructed from, so both forms share the loop
        // above.
        return toArray ? array : Activator.CreateInstance(typeof(List<>).MakeGenericType(item), array);
    }

    /// <summary>Keys "time,value" or "time,value,slope in,slope out", separated by semicolons.</summary>
    private static Curve? ReadCurve(string text)
    {
        var curve = new Curve();
        // Empty keys are skipped, so a semicolon at the end does no harm here, unlike in ReadList.
        foreach (var key in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
            switch (Numbers(key))
            {
                case { Length: 2 } k: curve.Keys.Add(new CurveKey(k[0], k[1])); break;
                case { Length: 4 } k: curve.Keys.Add(new CurveKey(k[0], k[1], k[2], k[3])); break;
                // A key of one, three or more than four numbers, or with an unreadable one, makes
                // the whole curve invalid.
                default: return null;
            }
        return curve;
    }

    /// <summary>Our own value types say themselves how their text reads, with a static TryParse.</summary>
    private static object? Parse(string text, Type type)
    {
        var method = parsers.GetOrAdd(type, static t => t.GetMethod("TryParse", BindingFlags.Static | BindingFlags.Public, [typeof(string), t.MakeByRefType()]));
        if (method is null) return null;
        // Invoke writes the out parameter back into the second place of this array, where the
        // parsed value is picked up.
        object?[] arguments = [text, null];
        return (bool)method.Invoke(null, arguments)! ? arguments[1] : null;
    }
}
