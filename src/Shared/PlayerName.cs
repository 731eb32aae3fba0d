namespace Ostrelle.Shared;

/// <summary>What a player calls himself stands on other players' screens: it is one line there, and a short one.</summary>
public static class PlayerName
{
    public const int Longest = 24;

    /// <summary>The name's first line, as much of it as there is room for. Nobody is refused for his name.</summary>
    public static string? Shorten(string? name)
    {
        if (name is null) return null;
        var line = name.AsSpan().Trim();
        for (var i = 0; i < line.Length; i++)
            if (char.IsControl(line[i]) || line[i] is '\u2028' or '\u2029') line = line[..i];
        line = Cut(line, Longest).TrimEnd();
        return line.Length == name.Length ? name : line.ToString();
    }

    /// <summary>A character of two halves stays whole or goes: half a one can't be stored everywhere.</summary>
    public static ReadOnlySpan<char> Cut(ReadOnlySpan<char> text, int longest) =>
        text.Length <= longest ? text : text[..(char.IsHighSurrogate(text[longest - 1]) ? longest - 1 : longest)];
}
