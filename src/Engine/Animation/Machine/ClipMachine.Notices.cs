/*
 * Tells the listeners on the machine's own object which states and groups come and go, and lets a
 * handler direct head and hands. Enter calls ReportChange before it switches the state, so Current
 * still names the old one meanwhile. Evaluate calls ReportUpdate only in a frame without a
 * transition, and Reach once the clips have posed the figure.
 */
namespace Ostrelle.Engine;

public sealed partial class ClipMachine
{
    private FigureReach? reach;

    /// <summary>Asked once a frame for the targets of head and hands.</summary>
    [Runtime] public Action<ReachTargets>? Reaching { get; set; }

    private void Reach(float delta)
    {
        if (Reaching is { } ask) (reach ??= new FigureReach(Limbs)).Apply(ask, delta);
    }

    /// <summary>
    /// After a restart from is -1, so nothing is reported as left. A change between two states of
    /// one group sends no group notices.
    /// </summary>
    private void ReportChange(int from, int to)
    {
        var (left, entered) = (from < 0 ? null : graph!.States[from], graph!.States[to]);
        var (oldGroup, newGroup) = (left?.Group ?? "", entered.Group);
        for (var i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is not StateListener { IsOn: true } listener) continue;
            if (left is not null) listener.OnStateLeft(this, left.Name, 0);
            if (oldGroup != newGroup && oldGroup.Length > 0) listener.OnGroupLeft(this, Hash(oldGroup));
            if (oldGroup != newGroup && newGroup.Length > 0) listener.OnGroupEntered(this, Hash(newGroup));
            listener.OnStateEntered(this, entered.Name, 0);
        }
    }

    private void ReportUpdate(bool moved)
    {
        for (var i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is not StateListener { IsOn: true } listener) continue;
            listener.OnStateUpdated(this, Current, 0);
            if (moved) listener.OnStateMoved(this, Current, 0);
        }
    }

    /// <summary>The same in every run, unlike the hash of a string.</summary>
    private static int Hash(string text)
    {
        // For "A" this gives 17 * 31 + 65 = 592.
        var hash = 17;
        foreach (var c in text) hash = hash * 31 + c;
        return hash;
    }
}
