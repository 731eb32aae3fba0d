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
            var methods = level.GetMethods(Declared).Where(m => m.Name == key.Item2 && m.GetParameters().Length <= 1).ToArray();
            if (methods.Length > 0) return new Target(methods);
        }
        return null;
    });

    internal sealed class Target(MethodInfo[] methods)
    {
        public void Invoke(object receiver, object? argument)
        {
            var method = Choose(argument);
            var parameters = method.GetParameters();
            method.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null,
                parameters.Length == 0 ? null : [Fit(argument, parameters[0].ParameterType)], null);
        }

        /// <summary>Overloads: the one that can take the argument, else the one that takes none.</summary>
        private MethodInfo Choose(object? argument)
        {
            if (methods.Length == 1) return methods[0];
            foreach (var method in methods)
            {
                var parameters = method.GetParameters();
                if (argument is null ? parameters.Length == 0 : parameters.Length == 1 && parameters[0].ParameterType.IsInstanceOfType(argument))
                    return method;
            }
            return methods[0];
        }

        private static object? Fit(object? argument, Type type)
        {
            if (argument is null) return type.IsValueType ? Activator.CreateInstance(type) : null;
            return type.IsInstanceOfType(argument) || argument is not IConvertible
                ? argument
                : Convert.ChangeType(argument, type, System.Globalization.CultureInfo.InvariantCulture);
        }
    }
}
