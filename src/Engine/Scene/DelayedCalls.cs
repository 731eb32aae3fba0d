using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>Calls that come due in game time. They outlast a switched-off object; only its destruction ends them.</summary>
internal static class DelayedCalls
{
    private static readonly List<Call> calls = [];

    public static void Add(Component owner, string name, Action? method, float seconds, float interval)
    {
        if (method is null && MethodTable.Find(owner.GetType(), name) is null)
        {
            Log.Error($"'{owner.Object.Path}' has no method '{name}' to call later.");
            return;
        }
        calls.Add(new Call(owner, name, method, interval, Clock.Frame) { Due = Clock.PreciseTime + seconds });
    }

    public static void Cancel(Component owner, string? name)
    {
        foreach (ref var call in CollectionsMarshal.AsSpan(calls))
            if (ReferenceEquals(call.Owner, owner) && (name is null || call.Name == name))
                call.IsOver = true;
    }

    public static bool IsPending(Component owner, string name)
    {
        foreach (var call in calls)
            if (!call.IsOver && ReferenceEquals(call.Owner, owner) && call.Name == name)
                return true;
        return false;
    }

    public static void Run()
    {
        var count = calls.Count;
        for (var i = 0; i < count && i < calls.Count; i++)
            // A call may repeat more often than there are frames.
            while (TakeDue(i) is { } call) Guard.Run(call, static c => c.Invoke());
        calls.RemoveAll(static c => c.IsOver || c.Owner.IsDestroyed);
    }

    /// <summary>The call at a place if its time has come. What it does may cancel it or add others.</summary>
    private static Call? TakeDue(int place)
    {
        ref var call = ref CollectionsMarshal.AsSpan(calls)[place];
        if (call.IsOver || call.Owner.IsDestroyed || call.Since >= Clock.Frame || call.Due > Clock.PreciseTime) return null;
        if (call.Interval > 0) call.Due += call.Interval;
        else call.IsOver = true;
        return call;
    }

    private record struct Call(Component Owner, string Name, Action? Method, float Interval, int Since)
    {
        public double Due { get; set; }
        public bool IsOver { get; set; }

        public readonly void Invoke()
        {
            if (Method is not null) Method();
            else MethodTable.Find(Owner.GetType(), Name)!.Fit()!.Value.Invoke(Owner);
        }
    }
}
