/*
 * Builds a settings object from text. Read starts from the defaults of a new T and passes each
 * line's name and value to Set, which finds the property by reflection and converts the text to
 * its type. A bad line is reported with its number and leaves its property as it was, and reading
 * continues.
 */
using System.Globalization;
using System.Reflection;

namespace Ostrelle.Baker;

/// <summary>Fills a record from a file with one "name = value" a line; "#" begins a note.</summary>
internal static class Recipe
{
    /// <param name="file">Another file than the source's own.</param>
    public static T Read<T>(Source source, string? file = null) where T : new()
    {
        var recipe = new T();
        var lines = source.Text(file ?? source.Path).Split('\n', StringSplitOptions.TrimEntries);
        for (var i = 0; i < lines.Length; i++)
        {
            if (lines[i].Length == 0 || lines[i].StartsWith('#')) continue;
            // Only the first "=" splits, so a value may contain more of them. Without any,
            // words[^1] is the name again.
            var words = lines[i].Split('=', 2, StringSplitOptions.TrimEntries);
            if (Set(recipe, words[0], words[^1]) is { } wrong) source.Report(i + 1, wrong, file);
        }
        return recipe;
    }

    /// <summary>Sets one property of a record; the answer says what is wrong, if anything.</summary>
    public static string? Set(object recipe, string name, string text)
    {
        if (Find(recipe.GetType(), name) is not { } property)
            return $"There is no '{name}': known are {string.Join(", ", recipe.GetType().GetProperties().Select(p => char.ToLowerInvariant(p.Name[0]) + p.Name[1..]))}.";
        if (Value(text, property.PropertyType) is not { } value) return $"'{text}' is no value for '{name}'.";
        property.SetValue(recipe, value);
        return null;
    }

    /// <summary>
    /// Ignoring case lets "darkWood" find DarkWood.
    /// </summary>
    private static PropertyInfo? Find(Type type, string name) =>
        type.GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase);

    /// <summary>
    /// Null means that the text doesn't fit. Whatever is no string, Color or enum is parsed as a
    /// float, so numeric properties have to accept one.
    /// </summary>
    private static object? Value(string text, Type type) =>
        type == typeof(string) ? text
        : type == typeof(Color) ? Color.TryParse(text, out var color) ? color : null
        : type.IsEnum ? Enum.TryParse(type, text, ignoreCase: true, out var member) ? member : null
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
}
