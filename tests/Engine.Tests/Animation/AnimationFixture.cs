namespace Ostrelle.Engine.Tests;

/// <summary>Clips that move one object along x, so that its place tells what plays and how far it is.</summary>
internal static class AnimationFixture
{
    /// <summary>Moves the child "Arm" from one x to another.</summary>
    public static Clip Slide(string name, float from, float to, float length = 1, WrapMode wrap = WrapMode.Once, params ClipEvent[] events) => new()
    {
        Name = name, Length = length, Wrap = wrap, Events = events,
        Bones = [new BoneTrack("Arm", [], [new Vector3(from, 0, 0), new Vector3(to, 0, 0)], [])],
    };

    public static SceneObject Figure(out Transform arm)
    {
        var figure = new SceneObject("Figure");
        arm = new SceneObject("Arm", figure).Transform;
        return figure;
    }
}

internal sealed class EventCounter : Component
{
    public List<string> Heard = [];
    public Action? Then;

    public void Hear(string text)
    {
        Heard.Add(text);
        Then?.Invoke();
    }
}
