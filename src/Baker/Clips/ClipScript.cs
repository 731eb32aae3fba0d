namespace Ostrelle.Baker;

/// <summary>A clip as its author wrote it: keys for the values of the body and for named objects, steps and layers.</summary>
internal sealed class ClipScript(string name, float length, WrapMode wrap)
{
    private readonly KeyedValue?[] body = new KeyedValue?[BodyChannels.Count];
    private Curve?[]? curves;

    public string Name { get; } = name;

    public float Length { get; } = length;

    public WrapMode Wrap { get; } = wrap;

    public bool Loops => Wrap == WrapMode.Loop;

    /// <summary>A pose, or a clip that this one carries on; none for a clip that moves no body.</summary>
    public string? From { get; set; }

    /// <summary>The pose in which the clip ends.</summary>
    public string? To { get; set; }

    public Steps? Steps { get; set; }

    /// <summary>Leaves the way over the ground out: whoever plays the clip moves the figure.</summary>
    public bool IsOnTheSpot { get; set; }

    public List<(string Clip, float Amount)> Layers { get; } = [];

    public List<ClipEvent> Events { get; } = [];

    public List<ObjectKeys> Objects { get; } = [];

    public bool IsJoined => curves is not null;

    public KeyedValue Value(int place) => body[place] ??= new KeyedValue();

    /// <summary>
    /// Sets the ends of all curves. Called once, when what the clip starts from is ready. Both poses are taken to
    /// where the clip's root stands then; the answer gives them there.
    /// </summary>
    public (BodyPose Start, BodyPose? End) Join(BodyPose start, BodyPose? slopes, BodyPose? end)
    {
        start = start.MovedTo(RootKey(0, Vector3.Zero));
        end = end?.MovedTo(RootKey(Length, start.Vector(BodyChannels.Root)));
        foreach (var channel in BodyChannels.Holding) HoldWhileFree(channel, start);
        curves = new Curve?[body.Length];
        for (var i = 0; i < curves.Length; i++)
        {
            var value = Value(i);
            if (value.Keys.Count == 0 || value.Keys[0].Time > 0) value.Add(new(0, start.Values[i], Slope: slopes?.Values[i]));
            var isOpen = value.Keys[^1].Time < Length - 1e-4f;
            if (isOpen && end is not null) value.Add(new(Length, end.Values[i]));
            else if (isOpen && Loops) value.Add(value.Keys[0] with { Time = Length });
            curves[i] = value.ToCurve(Loops);
        }
        return (start, end);
    }

    /// <summary>The root's last key up to a time.</summary>
    private Vector3 RootKey(float time, Vector3 otherwise)
    {
        return new Vector3(Part(0, otherwise.X), Part(1, otherwise.Y), Part(2, otherwise.Z));

        float Part(int part, float value) =>
            Value(BodyChannels.Root.First + part).Keys.Where(k => k.Time <= time + 1e-4f).Select(k => k.Value).DefaultIfEmpty(value).Last();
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
            var wasHeld = i > 0 ? holds[i - 1].Value > 0 : holds[i].Time > 0 && start.Hold(channel) > 0;
            var from = wasHeld ? holds[i].Time : holds.Skip(i).FirstOrDefault(k => k.Value > 0, holds[i]).Time;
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
