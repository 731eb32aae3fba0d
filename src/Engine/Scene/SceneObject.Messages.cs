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
        if (!DeliverDown(method, argument) && required) ReportDeaf(method);
    }

    /// <summary>Sends to the object and all its ancestors.</summary>
    public void SendUpwards(string method, object? argument = null, bool required = false)
    {
        var heard = false;
        for (var o = this; o is not null; o = o.parent) heard |= o.Deliver(method, argument);
        if (!heard && required) ReportDeaf(method);
    }

    /// <summary>Sends to the first ancestors only, the parent first.</summary>
    public void SendToAncestors(int count, string method, object? argument = null)
    {
        for (var o = parent; o is not null && count-- > 0; o = o.parent) o.Deliver(method, argument);
    }

    private bool Deliver(string method, object? argument)
    {
        if (!Active) return false;
        var heard = false;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.IsDestroyed || MethodTable.Find(component.GetType(), method) is not { } target) continue;
            heard = true;
            Guard.Run(component, (target, argument), static (c, call) => call.target.Invoke(c, call.argument));
        }
        return heard;
    }

    private bool DeliverDown(string method, object? argument)
    {
        var heard = Deliver(method, argument);
        for (var i = 0; i < children.Count; i++) heard |= children[i].DeliverDown(method, argument);
        return heard;
    }

    private void ReportDeaf(string method) => Log.Error($"'{Path}' has no receiver for the message '{method}'.");
}
