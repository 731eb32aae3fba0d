namespace Ostrelle.Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Calls the method of this name on every component of the object that has one, with the argument if it takes one.
    /// Only active objects hear messages.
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
        if (receiver.IsDestroyed || !receiver.Object.Active || MethodTable.Find(receiver.GetType(), method) is not { } target) return false;
        Guard.Run(receiver, (target, argument), static (c, call) => call.target.Invoke(c, call.argument));
        return true;
    }

    private void ReportDeaf(string method) => Log.Error($"'{Path}' has no receiver for the message '{method}'.");
}
