using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ostrelle.Engine;

/// <summary>
/// Puts all class-level state back to its first values, so that each test starts clean. The first values are those
/// that the class constructors leave: call <see cref="Capture"/> before anything else runs.
/// Concurrent collections are caches by our convention and stay.
/// </summary>
public static class ClassState
{
    private static readonly Dictionary<Assembly, List<Field>> captured = [];

    public static void Capture(params ReadOnlySpan<Assembly> assemblies)
    {
        Capture(typeof(ClassState).Assembly);
        foreach (var assembly in assemblies) Capture(assembly);
    }

    public static void Reset()
    {
        Scenes.Clear();
        foreach (var fields in captured.Values)
            foreach (var field in fields) field.Restore();
    }

    private static void Capture(Assembly assembly)
    {
        if (captured.ContainsKey(assembly)) return;
        var types = new HashSet<Type>();
        foreach (var type in assembly.GetTypes())
            for (var t = type; t is not null && t.Assembly == assembly; t = t.BaseType)
                if (!t.ContainsGenericParameters && t != typeof(ClassState)) types.Add(t);
        foreach (var type in types)
            if (type.TypeInitializer is not null) RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        captured[assembly] =
        [
            .. from type in types
               where !type.IsDefined(typeof(CompilerGeneratedAttribute))
               from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
               where !field.IsLiteral && !IsCache(field.FieldType)
               select new Field(field),
        ];
    }

    private static bool IsCache(Type type) => type.Namespace == "System.Collections.Concurrent" || type.IsPointer;

    private sealed class Field
    {
        private readonly FieldInfo field;
        private readonly object? first;
        private readonly object[]? items;

        public Field(FieldInfo field)
        {
            this.field = field;
            first = field.GetValue(null);
            items = first is ICollection collection and not Array ? [.. collection.Cast<object>()] : first is Array a ? [(Array)a.Clone()] : null;
        }

        public void Restore()
        {
            if (!field.IsInitOnly) field.SetValue(null, first);
            switch (first)
            {
                case SignalBase signal:
                    signal.Clear();
                    break;
                case Array array:
                    Array.Copy((Array)items![0], array, array.Length);
                    break;
                case IDictionary { IsReadOnly: false } dictionary:
                    dictionary.Clear();
                    foreach (var item in items!)
                        dictionary.Add(((dynamic)item).Key, ((dynamic)item).Value);
                    break;
                case IList { IsReadOnly: false } list:
                    list.Clear();
                    foreach (var item in items!) list.Add(item);
                    break;
                case not null when first.GetType() is { IsGenericType: true } type && type.Namespace == "System.Collections.Generic":
                    type.GetMethod("Clear")?.Invoke(first, null);
                    break;
            }
        }
    }
}
