/*
 * Turns the text of a recipe file into pieces, line by line. Read strips notes and sends each line
 * to ReadHeader or ReadIndented; a header chooses the target, layers or part, that the indented
 * lines below it fill. Parts and the words of "every" must stand above the sounds that use them,
 * while instruments are looked up only when a piece is played. Mistakes go to report with their
 * line number, and reading continues, so one pass can show several.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrelle.Baker;

/// <summary>
/// Reads a file of recipes. A line without indent begins a sound, "Name seconds" with what else is to be said about it;
/// the indented lines below make it (<see cref="Layers"/>). "every" gives settings to all sounds that follow,
/// "instrument" begins a recipe for notes and "part" a few bars of music. "#" begins a note.
/// </summary>
public sealed partial class SoundBook(Action<int, string, string?> report)
{
    /// <summary>
    /// Every piece holds this same dictionary, so an instrument may stand below the song that plays
    /// it, and a second one of the same name replaces the first for all pieces.
    /// </summary>
    private readonly Dictionary<string, Instrument> instruments = [];
    private readonly Dictionary<string, SongPart> parts = [];
    /// <summary>
    /// The settings of the latest "every"; a new one replaces them as a whole, and a bare "every"
    /// clears them.
    /// </summary>
    private Queue<string> common = new();
    /// <summary>
    /// At most one of layers and part is set. Each header clears both first, so lines below a
    /// faulty header are reported and do not slip into the sound before it.
    /// </summary>
    private Layers? layers;
    private SongPart? part;
    private int line;

    public List<Piece> Pieces { get; } = [];

    /// <summary>Further names of pieces: "Name as Other".</summary>
    public List<(string Name, string Original)> OtherNames { get; } = [];

    public void Read(string text)
    {
        foreach (var full in text.Split('\n'))
        {
            line++;
            // A "#" counts only at the start or after a blank, so "f#3" stays whole. Lines left
            // empty are skipped and do not end a recipe.
            var content = Note().Replace(full, "").TrimEnd();
            if (content.Length == 0) continue;
            if (char.IsWhiteSpace(content[0])) ReadIndented(content.Trim());
            else ReadHeader(Words(content));
        }
    }

    private void ReadHeader(Queue<string> words)
    {
        (layers, part) = (null, null);
        var name = words.Dequeue();
        switch (name)
        {
            case "every":
                common = words;
                break;
            case "part" when words.TryDequeue(out var title):
                part = parts[title] = new SongPart(title);
                break;
            case "instrument" when words.TryDequeue(out var title):
                var instrument = new Instrument(title);
                Set(instrument, words);
                layers = instrument.Layers;
                instruments[title] = instrument;
                break;
            // Must come before the case with a length, which would take "as" for a number and
            // fail. Only pieces already read can be linked to, not other names.
            case var _ when words.TryPeek(out var link) && link == "as":
                if (words.Count == 2 && Pieces.Exists(p => p.Name == words.Last())) OtherNames.Add((name, words.Last()));
                else Complain(0, "Behind 'as' stands the name of a sound above.");
                break;
            case var _ when words.TryDequeue(out var length) && TryNumber(length, out var seconds):
                var piece = new Piece(name, seconds) { Instruments = instruments };
                layers = piece.Layers;
                Pieces.Add(piece);
                // Set empties the queue it is given, hence the copy for the next sound. The common
                // words go first so that the sound's own level or rate overrides them; a form
                // would be added to instead.
                Set(piece, new Queue<string>(common));
                Set(piece, words);
                break;
            default:
                Complain(0, "A sound begins with its name and its length in seconds.");
                break;
        }
    }

    /// <summary>
    /// Without a note Lowest stays 0, which makes the instrument a drum. "c2 tail 0.2" gives Lowest
    /// 36 and a tail of 0.2 s.
    /// </summary>
    private void Set(Instrument instrument, Queue<string> words)
    {
        while (words.TryDequeue(out var word))
            if (word == "tail") instrument.Tail = Number(words);
            else instrument.Lowest = Pitch.Parse(word) ?? Complain(0, $"'{word}' is no note.");
    }

    private void Set(Piece piece, Queue<string> words)
    {
        while (words.TryDequeue(out var word))
            switch (word)
            {
                case "loop": piece.Loops = true; break;
                case "stereo": piece.IsStereo = true; break;
                case "mono": piece.IsStereo = false; break;
                case "rate": piece.Rate = (int)Number(words); break;
                case "level": piece.Level = Number(words); break;
                case "tempo": piece.Tempo = Number(words); break;
                case "swing": piece.Swing = Number(words); break;
                case "form":
                    // Takes titles until a word is no known part, and leaves that word to the
                    // outer loop: "form a a b swing 20" adds three parts, then sets the swing.
                    while (words.TryPeek(out var title) && parts.TryGetValue(title, out var known))
                    {
                        piece.Form.Add(known);
                        words.Dequeue();
                    }
                    break;
                default: Complain(0, $"Sounds have no '{word}'."); break;
            }
    }

    private void ReadIndented(string content)
    {
        if (part is not null) ReadRow(part, content);
        else if (layers is not null) ReadLayer(layers, Words(content));
        else Complain(0, "This line belongs to no sound.");
    }

    /// <summary>
    /// Block.Take has to remove a block's settings from the queue, since the next word is read as a
    /// block. Any mistake drops the whole line, so a half-built layer never reaches the target.
    /// </summary>
    private void ReadLayer(Layers target, Queue<string> words)
    {
        var steps = new List<Step>();
        while (words.TryDequeue(out var word))
        {
            if (!Block.All.TryGetValue(word, out var block)) Complain(0, $"There is no '{word}'. Known are {string.Join(", ", Block.All.Keys.Order())}.");
            else if (block.Take(words) is not { } settings) Complain(0, $"'{word}' is used like this: {block.Usage}");
            else if (steps.Count > 0 && block.IsMaker) Complain(0, $"'{word}' makes a sound of its own and begins a line.");
            else
            {
                steps.Add(new Step(block, settings));
                continue;
            }
            return;
        }
        target.Add(steps);
    }

    /// <summary>
    /// Splits only at the first blank: the name comes before it, all the bars after. A second row
    /// of the same name in a part replaces the first.
    /// </summary>
    private void ReadRow(SongPart target, string content)
    {
        var words = content.Split(' ', 2, StringSplitOptions.TrimEntries);
        if (words.Length < 2) Complain(0, "A row has the name of its instrument and its bars.");
        else if (SongRow.Parse(words[1], out var problem) is { } row) target.Add(words[0], row);
        else Complain(0, problem);
    }

    private float Number(Queue<string> words) =>
        words.TryDequeue(out var word) && TryNumber(word, out var number) ? number : Complain(0, "Here a number is missing.");

    private T Complain<T>(T instead, string text)
    {
        report(line, text, null);
        return instead;
    }

    private static bool TryNumber(string word, out float number) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    /// <summary>
    /// A quoted text stays one word, blanks and quotation marks included.
    /// </summary>
    private static Queue<string> Words(string text) => new(Word().Matches(text).Select(m => m.Value));

    [GeneratedRegex("""(^|\s)#.*""")]
    private static partial Regex Note();

    [GeneratedRegex("""
        "[^"]*"|\S+
        """)]
    private static partial Regex Word();
}
