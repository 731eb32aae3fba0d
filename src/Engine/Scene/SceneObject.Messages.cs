namespace Ostrelle.Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Calls the method of this name on every component of the object that has one, with the argument if it takes one.
    /// Only active objects hear messages. A method that can't take the argument doesn't count.
    /// </summary>
    public void Send(string method, object? argument = null, bool required = false)
    {
        if (!Deliver(method, argument) && required) ReportDeaf(method);
    }

    /// <summary>Sends to the object and all below it.</summary>
    public void Broadcast(string method, object? argument = null, bool required = false)
    {
        var heard = false;
        using var tree = TreeSnapshot.OfActive(this);
        for (var i = 0; i < tree.Count; i++) heard |= Deliver(tree[i], method, argument);
        if (!heard && required) ReportDeaf(method);
    }

    /// <summary>Sends to the object and all its ancestors.</summary>
    public void SendUpwards(string method, object? argument = null, bool required = false)
    {
        var heard = Deliver(method, argument);
        heard |= DeliverToAncestors(int.MaxValue, method, argument);
        if (!heard && required) ReportDeaf(method);
    }

    /// <summary>Sends to the first ancestors only, the parent first.</summary>
    public void SendToAncestors(int count, string method, object? argument = null) =>
        DeliverToAncestors(count, method, argument);

    /// <summary>
    /// Calls a method on behalf of somebody outside, as another player's game: one that is marked as
    /// <see cref="CallableAttribute"/> and takes just these arguments. False when there is none. Inactive objects hear it too.
    /// </summary>
    public bool Call(string method, params ReadOnlySpan<object?> arguments)
    {
        var heard = false;
        for (var i = 0; i < components.Count; i++)
            if (!components[i].IsDestroyed && MethodTable.FindCallable(components[i].GetType(), method)?.FitExactly(arguments) is { } call)
            {
                heard = true;
                Guard.Run(components[i], call, static (c, call) => call.Invoke(c));
            }
        return heard;
    }

    private bool DeliverToAncestors(int count, string method, object? argument)
    {
        var heard = false;
        for (var o = parent; o is not null && count > 0; count--)
        {
            var next = o.parent;
            heard |= o.Deliver(method, argument);
            o = next;
        }
        return heard;
    }

    private bool Deliver(string method, object? argument)
    {
        var heard = false;
        for (var i = 0; i < components.Count; i++) heard |= Deliver(components[i], method, argument);
        return heard;
    }

    private static bool Deliver(Component receiver, string method, object? argument)
    {
        if (receiver.IsDestroyed || !receiver.Object.Active || MethodTable.Find(receiver.GetType(), method)?.Fit(argument) is not { } call) return false;
        Guard.Run(receiver, call, static (c, call) => call.Invoke(c));
        return true;
    }

    private void ReportDeaf(string method) => Log.Error($"'{Path}' has no receiver for the message '{method}'.");
}
