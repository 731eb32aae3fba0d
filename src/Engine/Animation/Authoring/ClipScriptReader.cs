/*
 * Reads the text line by line: a line that starts at the margin opens a pose or clip or notes a
 * mirrored clip, and indented lines fill what was opened last. Results go straight into the
 * dictionaries that the caller passes in, so names from files read earlier are known here.
 * References are checked against what has been read so far, hence a pose or clip has to stand
 * before the lines that name it. Parsing methods report bad input by throwing a FormatException,
 * which the main loop turns into a message before it goes on with the next line.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Ostrelle.Engine;

/// <summary>
/// Reads poses and clips from text:
/// <code>
/// pose Ready from Stand                   a pose, from another one or from nothing
///   hips 0 -0.06 0; kneeR 20              words of the body with their values
/// clip Volley 0.4 once                    name, seconds, once, loop or clamp
///   from Ready to Stand                   how it begins and ends; a clip's name carries that clip on
///   0.1   armL 40 20; footR free          seconds, then what changes until there
///   0.4>  Hit; spine 0 -30 0              a whole pose, and a time that is passed at speed
///   steps R 0 0.3 0.6 arms 30 lift 0.1    feet come down at these times, beginning with the right one
///   add Breathing 0.5                     another clip's values on top
///   event 0.4 AnimationDone               calls a method
///   0.2   Star.size 1.2 1.2 1.2           place, turn or size of a named object; a blend shape as Smile.shape 80
/// mirror DiveRight DiveLeft               a new clip from another one
/// </code>
/// </summary>
internal sealed partial class ClipScriptReader(
    string file, Dictionary<string, BodyPose> poses, Dictionary<string, ClipScript> scripts, Dictionary<string, string> mirrors)
{
    /// <summary>
    /// Counts on over the reader's whole life, so each file needs a reader of its own for its
    /// messages to show the right line.
    /// </summary>
    private int line;
    /// <summary>
    /// At most one of pose and script is set; indented lines go to that one.
    /// </summary>
    private BodyPose? pose;
    private ClipScript? script;

    public List<string> Messages { get; } = [];

    public void Read(string text)
    {
        foreach (var full in text.Split('\n'))
        {
            line++;
            // A '#' cuts off the rest of the line, even within quotes. Trimming the end also
            // removes the '\r' of Windows line ends.
            var content = full.Split('#')[0].TrimEnd();
            if (content.Length == 0) continue;
            // A bad line costs only itself, but what its earlier items have set stays set.
            try
            {
                if (char.IsWhiteSpace(content[0])) ReadInner(content.Trim());
                else ReadHeading(Words(content));
            }
            catch (FormatException e)
            {
                Messages.Add($"{file}({line}): {e.Message}");
            }
        }
    }

    private void ReadHeading(string[] words)
    {
        (pose, script) = (null, null);
        switch (words)
        {
            case ["pose", var name, .. var rest]:
                // Set before the checks below, so that after a bad heading the indented lines fill
                // a pose nobody can find, instead of each giving a message of its own.
                pose = new BodyPose();
                // The values are copied as they stand now; lines that follow change the new pose
                // and leave the first one alone.
                if (rest is ["from", var first]) Known(poses, first, "pose").Values.CopyTo(pose.Values, 0);
                else if (rest.Length > 0) throw new FormatException("A pose has a name and perhaps 'from POSE'.");
                if (!poses.TryAdd(name, pose)) throw new FormatException($"There are two poses '{name}'.");
                break;
            case ["clip", var name, var length, .. var rest]:
                var wrap = rest switch { [] or ["once"] => WrapMode.Once, ["loop"] => WrapMode.Loop, ["clamp"] => WrapMode.Clamp, _ => throw new FormatException($"'{rest[0]}' is none of once, loop and clamp.") };
                script = new ClipScript(name, Number(length), wrap);
                if (script.Length <= 0) throw new FormatException("A clip lasts longer than 0 seconds.");
                if (!scripts.TryAdd(name, script)) throw new FormatException($"There are two clips '{name}'.");
                break;
            case ["mirror", var name, var other]:
                // Called only for its exception. The pair of names is kept, and ClipBook builds
                // the mirrored clip from the other's script later.
                Known(scripts, other, "clip");
                if (scripts.ContainsKey(name) || !mirrors.TryAdd(name, other)) throw new FormatException($"There are two clips '{name}'.");
                break;
            default:
                throw new FormatException($"'{words[0]}' begins neither a pose nor a clip nor a mirrored clip.");
        }
    }

    private void ReadInner(string content)
    {
        if (pose is not null)
        {
            foreach (var item in content.Split(';')) ReadPoseItem(Words(item));
            return;
        }
        if (script is null) throw new FormatException("This line belongs to no pose and no clip.");
        var words = Words(content);
        switch (words)
        {
            // Only the names are stored; ClipBook looks up the poses when it joins the clip.
            // Without this line From stays null, HasBody is false and no body tracks are built.
            case ["from", var from, .. var rest]:
                (script.From, script.To) = (Start(from), rest is ["to", var to] ? Start(to) : rest.Length == 0 ? null : throw new FormatException("Say 'from POSE' or 'from POSE to POSE'."));
                break;
            case ["steps", ..]:
                script.Steps = ReadSteps(words.AsSpan(1));
                break;
            case ["add", var layer, .. var rest]:
                // Without an amount the layer is added in full, with 1.
                script.Layers.Add((Known(scripts, layer, "clip").Name, rest.Length > 0 ? Number(rest[0]) : 1));
                break;
            case ["event", var time, var method, .. var rest]:
                // Further words become one string with single blanks between them; without any,
                // the argument is null.
                script.Events.Add(new ClipEvent(Number(time), method, rest.Length > 0 ? string.Join(' ', rest) : null));
                break;
            default:
                ReadKeys(content);
                break;
        }
    }

    private void ReadPoseItem(string[] words)
    {
        // A semicolon at the end of a line leaves an empty item, which is skipped.
        if (words.Length == 0) return;
        var channel = BodyChannels.Find(words[0]) ?? throw Unknown(words[0]);
        var values = Values(words, channel.Size);
        // Fewer values than the channel takes are allowed: 'hips 0 -0.06' sets two parts and
        // leaves the third as it was.
        for (var i = 0; i < values.Length; i++) pose![channel, i] = values[i];
        // 'free' yields no values, so it only sets the hold to 0 and keeps the place; giving
        // values sets the hold to 1.
        if (channel.CanBeFree) pose!.Values[channel.HoldPlace] = values.Length > 0 ? 1 : 0;
    }

    private void ReadKeys(string content)
    {
        var space = content.IndexOf(' ');
        var time = space < 0 ? content : content[..space];
        // '0.4>' gives the time 0.4 with isThrough set for the items on the line.
        var isThrough = time.EndsWith('>');
        var at = Number(time.TrimEnd('>'));
        // The small tolerance lets a key at the very end pass despite rounding.
        if (at < 0 || at > script!.Length + 1e-4f) throw new FormatException($"The clip has no second {at}.");
        foreach (var item in content[time.Length..].Split(';')) ReadKey(Words(item), at, isThrough);
    }

    private void ReadKey(string[] words, float at, bool isThrough)
    {
        if (words.Length == 0) return;
        // A lone word can only be a pose, as a channel needs values or 'free'. This is tried
        // first, so a pose's name may contain a dot.
        if (words.Length == 1 && poses.TryGetValue(words[0], out var whole))
        {
            // Every value gets a key, the holds included. Numbers are copied, so later changes to
            // the pose don't reach this clip.
            for (var i = 0; i < whole.Values.Length; i++) script!.Value(i).Add(new(at, whole.Values[i], isThrough));
            return;
        }
        // The last dot divides, so the object's own name may contain dots: 'Star.size' gives
        // 'Star' and 'size'.
        var dot = words[0].LastIndexOf('.');
        if (dot > 0)
        {
            ReadObjectKey(words[0][..dot], words[0][(dot + 1)..], Values(words, 3), at, isThrough);
            return;
        }
        var channel = BodyChannels.Find(words[0]) ?? throw Unknown(words[0]);
        var values = Values(words, channel.Size);
        for (var i = 0; i < values.Length; i++) script!.Value(channel.First + i).Add(new(at, values[i], isThrough));
        // A freed foot or palm gets a hold of 0 and no place; ClipScript.Join adds the missing
        // places from the keys around it.
        if (channel.CanBeFree) script!.Value(channel.HoldPlace).Add(new(at, values.Length > 0 ? 1 : 0));
    }

    private void ReadObjectKey(string target, string property, float[] values, float at, bool isThrough)
    {
        if (property is not ("place" or "turn" or "size" or "shape")) throw new FormatException($"'{property}' is none of place, turn, size and shape.");
        // Unlike body channels, objects need all their values, because each key list is filled at
        // every time.
        if (values.Length != (property == "shape" ? 1 : 3)) throw new FormatException($"'{property}' needs {(property == "shape" ? "one value" : "three values")}.");
        // Lines for the same object and property share one entry, so their keys end up in the same
        // lists.
        var keys = script!.Objects.Find(o => o.Target == target && o.Property == property);
        if (keys is null) script.Objects.Add(keys = new ObjectKeys(target, property, [.. values.Select(_ => new KeyedValue())]));
        for (var i = 0; i < values.Length; i++) keys.Values[i].Add(new(at, values[i], isThrough));
    }

    private Steps ReadSteps(ReadOnlySpan<string> words)
    {
        var steps = new Steps();
        // Sorts words by their form: 'R 0 0.3 0.6 arms 30' sets First to 1, adds three times, then
        // takes 'arms' together with the 30 after it, which is why the index moves on twice there.
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] is "L" or "R") steps.First = words[i] == "L" ? -1 : 1;
            else if (char.IsDigit(words[i][0]) || words[i][0] == '.') steps.Times.Add(Number(words[i]));
            else if (i + 1 == words.Length) throw new FormatException($"'{words[i]}' has no value.");
            else Set(steps, words[i], Number(words[++i]));
        }
        if (steps.Times.Count == 0) throw new FormatException("Steps need times.");
        // With an odd number, the next pass of the loop would have to begin with the other foot.
        if (script!.Loops && steps.Times.Count % 2 != 0) throw new FormatException("A loop needs as many steps left as right.");
        return steps;
    }

    private static void Set(Steps steps, string word, float value)
    {
        switch (word)
        {
            case "stance": steps.Stance = value; break;
            case "width": steps.Width = value; break;
            case "lift": steps.Lift = value; break;
            case "heel": steps.Heel = value; break;
            case "toes": steps.Toes = value; break;
            case "bounce": steps.Bounce = value; break;
            case "sway": steps.Sway = value; break;
            case "twist": steps.Twist = value; break;
            case "arms": steps.Arms = value; break;
            case "elbows": steps.Elbows = value; break;
            case "out": steps.Out = value; break;
            default: throw new FormatException($"Steps know no '{word}'.");
        }
    }

    /// <summary>
    /// Accepts either kind, since a clip may carry on another clip's end. Where both bear the name,
    /// ClipBook takes the pose.
    /// </summary>
    private string Start(string name) =>
        poses.ContainsKey(name) || scripts.ContainsKey(name) ? name : throw new FormatException($"There is no pose or clip '{name}' so far.");

    private static T Known<T>(Dictionary<string, T> all, string name, string kind) =>
        all.TryGetValue(name, out var found) ? found : throw new FormatException($"There is no {kind} '{name}' so far.");

    private static FormatException Unknown(string word) => new($"'{word}' is no word of the body and no pose.");

    /// <summary>
    /// An empty result means 'free', and callers rely on that; a word with nothing after it is an
    /// error instead. The upper limit is checked here, while too few values are left to the caller.
    /// </summary>
    private static float[] Values(string[] words, int most)
    {
        if (words is [_, "free"]) return [];
        if (words.Length < 2) throw new FormatException($"'{words[0]}' has no value.");
        if (words.Length - 1 > most) throw new FormatException($"'{words[0]}' takes {most} values.");
        return [.. words.Skip(1).Select(Number)];
    }

    /// <summary>
    /// The invariant culture keeps the point as decimal sign whatever the player's system is set
    /// to.
    /// </summary>
    private static float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"'{word}' is no number.");

    /// <summary>Splits at blanks; names with blanks stand in quotes.</summary>
    private static string[] Words(string text) => [.. Word().Matches(text).Select(static m => m.Value.Replace("\"", ""))];

    /// <summary>
    /// A word may mix quoted and plain stretches: '"Big Star".size' is one match and becomes 'Big
    /// Star.size' once the quotes are removed.
    /// </summary>
    [GeneratedRegex("""(?:"[^"]*"|[^\s"])+""")]
    private static partial Regex Word();
}
