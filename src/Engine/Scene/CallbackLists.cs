/*
 * Sorts components by their callback flags into a list for each kind, which the matching Run
 * method then goes through. Visibility is the exception: those components are handed to the
 * Visibility class. Begin callbacks are queued separately, and RunBegins empties that queue.
 */
namespace Ostrelle.Engine;

/// <summary>Who gets which callback, in order of creation.</summary>
internal static class CallbackLists
{
    private static readonly List<Component> begins = [];
    private static readonly OrderedComponents physicsSteps = new();
    private static readonly OrderedComponents frames = new();
    private static readonly OrderedComponents lateFrames = new();
    private static readonly OrderedComponents application = new();

    public static bool HasApplicationListeners => !application.IsEmpty;

    public static void Add(Component component)
    {
        // The tests are independent, since one component may belong in several lists.
        if (component.Callbacks.HasFlag(CallbackKinds.PhysicsStep)) physicsSteps.Add(component);
        if (component.Callbacks.HasFlag(CallbackKinds.Frame)) frames.Add(component);
        if (component.Callbacks.HasFlag(CallbackKinds.LateFrame)) lateFrames.Add(component);
        if (component.Callbacks.HasFlag(CallbackKinds.Application)) application.Add(component);
        if (component.Callbacks.HasFlag(CallbackKinds.Visibility)) Visibility.Watch(component);
    }

    public static void AddBegin(Component component) => begins.Add(component);

    /// <summary>What a start callback creates starts in the same round.</summary>
    public static void RunBegins()
    {
        // Count is read anew at each step: with two waiting and a third added by the first, i
        // still reaches 2 before the list is cleared. A foreach would throw on such an addition.
        for (var i = 0; i < begins.Count; i++) begins[i].RunBegin();
        begins.Clear();
    }

    public static void RunPhysicsSteps() => physicsSteps.Run(0, static (c, _) => c.RunPhysicsStep());

    public static void RunFrames() => frames.Run(0, static (c, _) => c.RunFrame());

    public static void RunLateFrames() => lateFrames.Run(0, static (c, _) => c.RunLateFrame());

    /// <summary>
    /// The value travels as an argument, so the static lambda captures nothing and no closure is
    /// allocated.
    /// </summary>
    public static void RunPause(bool paused) => application.Run(paused, static (c, p) => c.RunPauseChanged(p));

    public static void RunFocus(bool focused) => application.Run(focused, static (c, f) => c.RunFocusChanged(f));

    public static void RunQuit() => application.Run(0, static (c, _) => c.RunQuitting());
}
