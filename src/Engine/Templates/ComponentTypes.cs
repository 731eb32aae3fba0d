using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>The component classes by name and by element, and the data classes, over the engine and the game.</summary>
public static class ComponentTypes
{
    private static readonly ConcurrentDictionary<string, Type> byName = new();
    private static readonly ConcurrentDictionary<string, (Type Type, ElementAttribute Element)> byElement = new();
    private static readonly ConcurrentDictionary<string, Type> dataClasses = new();
    private static readonly ConcurrentDictionary<Assembly, bool> known = new();
    private static readonly Lock entering = new();

    /// <summary>Makes an assembly's classes known to templates; the engine's own always are.</summary>
    public static void Register(Assembly assembly)
    {
        if (known.ContainsKey(assembly)) return;
        // Templates are read on several threads: whoever comes second waits until all classes are there.
        lock (entering)
        {
            if (known.ContainsKey(assembly)) return;
            foreach (var type in assembly.GetTypes())
                if (!type.IsAbstract && !type.ContainsGenericParameters) Enter(type);
            known[assembly] = true;
        }
    }

    public static Type? Find(string name)
    {
        Register(typeof(ComponentTypes).Assembly);
        return byName.GetValueOrDefault(name);
    }

    internal static Type? FindData(string name) => dataClasses.GetValueOrDefault(name);

    internal static bool FindElement(string name, out Type type, out ElementAttribute element)
    {
        Register(typeof(ComponentTypes).Assembly);
        var found = byElement.TryGetValue(name, out var entry);
        (type, element) = entry;
        return found;
    }

    private static void Enter(Type type)
    {
        if (typeof(DataAsset).IsAssignableFrom(type)) dataClasses.TryAdd(type.Name, type);
        if (!typeof(Component).IsAssignableFrom(type)) return;
        byName.TryAdd(type.Name, type);
        if (type.GetCustomAttribute<ElementAttribute>(inherit: false) is { } element) byElement.TryAdd(element.Name, (type, element));
    }
}
