namespace Ostrelle.Baker;

/// <summary>A few bars of music: a row for each instrument, and one named "chords" that the others follow.</summary>
public sealed class SongPart(string name)
{
    public const string Chords = "chords";

    private readonly Dictionary<string, SongRow> rows = [];

    public string Name { get; } = name;

    public int Bars => rows.Count == 0 ? 0 : rows.Values.Max(r => r.Bars.Length);

    public void Add(string instrument, SongRow row) => rows[instrument] = row;

    /// <summary>A short row is repeated until the part is over.</summary>
    public SongRow? Row(string instrument) => rows.GetValueOrDefault(instrument);
}

/// <summary>
/// The bars of one instrument, "| d5 . f5 - | x..x..x. |". Each bar is divided evenly among its signs: a note, a chord,
/// "x" for a stroke on the present chord, "X" a strong one, "o" a weak one, "1" to "9" a step of the chord, "." a rest
/// and "-" to hold on. Signs of one letter need no blanks between them.
/// </summary>
public sealed record SongRow(string[][] Bars)
{
    public static SongRow? Parse(string text, out string problem)
    {
        var bars = text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(static bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries) is { Length: > 1 } signs ? signs
                : Pitch.Parse(bar) is null && Pitch.ParseChord(bar) is null ? [.. bar.Select(static c => c.ToString())] : new[] { bar })
            .ToArray();
        problem = bars.SelectMany(static b => b).FirstOrDefault(static sign => !IsSign(sign)) is { } wrong ? $"'{wrong}' is no sign of music." : "";
        return problem.Length == 0 ? new SongRow(bars) : null;
    }

    private static bool IsSign(string sign) =>
        sign is "x" or "X" or "o" or "." or "-" || sign.Length == 1 && char.IsAsciiDigit(sign[0])
        || Pitch.ParseChord(sign) is not null || sign.TrimEnd('!', '?').Split('+').All(static note => Pitch.Parse(note) is not null);
}
