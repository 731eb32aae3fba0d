namespace Ostrelle.Engine;

/// <summary>What all signals share without their argument types.</summary>
public abstract class SignalBase
{
    public abstract void Clear();
}

/// <summary>
/// The subscribers of a signal. Raising runs them in order of subscription over a snapshot, so a handler may
/// change the list or raise the signal again. A subscription ends with the component or asset that owns it.
/// </summary>
public abstract class Subscribers<THandler> : SignalBase where THandler : Delegate
{
    private Subscription[] subscriptions = [];
    private bool hasForNext;

    public bool HasSubscribers
    {
        get
        {
            foreach (var subscription in subscriptions)
                if (subscription.IsLive) return true;
            return false;
        }
    }

    /// <summary>Subscribes a method; the object it belongs to owns the subscription.</summary>
    public void Add(THandler handler) => Add(handler.Target as EngineObject, handler);

    /// <summary>Subscribes a lambda, whose target does not tell the owner.</summary>
    public void Add(EngineObject? owner, THandler handler)
    {
        var live = Array.FindAll(subscriptions, static s => s.IsLive);
        subscriptions = [.. live, new Subscription(owner, handler)];
    }

    /// <summary>Subscribes a method for the next raising only.</summary>
    public void AddForNext(THandler handler)
    {
        Add(handler);
        subscriptions[^1] = subscriptions[^1] with { IsForNext = true };
        hasForNext = true;
    }

    /// <summary>Subscribes a method unless it already is.</summary>
    public void AddOnce(THandler handler)
    {
        if (!Contains(handler)) Add(handler);
    }

    public bool Contains(THandler handler) => Array.Exists(subscriptions, s => s.IsLive && s.Handler == handler);

    /// <summary>Removes the latest subscription of a method, if there is one.</summary>
    public void Remove(THandler handler)
    {
        var index = Array.FindLastIndex(subscriptions, s => s.Handler == handler);
        if (index >= 0) subscriptions = [.. subscriptions[..index], .. subscriptions[(index + 1)..]];
    }

    /// <summary>Drops all other subscribers for this one.</summary>
    public void Assign(THandler? handler)
    {
        Clear();
        if (handler is not null) Add(handler);
    }

    public override void Clear() => subscriptions = [];

    /// <summary>Those to be told now, in their order.</summary>
    protected Subscription[] TakeDue()
    {
        var due = subscriptions;
        if (hasForNext) subscriptions = Array.FindAll(due, static s => !s.IsForNext);
        hasForNext = false;
        return due;
    }

    protected readonly record struct Subscription(EngineObject? Owner, THandler Handler, bool IsForNext = false)
    {
        public bool IsLive => Owner is null || !Owner.IsDestroyed;
    }
}

/// <summary>An event that its owner raises and anybody may subscribe to, clear or assign.</summary>
public sealed class Signal : Subscribers<Action>
{
    public void Raise()
    {
        foreach (var subscription in TakeDue())
            if (subscription.IsLive) Guard.Run(subscription.Handler, static h => h());
    }
}

public sealed class Signal<T> : Subscribers<Action<T>>
{
    public void Raise(T argument)
    {
        foreach (var subscription in TakeDue())
            if (subscription.IsLive) Guard.Run(subscription.Handler, argument, static (h, a) => h(a));
    }
}

public sealed class Signal<T1, T2> : Subscribers<Action<T1, T2>>
{
    public void Raise(T1 first, T2 second)
    {
        foreach (var subscription in TakeDue())
            if (subscription.IsLive) Guard.Run(subscription.Handler, (first, second), static (h, a) => h(a.first, a.second));
    }
}

public sealed class Signal<T1, T2, T3> : Subscribers<Action<T1, T2, T3>>
{
    public void Raise(T1 first, T2 second, T3 third)
    {
        foreach (var subscription in TakeDue())
            if (subscription.IsLive)
                Guard.Run(subscription.Handler, (first, second, third), static (h, a) => h(a.first, a.second, a.third));
    }
}

public sealed class Signal<T1, T2, T3, T4> : Subscribers<Action<T1, T2, T3, T4>>
{
    public void Raise(T1 first, T2 second, T3 third, T4 fourth)
    {
        foreach (var subscription in TakeDue())
            if (subscription.IsLive)
                Guard.Run(subscription.Handler, (first, second, third, fourth), static (h, a) => h(a.first, a.second, a.third, a.fourth));
    }
}
