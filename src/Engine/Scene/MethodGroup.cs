using System.Globalization;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>The methods of one name in a class.</summary>
internal sealed class MethodGroup(IEnumerable<MethodInfo> methods)
{
    private readonly (MethodInfo Method, Type[] Parameters)[] overloads =
        [.. methods.Select(static m => (m, m.GetParameters().Select(static p => p.ParameterType).ToArray())).OrderBy(static o => o.Item2.Length)];

    /// <summary>
    /// The call of the overload that takes the most of the arguments; those that it doesn't take are dropped, missing ones
    /// are empty. None when they don't fit.
    /// </summary>
    public MethodCall? Fit(params ReadOnlySpan<object?> arguments)
    {
        var chosen = overloads[0];
        if (overloads.Length > 1)
            foreach (var overload in overloads)
                if (overload.Parameters.Length <= arguments.Length && Takes(overload.Parameters, arguments)) chosen = overload;
        return Fit(chosen.Method, chosen.Parameters, arguments);
    }

    /// <summary>The call of an overload that takes all of the arguments and no more.</summary>
    public MethodCall? FitExactly(ReadOnlySpan<object?> arguments)
    {
        foreach (var (method, parameters) in overloads)
            if (parameters.Length == arguments.Length && Fit(method, parameters, arguments) is { } call) return call;
        return null;
    }

    private static bool Takes(Type[] parameters, ReadOnlySpan<object?> arguments)
    {
        for (var i = 0; i < parameters.Length; i++)
            if (!parameters[i].IsInstanceOfType(arguments[i])) return false;
        return true;
    }

    private static MethodCall? Fit(MethodInfo method, Type[] parameters, ReadOnlySpan<object?> arguments)
    {
        var values = parameters.Length == 0 ? null : new object?[parameters.Length];
        for (var i = 0; i < parameters.Length; i++)
            if (!TryFit(i < arguments.Length ? arguments[i] : null, parameters[i], out values![i])) return null;
        return new MethodCall(method, values);
    }

    private static bool TryFit(object? argument, Type type, out object? value)
    {
        value = argument;
        if (argument is null)
        {
            if (type.IsValueType) value = Activator.CreateInstance(type);
            return true;
        }
        if (type.IsInstanceOfType(argument)) return true;
        if (type.IsEnum && argument is string name) return Enum.TryParse(type, name, out value);
        if (argument is not IConvertible) return false;
        try
        {
            value = type.IsEnum ? Enum.ToObject(type, argument) : Convert.ChangeType(argument, type, CultureInfo.InvariantCulture);
            return true;
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException or ArgumentException)
        {
            return false;
        }
    }
}

/// <summary>A method with the arguments that it will get.</summary>
internal readonly record struct MethodCall(MethodInfo Method, object?[]? Values)
{
    public void Invoke(object receiver) => Method.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null, Values, null);
}
