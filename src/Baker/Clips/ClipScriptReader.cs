/*
 * Turns the heading and lines of one text block into a pose, a clip script or the name of a
 * mirrored clip. For a clip, BeginClip makes the script from the heading first, because Read then
 * checks key times against its length and steps against its wrap mode. ReadLine sorts a line by
 * its first words, and what matches no command goes to ReadKeys as a line of keys. Parsing code
 * signals a mistake with a FormatException; Try catches it, reports it to the shared book and lets
 * the next line go on.
 */
using System.Globalization;

namespace Ostrelle.Baker;

/// <summary>
/// Reads one pose or clip from its text:
/// <code>
/// pose Ready from Stand                   a pose, from another one or from nothing
///   hips 0 -0.06 0; kneeR 20              words of the body with their values (BodyChannels)
/// clip Volley 0.4 once                    name, seconds, once, loop or clamp
///   from Ready to Stand                   how it begins and ends; a clip's name carries that clip on
///   0.1   armL 40 20; footR free          seconds, and what has changed by then
///   0.4>  Hit; spine 0 -30 0              a whole pose; and a time that is passed at speed
///   steps R 0 0.3 0.6 arms 30 lift 0.1    feet come down at these times, beginning with the right one (Steps)
///   on the spot                           the root's way is left out: others move the figure
///   like KeeperDiveLeft                   everything that stands in that clip, as a start
///   add Breathing 0.5                     another clip's values on top
///   event 0.4 AnimationDone               calls a method
///   0.2   Star.size 1.2 1.2 1.2           place, turn or size of a named object; a blend shape as Smile.shape 80
/// mirror DiveRight DiveLeft               a new clip, the other one mirrored
/// </code>
/// </summary>
internal sealed class ClipScriptReader(ClipBook book, TextBlock block)
{
    /// <summary>The clip that this one mirrors.</summary>
    public string? Mirrored
    {
        // Null means that the block is no mirror, and an empty name that it is a faulty one, which
        // has been reported by then.
        get
        {
            if (block.Heading[0] != "mirror") return null;
            if (block.Heading is [_, var name, var other] && other != name && book.Script(other)?.Name == other) return other;
            book.Report(block.File, block.Line, "A mirrored clip has a name and the name of a clip that is written out.");
            return "";
        }
    }

    public void Read(BodyPose pose)
    {
        // The heading goes first, because copying the other pose overwrites all values that the
        // lines may then change.
        Try(block.Line, () =>
        {
            if (block.Heading is [_, _, "from", var other]) (book.Pose(other) ?? throw Unknown(other)).Values.CopyTo(pose.Values, 0);
            else if (block.Heading.Length > 2) throw new FormatException("A pose has a name and perhaps 'from POSE'.");
        });
        foreach (var (line, text) in block.Lines)
            Try(line, () => { foreach (var item in text.Split(';')) ReadPoseItem(ClipBook.Words(item), pose); });
    }

    public ClipScript BeginClip()
    {
        // These stay if the heading's seconds can't be read; the script is made all the same, so
        // that mistakes in its lines are reported too.
        var (length, wrap) = (1f, WrapMode.Once);
        Try(block.Line, () =>
        {
            if (block.Heading.Length is < 3 or > 4) throw new FormatException("A clip has a name, seconds and perhaps once, loop or clamp.");
            length = Number(block.Heading[2]);
            if (length <= 0) throw new FormatException("A clip lasts longer than 0 seconds.");
            if (block.Heading.Length > 3 && !Enum.TryParse(block.Heading[3], ignoreCase: true, out wrap))
                throw new FormatException($"'{block.Heading[3]}' is none of once, loop and clamp.");
        });
        return new ClipScript(block.Heading[1], length, wrap);
    }

    public void Read(ClipScript script)
    {
        foreach (var (line, text) in block.Lines) Try(line, () => ReadLine(text, script));
    }

    private void ReadLine(string text, ClipScript script)
    {
        var words = ClipBook.Words(text);
        switch (words)
        {
            case ["from", var from]:
                script.From = Known(from);
                break;
            // A clip may begin with a pose or another clip, but it can end only in a pose, so 'to'
            // looks for nothing else.
            case ["from", var from, "to", var to]:
                (script.From, script.To) = (Known(from), book.Pose(to) is null ? throw Unknown(to) : to);
                break;
            case ["steps", .. var rest]:
                script.Steps = ReadSteps(rest, script.Loops);
                break;
            case ["on", "the", "spot"]:
                script.IsOnTheSpot = true;
                break;
            case ["like", var other]:
                // The other clip's lines are read as if they stood here: times are checked against
                // this clip's length, and lines further down replace keys at the same times. A
                // mistake in them is reported at the line with 'like' and ends the copying.
                foreach (var (_, line) in (book.Text(other) ?? throw Unknown(other)).Lines) ReadLine(line, script);
                break;
            case ["add", var layer, .. var rest]:
                script.Layers.Add((book.Script(layer) is null ? throw Unknown(layer) : layer, rest.Length > 0 ? Number(rest[0]) : 1));
                break;
            case ["event", var time, var method, .. var rest]:
                script.Events.Add(new ClipEvent(Number(time), method, rest.Length > 0 ? string.Join(' ', rest) : null));
                break;
            default:
                // A misspelt command lands here as well: 'form Ready' is reported as 'form' being
                // no number.
                ReadKeys(text, script);
                break;
        }
    }

