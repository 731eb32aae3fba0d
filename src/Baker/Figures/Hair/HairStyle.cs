using System.Globalization;
using System.Reflection;

namespace Ostrelle.Baker;

/// <summary>A haircut in numbers, as its file gives them: one "name = value" a line, lengths in millimetres.</summary>
internal sealed class HairStyle
{
    public Color Color { get; private set; } = Color.Parse("#2E2018");

    /// <summary>How far hair stands off on top of the head, and on its sides and back.</summary>
    public float Top { get; private set; } = 14;
    public float Sides { get; private set; } = 5;

    /// <summary>What the hair above the forehead rises further, and how far it reaches ahead.</summary>
    public float Front { get; private set; }
    public float Fringe { get; private set; }

    /// <summary>The width over which hair rises from the hair line.</summary>
    public float Edge { get; private set; } = 14;

    /// <summary>The depth of the grooves between strands, and how many there are, as a factor.</summary>
    public float Strands { get; private set; } = 1.6f;
    public float Density { get; private set; } = 1;

    /// <summary>The height of curls and their size.</summary>
    public float Curls { get; private set; }
    public float CurlSize { get; private set; } = 14;

    /// <summary>Strands that stand up on top.</summary>
    public float Spikes { get; private set; }

    /// <summary>A parting so far to his left; 0 for none.</summary>
    public float Parting { get; private set; }

    /// <summary>Half the width of a crest in the middle; the rest is shaved.</summary>
    public float Crest { get; private set; }

    /// <summary>The radius of a knot at the back of the head.</summary>
    public float Knot { get; private set; }

    /// <summary>How far hair falls below the nape.</summary>
    public float Length { get; private set; }

    public static HairStyle Read(Source source)
    {
        var style = new HairStyle();
        var lines = source.Text().Split('\n', StringSplitOptions.TrimEntries);
        for (var i = 0; i < lines.Length; i++)
        {
            if (lines[i].Length == 0 || lines[i].StartsWith('#')) continue;
            if (lines[i].Split('=', StringSplitOptions.TrimEntries) is not [var name, var value]
                || typeof(HairStyle).GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase) is not { } property)
                source.Report(i + 1, $"'{lines[i]}' is nothing that a haircut has.");
            else if (property.PropertyType == typeof(Color) && Color.TryParse(value, out var color)) property.SetValue(style, color);
            else if (property.PropertyType == typeof(float) && float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) property.SetValue(style, number);
            else source.Report(i + 1, $"'{value}' is no value for '{name}'.");
        }
        return style;
    }
}
