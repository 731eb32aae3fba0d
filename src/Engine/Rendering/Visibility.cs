/*
 * Keeps a list of watching components, each with its last known state, and on each Notify compares
 * that with a fresh test against the cameras, reporting only changes.
 */
namespace Ostrelle.Engine;

/// <summary>Tells components when the renderer on their object enters or leaves the view of the cameras.</summary>
internal static class Visibility
{
    private static readonly List<(Component Watcher, bool WasSeen)> watchers = [];

    /// <summary>
    /// The state starts as unseen, so a component whose renderer is out of view at first gets no
    /// report.
    /// </summary>
    public static void Watch(Component component) => watchers.Add((component, false));

    public static bool IsSeen(Renderer renderer)
    {
        if (!renderer.IsOn) return false;
        foreach (var camera in RenderWorld.Cameras)
            if (camera.LooksAt(renderer) && new Frustum(camera.ViewProjection).Sees(renderer.Bounds))
                return true;
        return false;
    }

    public static void Notify()
    {
        var anyGone = false;
        for (var i = 0; i < watchers.Count; i++)
        {
            var (watcher, wasSeen) = watchers[i];
            // Destroyed watchers are only noted here and removed after the loop, so that no index
            // shifts under it.
            if (watcher.IsDestroyed) anyGone = true;
            else if (watcher.IsOn && watcher.Get<Renderer>() is { } renderer && IsSeen(renderer) is var isSeen && isSeen != wasSeen)
            {
                watchers[i] = (watcher, isSeen);
                watcher.ReportVisible(isSeen);
            }
        }
        if (anyGone) watchers.RemoveAll(static w => w.Watcher.IsDestroyed);
    }
}
