using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrelle.Engine;

/// <summary>
/// Reads a graph from its text:
/// <code>
/// trigger Reset Dive                      the parameters, by kind: trigger, bool, int, float
/// int Mood
/// any -> Idle on Reset fade 0.15          from any state, when the trigger is set
/// state Idle KeeperIdle                   the first state is the default one; then its clip, if it has one
///   -> Happy if Mood = 1 fade 0.3         comparisons are =, !=, > and &lt;; a bool takes none, or "not" before it
///   -> Sad if Mood = 2 if not Busy        all conditions must hold
///   -> Bored after 4                      when the clip has played four times
/// state Hands group Saves speed 1.2
///   blend BallX BallY                     mixes the clips that follow by two values
///   clip HandsUp 0 1                      a clip and the values at which it plays alone
/// state "Get up" GetUp                    a name with blanks stands in quotes, wherever it is used
/// </code>
/// </summary>
public sealed partial class ClipGraphReader(string file, Func<string, Clip?> findClip)
{
    private readonly List<GraphParameter> parameters = [];
    private readonly List<GraphTransition> fromAny = [];
    private readonly List<Draft> drafts = [];
    private readonly List<(int Line, string State)> targets = [];
    private int line;

    public List<TemplateMessage> Messages { get; } = [];

    /// <summary>None when something can't be used.</summary>
    public ClipGraph? Read(string text)
    {
        foreach (var full in text.Split('\n'))
        {
            line++;
            string[] words = [.. Word().Matches(full.Split('#')[0]).Select(static m => m.Value.Trim('"'))];
            if (words.Length == 0) continue;
            try
            {
                ReadLine(words);
            }
            catch (FormatException e)
            {
                Report(line, e.Message);
            }
        }
        foreach (var (at, state) in targets)
            if (!drafts.Exists(d => d.Name == state)) Report(at, $"There is no state '{state}'.");
        if (drafts.Count == 0) Report(1, "A graph needs a state.");
        return Messages.Count > 0 ? null : new ClipGraph(parameters, [.. drafts.Select(d => d.ToState())], fromAny);
    }

    private void ReadLine(string[] words)
    {
        switch (words)
        {
            case ["trigger" or "bool" or "int" or "float", ..]:
                var kind = Enum.Parse<ParameterKind>(words[0], ignoreCase: true);
                parameters.AddRange(words.Skip(1).Select(name => new GraphParameter(name, kind)));
                break;
            case ["any", "->", ..]:
                fromAny.Add(ReadTransition(words.AsSpan(2)));
                break;
            case ["state", var name, .. var rest]:
                if (drafts.Exists(d => d.Name == name)) throw new FormatException($"There are two states '{name}'.");
                drafts.Add(new Draft { Name = name });
                ReadState(rest, drafts[^1]);
                break;
            default:
                if (drafts.Count == 0) throw new FormatException($"'{words[0]}' belongs to no state.");
                ReadPart(words, drafts[^1]);
                break;
        }
    }

    private void ReadState(string[] words, Draft state)
    {
        for (var i = 0; i < words.Length; i++)
            switch (words[i])
            {
                case "speed": state.Speed = Number(Next(words, ref i)); break;
                case "group": state.Group = Next(words, ref i); break;
                default: state.Clips.Add(new BlendPoint(Clip(words[i]))); break;
            }
    }

    private void ReadPart(string[] words, Draft state)
    {
        switch (words)
        {
            case ["->", ..]: state.Transitions.Add(ReadTransition(words.AsSpan(1))); break;
            case ["blend", var x]: state.BlendX = Parameter(x).Name; break;
            case ["blend", var x, var y]: (state.BlendX, state.BlendY) = (Parameter(x).Name, Parameter(y).Name); break;
            case ["clip", var clip, var x]: state.Clips.Add(new BlendPoint(Clip(clip), new Vector2(Number(x), 0))); break;
            case ["clip", var clip, var x, var y]: state.Clips.Add(new BlendPoint(Clip(clip), new Vector2(Number(x), Number(y)))); break;
            default: throw new FormatException($"A state knows no '{words[0]}'.");
        }
    }

    private GraphTransition ReadTransition(ReadOnlySpan<string> words)
    {
        if (words.Length == 0) throw new FormatException("A transition leads to a state.");
        targets.Add((line, words[0]));
        var conditions = new List<GraphCondition>();
        var (exit, fade) = (0f, 0f);
        for (var i = 1; i < words.Length; i++)
            switch (words[i])
            {
                case "on": conditions.Add(new GraphCondition(Parameter(Next(words, ref i)).Name)); break;
                case "if": conditions.Add(ReadCondition(words, ref i)); break;
                case "after": exit = Number(Next(words, ref i)); break;
                case "fade": fade = Number(Next(words, ref i)); break;
                default: throw new FormatException($"A transition knows no '{words[i]}'.");
            }
        return new GraphTransition(words[0], conditions, exit, fade);
    }

    private GraphCondition ReadCondition(ReadOnlySpan<string> words, ref int i)
    {
        var name = Next(words, ref i);
        if (name == "not") return new GraphCondition(Parameter(Next(words, ref i)).Name, Comparison.Equal);
        Comparison? comparison = i + 1 >= words.Length ? null : words[i + 1] switch
        {
            "=" => Comparison.Equal,
            "!=" => Comparison.NotEqual,
            ">" => Comparison.Greater,
            "<" => Comparison.Less,
            _ => null,
        };
        if (comparison is not { } found) return new GraphCondition(Parameter(name).Name);
        i++;
        return new GraphCondition(Parameter(name).Name, found, Number(Next(words, ref i)));
    }

    private static string Next(ReadOnlySpan<string> words, ref int i) =>
        ++i < words.Length ? words[i] : throw new FormatException($"Something is missing after '{words[^1]}'.");

    private GraphParameter Parameter(string name) => parameters.Find(p => p.Name == name) ?? throw new FormatException($"There is no parameter '{name}'.");

    private Clip Clip(string name) => findClip(name) is { } clip ? clip : throw new FormatException($"There is no clip '{name}'.");

    private static float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"'{word}' is no number.");

    [GeneratedRegex("\"[^\"]*\"|\\S+")]
    private static partial Regex Word();

    private void Report(int at, string text) => Messages.Add(new TemplateMessage(file, at, text));

    private sealed class Draft
    {
        public string Name = "", BlendX = "", BlendY = "", Group = "";
        public float Speed = 1;
        public readonly List<BlendPoint> Clips = [];
        public readonly List<GraphTransition> Transitions = [];

        public GraphState ToState() => new(Name, Clips, Transitions) { BlendX = BlendX, BlendY = BlendY, Speed = Speed, Group = Group };
    }
}
