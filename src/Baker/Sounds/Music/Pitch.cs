namespace Ostrelle.Baker;

/// <summary>Notes by their names. They count in half tones; 69 is the A of 440 Hz.</summary>
internal static class Pitch
{
    private const string Letters = "c.d.ef.g.a.b";

    /// <summary>"c4", "f#3", "bb2"; none if it is no note.</summary>
    public static int? Parse(string text)
    {
        if (text.Length < 2 || !char.IsAsciiDigit(text[^1]) || Letters.IndexOf(text[0]) is not (>= 0 and var tone) || text[0] == '.') return null;
        return text[1..^1] switch
        {
            "" => Number(0),
            "#" => Number(1),
            "b" => Number(-1),
            _ => null,
        };

        int Number(int shift) => 12 * (text[^1] - '0' + 1) + tone + shift;
    }

    public static float Frequency(int note) => 440 * MathF.Pow(2, (note - 69) / 12f);

    /// <summary>"C", "F#m7", "Bbsus4", "D/A" as its root and the half tones above it; none if it is no chord.</summary>
    public static Chord? ParseChord(string text)
    {
        if (text.Length == 0 || !char.IsAsciiLetterUpper(text[0]) || Letters.IndexOf(char.ToLowerInvariant(text[0])) is not (>= 0 and var root)) return null;
        var kind = text[1..];
        if (kind.StartsWith('#')) root++;
        else if (kind.StartsWith('b')) root--;
        int[]? tones = kind.TrimStart('#', 'b') switch
        {
            "" => [0, 4, 7],
            "m" => [0, 3, 7],
            "5" => [0, 7],
            "6" => [0, 4, 7, 9],
            "7" => [0, 4, 7, 10],
            "m7" => [0, 3, 7, 10],
            "maj7" => [0, 4, 7, 11],
            "sus4" => [0, 5, 7],
            "sus2" => [0, 2, 7],
            "add9" => [0, 4, 7, 14],
            "m9" => [0, 3, 7, 10, 14],
            "maj9" => [0, 4, 7, 11, 14],
            "dim" => [0, 3, 6],
            _ => null,
        };
        return tones is null ? null : new Chord((root + 12) % 12, tones);
    }
}

/// <param name="Root">0 is C.</param>
internal sealed record Chord(int Root, int[] Tones)
{
    /// <summary>Its notes within the octave from a lowest one up: so chords follow each other without leaps.</summary>
    public IEnumerable<int> From(int lowest) => Tones.Select(tone => Above(lowest, tone)).Distinct().Order();

    /// <summary>A step of it for basses and broken chords: 1 is the root, 3, 5 and 7 as musicians count, 8 the octave.</summary>
    public int Degree(int lowest, int step)
    {
        var root = Above(lowest, 0);
        return step switch
        {
            1 => root,
            3 => root + Tones[Math.Min(1, Tones.Length - 1)],
            5 => root + Tones.First(t => t is 6 or 7),
            7 => root + (Tones.Length > 3 ? Tones[3] : 9),
            8 => root + 12,
            _ => root + 12 + Tones[Math.Min(1, Tones.Length - 1)],
        };
    }

    private int Above(int lowest, int tone) => lowest + ((Root + tone - lowest) % 12 + 12) % 12;
}
