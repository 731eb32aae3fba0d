using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>Methods by name, for messages, delayed calls and clip events; each is looked up once.</summary>
internal static class MethodTable
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type, string), MethodGroup?> groups = new();

    /// <summary>By class only: names that come from outside must not fill the table.</summary>
    private static readonly ConcurrentDictionary<Type, Dictionary<string, MethodGroup>> callable = new();

    public static MethodGroup? Find(Type type, string name) => groups.GetOrAdd((type, name), static key =>
    {
        foreach (var level in Levels(key.Item1))
        {
            // Asked for by name, the runtime doesn't keep a description of each method that the class inherits.
            var methods = level.GetMember(key.Item2, MemberTypes.Method, Declared);
            if (methods.Length > 0) return new MethodGroup(methods.Cast<MethodInfo>());
        }
        return null;
    });

    /// <summary>Finds a method that is marked as <see cref="CallableAttribute"/>.</summary>
    public static MethodGroup? FindCallable(Type type, string name) =>
        callable.GetOrAdd(type, static t => Levels(t).SelectMany(static level => level.GetMethods(Declared))
            .Where(static m => m.IsDefined(typeof(CallableAttribute), inherit: true))
            .GroupBy(static m => m.Name).ToDictionary(static g => g.Key, static g => new MethodGroup(g))).GetValueOrDefault(name);

    private static IEnumerable<Type> Levels(Type type)
    {
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType) yield return level;
    }
}
