using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrelle.Game;

/// <summary>Numbers as players read them, and small conversions of texts.</summary>
public static partial class Utilities
{
    private static readonly CultureInfo english = CultureInfo.GetCultureInfo("en-US");

    /// <summary>Units of 1000, not 1024.</summary>
    public static string FormatBytes(long bytes) => Math.Abs((double)bytes) switch
    {
        < 1e3 => $"{bytes} bytes",
        < 1e6 => $"{bytes / 1e3:0.0} KB",
        < 1e9 => $"{bytes / 1e6:0.0} MB",
        _ => $"{bytes / 1e9:0.0} GB",
    };

    public static string GetTextureMemory(Texture inTex) => inTex ? FormatBytes(inTex.SizeInBytes) : "NA";

    /// <summary>-1 for none.</summary>
    public static int GetTextureMemoryInt(Texture inTex) => inTex ? (int)inTex.SizeInBytes : -1;

    /// <summary>Bytes a pixel, by the number of the format as content files have it. <see cref="AssetUtilities.GetBitsPerPixel"/> knows only what it is sure of.</summary>
    public static float GetBpp(int texFormat) => texFormat switch
    {
        3 => 3,
        4 or 5 or 34 => 4,
        10 or 32 or 33 => 0.5f,
        30 or 31 => 0.25f,
        _ => 1,
    };

    /// <summary>Without its sign, and never in the player's language.</summary>
    public static string FormatNumber(long number)
    {
        var size = Math.Abs((double)number);
        return size < 1e6 ? size.ToString("N0", english) : string.Create(english, $"{size / 1e6}M");
    }

    /// <summary>Balances and scores in the player's language: "9,999", "12.3 K", "2 M".</summary>
    public static string GetNumInUSFormat(long number) => number switch
    {
        >= 1_000_000 => $"{Shorten(number, 1_000_000)} M",
        >= 10_000 => $"{Shorten(number, 1_000)} K",
        _ => Localization.Number(number),
    };

    /// <summary>Scores have four digits, as on a scoreboard: those before the first that counts are dimmed.</summary>
    /// <param name="color">That of the label.</param>
    public static string DimNoughts(this string number, Color color)
    {
        var noughts = 0;
        while (noughts < number.Length - 1 && number[noughts] == '0') noughts++;
        return noughts == 0 ? number : $"[{color.WithAlpha(color.A / 3).ToString()[1..]}]{number[..noughts]}[-]{number[noughts..]}";
    }

    /// <summary>Has a name stand out in its sentence. Nothing that a player has typed is a colour code.</summary>
    public static string Stress(this string name) => $"[FFFFFF]{name?.Replace("[", "[\u2060")}[-]";

    public static string GetEscapeURL(string url) => Uri.EscapeDataString(url);

    public static string GetLocale() => "en-US";

    /// <summary>The first number in a text, 0 when it has none.</summary>
    public static int ExtractNumber(string inString)
    {
        if (int.TryParse(FirstNumber().Match(inString).Value, CultureInfo.InvariantCulture, out var number)) return number;
        ZVDebug.LogException("Faile to extract number from string : " + inString);
        return 0;
    }

    public static int[] ConvertStringToIntArray(string data, char separatorCahr) =>
        Array.ConvertAll(data.Split(separatorCahr), static part => int.Parse(part, CultureInfo.InvariantCulture));

    public static float[] ConvertStringToFloatArray(string data, char separatorCahr) =>
        Array.ConvertAll(data.Split(separatorCahr), static part => float.Parse(part, CultureInfo.InvariantCulture));

    public static string TryReadValue(IReadOnlyDictionary<string, object> data, string key) =>
        data.TryGetValue(key, out var value) && value is not null ? value.ToString() : "";

    /// <summary>A JSON list with this one text, as the buddy and gift services want it.</summary>
    public static string Jsonify(string text) => Json.Write<string[]>([text]);

    private static string Shorten(long number, long unit) => ((double)number / unit).ToString(number % unit == 0 ? "0" : "0.0", Localization.Culture);

    [GeneratedRegex("[0-9]+")]
    private static partial Regex FirstNumber();
}
