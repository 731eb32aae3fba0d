/*
 * Parses recipes line by line: ReadLevels fills Levels, and ReadPool fills Pool with loose shots.
 * Lines strips the notes and counts, Words cuts a line into a queue, and the other Read methods
 * take their words from its front. What a line means depends on those above it, through the
 * current level and round and the values for energy and keeper. A fault is reported with its line
 * and reading goes on, so a caller must look for reports before using the results.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrelle.Baker;

/// <summary>
/// Reads recipes of levels and shots. docs/levels.md tells how to write them; "#" begins a note.
/// </summary>
internal sealed partial class LevelReader(Action<int, string> report)
{
    /// <summary>
    /// Never set back, so a reader is good for one text.
    /// </summary>
    private int line;
    /// <summary>
    /// What "every energy N" changes; it counts for levels that begin after it, and a level's own
    /// setting overrides it.
    /// </summary>
    private int energy = 4;
    /// <summary>
    /// Only for the pool; levels keep their keeper themselves.
    /// </summary>
    private int keeper = 1;
    private Level? level;
    private Round? round;

    public List<Level> Levels { get; } = [];

    /// <summary>Shots that belong to no level, with the keeper they are meant for.</summary>
    public List<(Shot Shot, int Keeper)> Pool { get; } = [];

    /// <summary>A line without indent begins a level.</summary>
    public void ReadLevels(string text)
    {
        foreach (var (content, isIndented) in Lines(text))
            if (isIndented) ReadRow(Words(content));
            else if (Words(content) is var words && words.Peek() == "every") ReadEvery(words);
            else
            {
                // The whole line is the name, with its inner blanks, colons and commas; its words
                // serve only to find "every".
                Levels.Add(level = new Level(content, line) { Energy = energy });
                // Without this, shots above the new level's first round would land in the last
                // round of the level before.
                round = null;
            }
    }

    /// <summary>Only shots, and "keeper N" for those that follow.</summary>
    public void ReadPool(string text)
    {
        foreach (var (content, _) in Lines(text))
        {
            var words = Words(content);
            // AddRange runs the query at once, so the shots are stored with the keeper of this
            // moment, and a later "keeper" line leaves them alone.
            if (words.Peek() != "keeper") Pool.AddRange(ReadShots(words).Select(shot => (shot, keeper)));
            else if (words.Count == 2 && int.TryParse(words.Last(), out var number)) keeper = number;
            else Complain("'keeper' is followed by how good he is, from 0 to 11.");
        }
    }

    private IEnumerable<(string Content, bool IsIndented)> Lines(string text)
    {
        foreach (var full in text.Split('\n'))
        {
            // Counted before empty lines are dropped, so that reports match the text. The iterator
            // waits at each yield, which keeps the number right while a line is handled;
            // collecting the lines first would give all reports the last number.
            line++;
            // A "#" within a word is kept, as a note needs a blank or the line's start before it.
            // TrimEnd also removes the "\r" of Windows line ends.
            var content = Note().Replace(full, "").TrimEnd();
            if (content.Length > 0) yield return (content.Trim(), char.IsWhiteSpace(content[0]));
        }
    }

    private void ReadEvery(Queue<string> words)
    {
        words.Dequeue();
        // The count is tested first, so neither Dequeue can meet an empty queue.
        if (words.Count == 2 && words.Dequeue() == "energy" && int.TryParse(words.Dequeue(), out var cost)) energy = cost;
        else Complain("Every level can have its 'energy N'.");
    }

    private void ReadRow(Queue<string> words)
    {
        // The order of these tests matters. A round is known by its second word, before its
        // leading number could pass for a count of shots. Settings come before the test for a
        // round, so they may stand above the first one. The readers below rely on level, and
        // ReadBonus on round, being set.
        if (level is null) Complain("This line belongs to no level.");
        else if (words.Count > 2 && words.ElementAt(1) is "kicks" or "seconds") ReadRound(words);
        else if (words.Peek() is "keeper" or "energy" or "outfit" or "balls" or "gift") ReadSetting(words.Dequeue(), words);
        else if (round is null) Complain("Shots stand below a round: '5 kicks: 3 goals' or '60 seconds: 4 goals'.");
        else if (words.Peek() == "bonus") ReadBonus(words);
        else round.Shots.AddRange(ReadShots(words));
    }

    private void ReadSetting(string name, Queue<string> words)
    {
        // What is no whole number becomes -1, which the number patterns below refuse. They check
        // the amount of numbers too, so "keeper 3 4" ends in the complaint.
        var numbers = words.Select(word => int.TryParse(word, out var number) ? number : -1).ToArray();
        switch (name)
        {
            case "keeper" when numbers is [>= 0 and <= 11]: level!.Keeper = numbers[0]; break;
            case "energy" when numbers is [>= 0]: level!.Energy = numbers[0]; break;
            case "balls" when numbers is [> 0, > 0]: level!.MoreBalls = numbers; break;
            case "outfit" when words.Count == 1: level!.Outfit = words.Dequeue(); break;
            case "gift" when words.Count == 2 && LevelWords.Gifts.TryGetValue(words.Last(), out var kind): level!.Gifts.Add(new Prize(kind, words.Peek())); break;
            default: Complain($"'{name}' is used like this: keeper 3, energy 4, outfit Street_Mixed1, balls 200 400, gift 20 cash (or {Known(LevelWords.Gifts)})."); break;
        }
    }

    /// <summary>"6 kicks: 3 goals, 2 studs".</summary>
    private void ReadRound(Queue<string> words)
    {
        // After the complaint the round is still made, with length 0, so that the shots below it
        // don't bring complaints as well.
        if (!int.TryParse(words.Dequeue(), out var length)) Complain("A round begins with a number of kicks or seconds.");
        level!.Rounds.Add(round = new Round(line, words.Dequeue() == "seconds", length));
        while (words.TryDequeue(out var amount))
        {
            if (!int.TryParse(amount, out var count) || !words.TryDequeue(out var what))
            {
                Complain($"'{amount}' is no target: '3 goals', '200 points'.");
                return;
            }
            // "goal" and "goals" are the same here, so a key in Counts or Targets that ended in
            // "s" would never be found.
            what = what.TrimEnd('s');
            // A count named twice keeps the last number, while items are listed again.
            if (LevelWords.Counts.ContainsKey(what)) round.Counts[what] = count;
            else if (LevelWords.Targets.TryGetValue(what, out var kind)) round.Items.Add((kind, count));
            else Complain($"A round can ask for {Known(LevelWords.Counts)}, {Known(LevelWords.Targets)}, not for '{what}'.");
        }
    }

    /// <summary>"bonus time5 0.4 most 2".</summary>
    private void ReadBonus(Queue<string> words)
    {
        // All five words must be there in this order, and the chance must be one number above 0
        // and up to 1.
        if (words.ToArray() is ["bonus", var word, var chance, "most", var most] && LevelWords.Extras.TryGetValue(word, out var kind)
            && TryNumbers(chance, out var share) && share is [> 0 and <= 1] && int.TryParse(most, out var count)) round!.Bonus = (kind, share[0], count);
        else Complain($"A bonus is written 'bonus time5 0.4 most 2': its kind ({Known(LevelWords.Extras)}), its chance a shot, how often at most.");
    }

    [GeneratedRegex(@"(^|\s)#.*")]
    private static partial Regex Note();

    /// <summary>
    /// A colon parts words as a blank does: "5 kicks: 3 goals, 2 studs" becomes 5, kicks, 3, goals,
    /// 2, studs, while "0,2.5,8" stays one word.
    /// </summary>
    private static Queue<string> Words(string text) => new(text.Split([' ', '\t', ':'], StringSplitOptions.RemoveEmptyEntries).SelectMany(Split));

    /// <summary>A comma at a word's end only separates; within a word it parts the numbers of a place.</summary>
    private static string[] Split(string word) => word == "," ? [] : [word.TrimEnd(',')];

    private static string Known(Dictionary<string, string> words) => string.Join(", ", words.Keys);

    /// <summary>
    /// An empty part makes it fail, so "" and "1," are refused. After false the array is only
    /// partly filled and not to be used.
    /// </summary>
    private static bool TryNumbers(string text, out float[] numbers)
    {
        var parts = text.Split(',');
        numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return false;
        return true;
    }

    private void Complain(string text) => report(line, text);
}
