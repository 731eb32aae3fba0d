namespace Ostrelle.Engine;

/// <summary>A clip as its author wrote it: keys for the values of the body and for named objects, steps and layers.</summary>
internal sealed class ClipScript(string name, float length, WrapMode wrap)
{
    private readonly KeyedValue?[] body = new KeyedValue?[BodyChannels.Count];
    private Curve?[]? curves;

    public string Name { get; } = name;

    public float Length { get; } = length;

    public WrapMode Wrap { get; } = wrap;

    public bool Loops => Wrap == WrapMode.Loop;

    /// <summary>A pose, or a clip whose end the movement carries on; none for a clip that moves no body.</summary>
    public string? From { get; set; }

    /// <summary>The pose in which the clip ends.</summary>
    public string? To { get; set; }

    public Steps? Steps { get; set; }

    public List<(string Clip, float Amount)> Layers { get; } = [];

    public List<ClipEvent> Events { get; } = [];

    public List<ObjectKeys> Objects { get; } = [];

    public bool HasBody => From is not null;

    public KeyedValue Value(int place) => body[place] ??= new KeyedValue();

    /// <summary>Sets the ends of all curves. Called once, when what the clip starts from is ready.</summary>
    public void Join(BodyPose start, BodyPose? slopes, BodyPose? end)
    {
        foreach (var channel in BodyChannels.Holding) HoldWhileFree(channel, start);
        curves = new Curve?[body.Length];
        for (var i = 0; i < curves.Length; i++)
        {
            var value = Value(i);
            if (value.Keys.Count == 0 || value.Keys[0].Time > 0) value.Add(new(0, start.Values[i], Slope: slopes?.Values[i]));
            if (end is not null) value.Add(new(Length, end.Values[i]));
            else if (Loops && value.Keys[^1].Time < Length) value.Add(value.Keys[0] with { Time = Length });
            curves[i] = value.ToCurve(Loops);
        }
    }

    /// <summary>The keyed pose at a time.</summary>
    public void Read(float time, BodyPose pose)
    {
        for (var i = 0; i < pose.Values.Length; i++) pose.Values[i] = Read(time, i);
    }

    /// <summary>One value of the keyed pose; outside the clip, a loop goes on.</summary>
    public float Read(float time, int place)
    {
        var curve = curves![place]!;
        var pass = Loops ? MathF.Floor(time / Length) : 0;
        return curve.At(time - pass * Length) + (pass == 0 ? 0 : pass * (curve.Keys[^1].Value - curve.Keys[0].Value));
    }

    /// <summary>A foot that leaves the ground does so from its old place and comes down at its new one.</summary>
    private void HoldWhileFree(Channel channel, BodyPose start)
    {
        var holds = Value(channel.HoldPlace).Keys;
        for (var i = 0; i < holds.Count; i++)
        {
            if (holds[i].Value > 0) continue;
            var from = i == 0 || holds[i - 1].Value > 0 ? holds[i].Time : holds.Skip(i).FirstOrDefault(k => k.Value > 0, holds[i]).Time;
            for (var part = 0; part < channel.Size; part++)
            {
                var value = Value(channel.First + part);
                var known = value.Keys.Where(k => k.Time <= from).Select(k => k.Value).DefaultIfEmpty(start.Values[channel.First + part]).Last();
                value.Add(new(holds[i].Time, known));
            }
        }
    }
}

/// <summary>The keys of a named object or blend shape.</summary>
internal sealed record ObjectKeys(string Target, string Property, KeyedValue[] Values);
