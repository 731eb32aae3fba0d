namespace Ostrelle.Engine;

public abstract partial class Component
{
    /// <summary>Calls a method after a time in game seconds, even if the object is switched off by then; 0 means the next frame.</summary>
    public void Delay(Action method, float seconds) => DelayedCalls.Add(this, method.Method.Name, method, seconds, -1);

    /// <summary>The same, with the method found by its name.</summary>
    public void Delay(string method, float seconds) =>
        DelayedCalls.Add(this, method, null, seconds, -1);

    /// <summary>Calls a method after <paramref name="first"/> seconds and then every <paramref name="interval"/>.</summary>
    public void Repeat(Action method, float first, float interval) =>
        DelayedCalls.Add(this, method.Method.Name, method, first, interval);

    public void Repeat(string method, float first, float interval) =>
        DelayedCalls.Add(this, method, null, first, interval);

    /// <summary>Cancels the pending calls of one method, or all of this component.</summary>
    public void CancelDelayed(string? method = null) => DelayedCalls.Cancel(this, method);

    public bool IsDelayed(string method) => DelayedCalls.IsPending(this, method);
}
