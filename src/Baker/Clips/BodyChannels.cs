namespace Ostrelle.Baker;

/// <summary>
/// The words in which clips describe a footballer's pose, each with one or more values. Sided ones end in L or R
/// and mean the same on both sides, so that a mirrored clip only swaps them.
/// </summary>
internal static class BodyChannels
{
    private static readonly Dictionary<string, Channel> byName = [];
    private static readonly List<int> twins = [];
    private static readonly List<float> signs = [];

    // Central ones: +x is his right, +y up, +z ahead; turns as in the skeleton's text.
    public static readonly Channel Root = Add("root", "-+-");
    public static readonly Channel Hips = Add("hips", "-++");
    public static readonly Channel Pelvis = Add("pelvis", "+--");
    public static readonly Channel Spine = Add("spine", "+--");
    public static readonly Channel Neck = Add("neck", "+--");
    public static readonly Channel Head = Add("head", "+--");
    public static readonly Channel Steady = Add("steady", "+");
    public static readonly Channel Ball = Add("ball", "-++");

    public static readonly Sides Shoulder = AddSides("shoulder", "++");
    public static readonly Sides Arm = AddSides("arm", "+++");
    public static readonly Sides Elbow = AddSides("elbow", "+");
    public static readonly Sides Hand = AddSides("hand", "+++");
    public static readonly Sides Palm = AddSides("palm", "-++", canBeFree: true);
    public static readonly Sides Leg = AddSides("leg", "+++");
    public static readonly Sides Knee = AddSides("knee", "+");
    public static readonly Sides Ankle = AddSides("ankle", "++");
    public static readonly Sides Foot = AddSides("foot", "-++-", canBeFree: true);
    public static readonly Sides Sole = AddSides("sole", "+-");

    /// <summary>Those that hold a place or are free.</summary>
    public static IEnumerable<Channel> Holding => byName.Values.Where(static c => c.CanBeFree);

    /// <summary>How many values describe a whole pose.</summary>
    public static int Count => signs.Count;

    public static Channel? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>Where a value goes in the mirrored pose, and with which sign.</summary>
    public static (int Place, float Sign) Mirror(int place) => (twins[place], signs[place]);

    private static Channel Add(string name, string mirrored, bool canBeFree = false)
    {
        var channel = new Channel(signs.Count, mirrored.Length, canBeFree);
        foreach (var sign in canBeFree ? mirrored + "+" : mirrored)
        {
            twins.Add(signs.Count);
            signs.Add(sign == '-' ? -1 : 1);
        }
        byName.Add(name, channel);
        return channel;
    }

    private static Sides AddSides(string name, string mirrored, bool canBeFree = false)
    {
        var (left, right) = (Add(name + "L", mirrored, canBeFree), Add(name + "R", mirrored, canBeFree));
        for (var i = left.First; i < right.First; i++)
            (twins[i], twins[i + right.First - left.First]) = (i + right.First - left.First, i);
        return new Sides(left, right);
    }
}

/// <summary>Some neighbouring values of a pose.</summary>
/// <param name="CanBeFree">One more value says how much the others hold: 1 at a key that gives them, 0 at "free".</param>
internal sealed record Channel(int First, int Size, bool CanBeFree)
{
    public int HoldPlace => First + Size;
}

internal sealed record Sides(Channel Left, Channel Right)
{
    public Channel this[int side] => side < 0 ? Left : Right;
}
