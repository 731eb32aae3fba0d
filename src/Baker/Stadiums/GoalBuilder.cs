namespace Ostrelle.Baker;

/// <summary>The goal that the rules of the shots assume: 7.32 m wide and 2.60 m high inside.</summary>
internal static class GoalBuilder
{
    public const float Half = 3.66f;
    public const float Height = 2.6f;
    public const float Post = 0.06f;

    public static Builder Frame()
    {
        var frame = new Builder();
        foreach (var side in new[] { -1, 1 })
            frame.Tube(new(side * (Half + Post), 0, 0), new(side * (Half + Post), Height + Post, 0), Post, 16, Color.White);
        frame.Tube(new(-Half - Post, Height + Post, 0), new(Half + Post, Height + Post, 0), Post, 16, Color.White);
        return frame;
    }

    /// <summary>
    /// The net as one cloth: its roof and back run from the bar to the ground, its sides from post to post. The uv counts
    /// meshes of 12 cm.
    /// </summary>
    public static Builder Net()
    {
        const float mesh = 0.12f;
        var net = new Builder();
        var profile = new Vector2[] { new(0, Height + Post), new(0.9f, Height - 0.02f), new(1.75f, 1.25f), new(1.95f, 0) };
        var down = 0f;
        for (var i = 1; i < profile.Length; i++)
        {
            var (a, b) = (profile[i - 1], profile[i]);
            var length = Vector2.Distance(a, b) / mesh;
            net.Quad(new(-Half, b.Y, b.X), new(-Half, a.Y, a.X), new(Half, a.Y, a.X), new(Half, b.Y, b.X), Color.White,
                new Rect(0, -down - length, 2 * Half / mesh, length));
            down += length;
        }
        foreach (var side in new[] { -Half, Half })
            for (var i = 1; i < profile.Length; i++)
            {
                var (a, b) = (profile[i - 1], profile[i]);
                var corners = new[] { new Vector3(side, 0, a.X), new(side, a.Y, a.X), new(side, b.Y, b.X), new(side, 0, b.X) };
                var first = -1;
                foreach (var corner in corners)
                {
                    var added = net.Add(corner, Vector3.UnitX * MathF.Sign(side), new Vector2(corner.Z, corner.Y) / mesh, Color.White);
                    if (first < 0) first = added;
                }
                net.Triangle(first, first + 1, first + 2);
                net.Triangle(first, first + 2, first + 3);
            }
        return net;
    }
}
