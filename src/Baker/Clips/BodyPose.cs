namespace Ostrelle.Baker;

/// <summary>A footballer's pose in the words of <see cref="BodyChannels"/>.</summary>
internal sealed class BodyPose
{
    public readonly float[] Values = new float[BodyChannels.Count];

    public float this[Channel channel, int part = 0]
    {
        get => Values[channel.First + part];
        set => Values[channel.First + part] = value;
    }

    public Vector3 Vector(Channel channel) => new(this[channel], this[channel, 1], this[channel, 2]);

    /// <summary>How much a foot or palm holds its place, 0 to 1.</summary>
    public float Hold(Channel channel) => Math.Clamp(Values[channel.HoldPlace], 0, 1);

    public void Set(Channel channel, Vector3 value) => (this[channel], this[channel, 1], this[channel, 2]) = (value.X, value.Y, value.Z);

    public void Add(Channel channel, float x, float y, float z) => Set(channel, Vector(channel) + new Vector3(x, y, z));

    /// <summary>The same pose with its feet and ball where they are for a root that stands elsewhere: x, z and heading.</summary>
    public BodyPose MovedTo(Vector3 root)
    {
        var moved = new BodyPose();
        Values.CopyTo(moved.Values, 0);
        var back = Maths.FromEuler(0, root.Z - this[BodyChannels.Root, 2], 0);
        foreach (var channel in (ReadOnlySpan<Channel>)[BodyChannels.Foot[-1], BodyChannels.Foot[1], BodyChannels.Ball])
        {
            var way = Vector(channel) - new Vector3(this[BodyChannels.Root], 0, this[BodyChannels.Root, 1]);
            moved.Set(channel, new Vector3(root.X, 0, root.Y) + Vector3.Transform(way, back));
        }
        foreach (var side in (ReadOnlySpan<int>)[-1, 1]) moved[BodyChannels.Foot[side], 3] += root.Z - this[BodyChannels.Root, 2];
        moved.Set(BodyChannels.Root, root);
        return moved;
    }

    public BodyPose Mirrored()
    {
        var mirrored = new BodyPose();
        for (var i = 0; i < Values.Length; i++)
        {
            var (place, sign) = BodyChannels.Mirror(i);
            mirrored.Values[place] = Values[i] * sign;
        }
        return mirrored;
    }
}
