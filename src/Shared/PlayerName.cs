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
        // A character of two halves stays whole or goes.
        if (line.Length > Longest) line = line[..(char.IsHighSurrogate(line[Longest - 1]) ? Longest - 1 : Longest)];
        line = line.TrimEnd();
        return line.Length == name.Length ? name : line.ToString();
    }
}
