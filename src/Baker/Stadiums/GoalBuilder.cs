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
}
