using System.Globalization;
using System.Text;

namespace Ostrelle.Shared;

/// <summary>What a player calls himself stands on other players' screens: it is one line there, and a short one.</summary>
public static class PlayerName
{
    public const int Longest = 24;

    /// <summary>The name's first line, as much of it as there is room for, and nothing if nobody could see that. Nobody is refused for his name.</summary>
    public static string? Shorten(string? name)
    {
        if (name is null) return null;
        var line = name.AsSpan().Trim();
        for (var i = 0; i < line.Length; i++)
            if (char.IsControl(line[i]) || line[i] is '\u2028' or '\u2029') line = line[..i];
        line = Cut(line, Longest).TrimEnd();
        if (!CanBeSeen(line)) return "";
        return line.Length == name.Length ? name : line.ToString();
    }

    /// <summary>A character of two halves stays whole or goes: half a one can't be stored everywhere.</summary>
    public static ReadOnlySpan<char> Cut(ReadOnlySpan<char> text, int longest) =>
        text.Length <= longest ? text : text[..(char.IsHighSurrogate(text[longest - 1]) ? longest - 1 : longest)];

    /// <summary>Characters that show nothing stay among others: emojis and some scripts need them.</summary>
    private static bool CanBeSeen(ReadOnlySpan<char> name)
    {
        foreach (var character in name.EnumerateRunes())
            if (!IsBlank(character)) return true;
        return false;
    }

    /// <summary>The last ones count as letters and signs, but are drawn as a gap.</summary>
    private static bool IsBlank(Rune character) => Rune.IsWhiteSpace(character)
        || Rune.GetUnicodeCategory(character) is UnicodeCategory.Format or UnicodeCategory.NonSpacingMark
        || character.Value is 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0;
}
