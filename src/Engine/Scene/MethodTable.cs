using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>Methods by name, for messages, delayed calls and clip events; each is looked up once.</summary>
internal static class MethodTable
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type, string), Target?> targets = new();

    public static Target? Find(Type type, string name) => targets.GetOrAdd((type, name), static key =>
    {
        for (var level = key.Item1; level is not null && level != typeof(Component); level = level.BaseType)
        {
            var methods = level.GetMethods(Declared).Where(m => m.Name == key.Item2).ToArray();
            if (methods.Length > 0) return new Target(methods);
        }
        return null;
    });

    internal sealed class Target
    {
        private readonly (MethodInfo Method, Type[] Parameters)[] overloads;

        public Target(MethodInfo[] methods) =>
            overloads = [.. methods.Select(m => (m, m.GetParameters().Select(p => p.ParameterType).ToArray())).OrderBy(o => o.Item2.Length)];

        /// <summary>Calls the overload that takes the most of the arguments; those that it doesn't take are dropped.</summary>
        public void Invoke(object receiver, params ReadOnlySpan<object?> arguments)
        {
            var (method, parameters) = Choose(arguments);
            var values = parameters.Length == 0 ? null : new object?[parameters.Length];
            for (var i = 0; i < parameters.Length; i++)
                values![i] = Fit(i < arguments.Length ? arguments[i] : null, parameters[i]);
            method.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null, values, null);
        }

        private (MethodInfo, Type[]) Choose(ReadOnlySpan<object?> arguments)
        {
            var chosen = overloads[0];
            if (overloads.Length == 1) return chosen;
            foreach (var overload in overloads)
                if (overload.Parameters.Length <= arguments.Length && Takes(overload.Parameters, arguments))
                    chosen = overload;
            return chosen;
        }

        private static bool Takes(Type[] parameters, ReadOnlySpan<object?> arguments)
        {
            for (var i = 0; i < parameters.Length; i++)
                if (!parameters[i].IsInstanceOfType(arguments[i])) return false;
            return true;
        }

        private static object? Fit(object? argument, Type type)
        {
            if (argument is null) return type.IsValueType ? Activator.CreateInstance(type) : null;
            if (type.IsEnum && argument is string name) return Enum.Parse(type, name);
            return type.IsInstanceOfType(argument) || type.IsEnum || argument is not IConvertible
                ? argument
                : Convert.ChangeType(argument, type, System.Globalization.CultureInfo.InvariantCulture);
        }
    }
}
