namespace Ostrelle.Game;

/// <summary>The colours of the print, as the codes that labels understand.</summary>
public static class CustomJerseyColorStrings
{
    /// <summary>By the number of the <see cref="CustomJerseyColor"/>.</summary>
    public static readonly string[] colorStrings = ["141414", "e3e3e3", "eed507", "bb2007", "018d18", "0934ad", "b307c7", "FFFFFF"];

    private static readonly CustomJerseyColor[] rainbow =
        [CustomJerseyColor.RED, CustomJerseyColor.YELLOW, CustomJerseyColor.GREEN, CustomJerseyColor.BLUE, CustomJerseyColor.PURPLE];

    public static string GetColorMarkup(CustomJerseyColor color) => $"[{colorStrings[(int)color]}]";

    /// <summary>In the rainbow each letter has a colour of its own.</summary>
    public static string GetMarkupString(string text, CustomJerseyColor color) =>
        color != CustomJerseyColor.RAINBOW ? GetColorMarkup(color) + text : string.Concat(text.Select(static (letter, i) => GetColorMarkup(rainbow[i % rainbow.Length]) + letter));

    public static Color ColorOf(CustomJerseyColor color) => Color.Parse("#" + colorStrings[(int)color]);
}
