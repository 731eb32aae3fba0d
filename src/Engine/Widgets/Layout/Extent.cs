using System.Globalization;

namespace Ostrelle.Engine;

/// <summary>One side of a widget's size: units, a share of the parent's side, both, or the size of its content.</summary>
/// <param name="Most">No more units than this, or 0 for no end.</param>
/// <param name="Row">As many whole rows of so many units as there is room for; 0 for any length.</param>
public readonly record struct Extent(float Units, float Share = 0, bool IsContent = false, float Most = 0, float Row = 0)
{
    /// <summary>As large as the text, the picture or the children.</summary>
    public static readonly Extent Content = new(0, 0, true);

    public static readonly Extent Fill = new(0, 1);

    public float Of(float parent, float content)
    {
        var units = Math.Max(0, Units + Share * parent + (IsContent ? content : 0));
        if (Row > 0) units -= units % Row;
        return Most > 0 ? Math.Min(units, Most) : units;
    }

    /// <summary>
    /// Reads "120", "50%", "fill", "fill-40", "auto" or "auto+16", each with its greatest size if need be, "fill..2730", or with the height
    /// of the rows that fill it: "fill/176".
    /// </summary>
    internal static bool TryParse(ReadOnlySpan<char> text, out Extent extent)
    {
        extent = default;
        text = text.Trim();
        var (share, isContent, most, row) = (0f, false, 0f, 0f);
        if (text.IndexOf('/') is > 0 and var cut)
        {
            if (!float.TryParse(text[(cut + 1)..], NumberStyles.Float, CultureInfo.InvariantCulture, out row)) return false;
            text = text[..cut];
        }
        if (text.IndexOf("..") is > 0 and var end)
        {
            if (!float.TryParse(text[(end + 2)..], NumberStyles.Float, CultureInfo.InvariantCulture, out most)) return false;
            text = text[..end];
        }
        if (text.IndexOf('%') is > 0 and var sign)
        {
            if (!float.TryParse(text[..sign], NumberStyles.Float, CultureInfo.InvariantCulture, out share)) return false;
            share /= 100;
            text = text[(sign + 1)..];
        }
        else if (text.StartsWith("fill") || text.StartsWith("auto"))
        {
            isContent = text[0] == 'a';
            share = isContent ? 0 : 1;
            text = text[4..];
        }
        var units = 0f;
        var isComplete = text.IsEmpty && (share != 0 || isContent);
        if (!isComplete && !float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out units)) return false;
        extent = new Extent(units, share, isContent, most, row);
        return true;
    }
}

/// <summary>How large a widget is: width, height, each an <see cref="Extent"/>.</summary>
public readonly record struct WidgetSize(Extent Width, Extent Height)
{
    public static readonly WidgetSize Content = new(Extent.Content, Extent.Content);
    public static readonly WidgetSize Fill = new(Extent.Fill, Extent.Fill);

    public WidgetSize(float width, float height) : this(new Extent(width), new Extent(height)) { }

    /// <summary>Reads "fill", "720,92", "50%,auto"; one value counts for both sides.</summary>
    public static bool TryParse(string? text, out WidgetSize size)
    {
        size = default;
        var parts = (text ?? "").Split(',');
        if (parts.Length > 2 || !Extent.TryParse(parts[0], out var width) || !Extent.TryParse(parts[^1], out var height)) return false;
        size = new WidgetSize(width, height);
        return true;
    }
}
