/*
 * Runs a callback over the live components that are on and started. Additions wait in a second
 * list and destroyed entries stay put until the next outermost run, so the list being walked never
 * shifts.
 */
namespace Ostrelle.Engine;

/// <summary>
/// Components in order of creation. Additions and removals during a run count from the next one, and a run
/// allocates nothing.
/// </summary>
internal sealed class OrderedComponents
{
    private readonly List<Component> items = [];
    private readonly List<Component> added = [];
    private bool running;
    private bool anyGone;

    public bool IsEmpty => items.Count == 0 && added.Count == 0;

    public void Add(Component component) => added.Add(component);

    public void Run<T>(T argument, Action<Component, T> call)
    {
        // A callback may start a nested run, which must not tidy up while the outer loop holds an
        // index into the items.
        var isOuter = !running;
        if (isOuter) TidyUp();
        running = true;
        for (var i = 0; i < items.Count; i++)
        {
            var component = items[i];
            if (component.IsDestroyed) anyGone = true;
            else if (component.IsOn && component.Started) Guard.Run(component, argument, call);
        }
        running = !isOuter;
    }

    private void TidyUp()
    {
        if (anyGone) items.RemoveAll(static c => c.IsDestroyed);
        anyGone = false;
        if (added.Count == 0) return;
        // The items are sorted already, so only the seam and the additions need checking: after 5,
        // additions 7, 9 are just appended, but 7, 3 force a sort.
        var inOrder = items.Count == 0 || items[^1].Order < added[0].Order;
        for (var i = 1; i < added.Count && inOrder; i++) inOrder = added[i - 1].Order < added[i].Order;
        items.AddRange(added);
        added.Clear();
        if (!inOrder) items.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }
}
