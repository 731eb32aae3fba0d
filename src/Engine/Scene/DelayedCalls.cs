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
        calls.Add(new Call(owner, name, method, interval) { Due = Clock.PreciseTime + seconds, Since = Clock.Frame });
    }

    public static void Cancel(Component owner, string? name)
    {
        foreach (var call in calls)
            if (ReferenceEquals(call.Owner, owner) && (name is null || call.Name == name))
                call.Cancelled = true;
    }

    public static bool IsPending(Component owner, string name)
    {
        foreach (var call in calls)
            if (!call.Cancelled && ReferenceEquals(call.Owner, owner) && call.Name == name)
                return true;
        return false;
    }

    public static void Run()
    {
        var count = calls.Count;
        for (var i = 0; i < count && i < calls.Count; i++)
        {
            var call = calls[i];
            // A call may repeat more often than there are frames.
            while (call is { Cancelled: false, Owner.IsDestroyed: false } && call.Since < Clock.Frame && call.Due <= Clock.PreciseTime)
            {
                if (call.Interval > 0) call.Due += call.Interval;
                else call.Cancelled = true;
                Guard.Run(call, static c => c.Invoke());
            }
        }
        calls.RemoveAll(static c => c.Cancelled || c.Owner.IsDestroyed);
    }

    private sealed class Call(Component owner, string name, Action? method, float interval)
    {
        public Component Owner { get; } = owner;
        public string Name { get; } = name;
        public float Interval { get; } = interval;
        public double Due { get; set; }
        public int Since { get; init; }
        public bool Cancelled { get; set; }

        public void Invoke()
        {
            if (method is not null) method();
            else MethodTable.Find(Owner.GetType(), Name)!.Fit()!.Value.Invoke(Owner);
        }
    }
}
