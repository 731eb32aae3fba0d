using System.Text.RegularExpressions;

namespace Ostrelle.Baker;

/// <summary>
/// Turns clips written as text into clips to play. Add the files in any order, then <see cref="Build"/>; poses and
/// clips may be used across files. <see cref="ClipScriptReader"/> describes the text.
/// </summary>
public sealed partial class ClipBook
{
    /// <summary>Fast kicks need more frames than a screen shows.</summary>
    private const int FramesPerSecond = 60;

    private readonly Dictionary<string, TextBlock> poseTexts = [];
    private readonly Dictionary<string, TextBlock> clipTexts = [];
    private readonly Dictionary<string, BodyPose> poses = [];
    private readonly Dictionary<string, ClipScript> scripts = [];

    /// <summary>What can't be used, with its place.</summary>
    public List<TemplateMessage> Messages { get; } = [];

    public void Add(string text, string file)
    {
        TextBlock? open = null;
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var content = line.Split('#')[0].TrimEnd();
            if (content.Length == 0) continue;
            if (!char.IsWhiteSpace(content[0])) Add(open = new TextBlock(file, number, Words(content), []));
            else if (open is null) Report(file, number, "This line belongs to no pose and no clip.");
            else open.Lines.Add((number, content.Trim()));
        }
    }

    /// <summary>All clips in the order in which they were written; none when something can't be used.</summary>
    public List<Clip> Build(Skeleton skeleton)
    {
        foreach (var name in poseTexts.Keys) Pose(name);
        foreach (var name in clipTexts.Keys) Script(name);
        if (Messages.Count > 0) return [];
        var rig = new BodyRig(skeleton);
        return [.. clipTexts.Select(c => Build(Script(c.Key)!, c.Key, c.Value.Heading[0] == "mirror", rig, skeleton))];
    }

    internal BodyPose? Pose(string name)
    {
        if (poses.TryGetValue(name, out var known)) return known;
        if (!poseTexts.TryGetValue(name, out var text)) return null;
        var pose = poses[name] = new BodyPose();
        new ClipScriptReader(this, text).Read(pose);
        return pose;
    }

    /// <summary>What a clip was made from; for a mirrored one, the other clip's text.</summary>
    internal ClipScript? Script(string name)
    {
        if (scripts.TryGetValue(name, out var known)) return known;
        if (!clipTexts.TryGetValue(name, out var text)) return null;
        var reader = new ClipScriptReader(this, text);
        if (reader.Mirrored is { } other) return Script(other);
        var script = scripts[name] = reader.BeginClip();
        reader.Read(script);
        return script;
    }

    internal TextBlock? Text(string clip) => clipTexts.GetValueOrDefault(clip);

    internal void Report(string file, int line, string text) => Messages.Add(new TemplateMessage(file, line, text));

    /// <summary>Splits at blanks; names with blanks stand in quotes.</summary>
    internal static string[] Words(string text) => [.. Word().Matches(text).Select(static m => m.Value.Replace("\"", ""))];

    private void Add(TextBlock block)
    {
        var kind = block.Heading[0] switch { "pose" => poseTexts, "clip" or "mirror" => clipTexts, _ => null };
        if (kind is null) Report(block.File, block.Line, $"'{block.Heading[0]}' begins neither a pose nor a clip nor a mirrored clip.");
        else if (block.Heading.Length < 2) Report(block.File, block.Line, $"This {block.Heading[0]} has no name.");
        else if (!kind.TryAdd(block.Heading[1], block)) Report(block.File, block.Line, $"There are two of '{block.Heading[1]}'.");
    }

    private Clip Build(ClipScript script, string name, bool isMirrored, BodyRig rig, Skeleton skeleton)
    {
        var clip = new Clip { Name = name, Length = script.Length, Wrap = script.Wrap, Events = script.Events };
        ObjectTracks.Add(clip, script);
        if (script.From is null) return clip;
        Join(script);
        var frames = Math.Max((int)MathF.Round(script.Length * FramesPerSecond), 1) + 1;
        var record = new FigureRecord(rig, frames);
        for (var i = 0; i < frames; i++)
        {
            var pose = PoseAt(script, script.Length * i / (frames - 1));
            record.Take(i, isMirrored ? pose.Mirrored() : pose);
        }
        record.Finish(clip, skeleton, script.IsOnTheSpot);
        return clip;
    }

    private BodyPose PoseAt(ClipScript script, float time)
    {
        var pose = new BodyPose();
        script.Read(time, pose);
        script.Steps?.Apply(time, pose);
        foreach (var (name, amount) in script.Layers)
        {
            var layer = Script(name)!;
            Join(layer);
            for (var i = 0; i < pose.Values.Length; i++) pose.Values[i] += layer.Read(time, i) * amount;
        }
        return pose;
    }

    /// <summary>Gives a clip its ends: from a pose, or from the last moment of the clip that it carries on.</summary>
    private void Join(ClipScript script)
    {
        if (script.IsJoined) return;
        var (start, slopes) = EndOf(script.From);
        var end = script.To is null ? null : Pose(script.To);
        (start, end) = script.Join(start, slopes, end);
        script.Steps?.Join(script, start, end);
    }

    private (BodyPose Pose, BodyPose? Slopes) EndOf(string? name)
    {
        if (name is null) return (new BodyPose(), null);
        if (Pose(name) is { } pose) return (pose, null);
        const float moment = 0.002f;
        var script = Script(name)!;
        Join(script);
        var (end, slopes) = (PoseAt(script, script.Length), PoseAt(script, script.Length - moment));
        for (var i = 0; i < slopes.Values.Length; i++) slopes.Values[i] = (end.Values[i] - slopes.Values[i]) / moment;
        return (end, slopes);
    }

    [GeneratedRegex("""(?:"[^"]*"|[^\s"])+""")]
    private static partial Regex Word();
}

/// <summary>A heading at the left edge and the indented lines below it.</summary>
internal sealed record TextBlock(string File, int Line, string[] Heading, List<(int Line, string Text)> Lines);
