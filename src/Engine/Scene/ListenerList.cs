namespace Ostrelle.Engine;

/// <summary>
/// What happens at a click, a change, the end of a clip: methods that a template has bound, then subscribers added
/// by code. A clone takes over the bound ones, pointing into the copy, and none of the others.
/// </summary>
public class ListenerList
{
    /// <summary>The bound methods, by target and name.</summary>
    public List<Listener> Bound = [];

    private readonly Signal<object?> added = new();

    public void Bind(Component target, string method, params object?[] arguments) =>
        Bound.Add(new Listener { Target = target, Method = method, Arguments = arguments });

    /// <summary>Subscribes a handler that gets the event's value: the object clicked, the switch's new state …</summary>
    public void Add(Action<object?> handler) => added.Add(handler);

    /// <summary>Subscribes a handler for the next time only.</summary>
    public void AddForNext(Action<object?> handler) => added.AddForNext(handler);

    public void Remove(Action<object?> handler) => added.Remove(handler);

    public void Clear()
    {
        Bound.Clear();
        added.Clear();
    }

    /// <summary>Calls all in order. A bound method without arguments of its own gets the event's values, if it takes any.</summary>
    public void Raise(object? value = null, object? second = null)
    {
        for (var i = 0; i < Bound.Count; i++) Bound[i].Call(value, second);
        added.Raise(value);
    }
}

/// <summary>What stands in a bound method's arguments for the event's own value.</summary>
internal enum EventArgument
{
    Value,
}

/// <summary>A method of a component with the arguments that the template gave it.</summary>
public sealed class Listener
{
    public Component? Target;
    public string Method = "";
    public object?[] Arguments = [];

    internal void Call(object? value, object? second)
    {
        if (!Target) return;
        if (MethodTable.Find(Target.GetType(), Method) is not { } method) Log.Error($"'{Target.Object.Path}' has no method '{Method}'.");
        else if ((Arguments.Length > 0 ? method.Fit(ArgumentsFor(value)) : method.Fit(value, second)) is { } call)
            Guard.Run(Target, call, static (target, call) => call.Invoke(target));
        else Log.Error($"The method '{Method}' of '{Target.Object.Path}' can't take what it is given.");
    }

    private object?[] ArgumentsFor(object? value) =>
        Array.Exists(Arguments, static a => a is EventArgument) ? Array.ConvertAll(Arguments, a => a is EventArgument ? value : a) : Arguments;
}
