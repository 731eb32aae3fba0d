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
            if (lines[i].Split('=', 2, StringSplitOptions.TrimEntries) is not [var name, var value] || Find(typeof(T), name) is not { } property)
                source.Report(i + 1, $"'{lines[i]}': known are {string.Join(", ", typeof(T).GetProperties().Select(p => char.ToLowerInvariant(p.Name[0]) + p.Name[1..]))}.", file);
            else if (Value(value, property.PropertyType) is { } read) property.SetValue(recipe, read);
            else source.Report(i + 1, $"'{value}' is no value for '{name}'.", file);
        }
        return recipe;
    }

    private static PropertyInfo? Find(Type type, string name) =>
        type.GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase);

    private static object? Value(string text, Type type) =>
        type == typeof(string) ? text
        : type == typeof(Color) ? Color.TryParse(text, out var color) ? color : null
        : type.IsEnum ? Enum.TryParse(type, text, ignoreCase: true, out var member) ? member : null
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
}
