namespace Ostrelle.Engine.Tests;

/// <summary>A component that writes down its callbacks and does what a test tells it to do in them.</summary>
internal class Probe : Component
{
    public static readonly List<string> Calls = [];

    public string Label = "";
    public Dictionary<string, Action<Probe>> On = [];

    /// <summary>Callbacks that come every frame are written down only if a test wants them.</summary>
    public bool HearsFrames;

    public static Probe Make(string label, SceneObject? parent = null, bool hearsFrames = false) =>
        new SceneObject(label, parent).Add<Probe>(p => (p.Label, p.HearsFrames) = (label, hearsFrames));

    public Probe When(string call, Action<Probe> action)
    {
        On[call] = action;
        return this;
    }

    public static string[] Take()
    {
        string[] taken = [.. Calls];
        Calls.Clear();
        return taken;
    }

    protected override void OnWake() => Hear("wake");
    protected override void OnSwitchedOn() => Hear("on");
    protected override void OnBegin() => Hear("begin");
    protected override void OnPhysicsStep() => HearFrame("step");
    protected override void OnFrame() => HearFrame("frame");
    protected override void OnLateFrame() => HearFrame("late");
    protected override void OnSwitchedOff() => Hear("off");
    protected override void OnRemoved() => Hear("removed");

    private void HearFrame(string call)
    {
        if (HearsFrames) Hear(call);
    }

    private void Hear(string call)
    {
        Calls.Add($"{Label} {call}");
        if (On.TryGetValue(call, out var action)) action(this);
    }
}
