/*
 * Lays an instrument's rows out in time over a song's form. Of walks the parts, AddBar times the
 * signs of one bar, and Notes finds their pitches, asking Sounding where a sign leans on the
 * chords row. Players.Play and Ducking.Duck both start at Of.
 */
namespace Ostrelle.Baker;

/// <summary>A stroke of an instrument, in seconds.</summary>
internal readonly record struct Stroke(float Time, float Seconds, int Note, float Strength);

/// <summary>Turns the rows of a song into strokes in time, as a player would: accents, swing and a hint of his own.</summary>
internal static class Score
{
    private const int BeatsOfBar = 4;

    public static List<Stroke> Of(Piece song, Instrument instrument)
    {
        var strokes = new List<Stroke>();
        // The seed depends only on the name, so a duck gets the same strokes as those that are
        // played.
        var human = new Random(instrument.Name.Length);
        var bar = 0;
        foreach (var part in song.Form)
        {
            var chord = new Chord(0, [0]);
            // bar also counts where the instrument has no row, which keeps its later strokes in
            // place.
            for (var i = 0; i < part.Bars; i++, bar++)
                if (part.Row(instrument.Name) is { } row)
                    AddBar(strokes, song, instrument, part, row.Bars[i % row.Bars.Length], i, bar, human);
        }
        return strokes;
    }

    private static void AddBar(
        List<Stroke> strokes, Piece song, Instrument instrument, SongPart part, string[] signs, int barOfPart, int bar, Random human)
    {
        var length = BeatsOfBar * 60 / song.Tempo;
        for (var i = 0; i < signs.Length; i++)
        {
            if (signs[i] is "." or "-") continue;
            // A hold ends with its bar: at tempo 120 a bar lasts 2 s, and f5 in "d5 . f5 -" gets 1
            // s.
            var held = 1;
            while (i + held < signs.Length && signs[i + held] == "-") held++;
            var place = (float)i / signs.Length;
            var time = (bar + place) * length;
            // Eight even signs never meet this test; of sixteen, every second does. Swing 50 at
            // tempo 120 delays by 0.0625 s.
            if (place * 16 % 2 == 1) time += song.Swing / 100 * length / 16;
            var strength = (signs[i][^1] switch { 'X' or '!' => 1, 'o' or '?' => 0.4f, _ => 0.72f }) * (0.94f + 0.12f * human.NextSingle());
            time = MathF.Max(0, time + (human.NextSingle() - 0.5f) * 0.004f);
            foreach (var note in Notes(signs[i], instrument, part.Row(SongPart.Chords), barOfPart, place))
                strokes.Add(new Stroke(time, held * length / signs.Length, note, strength));
        }
    }

    private static IEnumerable<int> Notes(string sign, Instrument instrument, SongRow? chords, int bar, float place)
    {
        if (instrument.IsDrum) return [60];
        if (Pitch.ParseChord(sign) is { } written) return written.From(instrument.Lowest);
        // SongRow.Parse has refused signs whose notes cannot be read, so each has a value.
        if (sign.Length > 1) return sign.TrimEnd('!', '?').Split('+').Select(note => Pitch.Parse(note)!.Value);
        if (Sounding(chords, bar, place) is not { } chord) return [];
        return char.IsAsciiDigit(sign[0]) ? [chord.Degree(instrument.Lowest, sign[0] - '0')] : chord.From(instrument.Lowest);
    }

    /// <summary>The chord at a place of a bar: the last one written up to there.</summary>
    private static Chord? Sounding(SongRow? chords, int bar, float place)
    {
        if (chords is null) return null;
        var signs = chords.Bars[bar % chords.Bars.Length];
        // Searches back within this bar only; 0.001 offsets a product rounded just below a whole
        // number.
        for (var i = (int)(place * signs.Length + 0.001f); i >= 0; i--)
            if (Pitch.ParseChord(signs[i]) is { } chord) return chord;
        return null;
    }
}