    private static void ReadPoseItem(string[] words, BodyPose pose)
    {
        if (words.Length == 0) return;
        var channel = BodyChannels.Find(words[0]) ?? throw Unknown(words[0]);
        var values = Values(words, channel.Size);
        for (var i = 0; i < values.Length; i++) pose[channel, i] = values[i];
        // Giving values to a channel that can be free plants it with 1; 'free' yields no values
        // and lifts it with 0.
        if (channel.CanBeFree) pose.Values[channel.HoldPlace] = values.Length > 0 ? 1 : 0;
    }

    private void ReadKeys(string text, ClipScript script)
    {
        // '0.4> Hit; spine 0 -30 0' gives the time word '0.4>', the number 0.4 and two items.
        // Items are read in order, so the spine's keys replace those that Hit has just set at 0.4.
        var time = text.Split(' ', 2)[0];
        var at = Number(time.TrimEnd('>'));
        if (at < 0 || at > script.Length + 1e-4f) throw new FormatException($"The clip has no second {at}.");
        foreach (var item in text[time.Length..].Split(';')) ReadKey(ClipBook.Words(item), at, time.EndsWith('>'), script);
    }

    private void ReadKey(string[] words, float at, bool isThrough, ClipScript script)
    {
        if (words.Length == 0) return;
        // A lone word is tried as a pose first; if there is none of that name, it falls through
        // and ends in a mistake, since other words need values.
        if (words.Length == 1 && book.Pose(words[0]) is { } whole)
        {
            for (var i = 0; i < whole.Values.Length; i++) script.Value(i).Add(new(at, whole.Values[i], isThrough));
            return;
        }
        // The last dot parts name and property, so the name of an object may hold dots itself.
        var dot = words[0].LastIndexOf('.');
        if (dot > 0)
        {
            ReadObjectKey(words[0][..dot], words[0][(dot + 1)..], Values(words, 3), at, isThrough, script);
            return;
        }
        var channel = BodyChannels.Find(words[0]) ?? throw Unknown(words[0]);
        var values = Values(words, channel.Size);
        for (var i = 0; i < values.Length; i++) script.Value(channel.First + i).Add(new(at, values[i], isThrough));
        // 'free' writes no place keys here, only a hold of 0; ClipScript.HoldWhileFree later adds
        // the place from which the foot lifts.
        if (channel.CanBeFree) script.Value(channel.HoldPlace).Add(new(at, values.Length > 0 ? 1 : 0));
    }

    private static void ReadObjectKey(string target, string property, float[] values, float at, bool isThrough, ClipScript script)
    {
        if (property is not ("place" or "turn" or "size" or "shape")) throw new FormatException($"'{property}' is none of place, turn, size and shape.");
        // The count must be exact, because the first key fixes how many KeyedValues the ObjectKeys
        // have and later keys are written into them by index.
        if (values.Length != (property == "shape" ? 1 : 3)) throw new FormatException($"'{property}' needs {(property == "shape" ? "one value" : "three values")}.");
        var keys = script.Objects.Find(o => o.Target == target && o.Property == property);
        if (keys is null) script.Objects.Add(keys = new ObjectKeys(target, property, [.. values.Select(_ => new KeyedValue())]));
        for (var i = 0; i < values.Length; i++) keys.Values[i].Add(new(at, values[i], isThrough));
    }

    private static Steps ReadSteps(string[] words, bool loops)
    {
        var steps = new Steps();
        // 'R 0 0.3 lift 0.1' sets First to 1, adds the times 0 and 0.3 and sets Lift to 0.1. The
        // extra step of i takes the value along with its word, or it would count as a time.
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] is "L" or "R") steps.First = words[i] == "L" ? -1 : 1;
            else if (char.IsDigit(words[i][0]) || words[i][0] == '.') steps.Times.Add(Number(words[i]));
            else if (i + 1 == words.Length) throw new FormatException($"'{words[i]}' has no value.");
            else Set(steps, words[i], Number(words[++i]));
        }
        if (steps.Times.Count == 0) throw new FormatException("Steps need times.");
        // Feet alternate and the times repeat with the loop: with three times, step 3 would be the
        // first time again but for the other foot.
        if (loops && steps.Times.Count % 2 != 0) throw new FormatException("A loop needs as many steps left as right.");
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

    private void Try(int line, Action read)
    {
        // Only a FormatException counts as the author's mistake; others pass through. What was set
        // before the throw stays in the pose or script.
        try
        {
            read();
        }
        catch (FormatException e)
        {
            book.Report(block.File, line, e.Message);
        }
    }

    private string Known(string name) => book.Pose(name) is not null || book.Script(name) is not null ? name : throw Unknown(name);

    private static FormatException Unknown(string name) => new($"There is no '{name}'.");

    private static float[] Values(string[] words, int most)
    {
        if (words is [_, "free"]) return [];
        if (words.Length < 2) throw new FormatException($"'{words[0]}' has no value.");
        if (words.Length - 1 > most) throw new FormatException($"'{words[0]}' takes {most} values.");
        return [.. words.Skip(1).Select(Number)];
    }

    private static float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"'{word}' is no number.");
}
