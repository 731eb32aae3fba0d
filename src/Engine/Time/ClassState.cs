using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ostrelle.Engine;

/// <summary>
/// Puts all class-level state back to its first values, so that each test starts clean. The first values are those
/// that the class constructors leave: call <see cref="Capture"/> before anything else runs.
/// Concurrent collections are caches by our convention and stay, as do fields marked <see cref="LastingAttribute"/>.
/// </summary>
public static class ClassState
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly HashSet<Assembly> captured = [];
    private static readonly ObjectMemory memory = new();
    private static readonly List<(FieldInfo Field, object? First)> fields = [];

    public static void Capture(params ReadOnlySpan<Assembly> assemblies)
    {
        Capture(typeof(ClassState).Assembly);
        foreach (var assembly in assemblies) Capture(assembly);
    }

    public static void Reset()
    {
        Scenes.Abandon();
        foreach (var (field, first) in fields) field.SetValue(null, first);
        memory.Restore();
    }

    private static void Capture(Assembly assembly)
    {
        if (!captured.Add(assembly)) return;
        memory.Include(assembly);
        var types = TypesWithState(assembly);
        foreach (var type in types) RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (var type in types)
            foreach (var field in type.GetFields(Statics))
                if (!field.IsLiteral && !field.FieldType.IsPointer && !IsLasting(type, field)) Remember(field);
    }

    private static void Remember(FieldInfo field)
    {
        var first = field.GetValue(null);
        if (!field.IsInitOnly) fields.Add((field, first));
        memory.Add(first);
    }

    /// <summary>The bases bring in closed generic classes, such as those of single instances.</summary>
    private static HashSet<Type> TypesWithState(Assembly assembly)
    {
        var types = new HashSet<Type>();
        foreach (var type in assembly.GetTypes())
            if (!type.IsDefined(typeof(CompilerGeneratedAttribute)))
                for (var level = type; level is not null && level.Assembly == type.Assembly || level is { IsConstructedGenericType: true }; level = level.BaseType)
                    if (!level.ContainsGenericParameters && level != typeof(ClassState)) types.Add(level);
        return types;
    }

    private static bool IsLasting(Type type, FieldInfo field) =>
        field.IsDefined(typeof(LastingAttribute)) || field.IsDefined(typeof(ThreadStaticAttribute))
        || field.Name.StartsWith('<')
            && type.GetProperty(field.Name[1..field.Name.IndexOf('>')], Statics) is { } property && property.IsDefined(typeof(LastingAttribute));
}
