/*
 * Keeps a pose as one flat array in which a channel's parts lie side by side, so that clips can
 * key, blend and mirror it value by value.
 */
namespace Ostrelle.Engine;

/// <summary>A footballer's pose in the words of <see cref="BodyChannels"/>.</summary>
internal sealed class BodyPose
{
    public readonly float[] Values = new float[BodyChannels.Count];

    public float this[Channel channel, int part = 0]
    {
        // The part must stay below the channel's size, as it is only added to the channel's first
        // place.
        get => Values[channel.First + part];
        set => Values[channel.First + part] = value;
    }

    public Vector3 Vector(Channel channel) => new(this[channel], this[channel, 1], this[channel, 2]);

    /// <summary>How much a foot or palm holds its place, 0 to 1.</summary>
    public float Hold(Channel channel) => Math.Clamp(Values[channel.HoldPlace], 0, 1);

    public void Set(Channel channel, Vector3 value) => (this[channel], this[channel, 1], this[channel, 2]) = (value.X, value.Y, value.Z);

    public void Add(Channel channel, float x, float y, float z) => Set(channel, Vector(channel) + new Vector3(x, y, z));

    public BodyPose Mirrored()
    {
        var mirrored = new BodyPose();
        for (var i = 0; i < Values.Length; i++)
        {
            // The value goes to its mirrored place in a new pose, so this one stays unchanged.
            var (place, sign) = BodyChannels.Mirror(i);
            mirrored.Values[place] = Values[i] * sign;
        }
        return mirrored;
    }
}
