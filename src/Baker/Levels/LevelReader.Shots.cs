/*
 * Reads one line of shots: a count if there is one, the kind of kick, the distance, then traits
 * until the queue is empty. ReadShots makes the shots first, and Spread then sets one value after
 * another on all of them, sliding from the first end to the last. ReadRow and ReadPool hand in the
 * words, of which there must be at least one.
 */
namespace Ostrelle.Baker;

/// <summary>A line of shots: "3 free 18..22 side -5..5 wall 3".</summary>
internal sealed partial class LevelReader
{
    /// <summary>
    /// How far before the goal a place lies that is given by two numbers only.
    /// </summary>
    private const float BeforeTheLine = 0.7f;

    /// <summary>What a shot can have, by its word, with how many numbers follow at least and at most.</summary>
    private static readonly Dictionary<string, (int Least, int Most, Action<Shot, float[]> Set)> traits = new()
    {
        ["side"] = (1, 1, static (shot, v) => shot.Side = v[0]),
        ["wall"] = (1, 1, static (shot, v) => shot.Wall = (int)MathF.Round(v[0])),
        ["cover"] = (1, 1, static (shot, v) => shot.Cover = v[0]),
        ["runners"] = (2, 2, static (shot, v) => (shot.Runners, shot.RunnersWay) = ((int)MathF.Round(v[0]), v[1])),
        ["mates"] = (1, 1, static (shot, v) => shot.Mates = (int)MathF.Round(v[0])),
        ["trace"] = (1, 2, static (shot, v) => (shot.Trace, shot.TraceLevel) = ((int)MathF.Round(v[0]), v.Length == 2 ? v[1] : 0)),
        ["item"] = (2, 3, static (shot, v) => shot.Item = Place(v)),
        ["drift"] = (2, 2, static (shot, v) => shot.Drift = new Vector2(v[0], v[1])),
        ["bonus"] = (2, 3, static (shot, v) => shot.Bonus = Place(v)),
    };

    /// <summary>"2.5,1.8" is a point between the posts, "0,2.5,8" one 8 metres before the goal.</summary>
    private static Vector3 Place(float[] v) => new(v[0], v[1], -(v.Length == 3 ? v[2] : BeforeTheLine));

    /// <summary>Where a value goes from one end to the other, the shots of the line share its way.</summary>
    private Shot[] ReadShots(Queue<string> words)
    {
        var count = 1;
        // The count is taken off the queue only if it is a number; "free 20" keeps its first word
        // and means one shot.
        if (int.TryParse(words.Peek(), out var number)) (count, _) = (number, words.Dequeue());
        if (!words.TryDequeue(out var kick) || !LevelWords.Kicks.TryGetValue(kick, out var kind))
        {
            Complain($"A shot begins with its kind ({Known(LevelWords.Kicks)}) and its distance in metres, after a number for several: '3 free 18..22'.");
            return [];
        }
        // A count of 0 still gives one shot, and 100 gives 60.
        var shots = Enumerable.Range(0, Math.Clamp(count, 1, 60)).Select(_ => new Shot { Line = line, Kick = kind }).ToArray();
        // The distance has no word of its own and can't be left out: without it Spread gets an
        // empty text and complains.
        Spread(shots, "the distance", words, (1, 1, static (shot, v) => shot.Distance = v[0]));
        while (words.TryDequeue(out var word)) ReadTrait(shots, word, words);
        return shots;
    }

    /// <summary>
    /// The tables are asked in this order, so a word that stood in two of them would take the first
    /// meaning. "as" fits only a line with a single shot, since names must differ.
    /// </summary>
    private void ReadTrait(Shot[] shots, string word, Queue<string> words)
    {
        if (traits.TryGetValue(word, out var trait)) Spread(shots, word, words, trait);
        else if (word == "as" && words.TryDequeue(out var name) && shots.Length == 1) shots[0].Name = name;
        else if (LevelWords.Defences.TryGetValue(word, out var defence)) Array.ForEach(shots, shot => shot.Defence = defence);
        else if (LevelWords.Extras.TryGetValue(word, out var kind) || LevelWords.Targets.TryGetValue(word, out kind)) Spread(shots, word, words, (2, 3, (shot, v) => shot.Extras.Add((kind, Place(v)))));
        else
        {
            // Emptying the queue ends the loop in ReadShots; otherwise the values after an unknown
            // word would each bring a complaint of their own.
            words.Clear();
            Complain($"Shots have no '{word}'. They know {string.Join(", ", traits.Keys)}, {Known(LevelWords.Defences)}, {Known(LevelWords.Extras)}, and a single one 'as NAME'.");
        }
    }

    private void Spread(Shot[] shots, string word, Queue<string> words, (int Least, int Most, Action<Shot, float[]> Set) trait)
    {
        // Without ".." there is one part, which serves as both ends, so all shots get the same
        // value.
        var ends = (words.TryDequeue(out var text) ? text : "").Split("..");
        // Both ends need equally many numbers, as they are paired one by one: "1,2..3" is refused.
        if (ends.Length > 2 || !TryNumbers(ends[0], out var from) || !TryNumbers(ends[^1], out var to)
            || from.Length != to.Length || from.Length < trait.Least || from.Length > trait.Most)
        {
            Complain($"'{text}' is no value for {word}: {(trait.Most == 1 ? "a number" : "numbers with commas between")}, or two ends such as '18..22'.");
            return;
        }
        for (var i = 0; i < shots.Length; i++)
        {
            // Three shots get the shares 0, 0.5 and 1, so "18..22" becomes 18, 20 and 22. A single
            // shot takes the first end, which also avoids dividing by zero.
            var share = shots.Length == 1 ? 0 : i / (shots.Length - 1f);
            // Whole-number traits round only after this step, and halves go to the even number:
            // "wall 2..3" over three shots gives 2, 2 and 3.
            trait.Set(shots[i], [.. from.Zip(to, (a, b) => Maths.Lerp(a, b, share))]);
        }
    }
}
