namespace Ostrelle.Engine;

/// <summary>
/// Turns clips written as text into clips to play. Add the files with <see cref="Read"/> in any order, then
/// <see cref="Build"/>; poses and clips may be used across files.
/// </summary>
public sealed class ClipBook
{
    /// <summary>Fast kicks need more frames than a screen shows.</summary>
    private const int FramesPerSecond = 60;

    private readonly Dictionary<string, BodyPose> poses = [];
    private readonly Dictionary<string, ClipScript> scripts = [];
    private readonly Dictionary<string, string> mirrors = [];
    private readonly HashSet<ClipScript> joined = [];

    /// <summary>Reads a file of poses and clips. What can't be read ends in a message "file(line): text" each.</summary>
    public List<string> Read(string text, string file)
    {
        var reader = new ClipScriptReader(file, poses, scripts, mirrors);
        reader.Read(text);
        return reader.Messages;
    }

    /// <summary>All clips in the order in which they were written, mirrored ones last.</summary>
    public List<Clip> Build(Skeleton skeleton)
    {
        var rig = new BodyRig(skeleton);
        var names = skeleton.Bones.Select(static b => b.Name).ToArray();
        return
        [
            .. scripts.Values.Select(s => Build(s, s.Name, false, rig, names)),
            .. mirrors.Select(m => Build(scripts[m.Value], m.Key, true, rig, names)),
        ];
    }

    private Clip Build(ClipScript script, string name, bool isMirrored, BodyRig rig, string[] names)
    {
        var clip = new Clip { Name = name, Length = script.Length, Wrap = script.Wrap, Events = script.Events };
        ObjectTracks.Add(clip, script);
        if (!script.HasBody) return clip;
        Join(script);
        var frames = Math.Max((int)MathF.Round(script.Length * FramesPerSecond), 1) + 1;
        var record = new FigureRecord(rig, frames);
        for (var i = 0; i < frames; i++)
        {
            var pose = PoseAt(script, script.Length * i / (frames - 1));
            record.Take(i, isMirrored ? pose.Mirrored() : pose);
        }
        record.Finish(clip, names);
        return clip;
    }

    private BodyPose PoseAt(ClipScript script, float time)
    {
        var pose = new BodyPose();
        script.Read(time, pose);
        script.Steps?.Apply(time, pose);
        foreach (var (name, amount) in script.Layers)
        {
            var layer = scripts[name];
            Join(layer);
            for (var i = 0; i < pose.Values.Length; i++) pose.Values[i] += layer.Read(time, i) * amount;
        }
        return pose;
    }

    /// <summary>Gives a clip its ends: from a pose, or from the last moment of the clip that it carries on.</summary>
    private void Join(ClipScript script)
    {
        if (!joined.Add(script)) return;
        var (start, slopes) = EndOf(script.From ?? "");
        var end = script.To is null ? null : EndOf(script.To).Pose;
        script.Join(start, slopes, end);
        script.Steps?.Join(script, start, end ?? start);
    }

    private (BodyPose Pose, BodyPose? Slopes) EndOf(string name)
    {
        if (poses.TryGetValue(name, out var pose)) return (pose, null);
        if (!scripts.TryGetValue(name, out var script)) return (new BodyPose(), null);
        Join(script);
        const float moment = 0.002f;
        var (end, slopes) = (PoseAt(script, script.Length), PoseAt(script, script.Length - moment));
        for (var i = 0; i < slopes.Values.Length; i++) slopes.Values[i] = (end.Values[i] - slopes.Values[i]) / moment;
        return (end, slopes);
    }
}
